/*
 * Checks what happens to a cell's forwarding when the line it leads to is removed. One phone runs
 * `useLine` and `useCellForwarding` side by side, so each step can be checked from both ends. The
 * steps build on each other: forwarding is set up, removal is asked for and left for the
 * forwarding page, then asked for again and confirmed.
 */
import { router } from 'expo-router';
import { showAlert } from '@/platform/alert';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

jest.mock('@/platform/alert', () => ({ showAlert: jest.fn() }));
// Their views can't be loaded in plain Node.
jest.mock('@/features/call', () => ({}));
jest.mock('@/features/sections', () => ({}));

const number = '+14155550121';
const lineId = 'line-london';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterAll(() => phones.close());

/**
 * Reads the latest alert, so it must be called after the question has been asked; before any alert
 * it throws.
 */
const question = () => jest.mocked(showAlert).mock.lastCall![0];
const press = (label: string) => question().buttons.find(({ text }) => text === label)!.onPress!();

test('a line to which a cell forwards isn’t given up unsaid, and forwarding can be ended later', async () => {
  const { useLine } = await import('./useLine');
  const { useCellForwarding } = await import('../forwarding/cell/useCellForwarding');
  // The redirected number is posted before the phone under test opens.
  const other = await phones.elsewhere('maya');
  await other.post('/v1/lines/redirected-numbers', { lineId, number, label: 'Cell' });
  const cell = { id: 'cell', number, verifiedAt: 1 };
  const phone = await phones.open('maya', function useCellAndLine() {
    const lines = phones.app.useVizezState((vizez) => vizez.lines);
    return { line: useLine(lineId), cell: useCellForwarding(cell, lines) };
  });
  const shows = (state: object) =>
    eventually(() => expect(phone.view.current).toMatchObject(state));
  await shows({ cell: { state: 'untested', params: { lineId } } });

  // Not awaited, because `remove` waits for an answer that `press` gives further down.
  void phone.view.current.line!.remove();
  expect(question().message).toMatch(/cannot be undone\.\n\n\(415\) 555-0121 may go on forwarding/);
  press('Turn off forwarding');
  const params = { number, lineId, account: 'shown' };
  expect(router.push).toHaveBeenCalledWith({ pathname: '/forward-off', params });

  // Even with this fault on the release request, the line has to end as released and the cell has
  // to keep the number it was sent to.
  await phones.fault({ path: '/v1/numbers/release', lose: 'after' });
  // The promise is kept and awaited at the end, so that the removal has finished before `afterAll`
  // closes the phones.
  const removing = phone.view.current.line!.remove();
  press('Remove');
  await shows({ line: { released: true } });
  await shows({ cell: { state: 'away', sentTo: '+442079460321', canTurnOff: true } });
  await removing;
});
