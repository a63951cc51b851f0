/*
 * Runs the whole exchange of code and proof against an in-memory store, whose clock moves only
 * when a test moves it. The tests begin requests, confirm codes and look at the returned view, the
 * stored request or the texts sent. Between them they cover the waits, the limit of wrong codes,
 * and steps that overlap.
 */
import type { VerifiedCellularDestination } from './cellularForwarding';
import { CellularCodeDeliveryFailed } from './cellularForwardingRejected';
import { type CellularVerificationStore, makeCellularVerification } from './cellularVerification';
import type { CellularVerificationRequest } from './cellularVerificationRequest';

const number = '+14155550123';
const second = 1000;

function account(changes: Partial<CellularVerificationStore> = {}) {
  const requests = new Map<string, CellularVerificationRequest>();
  const proofs = new Map<string, VerifiedCellularDestination>();
  const sent: string[] = [];
  const clock = { now: 1_000_000 };
  let latest = '';
  const store: CellularVerificationStore = {
    read: async (id) => requests.get(id),
    write: async (request) => void requests.set(request.id, request),
    latest: async () => requests.get(latest),
    setLatest: async (id) => void (latest = id),
    now: () => clock.now,
    // The first code is 100001, and once the default sender has sent it the next is 100002, so
    // tests know the codes beforehand.
    generateCode: () => String(100_001 + sent.length),
    digest: (id, to, code) => `${id} ${to} ${code}`,
    matches: (digest, id, to, code) => digest === `${id} ${to} ${code}`,
    async sendCode(_, code) {
      sent.push(code);
      return { id: 'receipt' };
    },
    proof: async (id) => proofs.get(id),
    saveProof: async (proof) => void proofs.set(proof.id, proof),
    ...changes,
  };
  const { begin, confirm } = makeCellularVerification(store);
  return {
    clock,
    sent,
    requests,
    proofs,
    begin: (requestId: string, to = number) => begin({ requestId, number: to }),
    confirm: (verificationId: string, code: string) => confirm({ verificationId, code }),
  };
}

const refusal = (reason: string, message?: string) =>
  expect.objectContaining(message ? { reason, message } : { reason });

test('proves a cell with the code texted to it, again when asked again', async () => {
  const { begin, confirm, clock, sent, requests } = account();
  const view = await begin('request-1');
  expect(view).toEqual({
    id: 'request-1',
    number,
    expiresAt: clock.now + 300 * second,
    retryAt: clock.now + 30 * second,
    delivery: 'sent',
  });
  // The view goes back to whoever asked, so the code must not show up in any of its fields.
  expect(JSON.stringify(view)).not.toContain(sent[0]);

  const proof = await confirm('request-1', '100001');
  expect(proof).toEqual({ id: 'request-1', number, verifiedAt: clock.now });
  expect(await confirm('request-1', '100001')).toEqual(proof);
  expect(requests.get('request-1')).toMatchObject({ delivery: 'sent', verifiedAt: clock.now });
});

test('a repeated request texts nothing, and its id belongs to one number', async () => {
  const { begin, sent } = account();
  const [first, repeated] = await Promise.all([begin('request-1'), begin('request-1')]);
  // The repeat may get its view while the first text is still on its way, so only the id is
  // compared. Once both are done, asking again gives the settled view.
  expect(repeated).toMatchObject({ id: first?.id });
  expect(await begin('request-1')).toEqual(first);
  expect(sent).toHaveLength(1);
  await expect(begin('request-1', '+14155550199')).rejects.toEqual(refusal('conflict'));
});

test('another code takes half a minute, and ends the one before', async () => {
  const { begin, confirm, clock } = account();
  await begin('request-1');
  // One millisecond short of 30 seconds is still too soon; the next millisecond is enough.
  clock.now += 30 * second - 1;
  await expect(begin('request-2')).rejects.toEqual(refusal('cooldown'));
  clock.now += 1;
  await begin('request-2');
  // The first code has most of its 300 seconds left, but a later request has taken its place.
  await expect(confirm('request-1', '100001')).rejects.toEqual(refusal('expired'));
  expect(await confirm('request-2', '100002')).toMatchObject({ id: 'request-2' });
});

