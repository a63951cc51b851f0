import type { Endpoint } from '../endpoint';
import { apiKeyEndpoints } from './apiKeys';
import { assistantReplyEndpoints } from './assistantReplies';
import { callCapabilityEndpoints } from './callCapabilities';
import { callFollowUpEndpoints } from './callFollowUps';
import { callJoinEndpoints } from './callJoins';
import { callEndpoints } from './calls';
import { callTakeoverEndpoints } from './callTakeovers';
import { googleEndpoints } from './google';
import { meetingEndpoints } from './meetings';
import { messageEndpoints } from './messages';
import { numberEndpoints } from './numbers';
import { senderTermsEndpoints } from './senderTerms';
import { settingsEndpoints } from './settings';
import { streamEndpoints } from './streams';
import { textingEndpoints } from './texting';
import { transcriptRegenerationEndpoints } from './transcriptRegenerations';
import { workspaceEndpoints } from './workspace';
import { sharedWorkspaceEndpoints } from './workspaces';

/** Everything the service answers to a signed-in account. */
export const endpoints: Endpoint[] = [
  ...apiKeyEndpoints,
  ...assistantReplyEndpoints,
  ...callCapabilityEndpoints,
  ...callEndpoints,
  ...callFollowUpEndpoints,
  ...callJoinEndpoints,
  ...callTakeoverEndpoints,
  ...googleEndpoints,
  ...meetingEndpoints,
  ...messageEndpoints,
  ...numberEndpoints,
  ...senderTermsEndpoints,
  ...settingsEndpoints,
  ...sharedWorkspaceEndpoints,
  ...streamEndpoints,
  ...textingEndpoints,
  ...transcriptRegenerationEndpoints,
  ...workspaceEndpoints,
];
