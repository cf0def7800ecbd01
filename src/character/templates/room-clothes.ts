/** What a doll changes into where nobody goes in coat, hat and boots. */
export const ROOM_CLOTHES = ["bath-towel", "swimsuit", "pajamas"] as const;

export type RoomClothes = (typeof ROOM_CLOTHES)[number];