// After a failure without definitelyRejected the text may still come, so the next code waits out
// the full 300 seconds; a definite one costs only the usual 30.
test.each([
  ['uncertain', new Error('No answer'), 300],
  ['rejected', new CellularCodeDeliveryFailed({ definitelyRejected: true }), 30],
])(
  'after an %s delivery the next code waits as long as this one may come',
  async (delivery, failure, seconds) => {
    const { begin, clock } = account({ sendCode: () => Promise.reject(failure) });
    const view = await begin('request-1');
    expect(view).toMatchObject({ delivery, retryAt: clock.now + seconds * second });
    clock.now = view.retryAt - 1;
    await expect(begin('request-2')).rejects.toEqual(refusal('cooldown'));
    clock.now = view.retryAt;
    expect(await begin('request-2')).toMatchObject({ id: 'request-2' });
  },
);

test('three wrong codes end a request, even when guessed side by side', async () => {
  const { begin, confirm } = account();
  await begin('request-1');
  // None of 111111 to 555555 is the real code. The guesses take turns, so the first three each
  // count and the last two find the request closed; without turns they could all read the same
  // count.
  const guesses = ['1', '2', '3', '4', '5'].map((digit) => confirm('request-1', digit.repeat(6)));
  const messages = (await Promise.allSettled(guesses)).map(
    (guess) => guess.status === 'rejected' && guess.reason.message,
  );
  const gone = 'That code is no longer available. Request another code.';
  expect(messages).toEqual([...Array(3).fill('Check the code.'), gone, gone]);
  // Even the right code comes too late now.
  await expect(confirm('request-1', '100001')).rejects.toEqual(refusal('expired', gone));
});

test('a code confirmed before its sender answers stays confirmed', async () => {
  const answers: ((receipt: { id: string }) => void)[] = [];
  const { begin, confirm } = account({
    // The sender answers only when the test calls the stored resolver, which leaves room to
    // confirm in between.
    sendCode: () => new Promise((resolve) => answers.push(resolve)),
  });
  const begun = begin('request-1');
  // Lets pending promise steps run until begin has got as far as sending.
  while (answers.length === 0) await Promise.resolve();
  await confirm('request-1', '100001');
  answers[0]?.({ id: 'receipt' });
  // The late answer adds 'sent' without wiping verifiedAt.
  expect(await begun).toMatchObject({ delivery: 'sent', verifiedAt: expect.any(Number) });
});

test('what is refused before a code is made', async () => {
  const failure = new Error('Not now');
  const { begin, confirm, proofs, requests, clock } = account({
    admit: async (to) => {
      if (to !== number) throw failure;
    },
  });
  // A bad request id meets the same sentence as a bad number, since both are decoded together.
  await expect(begin('short')).rejects.toEqual(
    refusal('invalid', 'Enter your cell number with its country code.'),
  );
  await expect(begin('request-1', '+14155550199')).rejects.toBe(failure);
  expect(requests.size).toBe(0);
  // The refused number left nothing stored, so this request has no wait to sit out.
  await begin('request-2');
  await expect(confirm('request-2', '12345')).rejects.toEqual(
    refusal('code', 'Enter the six-digit code.'),
  );
  const proof = await confirm('request-2', '100001');
  proofs.set(proof.id, { ...proof, revokedAt: clock.now });
  await expect(confirm('request-2', '100001')).rejects.toEqual(refusal('unverified'));
  // Exactly at the end of its life the request counts as expired, and that is checked before the
  // revoked proof.
  clock.now += 300 * second;
  await expect(confirm('request-2', '100001')).rejects.toEqual(refusal('expired'));
});
