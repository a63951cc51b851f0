/*
 * Checks the rules page as a whole: the rows, the footnote under them, the notes on contacts and
 * groups, the stored changes and the counts of people. The cases start from the domain's default
 * settings and override single fields, so a changed default can alter what a case proves. Group
 * changes are run as plain functions on documents, without a hook or a save.
 */
import { type ContactGroups, defaultCallRoutingSettings, defaultContactGroups } from '@/domain';
import { accountNames, optionForRule } from '@/presentation';
import { callersOf, membersOf, ruleCounts } from './ruleCounts';
import { rulesFootnote } from './ruleFootnotes';
import { groupChoices, optionChoices } from './ruleOptions';
import { contactsNote, groupNote } from './ruleNotes';
import { groupRuleChange, ruleChange, ruleIsFixed, ruleRows } from './ruleRows';

const groups = defaultContactGroups;
/**
 * A change is a function from document to document, so it can be applied at once to build a
 * fixture: one group with the id 'pests', set to decline.
 */
const pestsDeclined = groupRuleChange(
  'pests',
  'decline',
)({ groups: [{ ...groups.groups[0]!, id: 'pests', numbers: ['+12025550119'] }] });

// Each case gives the routing fields, the rows that can be changed besides Clients, the rows that
// are screened, and the note about which rows follow which.
test.each([
  [
    { triageEnabled: true },
    ['Other contacts', 'Unknown'],
    ['Unknown', 'Likely spam'],
    'For now, Favorites follow Other contacts, and Likely spam follows Unknown.',
  ],
  [
    { triageEnabled: false, assistantFirst: true },
    ['Other contacts'],
    ['Favorites', 'Other contacts', 'Unknown', 'Likely spam'],
    'For now, Favorites and Unknown follow Other contacts, and Likely spam follows Unknown.',
  ],
])('the rows of %j', (fields, changeable, screened, note) => {
  const routing = { ...defaultCallRoutingSettings, assistantEnabled: true, ...fields };
  const rows = ruleRows({ groups, routing });
  // Collects the titles of the rows that pass a test, in display order, so the expectations check
  // the order too.
  const titles = (keep: (row: (typeof rows)[number]) => boolean) =>
    rows.filter(keep).map(({ title }) => title);
  expect(titles((row) => !ruleIsFixed(row))).toEqual(['Clients', ...changeable]);
  expect(titles(({ option }) => option === 'assistant-screens')).toEqual(screened);
  const state = { doNotDisturb: false, ownerAway: false };
  // Being offline puts the reconnect text in the place of the usual closing sentence, and the note
  // on following rows comes after a blank line.
  expect(rulesFootnote({ audience: 'members', routing, connected: false, rows, ...state })).toBe(
    `If nobody picks up, the assistant takes the call. Offline · Reconnect to change who it answers for.\n\n${note}`,
  );
});

// The owner is away in all three cases, yet the text doesn't mention it. An empty row list keeps
// the note on following rows out of the expected text.
test.each([
  [{}, 'Calls ring.'],
  [{ contactGroups: pestsDeclined }, 'Calls ring, except for groups on Decline quietly.'],
  [
    { doNotDisturb: true },
    "Do Not Disturb is on, so calls don't ring. Only groups set to Me, then assistant ring you.",
  ],
])('with the assistant off and %j, the rules wait', (state, calls) => {
  const routing = { ...defaultCallRoutingSettings, assistantEnabled: false };
  const account = { audience: 'you', doNotDisturb: false, ownerAway: true, ...state } as const;
  expect(rulesFootnote({ ...account, routing, connected: true, rows: [] })).toBe(
    `Your assistant isn't answering calls, so these rules wait. ${calls} The highest-priority matching contact group wins.`,
  );
});

// The first case overrides nothing and gets the note, so the defaults must screen strangers only.
// Each later case changes one field, and that alone must remove the note.
test.each([
  [
    {},
    {},
    'Contacts not shared from this device are screened too. Caller recognition shares them.',
  ],
  [{ sharesContacts: true }, {}, undefined],
  [{ shared: true }, {}, undefined],
  [{}, { triageEnabled: false }, undefined],
  [{}, { assistantFirst: true }, undefined],
  [{}, { assistantEnabled: false }, undefined],
])('of contacts with %j and %j the page says: %s', (account, fields, note) => {
  // The account fields are spread last so that a case can override the two false values.
  const routing = { ...defaultCallRoutingSettings, ...fields };
  expect(contactsNote({ routing, shared: false, sharesContacts: false, ...account })).toBe(note);
});

