/*
 * Reads the link of an owner alert into the conversation, transfer or call that it names, matching
 * path and query whole so that anything extra gives null.
 */
import { apiHost, webAppHost } from '../base/serviceHosts';
import { trustedLink } from '../base/trustedLink';
import { appLinkHost } from './appLinks';

export type OwnerAlertTarget =
  | { kind: 'conversation'; number: string; lineId: string }
  | { kind: 'transfer'; id: string }
  | { kind: 'call'; id: string };

/** What the app opens for the link of an owner alert, or null for a link that is not one of ours. */
export function ownerAlertTarget(link: string): OwnerAlertTarget | null {
  const url = trustedLink(link, [appLinkHost, apiHost, webAppHost]);
  if (!url || url.hash) return null;
  const { pathname, search } = url;

  if (pathname.startsWith('/inbox/conversation/')) {
    const peer = /^\/inbox\/conversation\/(%2B)?(\d{3,15})$/i.exec(pathname);
    // The query must be lineId alone: a second parameter fails the match.
    const lineId = /^\?lineId=([A-Za-z0-9_-]{1,100})$/.exec(search)?.[1];
    if (!peer || !lineId) return null;
    // The plus returns only if the path had it encoded: %2B12025550101 gives +12025550101, and
    // 12025550101 stays bare.
    return { kind: 'conversation', number: `${peer[1] ? '+' : ''}${peer[2]}`, lineId };
  }
  if (search) return null;

  const transferId = /^\/inbox\/transfer\/([A-Za-z0-9_-]{8,100})$/.exec(pathname)?.[1];
  if (transferId) return { kind: 'transfer', id: transferId };
  const callId = /^\/call\/([A-Za-z0-9_-]{1,100})$/.exec(pathname)?.[1];
  return callId ? { kind: 'call', id: callId } : null;
}
