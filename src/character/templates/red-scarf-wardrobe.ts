import { SHIELD_CATALOG } from "../../rig/equipment/shield-catalog";
import type {
  TemplateAccessory,
  TemplateCostume,
  TemplateEyewear,
  TemplateHairstyle,
  TemplateWardrobe,
} from "./template-definition";
import { RED_SCARF_TEMPLATE_ID, templateFolder } from "./template-ids";
import { costumeArt, eyewearAtlasCell, hairAtlasCell } from "./wardrobe-art";

const FOLDER = templateFolder(RED_SCARF_TEMPLATE_ID);
const SCARF_RED = "#c93038";

const HAIR_LAYOUT = {
  scaleX: 1.8,
  scaleY: 1.82,
  sourceAnchors: [
    { x: 0.5081, y: 0.6225 },
    { x: 0.4735, y: 0.6402 },
    { x: 0.4593, y: 0.6503 },
    { x: 0.4349, y: 0.6351 },
    { x: 0.4448, y: 0.6275 },
    { x: 0.5022, y: 0.5882 },
    { x: 0.4641, y: 0.5856 },
    { x: 0.4541, y: 0.6058 },
    { x: 0.4034, y: 0.5932 },
    { x: 0.4305, y: 0.597 },
  ],
};

const hairCell = (index: number) => hairAtlasCell(RED_SCARF_TEMPLATE_ID, HAIR_LAYOUT, index);
const eyewearCell = (index: number) => eyewearAtlasCell(RED_SCARF_TEMPLATE_ID, index);

const COSTUMES: Pick<TemplateCostume, "id" | "description">[] = [
  { id: "tactical-agent", description: "迷彩服配多袋背心，头盔上架着夜视镜，随时可以出任务。" },
  { id: "executive-suit", description: "细条纹西装、马甲和表链，再配上领结与礼帽，一派绅士风度。" },
  { id: "muscle-training", description: "背心、发带、拳套和冠军腰带，把锻炼的成果大方亮出来。" },
  { id: "white-tshirt", description: "爱心白 T 恤配卷边牛仔裤和渔夫帽，休息日就该这么穿。" },
  { id: "aviator-bomber", description: "毛领皮夹克配护耳飞行帽和风镜，带着一点远行的味道。" },
  {
    id: "graphite-hoodie",
    description: "软乎乎的石墨灰卫衣，兜帽上长着熊耳朵，口袋上印着小爪印。",
  },
  { id: "denim-workwear", description: "牛仔背带裤配格子衬衫和条纹工装帽，兜里还插着一把扳手。" },
  { id: "varsity-jersey", description: "7 号棒球夹克配球帽和手套，胸前还挂着刚赢来的金牌。" },
  { id: "academy-robes", description: "缀满星星的长袍配弯弯的尖顶帽，腰间挂着一小瓶魔药。" },
  { id: "hawaiian-shirt", description: "印花衬衫、花环、草帽和人字拖，穿上就闻得到海风。" },
];

const HAIRSTYLES: TemplateHairstyle[] = [
  {
    id: "obsidian-crop",
    description: "乌黑蓬松的短碎发，发梢精神地翘着。",
    shape: "crop",
    baseColor: "#211d1c",
    highlightColor: "#514844",
    material: hairCell(0),
  },
  {
    id: "chestnut-sweep",
    description: "温暖的栗色侧分，额前垂着一缕小卷。",
    shape: "side-sweep",
    baseColor: "#5b3025",
    highlightColor: "#a76342",
    material: hairCell(1),
  },
  {
    id: "honey-curtain",
    description: "蜂蜜色的中分刘海，发尾外翘，头顶还有一根呆毛。",
    shape: "curtain",
    baseColor: "#b87831",
    highlightColor: "#efc36e",
    material: hairCell(2),
  },
  {
    id: "silver-bob",
    description: "圆润的银灰齐刘海短发，像一朵小蘑菇。",
    shape: "bob",
    baseColor: "#727b89",
    highlightColor: "#c8d0dc",
    material: hairCell(3),
  },
  {
    id: "navy-pixie",
    description: "轻巧的深蓝斜刘海短发，别着一颗小星星。",
    shape: "pixie",
    baseColor: "#243850",
    highlightColor: "#527aa4",
    material: hairCell(6),
  },
  {
    id: "teal-wolf-cut",
    description: "层次分明的青绿狼尾，额前一缕挑染，有点不羁。",
    shape: "wolf-cut",
    baseColor: "#245653",
    highlightColor: "#58aaa0",
    material: hairCell(7),
  },
];

