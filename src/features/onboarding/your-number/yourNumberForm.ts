import { randomUUID } from 'expo-crypto';
import {
  type CellularForwardingStatus,
  type CellularVerificationStatus,
  plainError,
} from '@/domain';
import { haptics } from '@/platform/haptics';
import { createStore, patchStore } from '@/state';
import { cellService, deliveryMessages, outcomeUnknown } from '@/workspace';
import { adoptionError } from './adoption';
import { adoptSignIn, codeRefusal, initialCell, saveCell } from './cellRequests';
import {
  applyInitial,
  awaitsCode,
  firstState,
  type CellTask,
  type YourNumberState,
} from './yourNumberState';

type Page = {
  inFront(): boolean;
  /** Shows the sentence of a failure, wherever the owner is by then. */
  tell(error: string): void;
  /** Has the device know the cell from now on. */
  keep(status: CellularForwardingStatus): void;
};

/** One visit of the step: its state, and the requests that move it on. */
export function createYourNumberForm({ inFront, tell, keep }: Page) {
  const store = createStore(firstState);
  const change = (fields: Partial<YourNumberState>) => patchStore(store, fields);
  /** The same for every attempt, so that the service knows a repeated one. */
  const adoptionId = randomUUID();
  /** A code may be on its way for it. Asked for anew it would be refused, with no field to type it in. */
  let unanswered: { requestId: string; number: string } | undefined;
  /** Raised by whatever the owner does: an older read would overwrite it. */
  let reads = 0;

  async function read(signInNumber: string | undefined) {
    const own = (reads += 1);
    const result = await initialCell(signInNumber, adoptionId);
    if (own === reads) store.set((state) => applyInitial(state, result));
  }

  async function run(busy: CellTask, task: () => Promise<void>, failed: (error: unknown) => void) {
    if (store.get().busy) return;
    reads += 1;
    change({ busy, error: '' });
    await task().catch(failed);
    change({ busy: undefined });
  }

  const saying = (fallback: string) => (error: unknown) => tell(plainError(error, fallback));
  const sending = (task: () => Promise<void>) =>
    run('sending', task, saying('Couldn’t send a code. Try again.'));

  function refuseCode(error: unknown) {
    const { message, clear } = codeRefusal(error);
    haptics.reject();
    if (clear) change({ code: '', refusals: store.get().refusals + 1 });
    tell(message);
  }

  const enterCode = (verification: CellularVerificationStatus) =>
    change({ phase: { kind: 'code', verification }, code: '' });

  /**
   * The service refuses a code while it waits for an earlier one. Gives that one if it is this
   * number's, and nothing if it is another's, for which the page shows the wait.
   */
  async function codeAskedBefore(number: string, error: unknown) {
    // A service may give the same refusal to the same request for good.
    if (!outcomeUnknown(error)) unanswered = undefined;
    const status = await cellService.status().catch(() => undefined);
    const asked = status?.verification;
    if (asked) change({ asked });
    if (!asked || outcomeUnknown(error)) throw error;
    if (awaitsCode(asked, number)) return asked;
    if (asked.retryAt > Date.now()) return undefined;
    throw error;
  }

  function edit(country: string, national: string) {
    const { phase } = store.get();
    // The first read is the only way out of loading.
    if (phase.kind !== 'loading') reads += 1;
    const proving = phase.kind === 'code' || phase.kind === 'verified';
    change({ country, national, code: '', error: '', phase: proving ? { kind: 'entry' } : phase });
  }

  return {
    store,
    read,
    edit,
    setCode: (code: string) => change({ code }),

    retry(signInNumber: string | undefined) {
      change({ phase: { kind: 'loading' } });
      void read(signInNumber);
    },

    chooseCountry(country: string) {
      edit(country, '');
      change({ fills: store.get().fills + 1 });
    },

    adopt: (number: string) =>
      sending(async () => {
        const result = await adoptSignIn(number, adoptionId);
        const state = applyInitial(store.get(), result);
        const failure = result.kind === 'number' ? result.failure : undefined;
        store.set({ ...state, error: adoptionError(failure, state.adoption) });
      }),

    requestCode: (number: string) =>
      sending(async () => {
        const { asked } = store.get();
        if (asked && asked.retryAt > Date.now() && awaitsCode(asked, number)) {
          return enterCode(asked);
        }
        if (unanswered?.number !== number) unanswered = { requestId: randomUUID(), number };
        const verification = await cellService
          .requestCode(unanswered)
          .catch((error: unknown) => codeAskedBefore(number, error));
        if (!verification) return;
        unanswered = undefined;
        change({ asked: verification });
        if (verification.delivery === 'rejected') change({ error: deliveryMessages.rejected });
        else enterCode(verification);
      }),

    async verify(code: string) {
      const { phase } = store.get();
      if (phase.kind !== 'code') return;
      const check = async () => {
        const proof = await cellService.verifyCode({ verificationId: phase.verification.id, code });
        if (inFront()) haptics.confirm();
        change({ phase: { kind: 'verified', proof, how: 'code' } });
      };
      await run('verifying', check, refuseCode);
    },

    async save(onSaved: (cell: string) => void) {
      const { phase } = store.get();
      if (phase.kind !== 'verified') return;
      const saving = async () => {
        if (phase.how !== 'saved') keep(await saveCell(phase.proof));
        if (inFront()) onSaved(phase.proof.number);
      };
      await run('saving', saving, saying('Couldn’t save your number. Try again.'));
    },
  };
}
