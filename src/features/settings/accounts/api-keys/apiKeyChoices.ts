/*
 * Holds the scopes and expiry periods that a person can choose for an API key, and turns a choice
 * into the body of the create request. The scope table sets both what the forms show and the order
 * in which toggled scopes are sent. The expiry table also supplies the type of its values, so the
 * two cannot drift apart.
 */
import { agentCallsApiKeyScopes, type ApiKeyScope } from '@/domain';
import type { GlyphName } from '@/ui';

type ScopeChoice = {
  scope: ApiKeyScope;
  title: string;
  detail: string;
  /** Title and detail in one line. */
  label: string;
  glyph: GlyphName;
};

/**
 * Builds both wordings from one entry. For `calls:write` the detail is "Including following them ·
 * calls:write" and the label "Start assistant calls and follow them (calls:write)". Without
 * `more`, as for `messages:read`, the detail is the bare scope and the label "Read messages
 * (messages:read)".
 */
function choice(
  scope: ApiKeyScope,
  glyph: GlyphName,
  title: string,
  more?: { detail: string; label: string },
): ScopeChoice {
  const detail = more ? `${more.detail} · ${scope}` : scope;
  return { scope, glyph, title, detail, label: `${more?.label ?? title} (${scope})` };
}

/** In the order of every list of scopes that the app builds. */
export const apiKeyScopeChoices: readonly ScopeChoice[] = [
  choice('calls:write', 'call', 'Start assistant calls', {
    detail: 'Including following them',
    label: 'Start assistant calls and follow them',
  }),
  choice('calls:read', 'call_log', 'Read all calls', {
    detail: 'Including personal ones',
    label: 'Read all calls, including personal ones',
  }),
  choice('recordings:read', 'record_voice_over', 'Listen to recordings', {
    detail: 'Of permitted calls',
    label: 'Listen to recordings of permitted calls',
  }),
  choice('tasks:read', 'task_alt', 'Read all outbound tasks'),
  choice('tasks:write', 'edit_note', 'Create outbound tasks', {
    detail: 'Including following them',
    label: 'Create outbound tasks and follow them',
  }),
  choice('messages:read', 'chat', 'Read messages'),
  choice('messages:write', 'send', 'Send messages'),
  choice('inbound:read', 'call_received', 'Read incoming', {
    detail: 'Calls and messages',
    label: 'Read incoming calls and messages',
  }),
];

export function toggleApiKeyScope(
  scopes: readonly ApiKeyScope[],
  toggled: ApiKeyScope,
  wanted: boolean,
): ApiKeyScope[] {
  // Walks the table instead of the given list, so the result is in table order and without
  // duplicates, and a scope missing from the table is dropped. Adding `calls:write` to
  // `['calls:read']` gives `['calls:write', 'calls:read']`.
  return apiKeyScopeChoices
    .map(({ scope }) => scope)
    .filter((scope) => (scope === toggled ? wanted : scopes.includes(scope)));
}

/**
 * Order does not matter, but one scope more or less does. Comparing lengths relies on `scopes`
 * having no duplicates, which `toggleApiKeyScope` ensures.
 */
export function isAgentCallsPreset(scopes: readonly ApiKeyScope[]): boolean {
  const preset = agentCallsApiKeyScopes;
  return scopes.length === preset.length && preset.every((scope) => scopes.includes(scope));
}

/**
 * Each value must be "never" or a whole number of days in digits, because `apiKeyRequest` passes
 * it to `Number`.
 */
export const apiKeyExpiryChoices = [
  { value: '30', label: '30 days' },
  { value: '90', label: '90 days' },
  { value: '365', label: '1 year' },
  { value: 'never', label: 'No expiry' },
] as const;

export type ApiKeyExpiry = (typeof apiKeyExpiryChoices)[number]['value'];
export const defaultApiKeyExpiry: ApiKeyExpiry = '90';

export type ApiKeyRequest = ReturnType<typeof apiKeyRequest>;

/**
 * "90" becomes `expiresInDays: 90`. For "never" the spread receives `false` and adds nothing, so
 * the field is absent and not undefined.
 */
export function apiKeyRequest(name: string, scopes: readonly ApiKeyScope[], expiry: ApiKeyExpiry) {
  return {
    name: name.trim(),
    scopes,
    ...(expiry !== 'never' && { expiresInDays: Number(expiry) }),
  };
}
