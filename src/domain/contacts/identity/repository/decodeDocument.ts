import { decode } from '../../../base/record';
import { createContactIdentity, projectContactIdentity } from '../contactIdentityEngine';
import type { ContactIdentityContext } from '../records/identityState';
import { ContactSourceDocument } from './contactSourceDocument';
import { refuse } from './refuse';

/** What the storage holds. */
export interface StoredContactSources {
  /** The document as JSON text, or null when there is none. */
  value: string | null;
  /** An unreadable document was dropped, so the address book must be read again. */
  needsRefresh: boolean;
}

export function decodeDocument(
  context: ContactIdentityContext,
  stored: StoredContactSources,
): ContactSourceDocument {
  if (stored.value === null) {
    return {
      version: 1,
      deviceBaseline: false,
      needsRefresh: stored.needsRefresh,
      identity: createContactIdentity(context),
      connections: [],
      sourceLabels: [],
    };
  }
  const document = decode(ContactSourceDocument, parseJson(stored.value));
  if (!document) return refuse('InvalidState');
  projectContactIdentity(context, document.identity);
  return document;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
