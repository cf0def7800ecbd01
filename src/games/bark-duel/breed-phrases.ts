// Each breed with its passive, its skill and what charges the skill, in all languages.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";
import type { BarkDuelCharacterId } from "./rules/characters";

// biome-ignore format: one row a line
const BREEDS = {
  corgi: {
    name: ["柯基", "柯基", "Corgi", "Corgi", "Corgi", "コーギー"],
    passiveName: ["你跑我就叫", "你跑我就叫", "You Move, I Bark", "Tú corres, yo ladro", "Tu cours, j’aboie", "走れば吠える"],
    passiveDescription: ["对手移动到正对列后，下一发普通攻击飞得更快。", "對手移動到正對列後，下一發普通攻擊飛得更快。", "After the opponent enters your lane, the next basic attack flies faster.", "Cuando el rival entra en tu carril, el siguiente ataque vuela más rápido.", "Quand l’adversaire entre dans votre voie, la prochaine attaque est plus rapide.", "相手が同じ列に入ると、次の通常攻撃が速くなります。"],
    skillName: ["皇家翘臀攻击", "皇家翹臀攻擊", "Royal Rump Rush", "Embestida real", "Ruée royale", "ロイヤルヒップアタック"],
    skillDescription: ["锁定一列横冲过去，用屁股冲击波造成12伤害并可能推位。", "鎖定一列橫衝過去，用屁股衝擊波造成12傷害並可能推位。", "Rush down one lane for 12 damage and a possible push.", "Carga por un carril, causa 12 de daño y puede empujar.", "Charge sur une voie, inflige 12 dégâts et peut repousser.", "1列を突進し12ダメージ、押し出すことがあります。"],
    progressLabel: ["普通攻击命中", "普通攻擊命中", "Basic hits", "Golpes básicos", "Attaques normales", "通常攻撃命中"],
  },
  "border-collie": {
    name: ["边境牧羊犬", "邊境牧羊犬", "Border Collie", "Border collie", "Border collie", "ボーダーコリー"],
    passiveName: ["我早看见了", "我早看見了", "Saw That Coming", "Ya lo veía venir", "Je l’avais vu venir", "お見通し"],
    passiveDescription: ["比其他角色更早看见对手左右移动的目标列。", "比其他角色更早看見對手左右移動的目標列。", "Sees sooner than anyone which lane the opponent is moving to.", "Ve antes que nadie a qué carril va el rival.", "Voit avant tout le monde vers quelle voie va l’adversaire.", "相手の移動先の列が、ほかのキャラより早く見えます。"],
    skillName: ["边牧是边牧，你是你", "邊牧是邊牧，你是你", "Collies Know Best", "El collie sabe más", "Le collie sait tout", "ボーダーは別格"],
    skillDescription: ["3秒内看清对手目标列，并获得两次无收招跟位。", "3秒內看清對手目標列，並獲得兩次無收招跟位。", "Reads the opponent’s target lane for 3 s and gains two follow moves without recovery.", "Ve el carril del rival durante 3 s y gana dos movimientos sin recuperación.", "Lit la voie visée pendant 3 s et gagne deux déplacements sans récupération.", "3秒間、相手の移動先が見え、硬直なしで2回追いかけられます。"],
    progressLabel: ["抓落点命中", "抓落點命中", "Hits on arrival", "Golpes al llegar", "Touches à l’arrivée", "移動先を読んで命中"],
  },
  teddy: {
    name: ["泰迪", "貴賓", "Toy Poodle", "Caniche toy", "Caniche toy", "トイプードル"],
    passiveName: ["不能老来这一套", "別老是這一招", "Never the Same Trick", "Nunca el mismo truco", "Jamais deux fois pareil", "同じ手は使わない"],
    passiveDescription: ["动作与上一条不同时，这次动作收招缩短15%。", "動作與上一條不同時，這次動作收招縮短15%。", "A move that differs from the last one recovers 15% faster.", "Si la acción es distinta de la anterior, se recupera un 15 % antes.", "Une action différente de la précédente récupère 15 % plus vite.", "直前と違う行動なら、硬直が15%短くなります。"],
    skillName: ["看我转圈", "看我轉圈", "Watch Me Twirl", "Mira cómo giro", "Regarde-moi tourner", "くるくる回るよ"],
    skillDescription: ["完整表演后连续发射三个卷毛环，每个4伤害。", "完整表演後連續發射三個捲毛環，每個4傷害。", "After a full twirl, fires three curl rings for 4 damage each.", "Tras el giro completo, lanza tres rizos de 4 de daño cada uno.", "Après sa pirouette, lance trois bouclettes de 4 dégâts chacune.", "回りきると巻き毛の輪を3つ発射、各4ダメージ。"],
    progressLabel: ["三连完整命中", "三連完整命中", "Full combos", "Combos completos", "Combos complets", "3連すべて命中"],
  },
  shiba: {
    name: ["柴犬", "柴犬", "Shiba Inu", "Shiba inu", "Shiba inu", "柴犬"],
    passiveName: ["你管不着", "你管不著", "You Can’t Make Me", "No me mandas", "On ne me commande pas", "指図は受けない"],
    passiveDescription: ["每8秒拒绝一次技能推位，伤害仍会正常承受。", "每8秒拒絕一次技能推位，傷害仍會正常承受。", "Refuses one skill push every 8 s, but still takes the damage.", "Rechaza un empujón cada 8 s, pero recibe el daño.", "Refuse une poussée toutes les 8 s, mais subit les dégâts.", "8秒に1回、技の押し出しを拒否。ダメージは受けます。"],
    skillName: ["你别碰我", "你別碰我", "Don’t Touch Me", "Ni me toques", "Ne me touche pas", "さわらないで"],
    skillDescription: ["摆出1.2秒反击姿态，受击时侧闪并返还10伤害尖叫弹。", "擺出1.2秒反擊姿勢，受擊時側閃並返還10傷害尖叫彈。", "Takes a 1.2 s counter stance; when hit, sidesteps and screams back for 10 damage.", "Se pone en guardia 1,2 s; si le atacan, esquiva y devuelve un chillido de 10 de daño.", "Se met en garde 1,2 s ; attaqué, il esquive et renvoie un cri de 10 dégâts.", "1.2秒の反撃の構え。攻撃をかわし、10ダメージの悲鳴を返します。"],
    progressLabel: ["攻击出手后闪避", "攻擊出手後閃避", "Dodges after a shot", "Esquivas tras un ataque", "Esquives après un tir", "攻撃を見てから回避"],
  },
  maltese: {
    name: ["马尔济斯", "馬爾濟斯", "Maltese", "Maltés", "Maltais", "マルチーズ"],
    passiveName: ["毛长腿快", "毛長腿快", "Long Coat, Quick Feet", "Pelo largo, pies ligeros", "Poil long, pattes vives", "長い毛、速い足"],
    passiveDescription: ["跳不离地，但左右移动与恢复速度提高30%。", "跳不離地，但左右移動與恢復速度提高30%。", "Can’t leave the ground, but moves and recovers 30% faster.", "No despega del suelo, pero se mueve y recupera un 30 % más rápido.", "Ne décolle pas, mais bouge et récupère 30 % plus vite.", "ジャンプはできませんが、移動と立て直しが30%速くなります。"],
    skillName: ["让开，我要拖地", "讓開，我要拖地", "Mop Coming Through", "Paso, que friego", "Place à la serpillière", "どいて、モップがけ"],
    skillDescription: ["高速滑到安全列，下一发普通攻击强化为12伤害。", "高速滑到安全列，下一發普通攻擊強化為12傷害。", "Slides to a safe lane; the next basic attack deals 12 damage.", "Se desliza a un carril seguro; el siguiente ataque causa 12 de daño.", "Glisse vers une voie sûre ; la prochaine attaque inflige 12 dégâts.", "安全な列へ滑り込み、次の通常攻撃が12ダメージになります。"],
    progressLabel: ["主动左右移动", "主動左右移動", "Lane changes", "Cambios de carril", "Changements de voie", "左右に移動"],
  },
  "maine-coon": {
    name: ["缅因猫", "緬因貓", "Maine Coon", "Maine coon", "Maine coon", "メインクーン"],
    passiveName: ["大只但温柔", "大隻但溫柔", "Gentle Giant", "Gigante amable", "Doux géant", "大きくてやさしい"],
    passiveDescription: ["生命112，但左右移动速度降低15%。", "生命112，但左右移動速度降低15%。", "112 health, but 15% slower lane movement.", "112 de vida, pero movimiento 15 % más lento.", "112 PV, mais déplacement 15 % plus lent.", "HP112、左右移動が15%遅くなります。"],
    skillName: ["一巴掌的事", "一巴掌的事", "One Swat Will Do", "Con un zarpazo basta", "Une patte suffit", "パンチ一発"],
    skillDescription: ["蓄力750ms拍击正对列，造成14伤害并压扁250ms。", "蓄力750ms拍擊正對列，造成14傷害並壓扁250ms。", "Charges 750 ms, dealing 14 damage and squashing for 250 ms.", "Carga 750 ms, causa 14 de daño y aplasta 250 ms.", "Charge 750 ms, inflige 14 dégâts et écrase 250 ms.", "750ms溜めて14ダメージ、250ms押しつぶします。"],
    progressLabel: ["原地普通命中", "原地普通命中", "Hits standing still", "Golpes sin moverse", "Touches sans bouger", "動かず通常命中"],
  },
  munchkin: {
    name: ["曼基康", "曼赤肯", "Munchkin", "Munchkin", "Munchkin", "マンチカン"],
    passiveName: ["腿短跑得快", "腿短跑得快", "Short Legs, Top Speed", "Patas cortas, gran carrera", "Courtes pattes, grand train", "短足でも俊足"],
    passiveDescription: ["跳不离地；连续两个同方向移动时，第二步加速40%。", "跳不離地；連續兩個同方向移動時，第二步加速40%。", "Can’t leave the ground; a second step the same way is 40% faster.", "No despega del suelo; el segundo paso en la misma dirección es un 40 % más rápido.", "Ne décolle pas ; un second pas dans le même sens est 40 % plus rapide.", "ジャンプはできませんが、同じ向きへの2歩目が40%速くなります。"],
    skillName: ["哈基米曼波", "哈基米曼波", "Kitty Mambo", "Mambo gatuno", "Mambo du minou", "にゃんこマンボ"],
    skillDescription: ["进入曼波节奏，两次移动几乎没有收招，随后下一击强化。", "進入曼波節奏，兩次移動幾乎沒有收招，隨後下一擊強化。", "Catches the mambo beat: two moves with hardly any recovery, then a stronger hit.", "A ritmo de mambo: dos pasos casi sin recuperación y luego un golpe más fuerte.", "Au rythme du mambo : deux pas presque sans récupération, puis un coup renforcé.", "マンボのリズムで2回ほぼ硬直なしに動き、次の一撃が強くなります。"],
    progressLabel: ["完成连跑", "完成連跑", "Double steps", "Pasos dobles", "Doubles pas", "連続ダッシュ"],
  },
  "orange-cat": {
    name: ["橘猫", "橘貓", "Orange Tabby", "Gato naranja", "Chat roux", "茶トラ"],
    passiveName: ["我就是有点宽", "我就是有點寬", "Just a Bit Wide", "Solo soy ancho", "Juste un peu large", "ちょっと幅広なだけ"],
    passiveDescription: ["只承受80%伤害，但相邻列发出的攻击也能碰到它。", "只承受80%傷害，但相鄰列發出的攻擊也能碰到牠。", "Takes only 80% damage, but attacks from the next lane hit too.", "Recibe solo el 80 % del daño, pero también le dan desde el carril vecino.", "Ne subit que 80 % des dégâts, mais les voies voisines le touchent aussi.", "受けるダメージは80%。ただし隣の列の攻撃も当たります。"],
    skillName: ["耄耋威压", "胖橘威壓", "Grand Old Glare", "Mirada de veterano", "Regard du doyen", "長老の威圧"],
    skillDescription: ["滚到锁定列释放威压，造成14伤害并可能推位。", "滾到鎖定列釋放威壓，造成14傷害並可能推位。", "Rolls to the locked lane and looms for 14 damage and a possible push.", "Rueda al carril fijado, causa 14 de daño y puede empujar.", "Roule vers la voie visée, inflige 14 dégâts et peut repousser.", "狙った列へ転がって威圧。14ダメージを与え、押し出すことがあります。"],
    progressLabel: ["被相邻列命中", "被相鄰列命中", "Hit from the next lane", "Golpes del carril vecino", "Touché depuis une voie voisine", "隣の列から被弾"],
  },
  calico: {
    name: ["三花猫", "三花貓", "Calico", "Gato calicó", "Chat calico", "三毛猫"],
    passiveName: ["站着就好看", "站著就好看", "Pretty Standing Still", "Guapa sin moverme", "Belle sans bouger", "立ち姿美人"],
    passiveDescription: ["静止1秒摆好姿势，下一枚正对投射物速度降低20%。", "靜止1秒擺好姿勢，下一枚正對投射物速度降低20%。", "After posing still for 1 s, the next shot in its lane is 20% slower.", "Tras posar 1 s, el siguiente disparo de frente va un 20 % más lento.", "Après 1 s de pose, le prochain tir en face est 20 % plus lent.", "1秒静止してポーズを決めると、次の正面の弾が20%遅くなります。"],
    skillName: ["看我漂亮吗", "看我漂亮嗎", "Am I Not Pretty", "A que soy guapa", "Ne suis-je pas belle", "わたしきれいでしょ"],
    skillDescription: ["600ms后闪光正对列，对手看呆700ms不能攻击但仍可移动。", "600ms後閃光正對列，對手看呆700ms不能攻擊但仍可移動。", "Flashes the facing lane after 600 ms; the dazzled opponent can move but not attack for 700 ms.", "Destella tras 600 ms; el rival de enfrente puede moverse, pero no atacar, durante 700 ms.", "Éblouit la voie d’en face après 600 ms ; l’adversaire peut bouger mais pas attaquer pendant 700 ms.", "600ms後に正面へフラッシュ。相手は700ms攻撃できません（移動は可能）。"],
    progressLabel: ["左中右各命中", "左中右各命中", "A hit in every lane", "Un golpe en cada carril", "Une touche par voie", "全部の列で命中"],
  },
  ragdoll: {
    name: ["布偶猫", "布偶貓", "Ragdoll", "Gato ragdoll", "Chat ragdoll", "ラグドール"],
    passiveName: ["越打越软", "越打越軟", "Softer Every Hit", "Cada vez más blando", "Toujours plus mou", "打たれてふにゃり"],
    passiveDescription: ["首击后软倒，750ms内后续伤害减半。", "首擊後軟倒，750ms內後續傷害減半。", "Flops after the first hit and takes half damage for 750 ms.", "Se desploma tras el primer golpe y recibe la mitad de daño durante 750 ms.", "S’affale au premier coup et subit moitié moins de dégâts pendant 750 ms.", "最初の一撃でふにゃりと倒れ、750msの間ダメージが半分になります。"],
    skillName: ["我先躺会儿", "我先躺一下", "Time for a Lie-Down", "Me tumbo un rato", "Je m’allonge un peu", "ちょっと横になるね"],
    skillDescription: ["躺平1秒只承受30%伤害，并把减掉的伤害变成枕头反击。", "躺平1秒只承受30%傷害，並把減掉的傷害變成枕頭反擊。", "Lies flat for 1 s, takes 30% damage and throws the rest back as a pillow.", "Se tumba 1 s, recibe el 30 % del daño y devuelve el resto en un almohadazo.", "S’allonge 1 s, subit 30 % des dégâts et renvoie le reste en coup d’oreiller.", "1秒寝転んでダメージを30%に抑え、減らした分をまくらで返します。"],
    progressLabel: ["累计受到攻击", "累計受到攻擊", "Hits taken", "Golpes recibidos", "Coups reçus", "受けた攻撃"],
  },
} satisfies Record<BarkDuelCharacterId, PhraseTable>;

