/*
 * Pins down that a LiveError is a real Error with directly readable fields and tag, and that an
 * optional field not given stays undefined.
 */
import { LiveError } from './liveError';

test('carries exactly the fields it was raised with, and its tag', () => {
  const refusal = new LiveError({ status: 404, message: 'This line is no longer available.' });
  expect(refusal).toBeInstanceOf(Error);
  expect(refusal).toMatchObject({ _tag: 'LiveError', status: 404 });
  expect(refusal.message).toBe('This line is no longer available.');
  expect(refusal.unsent).toBeUndefined();
  expect(String(refusal)).toBe('LiveError: This line is no longer available.');
});
