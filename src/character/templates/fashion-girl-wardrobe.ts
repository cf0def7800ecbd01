import { SHIELD_CATALOG } from "../../rig/equipment/shield-catalog";
import type {
  TemplateAccessory,
  TemplateCostume,
  TemplateEyewear,
  TemplateHairstyle,
  TemplateWardrobe,
} from "./template-definition";
import { FASHION_GIRL_TEMPLATE_ID, templateFolder } from "./template-ids";
import { costumeArt, eyewearAtlasCell, hairAtlasCell } from "./wardrobe-art";

const VIOLET = "#8b55bd";
/** The costume that the template's own pictures show. */
const OWN_COSTUME_ID = "violet-rider";

const HAIR_LAYOUT = {
  scaleX: 2.2,
  scaleY: 2.55,
  replacementMaskScaleX: 1.22,
  sourceAnchors: [
    { x: 0.5768, y: 0.536 },
    { x: 0.519, y: 0.5901 },
    { x: 0.5171, y: 0.5642 },
    { x: 0.5056, y: 0.5563 },
    { x: 0.4463, y: 0.58 },
    { x: 0.5151, y: 0.3815 },
    { x: 0.4675, y: 0.4176 },
    { x: 0.485, y: 0.3747 },
    { x: 0.4951, y: 0.4153 },
    { x: 0.5115, y: 0.3984 },
  ],
};

const COSTUMES: Pick<TemplateCostume, "id" | "description">[] = [
  { id: "violet-rider", description: "奶油色毛领大衣配紫罗兰贝雷帽和骑士长靴，是她的招牌打扮。" },
  { id: "midnight-rock", description: "午夜蓝铆钉皮衣配星星墨镜，背上吉他就想登台。" },
  { id: "cherry-punk", description: "条纹毛衣、格子裙配鸳鸯袜，丸子头上别着樱桃，甜里带着叛逆。" },
  { id: "mint-street", description: "薄荷色短夹克配宽松工装裤，歪戴球帽，音乐一响就能跳。" },
  { id: "sunset-pop", description: "从金黄渐变到暮紫的蛋糕裙配珊瑚色宽檐帽，像把晚霞穿在身上。" },
  { id: "glacier-future", description: "冰蓝环形裙配太空靴、天线耳罩和冰晶冠，像从冰雪星球来的。" },
  { id: "berry-stage", description: "莓果色蓬蓬裙配双马尾和草莓小帽，站在哪里，哪里就是舞台。" },
  { id: "caramel-campus", description: "焦糖色外套配菱格背心、百褶裙和平顶礼帽，温柔得像秋日午后。" },
  {
    id: "black-gold-party",
    description: "黑丝绒礼服里露出层层金色裙摆，戴上小王冠，今晚的主角就是她。",
  },
  { id: "neon-cyan", description: "亮着霓虹线条的青色长风衣配猫耳耳机，夜色里一眼就能认出。" },
];

// In the next three lists an entry's place is its cell in the atlas and in the preview sheet.

const HAIRSTYLES: Omit<TemplateHairstyle, "material">[] = [
  {
    id: "violet-sleek-bob",
    description: "顺滑内扣的紫色侧分短发，别着两枚金色发夹。",
    shape: "side-sweep",
    baseColor: "#4c2772",
    highlightColor: "#a56bd5",
  },
  {
    id: "smoky-lilac-bangs",
    description: "烟紫色的齐刘海，及肩的发尾轻轻外翘。",
    shape: "blunt-bangs",
    baseColor: "#69507f",
    highlightColor: "#c1a1d5",
  },
  {
    id: "deep-plum-high-pony",
    description: "高高束起的深莓色马尾，精神十足。",
    shape: "high-ponytail",
    baseColor: "#35164f",
    highlightColor: "#8752ad",
  },
  {
    id: "mist-lavender-twin-tails",
    description: "系着奶油色蝴蝶结的雾紫双马尾，甜美又活泼。",
    shape: "twin-tails",
    baseColor: "#73518f",
    highlightColor: "#c6a0df",
  },
  {
    id: "grape-space-buns",
    description: "两颗圆滚滚的丸子，像熟透的葡萄。",
    shape: "space-buns",
    baseColor: "#45205f",
    highlightColor: "#9664b4",
  },
  {
    id: "amethyst-side-braid",
    description: "垂在肩侧的紫晶色发辫，鬓边别着两朵小花。",
    shape: "side-braid",
    baseColor: "#4c2c67",
    highlightColor: "#a276c1",
  },
  {
    id: "indigo-wolf-cut",
    description: "层次飞扬的靛紫狼尾，酷劲十足。",
    shape: "wolf-cut",
    baseColor: "#262044",
    highlightColor: "#665b9f",
  },
  {
    id: "orchid-long-waves",
    description: "蓬松的兰紫长卷发，浪漫如雾。",
    shape: "long-waves",
    baseColor: "#76538e",
    highlightColor: "#d0a6e0",
  },
  {
    id: "black-violet-hime",
    description: "整整齐齐的黑紫姬发，簪着一朵垂珠白花。",
    shape: "hime-cut",
    baseColor: "#1d172c",
    highlightColor: "#65537e",
  },
  {
    id: "neon-asym-cyber-bob",
    description: "一长一短的短发配霓虹挑染，大胆前卫。",
    shape: "cyber-bob",
    baseColor: "#47206f",
    highlightColor: "#b84cff",
  },
];

