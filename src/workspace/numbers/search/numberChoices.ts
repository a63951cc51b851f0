/*
 * Keeps the draft on screen and the draft of the phone in step. A change made here shows at once
 * and then goes to `writer`, which saves in order. `followPhone` takes over the phone's draft, but
 * holds off while `editsPending` says that a change from here hasn't come back yet. Both ways lead
 * through `show`, which cancels the running or finished search when the new draft has other search
 * terms.
 */
import {
  failureMessage,
  shortlistFull,
  shortlistLimit,
  type NumberDiscoveryDraft,
  type NumberDiscoveryResult,
} from '@/domain';
import { deepEqual, patchStore } from '@/state';
import type { DiscoveryScope } from './discoveryScope';
import type { NumberDraftWriter } from './numberDraftWriter';
import { sameNumberSearch } from './numberSearchRules';

/** The draft as the screens see it: in step with the phone's, without losing what was just changed. */
export function createNumberChoices(
  { activation, state, phone, setFormError }: DiscoveryScope,
  writer: NumberDraftWriter,
  cancelNumberSearch: () => void,
) {
  const workspace = activation.context.destination;
  /** The draft was changed here, and the phone's doesn't show it yet. */
  let editsPending = false;
  // Until the first takeover, `followPhone` goes on even if both drafts are equal, so that the
  // country is set as well.
  let adopted = false;
  const shown = () => state.get().numberDraft;

  function show(numberDraft: NumberDiscoveryDraft): void {
    if (!sameNumberSearch(shown(), numberDraft)) cancelNumberSearch();
    patchStore(state, { numberDraft });
  }

  /** Two devices that each took over the other's search would search for ever. */
  function withOwnSearch(draft: NumberDiscoveryDraft): NumberDiscoveryDraft {
    // Once a search runs, has finished or has failed, its terms stay. With results for Troy on
    // screen, a draft that brings York changes the shortlist but not the search.
    const { searchingNumbers, completedNumberSearch, numberSearchFailed } = state.get();
    if (!searchingNumbers && !completedNumberSearch && !numberSearchFailed) return draft;
    const { country, mode, query, state: region } = shown();
    return { ...draft, country, mode, query, state: region };
  }

  function followPhone(): void {
    const { dataProvenance, numberDiscoveryDraft, numberDraftPersistence } = phone();
    if (!activation.isCurrent() || dataProvenance === 'none') return;
    const inStep = deepEqual(shown(), numberDiscoveryDraft);
    // With 1 and 2 chosen here, a phone draft that holds only 1 is out of step and is ignored.
    // When it holds both, the flag falls, and later drafts are followed again.
    editsPending &&= !inStep;
    if (editsPending || (adopted && inStep)) return;

    const right = numberDraftPersistence?.scope ?? activation;
    // A draft still waiting to be saved outranks the phone's, but only under the same right, which
    // `pending` compares by identity. `writeNumberDraft` must therefore queue with the same choice
    // of right.
    const queued = right.isCurrent() ? writer.pending(workspace, right) : undefined;
    const incoming = withOwnSearch(queued ?? numberDiscoveryDraft);
    adopted = true;
    editsPending = queued !== undefined;
    show(incoming);
    if (incoming.country) patchStore(state, { country: incoming.country });
  }

  function requireSelected(): void {
    if (!activation.isCurrent()) throw new Error('These number choices are no longer selected.');
  }

  async function writeNumberDraft(draft = shown()): Promise<NumberDiscoveryDraft> {
    requireSelected();
    const shared = phone().numberDraftPersistence;
    const save =
      shared?.admit(draft) ??
      (() => {
        // This runs when its turn in the queue comes, and by then another workspace may be shown.
        // Without the second check the old choices would be saved through the new phone.
        requireSelected();
        return phone().saveNumberDiscoveryDraft(draft);
      });
    const saved = await writer.write(workspace, draft, save, shared?.scope ?? activation);
    // A change made during the save has put another object on screen, and its own save clears the
    // flag. A save that fails never gets here, so its change stays on screen.
    if (shown() === draft) editsPending = false;
    return saved;
  }

  function updateNumberDraft(patch: Partial<NumberDiscoveryDraft>): NumberDiscoveryDraft {
    if (!activation.isCurrent()) return shown();
    const draft = { ...shown(), ...patch };
    editsPending = true;
    show(draft);
    writeNumberDraft(draft).catch((failure: unknown) => {
      if (!activation.isCurrent()) return;
      setFormError(failureMessage(failure, 'Could not save your number choices.'));
    });
    return draft;
  }

  function toggleNumberShortlist(result: NumberDiscoveryResult): void {
    if (!activation.isCurrent()) return;
    const { number, country, locality, state: region } = result;
    const { shortlist } = shown();
    const others = shortlist.filter((entry) => entry.number !== number);
    // With five listed, taking one off leaves four others and passes, while a sixth number meets
    // five others and is refused.
    if (others.length >= shortlistLimit) {
      setFormError(shortlistFull);
      return;
    }
    setFormError(null);
    const entry = { number, country, locality, ...(region && { state: region }) };
    const wasListed = others.length < shortlist.length;
    updateNumberDraft({ shortlist: wasListed ? others : [...others, entry] });
  }

  return { followPhone, writeNumberDraft, updateNumberDraft, toggleNumberShortlist };
}
