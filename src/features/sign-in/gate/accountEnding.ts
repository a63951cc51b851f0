import { createTurns } from '@/domain';

export type DeviceAccountRecord = {
  /** The account shown, or the first one whose ending is under way. */
  held: string | null;
  /** Accounts that have left and still have to be wiped. */
  pending: string[];
};

type Options = {
  /** What the last run of the app left. */
  launch: Promise<DeviceAccountRecord>;
  /** Stores the record; reports its own failures. */
  remember?: (record: DeviceAccountRecord) => Promise<void>;
  /** Wipes one account. When it fails, the account stays to be wiped. */
  end: (accountId: string, nobodyShown: () => boolean) => Promise<void>;
};

/** An account taken by an ending whose sign-out hasn't settled. */
type Claim = { accountId: string; returned: boolean };

export type AccountEnding = {
  show(accountId: string): void;
  /** Ends the account shown, once the sign-out has succeeded; resolves when the wipe has been tried. */
  end(signOut?: Promise<unknown>): Promise<void>;
};

/**
 * Wipes every account that leaves the device: only after its sign-out has succeeded, one at a time,
 * and at the next launch when the app was closed meanwhile.
 */
export function createAccountEnding({ launch, remember, end }: Options): AccountEnding {
  let shown: string | null = null;
  /** The account came back because its sign-out failed, and hasn't been shown since. */
  let restored = false;
  let phase: 'reading' | 'read' | 'unreadable' = 'reading';
  /** Somebody was to be ended before it was known who was there. */
  let earlyEnd = false;
  let earlyClaim: Claim | undefined;
  const pending = new Set<string>();
  const claims = new Set<Claim>();
  const workInTurn = createTurns();
  const recordInTurn = createTurns();

  const claim = (accountId: string): Claim => {
    const made = { accountId, returned: false };
    claims.add(made);
    return made;
  };

  const claimShown = (): Claim | undefined => {
    const accountId = shown;
    shown = null;
    restored = false;
    return accountId === null ? undefined : claim(accountId);
  };

  const settle = (settled: Claim, signedOut: boolean) => {
    claims.delete(settled);
    if (settled.returned) return;
    if (signedOut || shown !== null) {
      pending.add(settled.accountId);
    } else {
      shown = settled.accountId;
      restored = true;
    }
  };

  const record = () =>
    recordInTurn(async () => {
      if (phase !== 'read') return;
      const leaving = [...claims].filter(({ returned }) => !returned).map((made) => made.accountId);
      const held = shown ?? leaving[0] ?? null;
      const toWipe = new Set([...pending, ...leaving]);
      toWipe.delete(held ?? '');
      await remember?.({ held, pending: [...toWipe] });
    });

  const wipePending = async () => {
    if (pending.size > 0) await record();
    for (const accountId of pending) {
      try {
        if (accountId !== shown) await end(accountId, () => shown === null);
        pending.delete(accountId);
      } catch {
        // Tried again when the next account comes or leaves, or at the next launch.
      }
    }
    await record();
  };

  const takeOver = async ({ held, pending: left }: DeviceAccountRecord) => {
    phase = 'read';
    const earlierShown = shown;
    const claimed = [...claims].some(({ accountId }) => accountId === held);
    if (held !== null && held !== shown && !claimed) {
      if (shown !== null) pending.add(held);
      else if (earlyEnd) earlyClaim = claim(held);
      else shown = held;
    }
    earlyEnd = false;
    for (const accountId of left) if (accountId !== earlierShown) pending.add(accountId);
    await (earlierShown === null ? record() : wipePending());
  };

  void workInTurn(async () => {
    let left: DeviceAccountRecord;
    try {
      left = await launch;
    } catch {
      // What can't be read must not be overwritten either.
      phase = 'unreadable';
      earlyEnd = false;
      return;
    }
    await takeOver(left);
  });

  return {
    show(accountId) {
      if (shown !== null && shown !== accountId) pending.add(shown);
      for (const made of claims) if (made.accountId === accountId) made.returned = true;
      pending.delete(accountId);
      shown = accountId;
      restored = false;
      void record();
      if (pending.size > 0) void workInTurn(wipePending);
    },

    end(signOut = Promise.resolve()) {
      const early = phase === 'reading' && shown === null;
      if (early) earlyEnd = true;
      const taken = early ? undefined : claimShown();
      const signedOut = signOut.then(
        () => true,
        () => false,
      );
      return workInTurn(async () => {
        let leaving = taken;
        if (early) {
          leaving = earlyClaim ?? (restored ? claimShown() : undefined);
          earlyClaim = undefined;
        }
        const succeeded = await signedOut;
        if (leaving) settle(leaving, succeeded);
        await wipePending();
      });
    },
  };
}
