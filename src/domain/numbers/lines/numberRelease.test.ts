/*
 * Runs `releaseNumber` against an in-memory store whose state, `kept`, outlives each call, so that
 * a repeated release meets the receipt left by the one before. The tests count what was sent to
 * the carrier and read the receipt and ownership afterwards.
 */
import { type NumberReleaseReceipt, type NumberReleaseStore, releaseNumber } from './numberRelease';

const line = { id: 'line-1', number: '+14155550100' };

/**
 * `changes` is spread last, so a test can replace one store method and keep the others on the
 * shared `kept`.
 */
function carrier(changes: Partial<NumberReleaseStore> = {}) {
  const kept = { receipt: undefined as NumberReleaseReceipt | undefined, owned: true, sent: 0 };
  const store: NumberReleaseStore = {
    receipt: async () => kept.receipt,
    ownedLine: async () => (kept.owned ? line : undefined),
    async claim() {
      const fresh = kept.receipt === undefined;
      kept.receipt ??= { status: 'dispatching', line };
      return { receipt: kept.receipt, fresh };
    },
    dispatch: async () => void (kept.sent += 1),
    exists: async () => true,
    save: async (_, status) => void (kept.receipt = { status, line }),
    confirm: async () => void (kept.owned = false),
    ...changes,
  };
  const release = (confirmNumber: unknown = line.number) =>
    releaseNumber(store, { lineId: line.id, confirmNumber });
  return { kept, release };
}

test('releases a number once, and says so again', async () => {
  const { kept, release } = carrier();
  expect(await release()).toEqual({ ok: true });
  // The line is no longer owned here, so it comes from the receipt. That already says released,
  // which skips both `dispatch` and `exists`.
  expect(await release()).toEqual({ ok: true });
  expect(kept).toMatchObject({ owned: false, sent: 1, receipt: { status: 'released' } });
});

test.each([[undefined], ['14155550100'], ['+14155550199']])(
  'wants the exact number, not %s',
  async (confirmNumber) => {
    const { kept, release } = carrier();
    // Passing `undefined` would bring in the default, which is the right number. The 0 stands in
    // for it and fails decoding as a non-string.
    await expect(release(confirmNumber ?? 0)).rejects.toMatchObject({
      status: 400,
      message: 'Confirm the exact number to remove.',
    });
    expect(kept).toMatchObject({ owned: true, sent: 0 });
  },
);

test('a release without an answer is looked up, not sent again', async () => {
  let listed = true;
  let dispatched = 0;
  const { kept, release } = carrier({
    dispatch() {
      dispatched += 1;
      return Promise.reject(new Error('No answer'));
    },
    exists: async () => listed,
  });
  await expect(release()).rejects.toMatchObject({ status: 503 });
  expect(kept).toMatchObject({ owned: true, receipt: { status: 'uncertain' } });
  await expect(release()).rejects.toMatchObject({
    status: 409,
    message: 'The carrier still lists this number. Its release remains unconfirmed.',
  });
  // The receipt exists by now, so the third attempt asks only `exists`, and `dispatched` stays at
  // 1.
  listed = false;
  expect(await release()).toEqual({ ok: true });
  expect(dispatched).toBe(1);
});
