// What the game writes in simplified Chinese, with its translations. Sentences with figures are in jigsaw-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";

// biome-ignore format: one row a line
const PHRASES = {
  choosePicture: ["选一张喜欢的图片，和桌宠 AI 一起完成它", "選一張喜歡的圖片，和桌寵 AI 一起完成它", "Pick a picture you like and finish it with your companion", "Elige una imagen y complétala con tu compañero", "Choisissez une image et terminez-la avec votre compagnon", "好きな絵を選んで、コンパニオンと完成させよう"],
  pictures: ["内置拼图图片", "內建拼圖圖片", "Built-in pictures", "Imágenes incluidas", "Images fournies", "内蔵の絵"],
  ownPicture: ["上传自己的图片", "上傳自己的圖片", "Use your own picture", "Usar tu propia imagen", "Utiliser votre image", "自分の画像を使う"],
  preparing: ["正在准备…", "正在準備…", "Getting ready…", "Preparando…", "Préparation…", "準備中…"],
  chooseSize: ["选择拼图分类", "選擇拼圖分類", "Choose a puzzle size", "Elige el tamaño del puzle", "Choisissez la taille du puzzle", "パズルの種類を選ぶ"],
  size: ["拼图难度", "拼圖難度", "Puzzle size", "Tamaño del puzle", "Taille du puzzle", "パズルの難易度"],
  howToPlay: ["你每拼好一块，桌宠 AI 才会接力一块；放着不动时不会替你通关。", "你每拼好一塊，桌寵 AI 才會接力一塊；放著不動時不會替你通關。", "Your companion places one piece for each of yours. It never finishes the puzzle for you.", "Tu compañero pone una pieza por cada una tuya. Nunca lo terminará por ti.", "Votre compagnon pose une pièce pour chacune des vôtres. Il ne finira jamais à votre place.", "あなたが1つ置くたびに、コンパニオンも1つ。放っておいても勝手には完成しません。"],
  start: ["和桌宠 AI 开始拼", "和桌寵 AI 開始拼", "Start together", "Empezar juntos", "Commencer ensemble", "一緒に始める"],
  resume: ["继续上次的拼图", "繼續上次的拼圖", "Continue your last puzzle", "Seguir el último puzle", "Reprendre le dernier puzzle", "前回の続きから"],
  time: ["已用时", "已用時", "Time", "Tiempo", "Temps", "経過時間"],
  anotherPicture: ["换张图片", "換張圖片", "Another picture", "Otra imagen", "Autre image", "絵を変える"],
  restartQuestion: ["要重新开始这张图吗？", "要重新開始這張圖嗎？", "Start this picture over?", "¿Empezar esta imagen de nuevo?", "Recommencer cette image ?", "この絵を最初からやり直しますか？"],
  restartNote: ["当前用时以及你和桌宠 AI 已经拼好的块数都会清空。", "目前用時以及你和桌寵 AI 已經拼好的塊數都會清空。", "The time and all pieces placed so far will be cleared.", "Se borrarán el tiempo y todas las piezas colocadas.", "Le temps et toutes les pièces posées seront effacés.", "経過時間と、ふたりが置いたピースがリセットされます。"],
  movePrompt: ["移动选择拼块", "移動選擇拼塊", "Move to choose a piece", "Muévete para elegir pieza", "Déplacez-vous pour choisir", "動かしてピースを選ぶ"],
  inHand: ["拼块已拿起", "拼塊已拿起", "Piece in hand", "Pieza en mano", "Pièce en main", "ピースを持っています"],
  pointer: ["也可以拖动拼块", "也可以拖曳拼塊", "Or drag the pieces", "O arrastra las piezas", "Ou glissez les pièces", "ドラッグでもOK"],
  showPicture: ["查看原图", "查看原圖", "Show picture", "Ver imagen", "Voir le modèle", "見本を見る"],
  hidePicture: ["隐藏原图", "隱藏原圖", "Hide picture", "Ocultar imagen", "Masquer le modèle", "見本を隠す"],
  finished: ["你和桌宠 AI 拼好啦！", "你和桌寵 AI 拼好啦！", "You did it together!", "¡Lo habéis terminado juntos!", "Vous avez réussi ensemble !", "ふたりで完成！"],
  medal: ["协作完成", "協作完成", "Finished together", "Hecho en equipo", "Terminé ensemble", "協力して完成"],
  shares: ["AI 协作轨迹", "AI 協作軌跡", "Who placed what", "Quién puso qué", "Qui a posé quoi", "ふたりの足あと"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const NEWS = {
  begun: ["你先拼好一块，桌宠 AI 才会接力一块；放对位置会自动锁定。", "你先拼好一塊，桌寵 AI 才會接力一塊；放對位置會自動鎖定。", "Place a piece and your companion adds the next. Pieces lock when they fit.", "Coloca una pieza y tu compañero pondrá otra. Si encaja, queda fija.", "Posez une pièce, votre compagnon pose la suivante. Bien placée, elle se fixe.", "1つ置くと、コンパニオンも1つ置きます。正しい場所ならぴたっとはまります。"],
  restored: ["已恢复上次拼图；当前保持暂停，准备好后按 P 或暂停按钮继续。", "已恢復上次拼圖；目前保持暫停，準備好後按 P 或暫停按鈕繼續。", "Your last puzzle is back, and paused. Press P or the pause button when you’re ready.", "Tu último puzle está de vuelta, en pausa. Pulsa P o el botón de pausa para seguir.", "Votre dernier puzzle est là, en pause. Appuyez sur P ou sur le bouton pause pour reprendre.", "前回のパズルを一時停止の状態で開きました。P か一時停止ボタンで再開できます。"],
  nearlyDone: ["最后冲刺 · 完整画面就要出现啦", "最後衝刺 · 完整畫面就要出現啦", "Home stretch · The picture is nearly there", "Recta final · La imagen casi está", "Dernière ligne droite · L’image est presque là", "ラストスパート · もうすぐ完成"],
  lastPiece: ["最后一块归位！正在合拢拼图并展开完整图片。", "最後一塊歸位！正在合攏拼圖並展開完整圖片。", "The last piece is in! Here comes the whole picture.", "¡Última pieza colocada! Aquí llega la imagen completa.", "Dernière pièce posée ! Voici l’image entière.", "最後の1ピース！絵がひとつになります。"],
  wrongPlace: ["还差一点，这块已回到选片架，再找找图案对应的位置。", "還差一點，這塊已回到選片架，再找找圖案對應的位置。", "Not quite. The piece is back in the tray; look for where it matches.", "Casi. La pieza vuelve a la bandeja; busca dónde encaja el dibujo.", "Presque. La pièce retourne au plateau ; cherchez où va son motif.", "おしい！ピースをトレイに戻しました。絵柄の合う場所を探そう。"],
  putBack: ["你把拼块放回选片架。", "你把拼塊放回選片架。", "You put the piece back in the tray.", "Has devuelto la pieza a la bandeja.", "Vous avez remis la pièce sur le plateau.", "ピースをトレイに戻しました。"],
  paused: ["拼图已暂停。", "拼圖已暫停。", "The puzzle is paused.", "El puzle está en pausa.", "Le puzzle est en pause.", "パズルを一時停止しました。"],
  resumed: ["继续和桌宠 AI 拼图。", "繼續和桌寵 AI 拼圖。", "Back to the puzzle with your companion.", "De vuelta al puzle con tu compañero.", "On reprend le puzzle avec votre compagnon.", "コンパニオンとパズルを再開します。"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const SIZES = {
  6: ["初次合作", "初次合作", "First try together", "Primera vez juntos", "Premiers pas à deux", "はじめての協力"],
  12: ["轻松热身", "輕鬆熱身", "Easy warm-up", "Calentamiento", "Échauffement", "気軽に肩ならし"],
  24: ["默契协作", "默契協作", "In step", "En sintonía", "En harmonie", "息ぴったり"],
  48: ["细节挑战", "細節挑戰", "Fine details", "Ojo al detalle", "Sens du détail", "細部に挑戦"],
  80: ["高手拼场", "高手拼場", "For the pros", "Para expertos", "Pour les as", "腕の見せどころ"],
  108: ["大师画卷", "大師畫卷", "Masterpiece", "Obra maestra", "Chef-d’œuvre", "名人の大作"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const PICTURES = {
  lakeside: {
    name: ["湖畔猫咪村", "湖畔貓咪村", "Lakeside Cat Village", "Aldea felina del lago", "Village des chats du lac", "湖畔の猫村"],
    description: ["春日花园与蓝顶小屋", "春日花園與藍頂小屋", "Spring Garden and Blue-Roof Cottage", "Jardín primaveral y casa azul", "Jardin printanier et maison bleue", "春の庭と青い屋根の家"],
    alt: ["春日湖畔村庄里，一只戴彩色围巾的猫在蓝顶小屋门前挥手", "春日湖畔村莊裡，一隻戴彩色圍巾的貓在藍頂小屋門前揮手", "A cat in a colorful scarf waves outside a blue-roof cottage by a spring lake", "Un gato con una bufanda colorida saluda ante una casa azul junto al lago", "Un chat à l’écharpe colorée salue devant une maison bleue au bord du lac", "春の湖畔、カラフルなマフラーの猫が青い屋根の家の前で手を振る"],
  },
  picnic: {
    name: ["星光野餐会", "星光野餐會", "Starlight Picnic", "Pícnic bajo las estrellas", "Pique-nique étoilé", "星空ピクニック"],
    description: ["月夜、望远镜与萤火虫", "月夜、望遠鏡與螢火蟲", "Moonlight, a Telescope and Fireflies", "Luna, telescopio y luciérnagas", "Lune, télescope et lucioles", "月夜と望遠鏡とホタル"],
    alt: ["熊和兔子在星空下的山坡野餐，用望远镜观察星座", "熊和兔子在星空下的山坡野餐，用望遠鏡觀察星座", "A bear and a bunny picnic on a hill under the stars and study the constellations through a telescope", "Un oso y un conejo meriendan en una colina y miran las constelaciones con un telescopio", "Un ours et un lapin pique-niquent sur une colline et observent les constellations au télescope", "星空の丘でクマとウサギがピクニックをしながら、望遠鏡で星座を眺める"],
  },
  market: {
    name: ["海风小集市", "海風小集市", "Sea-Breeze Market", "Mercadillo marinero", "Marché du bord de mer", "潮風マーケット"],
    description: ["灯塔、帆船与夏日摊位", "燈塔、帆船與夏日攤位", "Lighthouse, Sailboats and Summer Stalls", "Faro, veleros y puestos de verano", "Phare, voiliers et étals d’été", "灯台とヨットと夏の屋台"],
    alt: ["热闹的海边市场里，动物店主摆出鲜花和水果，远处有帆船与灯塔", "熱鬧的海邊市場裡，動物店主擺出鮮花和水果，遠處有帆船與燈塔", "Animal shopkeepers lay out flowers and fruit at a busy seaside market, with sailboats and a lighthouse beyond", "Unos animales venden flores y fruta en un animado mercado costero, con veleros y un faro al fondo", "Des animaux vendent fleurs et fruits sur un marché animé en bord de mer, devant des voiliers et un phare", "にぎやかな海辺の市場で動物の店主が花や果物を並べ、遠くにヨットと灯台が見える"],
  },
} satisfies PhraseTable;

/**
 * Each row above holds six texts, and their position alone tells the language: simplified Chinese,
 * traditional Chinese, English, Spanish, French, Japanese. In the row "start", for example, the
 * third text is "Start together" and the last is the Japanese one. A new row must keep this order,
 * and texts that two languages share are still written twice. The satisfies clause checks a
 * table's shape but leaves its own keys in its type.
 */
export const JIGSAW_LABELS = labelsOf(PHRASES);
/** What the line under the board tells. */
export const JIGSAW_NEWS = labelsOf(NEWS);
/**
 * The keys are the puzzle sizes themselves, so a size offered to the user needs a row here: 12
 * leads to "Easy warm-up", while 20 has no row. JavaScript lists such whole-number keys in
 * ascending order, wherever a row is written, so a size of 36 added at the end would still be
 * listed between 24 and 48. The texts leave out the number.
 */
export const JIGSAW_SIZE_LABELS = labelsOf(SIZES);
/**
 * One level deeper than the other tables, as each picture has three rows: a name, a description
 * and an alt text. The keys lakeside, picnic and market are also those of the scenes in
 * JIGSAW_ART, so one id can find both the picture and its words, and a rename has to be made in
 * both places. The alt text tells what is to be seen, such as the cat waving outside the blue-roof
 * cottage, so it must change along with the artwork.
 */
export const JIGSAW_PICTURE_LABELS = labelsOf(PICTURES);

/**
 * Gathers the same four tables that the labels are made from, so a text edited above changes in
 * both. The constants' names become the top-level keys, which keeps rows of different tables apart
 * but makes those names part of the value: renaming NEWS would rename its key here. A row lies at
 * NEWS.putBack in most tables, but at PICTURES.lakeside.name for the pictures. A new table has to
 * be added here as well as given its labels.
 */
export const JIGSAW_PHRASES = rowsOf({ PHRASES, NEWS, SIZES, PICTURES });
