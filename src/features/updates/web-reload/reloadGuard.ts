// For a web build with a service worker. The app on a phone never asks any of this.

export const webUpdateMessages = {
  input: 'Finish or clear your unsent text and in-progress input before updating.',
  reply: 'A reply hasn’t been saved yet. Check the draft before updating.',
  localCall: 'Finish your call before updating Zandle.',
  otherCall: 'Finish any calls or close other Zandle tabs to finish updating, then try again.',
  unresponsive: 'Another tab didn’t respond. Try Reload again or open a different page in Zandle.',
  downloading: 'The update is still downloading. Try reloading again shortly.',
  timeout: 'Couldn’t finish updating. Try again or close other Zandle tabs.',
};

/**
 * Keyed by the full sentence, so the texts above serve as identifiers too, and a guard's own
 * wording finds no entry.
 */
const shortForms = new Map([
  [webUpdateMessages.input, 'Finish edits'],
  [webUpdateMessages.reply, 'Draft not saved'],
  [webUpdateMessages.localCall, 'Finish call'],
  [webUpdateMessages.otherCall, 'Call in another tab'],
  [webUpdateMessages.unresponsive, 'Tab didn’t reply'],
  [webUpdateMessages.downloading, 'Update loading'],
]);

/**
 * The `timeout` sentence has no short form, so it gives "Try again" as well.
 */
export const compactUpdateReason = (message: string): string =>
  shortForms.get(message) ?? 'Try again';

/** Holds one function at a time. A remover clears only its own. */
function createSlot<Answer>() {
  let held: (() => Answer) | undefined;
  return {
    ask: () => held?.(),
    register(given: () => Answer) {
      held = given;
      // Matters when two owners overlap: A registers, B replaces it, and A's late cleanup must not
      // drop B.
      return () => void (held === given && (held = undefined));
    },
  };
}

const blockReason = createSlot<string | undefined>();
const callState = createSlot<boolean>();
/**
 * Holds objects, not strings, so two registrations with the same message stay apart and removing
 * one leaves the other.
 */
const unrecoverable = new Set<{ message: string }>();

export const registerWebUpdateGuard = blockReason.register;
export const registerWebUpdateCallGuard = callState.register;

/** Something that a reload would lose for good. */
export function registerUnrecoverableWebState(message: string): () => void {
  const state = { message };
  unrecoverable.add(state);
  return () => void unrecoverable.delete(state);
}

/**
 * Only reads and never puts a question. The registered guard comes first, then the oldest state
 * that a reload would lose.
 */
export const webUpdateBlockReason = (): string | undefined =>
  blockReason.ask() ?? [...unrecoverable][0]?.message;

type Work = {
  activeCall: boolean;
  unsavedReplies: boolean;
  editedInputs: boolean;
  composeDraft: Readonly<Record<string, unknown>>;
};

const composed = [
  'destination',
  'message',
  'contactName',
  'contactNumber',
  'brief',
  'assistantMode',
];

/**
 * The order decides which sentence is shown: an active call hides an unsaved reply, and that hides
 * edited inputs. An empty string in the draft doesn't count as input.
 */
export function workspaceUpdateBlockReason(work: Work): string | undefined {
  if (work.activeCall) return webUpdateMessages.localCall;
  if (work.unsavedReplies) return webUpdateMessages.reply;
  return work.editedInputs || composed.some((field) => work.composeDraft[field])
    ? webUpdateMessages.input
    : undefined;
}

/**
 * An undefined answer lets the reload go on; `mayAsk` says whether a question may be put to get
 * there.
 */
export type WebReloadGuard = (mayAsk: boolean) => string | undefined;

/** Says what stands against a reload. With `confirm`, a person can give each state up, once. */
export function createWebReloadGuard(confirm?: (question: string) => boolean): WebReloadGuard {
  // Kept by identity and for this guard alone, so a state that is removed and registered again is
  // asked about anew.
  const givenUp = new Set<object>();
  return (mayAsk) => {
    // A reason from the registered guard can't be confirmed away, so it comes before any question.
    const reason = blockReason.ask();
    if (reason) return reason;
    for (const state of unrecoverable) {
      // With two states, accepting the first and declining the second returns the second's
      // message; the next try asks only about the second. When `mayAsk` is false, a state not yet
      // given up blocks without a question.
      if (!givenUp.has(state) && !(mayAsk && confirm?.(`${state.message} Reload anyway?`)))
        return state.message;
      givenUp.add(state);
    }
    return undefined;
  };
}

export function respondToWebUpdateCallState({
  data,
  ports: [port],
}: Pick<MessageEvent, 'data' | 'ports'>): void {
  // Without a port there is nowhere to answer, so such a message is ignored.
  if (data?.type !== 'ZANDLE_UPDATE_CALL_STATE' || !port) return;
  // A page with no call guard registered reports that it isn't busy.
  port.postMessage({ busy: callState.ask() ?? false });
  port.close();
}
