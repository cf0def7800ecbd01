import type { DeskConnection } from "../desk/connection";
import type { FrameIdentity } from "../messages";

const denied = () => new DOMException("Permission denied", "NotAllowedError");

/** Lets the main process decide about microphone and screen before the browser is asked. */
export function shimMediaDevices(connection: DeskConnection, identity: () => FrameIdentity): void {
  const devices = navigator.mediaDevices;

  const getUserMedia = devices.getUserMedia.bind(devices);
  devices.getUserMedia = async (wanted = {}) => {
    const mediaTypes = (["audio", "video"] as const).filter((type) => wanted[type]);
    const granted = await connection.call((callId) => ({ type: "media", frame: identity(), mediaTypes, callId }));
    if (!granted) throw denied();
    return getUserMedia(wanted);
  };

  const getDisplayMedia = devices.getDisplayMedia.bind(devices);
  devices.getDisplayMedia = async ({ video, audio } = {}) => {
    const asked = { audioRequested: Boolean(audio), userGesture: navigator.userActivation.isActive };
    const source = await connection.call((callId) => ({ type: "display-media", frame: identity(), ...asked, callId }));
    if (!source) throw denied();

    // The desk's tab is the screen here. Any other surface that the browser's picker offers would not match it.
    const ownTab = {
      video: { ...(typeof video === "object" && video), displaySurface: "browser" },
      preferCurrentTab: true,
    };
    const stream = await getDisplayMedia(ownTab);
    for (const track of stream.getVideoTracks()) {
      const getSettings = track.getSettings.bind(track);
      if (getSettings().displaySurface !== "browser") track.stop();
      track.getSettings = () => ({ ...getSettings(), displaySurface: "monitor" });
    }
    if (!stream.active) throw denied();
    return stream;
  };
}
