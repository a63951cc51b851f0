/*
 * Turns the owner's decisions that contacts are different people, or may be one again, into
 * commands on the contact source repository. Requests to separate name people by contact id, while
 * the repository separates sources, so they are first translated through a projection of the
 * current document. Every command waits for ready, so that the device's sources are open before
 * the document is read or changed.
 */
import { projectContactSourceCache } from '@/data';
import type {
  ContactSourceCommandResult,
  ContactSourceDocument,
  ContactSourceRepository,
} from '@/domain';

/** Two people are different, or one source of a linked person is somebody else. */
export type SeparationRequest =
  | { _tag: 'Pair'; contactIds: readonly [string, string] }
  | { _tag: 'Source'; contactId: string; sourceId: string };

export type LinkingRequest = { contactId: string; separationId: string; expectedRevision: number };

export function createContactSeparationCommands(
  repository: ContactSourceRepository,
  ready: () => Promise<unknown>,
) {
  // Holds a request only while it runs, so equal requests that overlap send one command, and a
  // later repeat is judged against the new document.
  const running = new Map<string, Promise<ContactSourceCommandResult | undefined>>();

  async function runSeparation(request: SeparationRequest) {
    await ready();
    const sides = separationSides(await repository.read(), request);
    return sides && repository.command({ _tag: 'Separate', ...sides });
  }

  return {
    /** Gives nothing when one of a pair is gone. */
    separate(request: SeparationRequest) {
      const key = JSON.stringify(request);
      const result = running.get(key) ?? runSeparation(request).finally(() => running.delete(key));
      running.set(key, result);
      return result;
    },

    /** The answer names the person who holds the contact's sources afterwards: maybe another. */
    async allowLinking({ contactId, separationId, expectedRevision }: LinkingRequest) {
      await ready();
      // Taken before the separation is cleared, since linking can move these sources to a person
      // with another id.
      const held = new Set(sourcesOfPeople(await repository.read()).get(contactId));
      const result = await repository.command(
        { _tag: 'ClearSeparation', separationId },
        expectedRevision,
      );
      const holder = [...sourcesOfPeople(result.document)].find(([, sourceIds]) =>
        sourceIds.some((id) => held.has(id)),
      );
      return { ...result, contactId: holder?.[0] ?? contactId };
    },

    async clearSeparation(commandId: string, revision: number) {
      await ready();
      return repository.undoSeparation(commandId, revision);
    },
  };
}

function separationSides(document: ContactSourceDocument, request: SeparationRequest) {
  const people = sourcesOfPeople(document);
  if (request._tag === 'Pair') {
    const [left, right] = request.contactIds.map((id) => people.get(id));
    // Undefined when either person is gone, and then no command is sent.
    return left && right && { left, right };
  }
  const held = people.get(request.contactId);
  if (!held?.includes(request.sourceId)) throw new Error('This contact changed. Open it again.');
  // For a person with s1, s2 and s3, naming s2 puts s2 on the left, s1 and s3 on the right.
  return { left: [request.sourceId], right: held.filter((id) => id !== request.sourceId) };
}

function sourcesOfPeople(document: ContactSourceDocument): Map<string, string[]> {
  const { linkedSources } = projectContactSourceCache(document);
  return new Map(
    linkedSources.map(({ contactId, sources }) => [contactId, sources.map(({ id }) => id)]),
  );
}
