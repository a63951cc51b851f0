import type { Endpoint } from '../endpoint';
import { accountDeletionEndpoint } from './accountDeletion';
import { apiKeyEndpoints } from './apiKeys';
import { callFollowUpEndpoints } from './callFollowUps';
import { callEndpoints } from './calls';
import { contactEndpoints } from './contacts';
import { googleEndpoints } from './google';
import { meetingEndpoints } from './meetings';
import { messageMediaEndpoints } from './messageMedia';
import { messageEndpoints } from './messages';
import { numberEndpoints } from './numbers';
import { personaPreviewEndpoint } from './personaPreview';
import { recordingEndpoints } from './recordings';
import { senderTermsEndpoints } from './senderTerms';
import { settingsEndpoints } from './settings';
import { syncEndpoints } from './sync';
import { textingEndpoints } from './texting';
import { workspaceEndpoints } from './workspace';
import { sharedWorkspaceEndpoints } from './workspaces';

/** Everything the service answers to a signed-in account. */
export const endpoints: Endpoint[] = [
  accountDeletionEndpoint,
  ...apiKeyEndpoints,
  ...callEndpoints,
  ...callFollowUpEndpoints,
  ...contactEndpoints,
  ...googleEndpoints,
  ...meetingEndpoints,
  ...messageEndpoints,
  ...messageMediaEndpoints,
  ...numberEndpoints,
  personaPreviewEndpoint,
  ...recordingEndpoints,
  ...senderTermsEndpoints,
  ...settingsEndpoints,
  ...sharedWorkspaceEndpoints,
  ...syncEndpoints,
  ...textingEndpoints,
  ...workspaceEndpoints,
];
