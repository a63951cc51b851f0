import { type CallerIntake, emptyCallerIntake } from './callerIntake';
import {
  intakeDetailsQuote,
  retainCallerMessageProgress,
  retainUnrecordedCallerMessage,
} from './callerMessageWords';

const started = emptyCallerIntake(1);
const submitted: CallerIntake = { ...started, status: 'submitted' };

test('the latest words stand as details until somebody writes better ones', () => {
  const keep = (callerSpeech: string, intake?: CallerIntake) =>
    retainCallerMessageProgress({ callerSpeech, intake, now: 2 });

  const first = keep(' It is about the ');
  expect(first?.fields.details).toEqual({ value: 'It is about the' });
  const second = keep('It is about the boiler', first);
  expect(second?.fields.details).toEqual({ value: 'It is about the boiler' });
  // The speech equals the stored sourceWords, so no new state is made and updatedAt stays.
  expect(keep('It is about the boiler', second)).toBe(second);

  // These details do not match any sourceWords, so they count as written by somebody. New speech
  // then moves sourceWords alone.
  const written = { ...started, fields: { details: { value: 'The boiler leaks.' } } };
  expect(keep('Yes, exactly', written)).toMatchObject({
    fields: written.fields,
    sourceWords: 'Yes, exactly',
  });
  const declined = { ...started, fields: { details: { declined: true as const } } };
  expect(keep('No comment', declined)?.fields).toEqual(declined.fields);
  // The mark that a tool recorded the details is enough to keep speech out, even while the field
  // itself is empty.
  const recorded = { ...started, toolRecordedFields: ['details' as const] };
  expect(keep('One more thing', recorded)?.fields).toEqual({});

  expect(keep('  ')).toBeUndefined();
  expect(keep('Too late', submitted)).toBe(submitted);
});

test('words that reached no field are added to the details', () => {
  const add = (callerSpeech: string, intake?: CallerIntake) =>
    retainUnrecordedCallerMessage({ callerSpeech, intake, now: 2 });

  const written: CallerIntake = {
    ...started,
    fields: { details: { value: 'The boiler leaks.' } },
    callbackConfirmed: true,
  };
  const added = add('Call my wife instead', written);
  expect(added?.fields.details).toEqual({
    value: 'The boiler leaks.\nCaller words: Call my wife instead',
  });
  expect(added).not.toHaveProperty('callbackConfirmed');
  // "my wife" is already part of the details, so adding it would only repeat it.
  expect(add('my wife', added)).toBe(added);
  expect(add('Hello')?.fields.details).toEqual({ value: 'Hello' });
  expect(add('Too late', submitted)).toBe(submitted);
});

// In the second row the part before the first marker is blank, so the two spoken parts are joined
// with a space instead.
test.each([
  ['The boiler leaks.\nCaller words: it drips', 'The boiler leaks.'],
  [' \nCaller words: it drips\nCaller words: and hisses', 'it drips and hisses'],
  ['Only words', 'Only words'],
])('quotes %j', (details, quote) => {
  expect(intakeDetailsQuote(details)).toBe(quote);
});
