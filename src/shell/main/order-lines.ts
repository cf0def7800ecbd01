import { type Session, session } from "electron";
import type { FreshLine } from "./http-client";

const idle: Session[] = [];
let count = 0;

/**
 * Lends a way to a server whose connections have served nothing yet. When a connection that has served an earlier request
 * breaks before the answer, Chromium sends the request again by itself, a POST too: an order would be billed twice.
 */
export const onFreshLine: FreshLine = async (work) => {
  // A session can't be disposed of, so each serves one order after another. None writes to the disk.
  const line = idle.pop() ?? session.fromPartition(`orders-${++count}`);
  try {
    await line.closeAllConnections();
    return await work((url, init) => line.fetch(url, init));
  } finally {
    idle.push(line);
  }
};
