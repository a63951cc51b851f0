/*
 * Builds the settings list from a sample account and checks which rows a search finds and which a
 * call disables. The sections helper merges each case's overrides into one full source, so a case
 * names just the facts it depends on. Results are compared as row ids in list order, which also
 * pins the order of the rows.
 */
import {
  defaultAssistantPersona,
  defaultCallRecordingSettings,
  defaultOwnerAvailability,
  type WorkspaceLine,
} from '@/domain';
import { filterSettings } from './filterSettings';
import {
  type RowSection,
  rowTarget,
  settingsSections,
  type SettingsSource,
  withWaitingRows,
} from './settingsSections';

/**
 * The id doubles as the label, so searching for a label and reading the found id test the same
 * word.
 */
const line = (id: string) =>
  ({ id, label: id, number: '+12025550143', voice: true, sms: true }) as WorkspaceLine;

const sections = (source: Partial<SettingsSource> = {}) =>
  settingsSections(
    {
      name: 'Maya',
      lines: [line('Main'), line('Shop')],
      historicalLines: [line('Shop'), line('Old')],
      pendingOrders: 0,
      assistantEnabled: true,
      preset: 'standard',
      persona: defaultAssistantPersona,
      recording: defaultCallRecordingSettings,
      availability: defaultOwnerAvailability,
      doNotDisturb: false,
      recognizes: false,
      recognizedNumbers: 0,
      ...source,
    },
    [{ id: 'home', name: 'Lindqvist', kind: 'family', memberCount: 2 }],
    0,
  );

const rows = (list: RowSection[]) => list.flatMap((section) => section.rows);
const ids = (list: RowSection[]) => rows(list).map(({ id }) => id);

// Each case gives a query, the changed facts and the ids expected. For ' LINES ' the section title
// matches and keeps its rows whole, while my-card matches through '2 lines'. Shop is both current
// and historical but appears once.
test.each<[string, Partial<SettingsSource>, string[]]>([
  [' LINES ', {}, ['my-card', 'line:Main', 'line:Shop', 'line:Old', 'numbers', 'add-line']],
  ['economy', {}, []],
  ['economy', { preset: 'economy' }, ['models']],
  ['2 numbers being', { pendingOrders: 2 }, ['number-orders']],
  ['first number', { lines: [] }, ['add-line']],
  ['no lines yet', { lines: [] }, ['my-card']],
  ['no lines yet', { lines: [], neverRead: true }, []],
  ['first number', { lines: [], neverRead: true }, []],
  ['sign out', {}, ['my-card']],
  ['pin', {}, ['cell-number']],
  ['language', {}, ['voice']],
  ['do not disturb', {}, ['availability']],
  ['lodz', { lines: [line('Łódź')] }, ['line:Łódź']],
  ['0191', { name: '', vizezNumber: '+12025550191' }, ['my-card']],
])('the search for "%s" with %j', (query, source, found) => {
  expect(ids(filterSettings(sections(source), query))).toEqual(found);
});

test('a blank search hides nothing', () => {
  const all = sections();
  // toBe asks for the very same array, not an equal copy.
  expect(filterSettings(all, '   ')).toBe(all);
});

test('during a call, only the rows of the account shown can be opened', () => {
  // Rows without a target fall back to the shown account, so they never wait.
  const during = (shown: string) =>
    withWaitingRows(sections(), (row) => (rowTarget(row, 'personal') ?? shown) !== shown);
  // Released lines have no action, so they must be left out although they aren't disabled.
  const usable = rows(during('home')).filter(({ action, disabled }) => action && !disabled);
  expect(usable.map(({ id }) => id)).toEqual(['my-card', 'account:home', 'add-account']);
  expect(rows(during('personal')).filter(({ disabled }) => disabled)).toMatchObject([
    { id: 'account:home' },
  ]);
  expect(during('personal').flatMap(({ footer }) => footer ?? [])).toEqual([
    'Some settings open once your call ends.',
  ]);
});