/** What the breeds with a long name are called where there is little room. */
// biome-ignore format: one row a line
const SHORT_NAMES = {
  "border-collie": ["边牧", "邊牧", "Collie", "Collie", "Collie", "ボーダー"],
  "maine-coon": ["缅因", "緬因", "Maine", "Maine", "Maine", "メイン"],
  calico: ["三花", "三花", "Calico", "Calicó", "Calico", "三毛"],
  ragdoll: ["布偶", "布偶", "Ragdoll", "Ragdoll", "Ragdoll", "ラグドール"],
} satisfies PhraseTable;

/**
 * Reduces each row to the one string that stands for the phrase, in the same nesting as BREEDS.
 * DuelMatch and calloutOf put such a string into a Notice, and wordsOf translates it only when it
 * is shown: the corgi's skillName comes out as "Royal Rump Rush" in English. The columns are
 * simplified Chinese, traditional Chinese, English, Spanish, French and Japanese, and a new row
 * must keep that order. Damage, times and percentages in the rows are text that the rules don't
 * read, so a changed rule needs its figure changed in all six columns.
 */
export const BREED_LABELS = labelsOf(BREEDS);

/**
 * Only four breeds have a short name. The Partial type lets any breed id index the table and makes
 * a missing entry undefined, which shortBreedName replaces with the full name: "maine-coon" gives
 * the phrase for "Maine", while "corgi" has no entry and gives the one for "Corgi". A breed whose
 * full name fits needs no row. The result is still a phrase to be translated: seatNames places it
 * inside the aiName sentence, and wordsOf translates it there before filling in the sentence.
 */
const SHORT_LABELS: Partial<Record<BarkDuelCharacterId, string>> = labelsOf(SHORT_NAMES);
/** For places with little room. */
export const shortBreedName = (id: BarkDuelCharacterId) => SHORT_LABELS[id] ?? BREED_LABELS[id].name;

/**
 * Hands on the full rows of both tables, keyed by table name. The labels above carry a single
 * string per phrase, so the other languages leave this module only through this export.
 * SHORT_NAMES has to go along with BREEDS because its strings are phrases of their own: 边牧 occurs
 * in BREEDS only as part of longer texts, never as a whole entry. A further table in this file
 * would have to join the object too.
 */
export const BREED_PHRASES = rowsOf({ BREEDS, SHORT_NAMES });