const ACCESSORIES: Omit<TemplateAccessory, "renderLayer">[] = [
  {
    id: "silver-detective-badge",
    description: "嵌着红星的银色盾形徽章，亮明探员身份。",
    shape: "detective-badge",
    baseColor: "#c7d0d9",
    accentColor: "#c93038",
    attachmentBone: "chest",
    renderScale: 0.68,
  },
  {
    id: "ruby-scarf-pin",
    description: "金托红宝石，把围巾稳稳扣住。",
    shape: "scarf-pin",
    baseColor: "#d7a83d",
    accentColor: "#be3044",
    attachmentBone: "scarfRoot",
    renderScale: 0.46,
  },
  {
    id: "brass-pocket-watch",
    description: "带着细链的黄铜怀表，分秒不差。",
    shape: "pocket-watch",
    baseColor: "#d6b15d",
    accentColor: "#6f5128",
    attachmentBone: "chest",
    renderScale: 0.62,
  },
  {
    id: "rose-brooch",
    description: "一朵衬着绿叶的酒红玫瑰，含蓄而浪漫。",
    shape: "rose-brooch",
    baseColor: "#9d3042",
    accentColor: "#315b48",
    attachmentBone: "chest",
    renderScale: 0.68,
  },
  {
    id: "tactical-radio",
    description: "挂在胸前的小电台，随时保持联络。",
    shape: "tactical-radio",
    baseColor: "#303843",
    accentColor: "#4bd4c5",
    attachmentBone: "chest",
    renderScale: 0.75,
  },
];

const EYEWEARS: TemplateEyewear[] = [
  {
    id: "classic-black",
    description: "侦探的招牌黑框，怎么搭都合适。",
    shape: "classic-black",
    frameColor: "#17191d",
    lensColor: "#f5fbff",
    accentColor: "#545b66",
    material: eyewearCell(0),
  },
  {
    id: "round-wire",
    description: "纤细的银色圆框，透着书卷气。",
    shape: "round-wire",
    frameColor: "#aeb8c4",
    lensColor: "#eef8ff",
    accentColor: "#e8eef4",
    material: eyewearCell(1),
  },
  {
    id: "square-acetate",
    description: "酒红色的方框，沉稳又时髦。",
    shape: "square-acetate",
    frameColor: "#632a35",
    lensColor: "#fff4f3",
    accentColor: "#c56872",
    material: eyewearCell(2),
  },
  {
    id: "gold-aviator",
    description: "金色细框配茶色镜片，潇洒得很。",
    shape: "gold-aviator",
    frameColor: "#d7a83d",
    lensColor: "#9a6237",
    accentColor: "#fff0a5",
    material: eyewearCell(3),
  },
  {
    id: "half-rim",
    description: "简洁的深色半框，专注而干练。",
    shape: "half-rim",
    frameColor: "#29313a",
    lensColor: "#edf8ff",
    accentColor: "#97a6b5",
    material: eyewearCell(5),
  },
  {
    id: "amber-sunglasses",
    description: "暖暖的琥珀镜片，晴天出门正好。",
    shape: "amber-sunglasses",
    frameColor: "#6f4327",
    lensColor: "#9a5b25",
    accentColor: "#c98239",
    material: eyewearCell(6),
  },
];

export const RED_SCARF_WARDROBE: TemplateWardrobe = {
  appearanceCompatibility: { customLayerMotion: "sprite-compatible" },
  colorization: {
    baseColor: SCARF_RED,
    hueTolerance: 30,
    saturationFloor: 0.22,
    costumes: COSTUMES.map((costume) => ({
      ...costume,
      accentColor: SCARF_RED,
      outfitColor: null,
      ...costumeArt(RED_SCARF_TEMPLATE_ID, costume.id, "foreground-no-glasses.png"),
      skeletalOverlayAssetPath: `${FOLDER}/outfits/${costume.id}/parts/overlays/scarf.png`,
    })),
  },
  hairstyles: HAIRSTYLES,
  accessories: ACCESSORIES.map((accessory) => ({ ...accessory, renderLayer: "over-foreground" })),
  eyewears: EYEWEARS,
  defaultEyewearId: "classic-black",
  shieldIds: SHIELD_CATALOG.map((shield) => shield.id),
};
