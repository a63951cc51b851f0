// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';

export type ChatGPTScope = 'calls:read' | 'messages:read' | 'calls:write' | 'messages:write';

type Scopes = readonly ChatGPTScope[];

export type ChatGPTIdentity = { subject: string; scopes: Scopes };
/** A link acts through one of the account's API keys. */
export type ChatGPTAccountLink = { subject: string; keyId: string; scopes: Scopes };
export type ChatGPTAccess = { keyId: string; scopes: Scopes };

export class ChatGPTAccessDenied extends taggedError('ChatGPTAccessDenied')<{ message: string }> {}

/** An identity may do what both it and its link were granted. */
export function resolveChatGPTAccess(
  identity: ChatGPTIdentity,
  links: readonly ChatGPTAccountLink[],
): ChatGPTAccess {
  const link = links.find(({ subject }) => subject === identity.subject);
  if (!link)
    throw new ChatGPTAccessDenied({ message: 'This identity has no Zandle account link.' });
  const scopes = link.scopes.filter((scope) => identity.scopes.includes(scope));
  if (scopes.every((scope) => scope === 'messages:write')) {
    throw new ChatGPTAccessDenied({ message: 'Zandle history access was not granted.' });
  }
  return { keyId: link.keyId, scopes };
}

export function requireChatGPTScope(scopes: Scopes, scope: ChatGPTScope): void {
  if (!scopes.includes(scope))
    throw new ChatGPTAccessDenied({ message: `Zandle requires the ${scope} permission.` });
}
