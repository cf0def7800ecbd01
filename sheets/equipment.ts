// Weapons, shields and impacts: by themselves, and in the hands of the dolls. `npm run sheet -- equipment [DIRECTION]`
import "../tools/node-page";
import { getAttackDirection } from "../src/rig/equipment/attack-directions";
import { writeCatalogSheets } from "./equipment/catalog-sheets";
import { writeDollSheets } from "./equipment/doll-sheets";

await writeCatalogSheets();
await writeDollSheets(getAttackDirection(process.argv[2])?.id ?? "right");
