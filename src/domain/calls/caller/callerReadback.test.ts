import { callerRequestedFactualReadback } from './callerReadback';

// Only full stops and exclamation marks split sentences, so "Never mind" stays attached to the
// question and spoils the match.
test.each([
  ['Could you read that back to me please?', true],
  ['Thanks. Can you repeat that?', true],
  ['Repeat my message', true],
  ['Repeat after me', false],
  ['Can you repeat that? Never mind', false],
  ['Can you repeat that. Thanks', false],
])('%s', (words, requested) => {
  expect(callerRequestedFactualReadback(words)).toBe(requested);
});