const ACCESSORIES: Omit<TemplateAccessory, "renderLayer">[] = [
  {
    id: "amethyst-butterfly-clips",
    description: "紫晶做的小蝴蝶，轻轻停在发间。",
    shape: "butterfly-clips",
    baseColor: "#a66be5",
    accentColor: "#f0c9ff",
    renderScale: 0.84,
  },
  {
    id: "holo-cat-ear-band",
    description: "泛着全息微光的猫耳，俏皮极了。",
    shape: "holo-cat-band",
    baseColor: "#8c63d7",
    accentColor: "#62e9ef",
    renderScale: 0.84,
  },
  {
    id: "crescent-drop-earrings",
    description: "两弯银色小月亮，在耳畔闪着光。",
    shape: "crescent-earrings",
    baseColor: "#d9e0ed",
    accentColor: "#a875d3",
    renderScale: 0.62,
  },
  {
    id: "studded-velvet-choker",
    description: "黑丝绒缀上银铆钉，柔中带刚。",
    shape: "studded-choker",
    baseColor: "#24202c",
    accentColor: "#cbd2dc",
    attachmentBone: "neck",
    renderScale: 0.58,
  },
  {
    id: "neon-fashion-headphones",
    description: "亮着霓虹光圈的耳机，自带节拍。",
    shape: "neon-headphones",
    baseColor: "#7b52d1",
    accentColor: "#52e8f0",
    renderScale: 0.8,
  },
  {
    id: "violet-mini-beret",
    description: "斜斜戴着的小贝雷帽，帽边开着一朵雏菊。",
    shape: "mini-beret",
    baseColor: "#7f58ad",
    accentColor: "#33263f",
    renderScale: 0.84,
  },
  {
    id: "amethyst-crystal-tiara",
    description: "一排银珠托着五颗紫晶，今天做一回公主。",
    shape: "crystal-tiara",
    baseColor: "#cfd7e8",
    accentColor: "#9f63df",
    renderScale: 0.78,
  },
  {
    id: "lavender-ribbon-band",
    description: "薰衣草色的缎带蝴蝶结，甜得刚刚好。",
    shape: "ribbon-bow",
    baseColor: "#b68bd8",
    accentColor: "#efe0f7",
    renderScale: 0.84,
  },
  {
    id: "silver-star-ear-cuff",
    description: "细链牵着银色星星，精致又别致。",
    shape: "star-ear-cuff",
    baseColor: "#d6dee9",
    accentColor: "#8d70c4",
    renderScale: 0.72,
  },
  {
    id: "rose-quartz-brooch",
    description: "粉嫩通透的石英胸针，温柔地点亮衣襟。",
    shape: "quartz-brooch",
    baseColor: "#eda8cf",
    accentColor: "#d7ddea",
    attachmentBone: "chest",
    renderScale: 0.44,
  },
];

