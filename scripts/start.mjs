// `npm start`: installs and builds what is missing, then runs the application.
import { ensureBuilt } from "./build.mjs";
import { launch } from "./launch.mjs";
import { ensureInstalled } from "./project.mjs";

ensureInstalled();
await ensureBuilt();
launch(process.argv.slice(2));
