/*
 * Maps a request path to the kind of use it is for members of a shared account and to the scopes
 * an API key needs for it. servicePath goes through the table from the top and returns the first
 * entry that fits, with the id taken from the path if the entry is a pattern. It only looks things
 * up: comparing the result with a member's role or a key's scopes is left to the caller.
 */
import type { ApiKeyScope } from './api-keys/apiKeyScope';

/** What a path does in a shared account; the role and the lines of a member decide on each kind. */
export type MemberUse =
  | 'read'
  | 'call-audio'
  | 'call-change'
  | 'message-media'
  | 'call-control'
  | 'creation'
  | 'contacts'
  | 'redirect-test'
  | 'account-setting';

/** An API key needs any one of the scopes. */
type KeyScopes = { GET?: readonly ApiKeyScope[]; POST?: readonly ApiKeyScope[] };

/**
 * The paths open to members of a shared account, to API keys, or to both. Whatever is not listed is
 * closed to them. A pattern's first group is the id of the call or text it is about.
 */
const paths: readonly (readonly [string | RegExp, MemberUse | undefined, KeyScopes?])[] = [
  [
    '/v1/workspace',
    'read',
    { GET: ['calls:read', 'calls:write', 'messages:read', 'inbound:read'] },
  ],
  ['/v1/sync', 'read'],
  ['/v1/calls/invitations', 'read'],

  [
    /^\/v1\/calls\/([A-Za-z0-9_-]+)\/recording\/(?:mixed|owner|remote|assistant|carrier|carrier-left|carrier-right)$/,
    'call-audio',
    { GET: ['recordings:read'] },
  ],
  [
    /^\/v1\/calls\/([A-Za-z0-9_-]+)\/(?:recording\/delete|review|transcript\/regenerate)$/,
    'call-change',
  ],
  [
    /^\/v1\/messages\/([^/]+)\/media\/\d+$/,
    'message-media',
    { GET: ['messages:read', 'inbound:read'] },
  ],

  ['/v1/calls/room', 'call-control'],
  ['/v1/calls/move', 'call-control'],
  ['/v1/calls/move/confirm', 'call-control'],
  ['/v1/calls/move/cancel', 'call-control'],
  ['/v1/calls/leave', 'call-control'],
  ['/v1/calls/legs/end', 'call-control'],
  ['/v1/calls/dtmf', 'call-control'],
  ['/v1/calls/end', 'call-control', { POST: ['calls:write'] }],
  ['/v1/calls/recording', 'call-control'],
  ['/v1/calls/assistant', 'call-control'],
  ['/v1/calls/takeover', 'call-control'],
  ['/v1/calls/follow-up', 'call-control'],
  ['/v1/calls/join', 'call-control'],
  ['/v1/calls/assistant-reply', 'call-control'],

  ['/v1/calls', 'creation', { POST: ['calls:write'] }],
  ['/v1/messages', 'creation', { POST: ['messages:write'] }],
  ['/v1/conversations/read', 'creation'],
  ['/v1/sms/invitations', 'creation'],
  ['/v1/sms/reply-status', 'creation'],

  ['/v1/contacts', 'contacts'],
  ['/v1/contacts/language', 'contacts'],
  ['/v1/translate', 'contacts'],

  ['/v1/lines/redirected-numbers/test', 'redirect-test'],
  ['/v1/lines/redirected-numbers/test/status', 'redirect-test'],
  ['/v1/lines/redirected-numbers/test/cancel', 'redirect-test'],

  ['/v1/number-carrier/status', 'account-setting'],
  ['/v1/number-carrier/select', 'account-setting'],
  ['/v1/number-carrier/restore', 'account-setting'],
  ['/v1/numbers/search', 'account-setting'],
  ['/v1/numbers/purchase', 'account-setting'],
  ['/v1/numbers/release', 'account-setting'],
  ['/v1/numbers/incoming', 'account-setting'],
  ['/v1/numbers/portability', 'account-setting'],
  ['/v1/numbers/draft', 'account-setting'],
  ['/v1/lines/label', 'account-setting'],
  ['/v1/lines/redirected-numbers', 'account-setting'],
  ['/v1/lines/redirected-numbers/remove', 'account-setting'],
  ['/v1/settings/assistant-persona', 'account-setting'],
  ['/v1/settings/assistant-persona/preview', 'account-setting'],
  ['/v1/settings/call-routing', 'account-setting'],
  ['/v1/settings/call-routing/compare-and-set', 'account-setting'],
  ['/v1/settings/call-recording/compare-and-set', 'account-setting'],
  ['/v1/settings/assistant-models/compare-and-set', 'account-setting'],
  ['/v1/settings/recording-disclosure', 'account-setting'],
  ['/v1/settings/contact-groups/compare-and-set', 'account-setting'],
  ['/v1/settings/caller-block-list/compare-and-set', 'account-setting'],
  ['/v1/settings/owner-availability/compare-and-set', 'account-setting'],
  ['/v1/settings/do-not-disturb', 'account-setting'],

  ['/v1/lines', undefined, { GET: ['tasks:read', 'tasks:write'] }],
  ['/v1/outbound-tasks', undefined, { GET: ['tasks:read', 'tasks:write'], POST: ['tasks:write'] }],
  [/^\/v1\/outbound-tasks\/([^/]+)\/cancel$/, undefined, { POST: ['tasks:write'] }],
  [
    /^\/v1\/outbound-tasks\/([^/]+)(?:\/events)?$/,
    undefined,
    { GET: ['tasks:read', 'tasks:write'] },
  ],
];

/**
 * Either half can be missing, which closes the path to that side: /v1/sync has no keys, and
 * /v1/lines has no members.
 */
export type ServicePath = {
  members?: MemberUse;
  /**
   * Scopes are listed per method, and a method without a list is closed to keys. For /v1/calls a
   * key can POST with calls:write but has no way to GET.
   */
  keys?: KeyScopes;
  /** The call or text the path is about. */
  id?: string;
};

/**
 * Expects the bare path. Strings are compared whole and the patterns are anchored at both ends, so
 * a query string or a trailing slash, as in /v1/calls/, finds nothing.
 */
export function servicePath(path: string): ServicePath | undefined {
  // The first match wins. The entries do not overlap at present; a broader pattern added later
  // would have to stand below the narrower ones.
  for (const [pattern, members, keys] of paths) {
    if (typeof pattern === 'string') {
      if (pattern === path) return { members, keys };
    } else {
      // The patterns carry no g flag, so exec keeps no position from one request to the next.
      const match = pattern.exec(path);
      // For /v1/messages/m1/media/0 the id is m1, and for /v1/outbound-tasks/t1/cancel it is the
      // task's id, t1. It is the raw text of the path, with any percent-encoding left in. Further
      // groups in a pattern must stay non-capturing or come after the id.
      if (match) return { members, keys, id: match[1] };
    }
  }
  // Means closed to members and API keys, not that the path does not exist.
  return undefined;
}
