/** What a doll changes into where nobody goes in coat, hat and boots. */
export type RoomClothes = "bath-towel" | "swimsuit" | "pajamas";