const EYEWEARS: Omit<TemplateEyewear, "material">[] = [
  {
    id: "amethyst-classic",
    description: "紫晶色的经典镜框，日常百搭。",
    shape: "classic-black",
    frameColor: "#6f3ca4",
    lensColor: "#f8efff",
    accentColor: "#d2a5f2",
  },
  {
    id: "silver-violet-round",
    description: "银紫相间的细圆框，轻盈又文艺。",
    shape: "round-wire",
    frameColor: "#c5cedb",
    lensColor: "#f5f1ff",
    accentColor: "#8d5cbe",
  },
  {
    id: "deep-plum-square",
    description: "深莓色的方框，知性而摩登。",
    shape: "square-acetate",
    frameColor: "#54265f",
    lensColor: "#fbf0ff",
    accentColor: "#b56ac1",
  },
  {
    id: "rose-gold-aviator",
    description: "玫瑰金细框配淡紫镜片，帅气又柔和。",
    shape: "gold-aviator",
    frameColor: "#d29a88",
    lensColor: "#b78ab9",
    accentColor: "#ffe0c9",
  },
  {
    id: "lavender-cat-eye",
    description: "眼角微微上扬，带点复古的俏皮。",
    shape: "cat-eye",
    frameColor: "#aa73c8",
    lensColor: "#fff3ff",
    accentColor: "#e5c2f3",
  },
  {
    id: "crystal-half-rim",
    description: "清透的银色半框，轻得像没戴一样。",
    shape: "half-rim",
    frameColor: "#bfc8d2",
    lensColor: "#f1f8ff",
    accentColor: "#e7edf4",
  },
  {
    id: "orchid-gradient-shades",
    description: "由深到浅的兰紫镜片，明星范儿十足。",
    shape: "amber-sunglasses",
    frameColor: "#92549e",
    lensColor: "#5d315f",
    accentColor: "#d796dc",
  },
  {
    id: "holographic-cyber-visor",
    description: "一整片全息目镜，仿佛来自未来。",
    shape: "cyber-visor",
    frameColor: "#6853c7",
    lensColor: "#7465d8",
    accentColor: "#55e7f2",
  },
  {
    id: "amethyst-chain-monocle",
    description: "垂着紫晶细链的单片镜，优雅又神秘。",
    shape: "monocle",
    frameColor: "#c9d0dc",
    lensColor: "#8a55bd",
    accentColor: "#a96bdf",
  },
  {
    id: "ice-lilac-goggles",
    description: "冰紫色的宽幅护目镜，随时冲向雪道。",
    shape: "snow-goggles",
    frameColor: "#a58bd0",
    lensColor: "#9b73c8",
    accentColor: "#ddf1ff",
  },
];

function preview(kind: string, previewIndex: number) {
  return { previewAssetPath: `${templateFolder(FASHION_GIRL_TEMPLATE_ID)}/${kind}/concept-sheet.png`, previewIndex };
}

export const FASHION_GIRL_WARDROBE: TemplateWardrobe = {
  appearanceCompatibility: { customLayerMotion: "sprite-compatible" },
  colorization: {
    baseColor: VIOLET,
    hueTolerance: 38,
    saturationFloor: 0.16,
    costumes: COSTUMES.map((costume) => ({
      ...costume,
      accentColor: VIOLET,
      outfitColor: null,
      ...(costume.id !== OWN_COSTUME_ID && costumeArt(FASHION_GIRL_TEMPLATE_ID, costume.id, "foreground.png")),
    })),
  },
  hairstyles: HAIRSTYLES.map((hairstyle, index) => ({
    ...hairstyle,
    material: hairAtlasCell(FASHION_GIRL_TEMPLATE_ID, HAIR_LAYOUT, index),
    coverage: "full-head",
    ...preview("hairstyles", index),
  })),
  accessories: ACCESSORIES.map((accessory, index) => ({
    ...accessory,
    renderLayer: "over-foreground",
    ...preview("accessories", index),
  })),
  eyewears: EYEWEARS.map((eyewear, index) => ({
    ...eyewear,
    material: eyewearAtlasCell(FASHION_GIRL_TEMPLATE_ID, index),
    ...preview("eyewear", index),
  })),
  // One of each weapon family.
  weaponIds: [
    "moon-curved-blade",
    "frost-long-sword",
    "cloud-spear",
    "thunder-piercer-arrow",
    "starlight-dart",
    "thunder-chain-whip",
    "thunder-great-hammer",
    "iron-staff",
    "crescent-halberd",
    "soul-chain-hook",
  ],
  shieldIds: SHIELD_CATALOG.map((shield) => shield.id),
};
