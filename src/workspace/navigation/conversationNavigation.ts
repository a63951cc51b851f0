export type ConversationPathname =
  | '/conversation/[number]'
  | '/inbox/conversation/[number]'
  | '/search/conversation/[number]';

/** Where a conversation opens from a path, and whether it takes the place of what is shown there. */
export function conversationNavigation(
  path: string,
  number: string,
): { pathname: ConversationPathname; replace: boolean } {
  const shown = path.slice(path.lastIndexOf('/') + 1);
  return {
    pathname: pathnameFrom(path),
    replace: isConversationPath(path) && decoded(shown) === number,
  };
}

export function isConversationPath(path: string): boolean {
  return /^\/(?:inbox\/|search\/)?conversation\//.test(path);
}

/** A conversation stays in the stack of the section it is opened from. */
function pathnameFrom(path: string): ConversationPathname {
  if (path.startsWith('/search')) return '/search/conversation/[number]';
  if (path === '/contact/new') return '/inbox/conversation/[number]';
  if (/^\/(?:contact|contacts\/person|conversation)\//.test(path)) return '/conversation/[number]';
  return '/inbox/conversation/[number]';
}

function decoded(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}
