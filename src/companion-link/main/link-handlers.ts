import type { ChannelHandlers } from "../../shell/main/channel-registry";
import type { linkChannels, liveShareChannels } from "../channels";
import type { CompanionTransport } from "../companion-transport";
import type { LinkErrorKey, Say } from "../link-error-texts";
import { LOOPBACK_ICE_CONFIG } from "../relay/ice-config";
import type { RemoteCompanionClient } from "../relay/main/remote-companion-client";
import type { LiveSharing } from "./live-sharing";

interface Parts {
  transport: CompanionTransport;
  relay: RemoteCompanionClient | null;
  say: Say;
  isFishing(): boolean;
}

export function linkHandlers({ transport, relay, say, isFishing }: Parts): ChannelHandlers<typeof linkChannels> {
  const relayOr = (failure: LinkErrorKey) => {
    if (!relay) throw new Error(say(failure));
    return relay;
  };
  return {
    getLocalDevCompanionStatus: () => transport.getStatus(),
    startLocalDevCompanionReceiver: () => transport.startReceiver(),
    joinLocalDevCompanionSession: (code) => transport.joinController(code),
    endLocalDevCompanionSession: () => transport.end(),
    sendLocalDevCompanionIntent: (intent) => transport.sendIntent(intent),
    resumeRemoteCompanionPairing: () => relayOr("noRemotePairing").resumePairing(),
    forgetRemoteCompanionPairing: () => relayOr("noRemotePairing").forgetPeer(),
    resetRemoteCompanionIdentity: () => relayOr("noRemoteIdentity").resetIdentity(),
    getCompanionIceConfig: (_nothing, { role }) => {
      if (role === "pet" && !isFishing()) {
        throw new Error('Blocked unauthorized IPC sender for "get-companion-ice-config"');
      }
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
    reportLocalLiveTransportState: (liveId, { values }) => share.reportRendererTransport(liveId, values[1]),
  };
}
