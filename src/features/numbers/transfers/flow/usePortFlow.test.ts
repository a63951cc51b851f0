/*
 * Drives the transfer flow hook on simulated phones, mostly by pressing the button the flow offers
 * at that moment, so the tests cover the button wording and the step rules as well as the
 * commands. openFlow opens the hook on a number, and signedFlow carries such a flow on to a saved,
 * signed draft. Service faults and carrier behaviour are set per test through the shared phones
 * and put back after each one. Assertions wait for the flow to settle, because its state changes
 * after requests and through sync.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { prefillPortNumber } from '../portPrefill';
import { primaryButton, secondaryButton } from './portButtons';

const ports = (command: string) => `/v1/numbers/ports/${command}`;

let phones: Phones;
let usePortFlow: typeof import('./usePortFlow').usePortFlow;
/**
 * Raised before use, so the first default number ends in 0101. Starting a transfer answers with
 * the number's open one, so flows on the same number would meet each other's transfer.
 */
let line = 100;

// The hook is loaded here only after the phones have started; the typeof import above is a type
// and loads nothing at run time.
beforeAll(async () => {
  phones = await startPhones();
  ({ usePortFlow } = await import('./usePortFlow'));
});
// The carrier and bill settings are turned back here, since the tests below change them and the
// others count on a carrier that answers and asks for no bill.
afterEach(async () => {
  phones.reset();
  await phones.turn('/carrier', { answer: 'done' });
  await phones.turn('/transfers/bill', { bill: 'none' });
});
afterAll(() => phones.close());

async function openFlow(number = `(415) 555-0${(line += 1)}`) {
  // The number has to be left before the hook opens, because the flow takes it once, while
  // building its first state.
  prefillPortNumber(number);
  const phone = await phones.open('maya', usePortFlow);
  // Read anew on each call: every render returns a new object, and the commands of an old one
  // still close over the old number, details and order.
  const flow = () => phone.view.current;
  // Waits until the flow is idle as well as in the given state, so that a state seen halfway
  // through a command doesn't count.
  const until = (state: object) =>
    eventually(() => expect(flow()).toMatchObject({ busy: false, ...state }));
  const offered = (label: string) =>
    eventually(() => {
      expect(primaryButton(flow()).label).toBe(label);
      expect(flow().busy).toBe(false);
    });
  // Waiting for the label first means that a press can't land on the button of the step before.
  async function press(label: string) {
    await offered(label);
    await primaryButton(flow()).onPress();
  }
  return { phone, flow, until, offered, press };
}

/** A transfer whose details are saved and whose form was signed on another device. */
async function signedFlow() {
  const opened = await openFlow();
  const { flow, press, until } = opened;
  await press('Check number');
  await press('Continue');
  await press('Save carrier details');
  await until({ step: 'authorization' });
  const document = { kind: 'loa', filename: 'signed.pdf', file: 'JVBERi0=' };
  const { id } = flow().order!;
  // Sent from another device, so this flow learns of the document through sync and not through its
  // own upload command.
  await (await phones.elsewhere()).post(ports('document'), { id, requestId: id, ...document });
  return opened;
}

// The first number has the +1 prefix but isn't a US number, so the prefix alone is not enough. The
// refusal comes from the phone itself: no portability request is made.
test.each(['+1 416 555 0123', '+44 20 7946 0321', 'mine'])('"%s" is not checked', async (typed) => {
  const { press, until } = await openFlow(typed);
  await press('Check number');
  await until({ step: 'check', error: 'Enter an existing US phone number.' });
  expect(phones.times('/v1/numbers/portability')).toBe(0);
});

// The lost answer leaves no order to track, so the step stays at "number" with the outcome
// uncertain. The check then repeats the start, and the single entry in portOrders shows that the
// first one had been carried out.
test('a start whose answer is lost is found by the check, as one transfer', async () => {
  const { phone, flow, press, until } = await openFlow();
  await press('Check number');
  await phones.fault({ path: ports('start'), lose: 'after' });
  await press('Continue');
  await until({ step: 'number', uncertain: true });
  await press('Check transfer status');
  await until({ step: 'details', uncertain: false, error: null });
  expect(phone.vizez.portOrders.filter(({ number }) => number === flow().number)).toHaveLength(1);
});

