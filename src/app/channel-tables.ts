import { chatChannels } from "../chat/channels";
import { displayCaptureChannels, linkChannels, liveShareChannels } from "../companion-link/channels";
import {
  actionChannels,
  characterFileChannels,
  menuChannels,
  notebookChannels,
  presenceChannels,
  profileChannels,
  relationshipChannels,
  signInChannels,
} from "../companions/channels";
import { guideChannels } from "../first-steps/channels";
import { gameChannels, gameImageChannels } from "../games/host/channels";
import { hubChannels } from "../hub/channels";
import { standardPoseChannels } from "../photo/cloud/channels";
import { photoCommitChannels } from "../photo/commit/channels";
import { photoJobChannels } from "../photo/job/channels";
import { joinChannelTables } from "../shell/channel-table";
import { shellChannels } from "../shell/channels";
import {
  videoFullBodyChannels,
  videoPackChannels,
  videoPlaybackChannels,
  videoReferenceChannels,
  videoTaskChannels,
} from "../video-actions/channels";

/** Every method of the bridge. The application does not start while this list and its handlers disagree. */
export const ALL_CHANNELS = joinChannelTables([
  shellChannels,
  profileChannels,
  notebookChannels,
  characterFileChannels,
  presenceChannels,
  menuChannels,
  actionChannels,
  relationshipChannels,
  signInChannels,
  standardPoseChannels,
  photoJobChannels,
  photoCommitChannels,
  videoPlaybackChannels,
  videoFullBodyChannels,
  videoPackChannels,
  videoReferenceChannels,
  videoTaskChannels,
  linkChannels,
  liveShareChannels,
  displayCaptureChannels,
  hubChannels,
  chatChannels,
  gameChannels,
  gameImageChannels,
  guideChannels,
]);
