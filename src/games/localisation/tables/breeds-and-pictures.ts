import type { RuntimeTranslationRow } from "../phrase-row";

/** Names and descriptions of the games' cast. */
// biome-ignore format: one row a line
export const BREED_AND_PICTURE_PHRASES: readonly RuntimeTranslationRow[] = [
  // Bark duel: each breed with its passive, its skill and what charges the skill
  ["柯基", "柯基", "Corgi", "Corgi", "Corgi", "コーギー"],
  ["你跑我就叫", "你跑我就叫", "You Move, I Bark", "Tú corres, yo ladro", "Tu cours, j’aboie", "走れば吠える"],
  ["对手移动到正对列后，下一发普通攻击飞得更快。", "對手移動到正對列後，下一發普通攻擊飛得更快。", "After the opponent enters your lane, the next basic attack flies faster.", "Cuando el rival entra en tu carril, el siguiente ataque vuela más rápido.", "Quand l’adversaire entre dans votre voie, la prochaine attaque est plus rapide.", "相手が同じ列に入ると、次の通常攻撃が速くなります。"],
  ["皇家翘臀攻击", "皇家翹臀攻擊", "Royal Rump Rush", "Embestida real", "Ruée royale", "ロイヤルヒップアタック"],
  ["锁定一列横冲过去，用屁股冲击波造成12伤害并可能推位。", "鎖定一列橫衝過去，用屁股衝擊波造成12傷害並可能推位。", "Rush down one lane for 12 damage and a possible push.", "Carga por un carril, causa 12 de daño y puede empujar.", "Charge sur une voie, inflige 12 dégâts et peut repousser.", "1列を突進し12ダメージ、押し出すことがあります。"],
  ["普通攻击命中", "普通攻擊命中", "Basic hits", "Golpes básicos", "Attaques normales", "通常攻撃命中"],
  ["边境牧羊犬", "邊境牧羊犬", "Border Collie", "Border collie", "Border collie", "ボーダーコリー"],
  ["边牧", "邊牧", "Collie", "Collie", "Collie", "ボーダー"],
  ["缅因猫", "緬因貓", "Maine Coon", "Maine coon", "Maine coon", "メインクーン"],
  ["缅因", "緬因", "Maine", "Maine", "Maine", "メイン"],
  ["生命112，但左右移动速度降低15%。", "生命112，但左右移動速度降低15%。", "112 health, but 15% slower lane movement.", "112 de vida, pero movimiento 15% más lento.", "112 PV, mais déplacement 15 % plus lent.", "HP112、左右移動が15%遅くなります。"],
  ["蓄力750ms拍击正对列，造成14伤害并压扁250ms。", "蓄力750ms拍擊正對列，造成14傷害並壓扁250ms。", "Charges 750 ms, dealing 14 damage and squashing for 250 ms.", "Carga 750 ms, causa 14 de daño y aplasta 250 ms.", "Charge 750 ms, inflige 14 dégâts et écrase 250 ms.", "750ms溜めて14ダメージ、250ms押しつぶします。"],
  ["三花猫", "三花貓", "Calico", "Gato calicó", "Chat calico", "三毛猫"],
  ["三花", "三花", "Calico", "Calicó", "Calico", "三毛"],

  // Claw machine: each toy, then its starlight version
  ["莓果垂耳兔", "莓果垂耳兔", "Berry Lop Bunny", "Conejo orejudo de bayas", "Lapin bélier aux baies", "ベリーたれ耳うさぎ"],
  ["星糖垂耳兔", "星糖垂耳兔", "Starlight Lop Bunny", "Conejo estelar", "Lapin bélier étoilé", "スターたれ耳うさぎ"],

  // Jigsaw: each picture's name, caption and description
  ["湖畔猫咪村", "湖畔貓咪村", "Lakeside Cat Village", "Aldea felina del lago", "Village des chats du lac", "湖畔の猫村"],
  ["春日花园与蓝顶小屋", "春日花園與藍頂小屋", "Spring Garden and Blue-Roof Cottage", "Jardín primaveral y casa azul", "Jardin printanier et maison bleue", "春の庭と青い屋根の家"],
  ["春日湖畔村庄里，一只戴彩色围巾的猫在蓝顶小屋门前挥手", "春日湖畔村莊裡，一隻戴彩色圍巾的貓在藍頂小屋門前揮手", "A cat in a colorful scarf waves outside a blue-roof cottage by a spring lake", "Un gato con una bufanda colorida saluda ante una casa azul junto al lago", "Un chat à l’écharpe colorée salue devant une maison bleue au bord du lac", "春の湖畔、カラフルなマフラーの猫が青い屋根の家の前で手を振る"],
];
