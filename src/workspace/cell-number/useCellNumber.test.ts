/*
 * Drives the cell form through its hook, on launched phones and a service whose answers can be
 * lost before or after a request takes effect. The phones are shared by the whole run, while each
 * test gets a newly launched view and counts requests from its own beginning. After an action the
 * tests wait for the form to be idle and then compare the fields that matter.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import type { renderHook } from '@/state/renderHook.fixture';
import { eventually, startPhones, type Phones } from '../phone.fixture';
import type { CellNumber } from './useCellNumber';

const CELL = '+14155550123';
const VERIFIED = 'Cell verified and saved. Set up missed calls or choose your hotline PIN.';
const path = (name: string) => `/v1/cellular-forwarding/${name}`;

let phones: Phones;
let form: ReturnType<typeof renderHook<CellNumber>>;
let hours = 0;

/**
 * Waiting for busy to be undefined keeps the next step from starting while an action still runs.
 */
const shows = (fields: object) =>
  eventually(() => expect(form.current).toMatchObject({ busy: undefined, ...fields }));
const lose = (name: string, when: 'before' | 'after') =>
  phones.fault({ path: path(name), lose: when });

beforeAll(async () => {
  phones = await startPhones();
});
beforeEach(async () => {
  // Past the service's wait between two codes.
  await phones.turn('/clock', { ms: (hours += 2) * 3_600_000 });
  phones.begin();
  form = (await phones.launch('maya', phones.app.useCellNumber)).view;
  await shows({ error: '' });
});
afterEach(() => form.unmount());
afterAll(() => phones.close());

async function sendCode() {
  form.current.changeNumber('+1 (415) 555-0123');
  await form.current.send();
  await shows({ canEnterCode: true, message: 'Code sent. Enter the six digits from your text.' });
}

test('asking twice sends one code, and a wrong code is cleared', async () => {
  await sendCode();
  const { verification } = form.current;
  await form.current.send();
  await shows({ verification, error: '' });
  expect(form.current.retryWait).toBeGreaterThan(0);

  // The real code could happen to be 000000, so the wrong one is chosen to differ from it.
  form.current.setCode(phones.code(CELL) === '000000' ? '111111' : '000000');
  await form.current.verify();
  await shows({
    code: '',
    error: 'Couldn’t verify that code. Check the code, or return to this screen.',
  });
  // The code was sent to the number ending in 0123. Once the field holds the one ending in 0124,
  // no code can be entered for it.
  form.current.changeNumber('415 555 0124');
  await shows({ canEnterCode: false });
});

test('a number without its country code is read in the country of the sign-in number', async () => {
  form.current.changeNumber('415 555');
  await form.current.send();
  await shows({ error: 'Enter your cell number with its country code.' });
  // A number that is too short is refused on the phone, before any request.
  expect(phones.times(path('request-code'))).toBe(0);
  // The text carries invisible direction marks around it and a non-breaking hyphen, as copied
  // numbers may. They must not keep it from being read as +14155550123.
  form.current.changeNumber('\u202a(415) 555\u20110123\u202c');
  await form.current.send();
  await shows({ canEnterCode: true, verification: { number: CELL } });
});

test('lost answers are looked up, never sent again', async () => {
  await sendCode();
  // The service has accepted the code here, so the reread status holds the proof and the cell is
  // saved without asking for the code again.
  await lose('verify-code', 'after');
  await form.current.verify(phones.code(CELL));
  await shows({ message: VERIFIED, candidate: { number: CELL }, lineIds: [] });

  const onSaved = jest.fn();
  form.current.setLineIds(['line-maya']);
  // This save never takes effect. The status read afterwards still has no lines, and that replaces
  // the choice on the screen.
  await lose('save', 'before');
  await form.current.save(onSaved);
  await shows({
    lineIds: [],
    error: 'The setting changed or could not be saved. Review the current number and lines.',
  });
  form.current.setLineIds(['line-maya']);
  await lose('save', 'after');
  await form.current.save(onSaved);
  await shows({ lineIds: ['line-maya'], message: 'Saved choice confirmed.' });
  // Of the two saves only the confirmed one may call back.
  expect(onSaved).toHaveBeenCalledTimes(1);

  await lose('remove', 'after');
  // Two removals at once must lead to a single request, as the counts below show.
  await Promise.all([form.current.remove(), form.current.remove()]);
  await shows({ selectedCellId: undefined, message: 'Removal confirmed.' });
  // The three saves are the one that follows the verification, the one lost before it took effect
  // and the one lost after.
  expect(['verify-code', 'save', 'remove'].map(path).map(phones.times)).toEqual([1, 3, 1]);
});

test('a cell that is verified anew takes the place of the one to be changed', async () => {
  await sendCode();
  // Leaves a cell that is proven but not saved: it is the candidate, while no cell is selected
  // yet.
  await lose('save', 'before');
  await form.current.verify(phones.code(CELL));
  await shows({ selectedCellId: undefined, candidate: { number: CELL } });
  form.current.replace();
  await shows({ candidate: undefined });
  // Reading the status again must not bring back the candidate that was just put aside.
  await form.current.refresh();
  await shows({ candidate: undefined });
  await form.current.saveVerified();
  await shows({ message: VERIFIED, candidate: { number: CELL } });

  form.unmount();
  // With each status request lost, the new view can show the cell only from what the phone has
  // kept.
  await phones.fault({ path: path('status'), lose: 'before', times: 10 });
  form = (await phones.launch('maya', phones.app.useCellNumber)).view;
  await shows({ error: expect.stringMatching(/^Couldn’t load/), candidate: { number: CELL } });
  await form.current.remove();
});

test('a return to the app reads the status again, and keeps what was typed', async () => {
  const isRead = (times: number) => expect(phones.times(path('status'))).toBe(times);
  // By the form, and by the phone as it starts.
  await eventually(() => isRead(2));
  form.current.changeNumber('+1 303');
  simulatedPhone.background();
  simulatedPhone.foreground();
  await eventually(() => isRead(3));
  await lose('status', 'before');
  await eventually(async () => {
    await form.current.refresh();
    isRead(4);
  });
  await shows({
    number: '+1 303',
    error: 'Couldn’t refresh your cell settings. Return to this screen to try again.',
  });
});

test('a code that is answered after the screen has gone saves nothing', async () => {
  await sendCode();
  // Not awaited, so that the screen goes while the answer is still on its way.
  const verifying = form.current.verify(phones.code(CELL));
  form.unmount();
  await verifying;
  expect(phones.times(path('save'))).toBe(0);
});
