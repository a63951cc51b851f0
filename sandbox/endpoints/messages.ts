import { post } from '../endpoint';
import { livePhoneOf } from '../livePhone';

export const messageEndpoints = [
  /** The app sends only what its owner wrote by hand. */
  post('/v1/messages', ({ sandbox, account, body }) =>
    livePhoneOf(sandbox, account).sendMessage(body, undefined, { kind: 'manual' }),
  ),
];
