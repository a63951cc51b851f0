/*
 * Tables the decisions of onboardingEntry: each row changes a few facts about a newcomer, adds the
 * stored progress and names the step or kind expected. Progress that is undefined has not been
 * read yet and waits, while null means that none is stored.
 */
import type { ActiveProgress, HeldProgress } from '../progress/progressRecord';
import { onboardingEntry, type EntryFacts } from './onboardingEntry';

const newcomer: EntryFacts = {
  known: true,
  fresh: true,
  personal: true,
  accounts: 'listed',
  otherAccounts: false,
  lines: 0,
  orders: [],
  ports: [],
};

const at = (step: ActiveProgress['step'], path?: ActiveProgress['path']) =>
  ({ status: 'active', step, path }) as const;

// Any order moves a left picker on, even a failed one, so "pick" with the path "move" leads to
// "line". Without progress, a failed order leads to "ready" ahead of other accounts, whereas a
// released order and a cancelled transfer count for nothing.
test.each<[Partial<EntryFacts>, HeldProgress, string]>([
  [{ lines: 1 }, undefined, 'wait'],
  [{ known: false }, at('line'), 'wait'],
  [{ personal: false }, at('line'), 'home'],
  [{}, { status: 'skipped' }, 'home'],
  [{ fresh: false, lines: 1 }, at('forward'), 'forward'],
  [{}, at('claim', 'forward'), 'pick'],
  [{ orders: ['failed'] }, at('pick', 'move'), 'line'],
  [{ lines: 1 }, at('pick', 'new'), 'calling'],
  [{ fresh: false, lines: 1 }, null, 'home'],
  [{ fresh: false }, null, 'wait'],
  [{ orders: ['released'], ports: ['cancelled'] }, null, 'your-number'],
  [{ orders: ['failed'], otherAccounts: true }, null, 'ready'],
  [{ ports: ['submitted'], accounts: 'reading' }, null, 'ready'],
  [{ accounts: 'reading' }, null, 'wait'],
  [{ accounts: 'unlisted' }, null, 'your-number'],
  [{ otherAccounts: true }, null, 'home'],
])('%j with %j stored leads to %s', (facts, progress, expected) => {
  const entry = onboardingEntry({ ...newcomer, ...facts }, progress);
  expect(entry.kind === 'step' ? entry.step : entry.kind).toBe(expected);
});
