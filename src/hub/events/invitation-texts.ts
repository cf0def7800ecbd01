import { texts } from "../../shell/texts";

/** What the companion says. */
export const invitationTexts = texts({
  invited: {
    "zh-CN": "{friend} 邀请你玩“{game}”！在我的菜单“小游戏”里就能加入。",
    "zh-TW": "{friend} 邀請你玩「{game}」！在我的選單「小遊戲」裡就能加入。",
    en: "{friend} invites you to play {game}! Join from “Games” in my menu.",
    es: "¡{friend} te invita a jugar a «{game}»! Entra desde «Juegos», en mi menú.",
    fr: "{friend} t’invite à jouer à « {game} » ! Rejoins la partie dans « Jeux », dans mon menu.",
    ja: "{friend}さんが「{game}」に誘ってくれたよ！メニューの「ミニゲーム」から参加できるよ。",
  },
  invitedOften: {
    "zh-CN": "有 {count} 个小游戏邀请在等你！在我的菜单“小游戏”里就能加入。",
    "zh-TW": "有 {count} 個小遊戲邀請在等你！在我的選單「小遊戲」裡就能加入。",
    en: "{count} invitations to play are waiting for you! Join from “Games” in my menu.",
    es: "¡Tienes {count} invitaciones para jugar! Entra desde «Juegos», en mi menú.",
    fr: "{count} invitations à jouer t’attendent ! Rejoins une partie dans « Jeux », dans mon menu.",
    ja: "ゲームの招待が{count}件届いているよ！メニューの「ミニゲーム」から参加できるよ。",
  },
});
