// The shapes of the drawn animals, in pixels of a picture of 1536 × 1024 in which they face left.

export interface AnimalFigure {
  coat: { back: string; flank: string; belly: string; shaded: string; ear: string };
  /** Head, neck and trunk: "x y" of the points that a smooth outline passes. */
  outline: string;
  /** Limbs, ears and tails: "x y radius" of each joint, from the body outwards. */
  behind: string[];
  inFront: string[];
  nearEar: string;
  eye: [x: number, y: number, radius: number];
  nose: [x: number, y: number, radius: number];
  /** An SVG path. */
  mouth: string;
  /** "x y" of the 17 keypoints in the model's order. */
  keypoints: string;
}

export const ANIMAL_FIGURES = {
  dog: {
    coat: { back: "#a8692f", flank: "#cf9552", belly: "#ecd2a4", shaded: "#a3723f", ear: "#7d4a22" },
    outline: `148 318, 225 288, 278 238, 350 192, 435 205, 510 275, 615 362, 800 388, 980 376, 1105 392, 1175 460,
      1180 555, 1095 610, 975 572, 820 622, 640 668, 520 618, 455 520, 408 425, 340 392, 245 398, 172 376`,
    behind: [
      "660 560 62, 666 670 42, 670 785 27, 668 880 24, 632 903 24",
      "985 515 80, 948 635 55, 975 728 34, 1015 795 26, 1000 882 23, 965 904 24",
    ],
    inFront: [
      "1135 432 38, 1235 405 36, 1315 338 31, 1360 250 20, 1366 185 5",
      "570 510 80, 535 635 52, 472 770 31, 425 885 26, 385 912 26",
      "1080 492 104, 1085 615 74, 1160 718 42, 1245 785 29, 1275 890 25, 1241 915 26",
    ],
    nearEar: "405 225 30, 430 285 48, 428 350 36, 415 388 14",
    eye: [292, 272, 14],
    nose: [160, 326, 25],
    mouth: "M175,366Q250,378 305,348",
    keypoints: `334 280, 334 238, 205 328, 480 420, 1150 435, 548 580, 476 760, 416 896, 662 610, 670 770, 660 892,
      1090 565, 1215 763, 1266 900, 965 590, 996 764, 992 892`,
  },
  rabbit: {
    coat: { back: "#7d6a55", flank: "#a8957c", belly: "#e6dccb", shaded: "#85735e", ear: "#8f7a66" },
    outline: `228 500, 275 420, 365 362, 470 375, 560 440, 680 440, 840 385, 1010 385, 1150 465, 1205 600, 1150 715,
      1000 745, 820 752, 650 748, 535 690, 470 610, 380 590, 275 570`,
    behind: [
      "425 385 24, 430 280 42, 455 170 38, 480 105 10",
      "670 670 56, 690 770 32, 700 830 25, 690 890 22, 650 905 22",
      "930 660 80, 905 760 48, 945 820 30, 960 885 25, 865 903 24",
    ],
    inFront: [
      "1195 560 48, 1245 535 56",
      "590 620 70, 555 740 38, 515 820 27, 485 893 24, 440 912 24",
      "1050 590 140, 1085 710 80, 1165 800 38, 1210 885 30, 1095 914 27",
    ],
    nearEar: "470 395 26, 520 295 48, 585 190 44, 640 125 10",
    eye: [345, 455, 19],
    nose: [236, 504, 14],
    mouth: "M240,518Q250,552 292,548",
    keypoints: `392 468, 385 420, 275 508, 540 530, 1185 560, 572 680, 520 808, 476 900, 682 715, 699 815, 680 895,
      1070 665, 1160 795, 1190 893, 915 715, 942 815, 940 889`,
  },
} satisfies Record<string, AnimalFigure>;

export type DrawnAnimal = keyof typeof ANIMAL_FIGURES;
