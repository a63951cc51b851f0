import { alsoForMembers } from '../workspaces/alsoForMembers';
import { callAudioEndpoint } from './callAudio';
import { reviewEndpoints } from './review';
import { transcriptRegenerationEndpoint } from './transcriptRegenerations';
import { translationEndpoint } from './translation';

/** What the owner can do with a call that has ended. */
export const recordingEndpoints = [
  alsoForMembers('call', callAudioEndpoint),
  ...reviewEndpoints,
  alsoForMembers('call', transcriptRegenerationEndpoint),
  translationEndpoint,
];
