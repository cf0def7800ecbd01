import type { GameArtAsset } from "../../art/game-art";
import type { GameScene } from "./game-scene";
import { fillOval, standInFor } from "./stand-in-art";

/** Adds a picture, or a sheet's first frame, `width` units wide. Without its file it is a disc of `standInColor`. */
export function addPicture(scene: GameScene, asset: GameArtAsset, width: number, standInColor = "transparent") {
  standInFor(scene, asset, (context) => fillOval(context, standInColor, 50, 50, 30));
  const image = scene.add.image(0, 0, asset.id);
  return image.setScale(width / image.width);
}
