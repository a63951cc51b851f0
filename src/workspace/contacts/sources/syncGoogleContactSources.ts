import { failureStatus, requestSchema } from '@/api';
import {
  CloudContactDecisionResponse,
  GoogleContactsResponse,
  type CloudContactDecision,
  type ContactSourceDocument,
  type ContactSourceRepository,
} from '@/domain';

const PATH = '/v1/google/contacts';
const FURTHER_PAGES_LIMIT = 1000;
/**
 * Noting that nothing has changed writes the whole document, which takes seconds with thousands of
 * contacts. The note is good for a day.
 */
const TOUCH_INTERVAL_MS = 3_600_000;
/** Asking again would only be refused again. */
const finalRefusals: readonly unknown[] = [400, 404, 422];

/**
 * Tells the service the owner's decisions about cloud contacts, then takes its contacts in.
 * Gives the new document; nothing when there is no news, or the caller has left on the way.
 */
export async function syncGoogleContactSources(
  repository: ContactSourceRepository,
  isCurrent: () => boolean,
): Promise<ContactSourceDocument | undefined> {
  let document = await repository.read();
  const decisions = document.cloudOutbox ?? [];
  for (const decision of decisions) {
    if (!isCurrent()) return undefined;
    await sendDecision(decision);
    if (!isCurrent()) return undefined;
    document = await repository.completeCloudDecision(decision.id);
  }
  if (!isCurrent()) return undefined;

  const known = document.cloudRevision;
  const first = await readPage(known === undefined ? '' : `?knownRevision=${known}`);
  if (!isCurrent()) return undefined;
  if (first.unchanged) {
    const age = Math.abs(Date.now() - (document.cloudSyncedAt ?? 0));
    return age < TOUCH_INTERVAL_MS ? undefined : repository.touchCloud();
  }

  const sources = await readAllSources(first, isCurrent);
  return sources && repository.replaceCloudSources(sources, first.separations, first.revision);
}

/** A decision that is refused for good counts as sent, or it would hold up every later read. */
async function sendDecision(decision: CloudContactDecision): Promise<void> {
  try {
    await requestSchema(`${PATH}/decisions`, CloudContactDecisionResponse, decision);
  } catch (failure) {
    if (!finalRefusals.includes(failureStatus(failure))) throw failure;
  }
}

/** The pages belong together only while they are of one revision. */
async function readAllSources(first: GoogleContactsResponse, isCurrent: () => boolean) {
  const changed = () => new Error('Contacts changed. Refresh the list.');
  const pages = [first];
  const followed = new Set<string>();
  let cursor = first.nextCursor;
  while (cursor) {
    if (followed.has(cursor) || followed.size >= FURTHER_PAGES_LIMIT) throw changed();
    followed.add(cursor);
    const page = await readPage(`?cursor=${encodeURIComponent(cursor)}&revision=${first.revision}`);
    if (!isCurrent()) return undefined;
    if (page.revision !== first.revision) throw changed();
    pages.push(page);
    cursor = page.nextCursor;
  }
  return pages.flatMap(({ sources }) => sources);
}

function readPage(query: string): Promise<GoogleContactsResponse> {
  return requestSchema(`${PATH}${query}`, GoogleContactsResponse);
}
