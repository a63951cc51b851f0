/*
 * Provides what a cell settings screen can do: read the settings, edit the form, verify a number
 * by code, and save or remove the cell. Service work goes through the form's run, which drops an
 * action while another is in flight; the first read and plain edits do not. Edits set a flag that
 * stops a later refresh from overwriting them.
 */
import { randomUUID } from 'expo-crypto';
import { canonicalCellNumber, type CellForm } from './cellForm';
import { removeCell, saveChoice, saveVerifiedCell } from './cellSaving';
import { sendCode, verifyCode, type CodeRequest } from './cellVerification';

/**
 * `mount` makes the first read, and gives what ends the form's life. `country` is where a number
 * without a calling code is read.
 */
export function cellActions(form: CellForm, country: () => string | undefined) {
  const { store, flags, change, reread, run } = form;
  let firstReadDone = false;
  /** Asking again for the same number repeats this request, so that only one code is sent. */
  let intent: CodeRequest | undefined;

  function nextCodeRequest(): CodeRequest {
    const { verification, number: typed } = store.get();
    const number = canonicalCellNumber(typed, country());
    // A request is spent once its own verification may be retried. With retryAt at 12:01, asking
    // at 12:00 reuses the id and asking at 12:01 makes a new one, as does a different number.
    const spent =
      verification && verification.id === intent?.requestId && verification.retryAt <= Date.now();
    if (spent || intent?.number !== number) intent = { requestId: randomUUID(), number };
    return intent;
  }

  async function readFirst() {
    await reread({
      fill: true,
      failure: 'Couldn’t load your cell settings. Return to this screen to try again.',
    });
    // This is reached after a failed read too, since reread reports failure without throwing. A
    // later refresh can therefore try again.
    firstReadDone = true;
    // An action begun during the first read clears its own busy state when it ends.
    if (!flags.inFlight) change({ busy: undefined });
  }

  return {
    showSaved: form.showSaved,
    mount() {
      // Must come before the read, because the form ignores changes while it is unmounted.
      flags.mounted = true;
      void readFirst();
      return () => {
        flags.mounted = false;
      };
    },
    async refresh() {
      if (!firstReadDone) return;
      await run('loading', () =>
        reread({
          fill: 'unless edited',
          failure: 'Couldn’t refresh your cell settings. Return to this screen to try again.',
        }),
      );
    },
    changeNumber(number: string) {
      flags.edited = true;
      // Compared in canonical form, so adding spaces or dashes to the same number keeps the
      // request.
      if (intent?.number !== canonicalCellNumber(number, country())) intent = undefined;
      change({ number, code: '' });
    },
    /** Another number is to take the cell's place, which stays saved until one is. */
    replace() {
      flags.edited = true;
      change({ candidate: undefined });
    },
    setCode: (code: string) => change({ code }),
    setLineIds(lineIds: readonly string[]) {
      flags.edited = true;
      change({ lineIds });
    },
    send: () =>
      run('sending', () => {
        flags.edited = true;
        return sendCode(form, nextCodeRequest());
      }),
    verify: (code = store.get().code) =>
      run('verifying', async () => {
        const { verification } = store.get();
        if (verification) await verifyCode(form, verification.id, code);
      }),
    save: (onSaved?: () => void) =>
      run('saving', async () => {
        const { status, candidate, lineIds } = store.get();
        if (!status || !candidate) return;
        const choice = { verificationId: candidate.id, lineIds, expectedRevision: status.revision };
        // The callback runs only if the save gave a truthy result and the screen is still there.
        if ((await saveChoice(form, choice)) && flags.mounted) onSaved?.();
      }),
    saveVerified: () =>
      run('saving', async () => {
        const { status } = store.get();
        if (status?.verifiedDestination) {
          await saveVerifiedCell(form, status.verifiedDestination, status);
        }
      }),
    remove: () =>
      run('removing', async () => {
        const { status } = store.get();
        if (status) await removeCell(form, status.revision);
      }),
  };
}
