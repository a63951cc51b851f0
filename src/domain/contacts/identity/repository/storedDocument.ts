import { decode } from '../../../base/record';
import { validate } from '../commands/validate';
import { createContactIdentity, projectContactIdentity } from '../contactIdentityEngine';
import { noteDecodedState } from '../records/exactState';
import type { ContactIdentityContext } from '../records/identityState';
import { ContactSourceDocument } from './contactSourceDocument';
import { preserveContactSourceFields } from './preserveContactSourceFields';
import { refuse } from './refuse';

/** What the storage holds. */
export interface StoredContactSources {
  /** The document as JSON text, or null when there is none. */
  value: string | null;
  /** An unreadable document was dropped, so the address book must be read again. */
  needsRefresh: boolean;
  /** The text decoded, where the storage has done that already. */
  opened?: OpenDocument;
}

const RECEIPTS_KEPT = 64;

/** Reads the stored document, or makes the first one. Whoever has the parsed text at hand gives it too. */
export function decodeDocument(
  context: ContactIdentityContext,
  stored: StoredContactSources,
  json: unknown = parseJson(stored.value),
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
  const document = decode(ContactSourceDocument, json);
  if (!document) return refuse('InvalidState');
  noteDecodedState(document.identity);
  projectContactIdentity(context, document.identity);
  return document;
}

/** A document beside the text it is stored as and that text's plain value. */
export interface OpenDocument<Text = string> {
  value: Text;
  raw: unknown;
  document: ContactSourceDocument;
}

export function openDocument(
  context: ContactIdentityContext,
  stored: StoredContactSources,
): OpenDocument<string | null> {
  const { opened } = stored;
  if (opened?.value === stored.value) {
    validate(context, opened.document.identity);
    return opened;
  }
  const raw = parseJson(stored.value);
  return { value: stored.value, raw, document: decodeDocument(context, stored, raw) };
}

/** For a storage, which doesn't know the owner. Gives nothing when the text is no sound document. */
export function openAnyDocument(value: string): OpenDocument | undefined {
  const raw = parseJson(value);
  const document = decode(ContactSourceDocument, raw);
  if (!document) return undefined;
  const { identity } = document;
  noteDecodedState(identity);
  try {
    projectContactIdentity({ ownerId: identity.ownerId, scope: 'local' }, identity);
    return { value, raw, document };
  } catch {
    return undefined;
  }
}

export function closeDocument(
  opened: OpenDocument<string | null>,
  document: ContactSourceDocument,
): OpenDocument {
  const { identity } = document;
  const receipts = identity.receipts.slice(-RECEIPTS_KEPT);
  const isShort = receipts.length === identity.receipts.length;
  const kept = isShort ? document : { ...document, identity: { ...identity, receipts } };
  const { value } = opened;
  // Most operations only read, and writing thousands of contacts as text takes its time.
  if (kept === opened.document && value !== null) return { ...opened, value };
  const raw = preserveContactSourceFields(opened.raw, opened.document, kept);
  return { value: JSON.stringify(raw), raw, document: kept };
}

function parseJson(text: string | null): unknown {
  try {
    return JSON.parse(text ?? '{}');
  } catch {
    return undefined;
  }
}
