/*
 * Maps the channels of the link and of live sharing onto the objects that do the work. Link calls
 * go to whichever transport is in use, while pairing and identity calls need a relay and fail
 * without one. The handlers keep no state of their own.
 */
import type { ChannelHandlers } from "../../shell/main/channel-registry";
import type { linkChannels, liveShareChannels } from "../channels";
import type { CompanionTransport } from "../companion-transport";
import { type LinkFailureCode, linkFailure } from "../link-failure";
import { LOOPBACK_ICE_CONFIG } from "../relay/ice-config";
import type { RemoteCompanionClient } from "../relay/main/remote-companion-client";
import type { LiveSharing } from "./live-sharing";

interface Parts {
  transport: CompanionTransport;
  relay: RemoteCompanionClient | null;
  isFishing(): boolean;
}

export function linkHandlers({ transport, relay, isFishing }: Parts): ChannelHandlers<typeof linkChannels> {
  // Throws inside the call that needs the relay, so the other handlers still work when `relay` is
  // null.
  const relayOr = (failure: LinkFailureCode) => {
    if (!relay) throw linkFailure(failure);
    return relay;
  };
  return {
    getLocalDevCompanionStatus: () => transport.getStatus(),
    startLocalDevCompanionReceiver: () => transport.startReceiver(),
    joinLocalDevCompanionSession: (code) => transport.joinController(code),
    endLocalDevCompanionSession: () => transport.end(),
    sendLocalDevCompanionIntent: (intent) => transport.sendIntent(intent),
    resumeRemoteCompanionPairing: () => relayOr("no-remote-pairing").resumePairing(),
    forgetRemoteCompanionPairing: () => relayOr("no-remote-pairing").forgetPeer(),
    resetRemoteCompanionIdentity: () => relayOr("no-remote-identity").resetIdentity(),
    getCompanionIceConfig: (_nothing, { role }) => {
      // The pet's page gets the configuration only while fishing, asked afresh at each call; other
      // roles are not held back here.
      if (role === "pet" && !isFishing()) {
        throw new Error('Blocked unauthorized IPC sender for "get-companion-ice-config"');
      }
      // Without a relay, or when it has no configuration to give, the loopback one is used.
      return relay?.getIceConfig() ?? LOOPBACK_ICE_CONFIG;
    },
  };
}

export function liveShareHandlers(sharing: LiveSharing): ChannelHandlers<typeof liveShareChannels> {
  const { share } = sharing;
  return {
    getLocalLiveShareStatus: () => share.getStatus(),
    requestLocalLiveShare: () => sharing.requestLiveShare(),
    declineLocalLiveShare: () => sharing.declineIncomingShare(),
    endLocalLiveShare: () => share.endByViewer(),
    sendLocalLiveSignal: (signal) => share.sendRendererSignal(signal),
    // The state is the second value of the call, read from `values` because the first parameter
    // holds only the live id.
    reportLocalLiveTransportState: (liveId, { values }) => share.reportRendererTransport(liveId, values[1]),
  };
}
