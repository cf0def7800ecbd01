import { Accounts } from "./accounts";
import { Conversations } from "./conversations";
import { Devices } from "./devices";
import { Sessions } from "./sessions";

/** All that the stand-in knows. It lives in memory, and a test may act in it for every account. */
export class HubWorld {
  readonly accounts = new Accounts();
  readonly devices = new Devices();
  readonly conversations = new Conversations();
  readonly sessions = new Sessions(this.conversations);
}
