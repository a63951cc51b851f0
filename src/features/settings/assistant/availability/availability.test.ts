/*
 * Tests the availability changes and their wording as plain functions, with no app or store
 * running. A change is built from its arguments and then applied to a stored document; where it
 * should change nothing, `toBe` checks that the very same object comes back. The wording tests
 * pass in their own `now`, so they don't depend on the clock.
 */
import {
  type ContactGroups,
  defaultCallRoutingSettings,
  defaultOwnerAvailability as empty,
} from '@/domain';
import { changedElsewhereMessage } from '../saves/reviewedText';
import { addBriefItem, setNameForCallers, setPublicLine, setStatus } from './availabilityChanges';
import { statusEndChoices, statusSummary, untilChoice } from './availabilityWording';

const assistantOff = { ...defaultCallRoutingSettings, assistantEnabled: false };

test('a new state drops the end, and a new end keeps the state', () => {
  const busy = { ...empty, state: 'busy', until: 5 } as const;
  // The strict form matters: `toEqual` would also accept an `until` that is present but undefined,
  // and the end has to be gone.
  expect(setStatus({ state: 'away' })(busy)).toStrictEqual({ ...empty, state: 'away' });
  expect(setStatus({ until: 9 })(busy)).toEqual({ ...busy, until: 9 });
});

test('a text that changed elsewhere is refused, unless it is the very one', () => {
  // The owner is taken to have seen an empty text, while "Out" and "M" are stored by now. So "In"
  // and "Maya" are refused, but typing what is stored passes.
  const theirs = { ...empty, publicLine: 'Out', nameForCallers: 'M', nameForCallersReviewed: true };
  expect(() => setPublicLine('In', '')(theirs)).toThrow(changedElsewhereMessage);
  expect(() => setNameForCallers('Maya', '')(theirs)).toThrow(changedElsewhereMessage);
  expect(setPublicLine('Out', '')(theirs)).toBe(theirs);
  expect(setNameForCallers(' M ', '')(theirs)).toBe(theirs);
  expect(setNameForCallers('', '')(empty).nameForCallersReviewed).toBe(true);
});

test('a name leaves what only a newer app knows', () => {
  const newer = { ...empty, pronouns: 'they' };
  expect(setNameForCallers(' M ', '')(newer)).toMatchObject({
    pronouns: 'they',
    nameForCallers: 'M',
  });
});

test('brief items get keys of their own, and none is added twice', () => {
  // "Back on" becomes the key `back-on`. The same label and text with stray spaces add nothing,
  // while the same label with "Friday" is a new item, whose key gets a number because the first is
  // taken.
  const one = addBriefItem('Back on', 'Monday')(empty);
  expect(addBriefItem(' Back on ', 'Monday ')(one)).toBe(one);
  const { briefItems } = addBriefItem('Back on', 'Friday')(one);
  expect(briefItems.map(({ key }) => key)).toEqual(['back-on', 'back-on-2']);
});

const usual = {
  audience: 'you',
  routing: defaultCallRoutingSettings,
  doNotDisturb: false,
} as const;

/**
 * One group that is blocked, which is enough to add the exception to "Calls ring".
 */
const contactGroups: ContactGroups = {
  groups: [
    {
      id: 'pests',
      name: 'Pests',
      rule: { incoming: 'blocked', whenAway: 'intake', disclosure: [], ringThroughDnd: false },
      numbers: ['+12025550119'],
    },
  ],
};

test.each([
  [
    'available',
    { doNotDisturb: true },
    "Available. Do Not Disturb is on, so calls don't ring. Only groups set to Me, then assistant ring you.",
  ],
  ['available', { routing: assistantOff }, 'Available. Calls ring.'],
  [
    'away',
    { routing: assistantOff },
    'Away until you change it. Your assistant is off, so calls still ring.',
  ],
  [
    'available',
    { routing: assistantOff, contactGroups },
    'Available. Calls ring, except for groups on Decline quietly.',
  ],
] as const)('%s with %j says which calls ring', (state, settings, summary) => {
  // A row's settings replace the usual ones, so each row names only what differs.
  const account = { ...usual, ...settings, now: 0, connected: true };
  expect(statusSummary({ state }, account)).toBe(summary);
});

test('the ends are local times, and one that has passed reads as available', () => {
  // Nowhere do the clocks change in that week, which would move its end by an hour.
  const now = new Date(2026, 0, 7, 23, 59, 30).getTime();
  // It is 23:59:30, so the end for today, 23:59:00, already lies 30 seconds back. Tomorrow ends at
  // 9:00 on January 8, and a week is exactly 604,800,000 ms.
  const [none, today, tomorrow, week] = statusEndChoices(now).map(({ until }) => until);
  expect([none, today, tomorrow, week]).toEqual([
    undefined,
    now - 30_000,
    new Date(2026, 0, 8, 9).getTime(),
    now + 604_800_000,
  ]);
  const summary = (until?: number) =>
    statusSummary({ state: 'away', until }, { now, connected: true, ...usual });
  expect(summary(today)).toBe('Available. Calls follow your rules.');
  expect(summary()).toBe(
    'Away until you change it. Only groups set to Me, then assistant ring you.',
  );
  // `\s` also matches the narrow no-break space that some locale data puts before AM and PM.
  expect(summary(week)).toMatch(/^Away until Wed, Jan 14, 11:59\sPM\. /);
  expect(summary(tomorrow)).toMatch(/^Away until Thu 9:00\sAM\. /);
  // Each stored end has an id of its own, so a tile can tell when one end has replaced another.
  expect(untilChoice(tomorrow, now).selected).not.toBe(untilChoice(week, now).selected);
});
