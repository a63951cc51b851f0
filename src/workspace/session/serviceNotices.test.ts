/*
 * Plays short sequences of events against the notices and compares the slot's text after each one.
 * A step gets the notices, a way to write to the slot as another writer would, and the text shown
 * just before it. Each row of the table names a rule, its steps and one expected text per step.
 */
import { createStore } from '@/state';
import { UNCONFIRMED_CALL_END_MESSAGE as UNCONFIRMED } from '@/voice';
import { createServiceNotices, type ServiceNotices } from './serviceNotices';

type Step = (notices: ServiceNotices, write: (text: string) => void, shown: string | null) => void;

const lost: Step = (notices) => notices.connectionLost('Lost');
const reached: Step = (notices) => notices.networkReached();
const unconfirmed: Step = (notices) => notices.callEndUnconfirmed('call');
/**
 * Uses the id that `unconfirmed` uses; with another id the doubt about that call would remain.
 */
const ended: Step = (notices) => notices.reconcileCalls([{ id: 'call', status: 'completed' }]);
const written: Step = (_, write) => write('Own');
const dismissed: Step = (notices, _, shown) => notices.dismiss(shown);
const cleared: Step = (notices) => notices.clear();
const issue =
  (text?: string): Step =>
  (notices) =>
    notices.serviceIssue(text);

// In the row 'or it has passed', the empty issue differs from the dismissed 'A' and so wipes that
// memory, which lets the next 'A' show. In 'an open call keeps it waiting', `clear` empties the
// slot, as the call is still unconfirmed and 'A' may not take its place.
test.each<[string, Step[], (string | null)[]]>([
  ['a lost connection replaces anything', [written, lost, reached], ['Own', 'Lost', null]],
  ['and takes only itself away', [lost, written, reached], ['Lost', 'Own', 'Own']],
  ['an open call comes first', [unconfirmed, lost, ended], [UNCONFIRMED, UNCONFIRMED, 'Lost']],
  ['an issue waits for it', [unconfirmed, issue('A'), ended], [UNCONFIRMED, UNCONFIRMED, 'A']],
  ['a call known to be over is not doubted', [ended, unconfirmed], [null, null]],
  ['an issue replaces only an issue', [issue('A'), issue('B'), issue()], ['A', 'B', null]],
  ['and leaves other texts alone', [written, issue('A'), issue()], ['Own', 'Own', 'Own']],
  ['a dismissed issue stays away', [issue('A'), dismissed, issue('A')], ['A', null, null]],
  ['until there is another', [issue('A'), dismissed, issue('B')], ['A', null, 'B']],
  ['or it has passed', [issue('A'), dismissed, issue(), issue('A')], ['A', null, null, 'A']],
  ['an issue that nobody closed stays', [issue('A'), cleared, issue('A')], ['A', 'A', 'A']],
  ['and comes out from beneath another text', [issue('A'), written, cleared], ['A', 'Own', 'A']],
  [
    'an open call keeps it waiting',
    [unconfirmed, issue('A'), cleared],
    [UNCONFIRMED, UNCONFIRMED, null],
  ],
  ['another text takes no issue along', [written, dismissed, issue('A')], ['Own', null, 'A']],
])('%s', (_, steps, shown) => {
  // The notices remember earlier events, so every row gets its own slot and its own notices. Both
  // setters write to the one slot, which lets call errors and other texts compete.
  const slot = createStore<string | null>(null);
  const notices = createServiceNotices(slot.set, slot.set);
  const seen = steps.map((step) => {
    step(notices, slot.set, slot.get());
    return slot.get();
  });
  expect(seen).toEqual(shown);
});