// The note appears for the two options that ring first, and needs both the assistant and
// assistantFirst to be on.
test.each([
  ['me-then-assistant', {}, 'The assistant screens them too, like Other contacts.'],
  ['assistant-if-busy', {}, 'The assistant screens them too, like Other contacts.'],
  ['assistant-screens', {}, undefined],
  ['decline', {}, undefined],
  ['me-then-assistant', { assistantFirst: false }, undefined],
  ['me-then-assistant', { assistantEnabled: false }, undefined],
] as const)('of a group on "%s" with %j the page says: %s', (option, fields, note) => {
  const routing = { ...defaultCallRoutingSettings, assistantFirst: true, ...fields };
  expect(groupNote(routing, option)).toBe(note);
});

// Runs once for each storable option and reads the stored rule back through optionForRule, so
// writing and reading must agree for all of them.
test.each(groupChoices)(
  '"%s" is stored for Clients, in a group made only when missing',
  (option) => {
    const change = ruleChange('clients', option).groups!;
    const seeded = change(groups).groups;
    // The default groups already hold one for clients, the third with the id 'vip'. It is changed
    // in place and no fourth group is added.
    expect(seeded.map(({ id }) => id)).toEqual(['family', 'work', 'vip']);
    expect(optionForRule(seeded[2]!.rule)).toBe(option);
    // With no groups at all the change has to add one first; its id is then 'clients'.
    const [made] = change({ groups: [] }).groups;
    expect([made!.id, optionForRule(made!.rule)]).toEqual(['clients', option]);
  },
);

// 'assistant-screens' says nothing about ringThroughDnd, so this guards the explicit false in
// groupRuleChange.
test('a group that no longer rings first no longer rings through Do Not Disturb', () => {
  const [first, then] = (['me-then-assistant', 'assistant-screens'] as const).map((option) =>
    groupRuleChange('family', option),
  );
  expect(first!(groups).groups[0]!.rule.ringThroughDnd).toBe(true);
  // The second change is applied to the result of the first. On the defaults alone it would not
  // show that a true is cleared.
  expect(then!(first!(groups)).groups[0]!.rule.ringThroughDnd).toBe(false);
});

test('a menu tells why an option is closed, and keeps an older rule on top', () => {
  // 'decline' is the one allowed option, and 'assistant-only' is not in the usual list. That gives
  // six entries: the older rule on top, then the five listed options.
  const entries = optionChoices('assistant-only', ['decline'], { title: 'Work' }, 'you', 'menu');
  // The selected entry is disabled but keeps its own words. 'at-once' has a reason of its own that
  // doesn't name Work, and 'decline' can be picked, so it shows its short description.
  expect(entries.map(({ detail, selected, disabled }) => [detail, selected, disabled])).toEqual([
    ['Saved before these choices. Pick one to replace it.', true, true],
    ['Not for Work yet', false, true],
    ['Not available yet', false, true],
    ['Not for Work yet', false, true],
    ['Not for Work yet', false, true],
    ['Nobody is rung.', false, false],
  ]);
});

test('people are counted once, and a number without a contact as one', () => {
  const [family, , clients] = groups.groups;
  // Numbers 1 and 2 belong to the same caller and 9 belongs to nobody in the list, so Clients
  // comes to 2 and not 3.
  const stored: ContactGroups = {
    groups: [
      { ...family!, numbers: ['4'] },
      { ...clients!, numbers: ['1', '2', '9'] },
    ],
  };
  // Four callers with the ids '0' to '3'. The first has two numbers but only one in its numbers
  // field, and the last has none.
  const callers = [['1', '2'], ['3'], ['4'], []].map((everyNumber, id) => ({
    ids: [`${id}`],
    numbers: everyNumber.slice(0, 1),
    everyNumber,
  }));
  // The favourite id 'gone' matches no caller and adds nothing, which leaves one favourite.
  expect(ruleCounts(callers, ['1', 'gone'], stored)).toEqual({
    counts: { favourites: 1, clients: 2, other: 1 },
    groupCounts: { family: 1 },
  });
});

test('an office on a list counts as one, not with those who have an extension there', () => {
  const office = '+12025550111';
  // Three contacts share the office's base number: the office itself, one with an extension after
  // "ext." and one with an extension after two commas.
  const contacts = [office, `${office} ext. 7`, `${office},,8`].map((vizezNumber, id) => ({
    id: `${id}`,
    name: `Hall ${id}`,
    detail: '',
    source: '',
    vizezNumber,
  }));
  const callers = callersOf(contacts, accountNames({ contacts, lines: [] }), ['US']);
  expect(membersOf(callers, [office]).people).toBe(1);
});
