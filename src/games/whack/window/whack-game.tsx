/*
 * Switches between the lobby and a match. The chosen role and the number of seeds handed out are
 * kept here, so both outlast a return to the lobby.
 */
import { useRef, useState } from "react";
import type { DesktopGameProps } from "../../kit/game-props";
import { matchSeed } from "../../kit/match-seed";
import type { WhackRole } from "../whack-state";
import { WhackLobby } from "./whack-lobby";
import { WhackMatch } from "./whack-match";

export function WhackGame(props: DesktopGameProps) {
  const [firstRole, setFirstRole] = useState<WhackRole>("mole");
  const [inLobby, setInLobby] = useState(true);
  const matchesStarted = useRef(0);
  // The first call passes 0, the next 1, so a restart moves on too.
  const nextSeed = () => matchSeed(props.sessionSeed, matchesStarted.current++);

  if (inLobby) return <WhackLobby firstRole={firstRole} onChoose={setFirstRole} onStart={() => setInLobby(false)} />;
  return <WhackMatch {...props} firstRole={firstRole} nextSeed={nextSeed} onBackToLobby={() => setInLobby(true)} />;
}
