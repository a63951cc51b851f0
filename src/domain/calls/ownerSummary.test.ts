/*
 * Checks how the parts of a summary become one text, either with the owner's name or in the second
 * person, and which account names can stand for the owner. The `summary` helper marks texts as
 * owner mentions by position, so a row that begins with other words still needs a first text, even
 * an empty one.
 */
import { accountSummaryName, renderOwnerSummary } from './ownerSummary';

/** Texts in turn, the first about the owner, the next not, and so on. */
const summary = (...texts: string[]) => ({
  parts: texts.map((text, index) => ({ text, owner: index % 2 === 0 })),
});

test('names the owner, or speaks to them', () => {
  const away = summary('Alex', ' is away until Monday. Call ', 'Alex', "'s cell if urgent.");
  expect(renderOwnerSummary(away, 'Alex')).toBe(
    "Alex is away until Monday. Call Alex's cell if urgent.",
  );
  // "you" with " is" turns into "You are", and "you" with "'s cell" into "your cell". The second
  // stays in lower case because no sentence ends before it.
  expect(renderOwnerSummary(away)).toBe('You are away until Monday. Call your cell if urgent.');
});

// An owner text other than "your", "yours" or "yourself" becomes "you", even an empty one. A verb
// changes only as a whole lower-case word after a space, so " island", "is, " and " WAS" stay.
test.each([
  [["Alex's", ' cell rang.'], 'You cell rang.'],
  [['Yourself', ' first. Help ', 'Yourself', '.'], 'Yourself first. Help yourself.'],
  [['Alex', ' wasn’t in, and ', 'Alex', " doesn't mind."], "You weren't in, and you don't mind."],
  [['Alex', ' island, ', 'Alex', 'is, ', 'Alex', ' WAS.'], 'You island, youis, you WAS.'],
  [['', '"Call back." ', 'Alex', ' has time.'], 'You"Call back." You have time.'],
  [['Alex', '’s? (Yes.) ', 'Alex', ' does.'], 'Your? (Yes.) You do.'],
  [['Alex', '', 'Alex'], 'Youyou'],
  // A text cannot forge the mark of an owner word.
  [['Alex', ' asked. \uE000they\uE000 is'], 'You asked. they is'],
])('%j reads %s', (texts, expected) => {
  expect(renderOwnerSummary(summary(...texts))).toBe(expected);
});

// Trimming only tests for a blank name. The comparisons and the result use the name as given, so a
// leading space makes the placeholder pass.
test.each([
  [{ name: ' Ada ' }, ' Ada '],
  [{ name: 'Vuvov owner' }, undefined],
  [{ name: ' Vuvov owner' }, ' Vuvov owner'],
  [{ name: '  ' }, undefined],
  [{ name: 'ada@x.org', email: 'ada@x.org' }, undefined],
  [{}, undefined],
])('the summary name of %j is %j', (account, name) => {
  expect(accountSummaryName(account)).toBe(name);
});
