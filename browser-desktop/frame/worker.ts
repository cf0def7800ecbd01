// Runs in every worker of an application page, before the worker's own script.
import { shimRequests } from "./scheme-shim";

const routes = new URLSearchParams(location.search).get("desktop-schemes");
if (routes) shimRequests(JSON.parse(routes));
