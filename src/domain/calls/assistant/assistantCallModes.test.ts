/*
 * Checks the mode lookup, the request built from a brief and the wording shown before a call, with
 * literal inputs and no mocks. The request table covers the trimming of brief and context as well
 * as the cases that give undefined.
 */
import {
  assistantCallMode,
  assistantCallRequest,
  assistantCallTerms,
  callLengthWording,
} from './assistantCallModes';

test.each([
  ['handle', ' Book a table ', undefined, { objective: 'Book a table' }],
  ['handle', 'Book a table', '  ', { objective: 'Book a table' }],
  [
    'handle',
    'Book a table',
    ' Four people\nWindow seat ',
    {
      objective: 'Book a table\n\nContext the owner chose to share:\nFour people\nWindow seat',
    },
  ],
  ['handle', '  ', 'Four people', undefined],
  ['notes', '', undefined, { capture: true }],
  ['lead', 'Book a table', undefined, undefined],
  ['other', 'Book a table', undefined, undefined],
])('%s with %j and %j', (mode, brief, context, request) => {
  expect(assistantCallRequest(mode, brief, context)).toEqual(request);
});

test('a mode that cannot be had gives way to the default', () => {
  // 'ping' is a listed mode, but it is marked unavailable, so it ends at 'handle' just as
  // undefined does.
  expect(['notes', 'ping', undefined].map((mode) => assistantCallMode(mode).mode)).toEqual([
    'notes',
    'handle',
    'handle',
  ]);
});

test('the terms say how long a call may last and what is kept', () => {
  expect(assistantCallTerms(false).length).toBe('One call, up to an hour.');
  // 90 is over 60 but no multiple of it, so it stays in minutes, while 120 / 60 gives "2 hours".
  expect([90, 120, 30].map(callLengthWording)).toEqual(['90 minutes', '2 hours', '30 minutes']);
  expect(assistantCallTerms(true).disclosure).toContain('transcribed and recorded.');
  expect(assistantCallTerms(false).disclosure).toContain('is transcribed.');
});