// A 409 is a definite refusal, so the flow isn't uncertain and the typed details stay for another
// try. The save that succeeds adopts the transfer afresh, which replaces the details and so
// empties the PIN.
test('the PIN stays after a refusal, and is gone once it is saved', async () => {
  const { flow, press, until } = await openFlow();
  await press('Check number');
  await press('Continue');
  await until({ step: 'details' });
  flow().change('pin', '4821');
  await phones.fault({ path: ports('details'), status: 409, body: { error: 'Not now.' } });
  await press('Save carrier details');
  await until({ step: 'details', error: 'Not now.', uncertain: false });
  expect(flow().details.pin).toBe('4821');
  await press('Save carrier details');
  await until({ step: 'authorization', error: null });
  expect(flow().details.pin).toBe('');
});

// Looks at the request bodies themselves, because the field goes on showing "tx" while only the
// copy that is sent reads "TX".
test('the state is sent in capitals, and stays in its field as it was typed', async () => {
  const { flow, press, until } = await openFlow();
  await press('Check number');
  await press('Continue');
  await until({ step: 'details' });
  flow().change('state', 'tx');
  await until({ details: expect.objectContaining({ state: 'tx' }) });
  const sent = jest.spyOn(globalThis, 'fetch');
  await press('Save carrier details');
  await until({ step: 'authorization' });
  const bodies = sent.mock.calls.map(([, request]) => request?.body);
  expect(bodies).toContainEqual(expect.stringContaining('"state":"TX"'));
});

// Both calls are made before either finishes, and only one request goes out. The 503 leaves the
// outcome unknown and moves the flow to tracking; the check finds the transfer still a signed
// draft, which resumes at "confirm".
test('two presses submit once, and an unknown outcome leaves only the check', async () => {
  const { flow, press, until } = await signedFlow();
  await press('Review transfer');
  await until({ step: 'confirm' });
  await phones.fault({ path: ports('submit'), status: 503 });
  await Promise.all([flow().submit(), flow().submit()]);
  await until({ step: 'tracking', uncertain: true });
  await press('Check transfer status');
  await until({ step: 'confirm', uncertain: false });
  expect(phones.times(ports('submit'))).toBe(1);
});

// The step is held as "details", but the pending command makes reachedStep answer "tracking", so
// the screen can't be led back to an editable step.
test('while the carrier has not confirmed a command, nothing else can be asked of it', async () => {
  const { flow, press, offered, until } = await signedFlow();
  await press('Review transfer');
  await phones.turn('/carrier', { answer: 'lost' });
  await press('Submit transfer');
  await until({ order: { pendingCommandId: expect.any(String) } });
  flow().setStep('details');
  await offered('Check transfer status');
  expect([flow().step, secondaryButton(flow())]).toEqual(['tracking', undefined]);
});

// The streams are muted so that the other device's submission doesn't reach this phone before its
// own submit is pressed on the outdated draft.
test('a transfer that was submitted on another device meanwhile is followed, not refused for good', async () => {
  const { flow, press, offered, until } = await signedFlow();
  await press('Review transfer');
  await until({ step: 'confirm' });
  await phones.turn('/streams/mute', { muted: true });
  const { id } = flow().order!;
  await (await phones.elsewhere()).post(ports('submit'), { id, requestId: 'theirs' });
  await press('Submit transfer');
  await until({ step: 'tracking', error: expect.stringMatching(/Refresh its status/) });
  await offered('Check transfer status');
  await phones.turn('/streams/mute', { muted: false });
});

// The signed form alone doesn't meet the requirements here, so the flow stays at "authorization".
// Asking to cancel remembers that step, and keeping the transfer returns to it.
test('a carrier that wants a bill holds back the review', async () => {
  await phones.turn('/transfers/bill', { bill: 'asked' });
  const { flow, offered, until } = await signedFlow();
  await offered('Add recent carrier bill');
  expect(flow().order).toMatchObject({ documents: { loa: 'signed.pdf' }, requirementsMet: false });
  flow().requestCancel();
  await offered('Confirm cancellation');
  flow().keepTransfer();
  await until({ step: 'authorization' });
});

// A download changes nothing at the carrier, so its failure shows an error without making the flow
// uncertain. Forgetting the authorizations afterwards also removes the file that was previewed.
test('the form needs a reader, and can be wiped from the device', async () => {
  const { flow, until } = await signedFlow();
  simulatedPhone.pdfReader = false;
  await flow().download();
  await until({ error: expect.stringMatching(/^Install a PDF reader/), uncertain: false });
  simulatedPhone.pdfReader = true;
  await flow().download();
  expect(simulatedPhone.previewed).toEqual([expect.stringMatching(/authorization-\d+\.pdf$/)]);

  (await import('../documents/portDocuments')).forgetPortAuthorizations();
  expect(simulatedPhone.previewed).toEqual([]);
});
