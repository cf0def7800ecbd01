import { JIGSAW_ART } from "./jigsaw-art";

export interface JigsawPicture {
  id: string;
  name: string;
  description: string;
  src: string;
  alt: string;
  /** The user's own. Its words are final as they stand, and games on it are never stored. */
  uploaded?: true;
}

export const JIGSAW_PICTURES: readonly [JigsawPicture, ...JigsawPicture[]] = [
  {
    id: "lakeside-cat-village",
    name: "湖畔猫咪村",
    description: "春日花园与蓝顶小屋",
    src: JIGSAW_ART.lakeside.src,
    alt: "春日湖畔村庄里，一只戴彩色围巾的猫在蓝顶小屋门前挥手",
  },
  {
    id: "starlight-picnic",
    name: "星光野餐会",
    description: "月夜、望远镜与萤火虫",
    src: JIGSAW_ART.picnic.src,
    alt: "熊和兔子在星空下的山坡野餐，用望远镜观察星座",
  },
  {
    id: "seaside-market",
    name: "海风小集市",
    description: "灯塔、帆船与夏日摊位",
    src: JIGSAW_ART.market.src,
    alt: "热闹的海边市场里，动物店主摆出鲜花和水果，远处有帆船与灯塔",
  },
];
