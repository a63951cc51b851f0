/*
 * Checks the answer by path alone: no form is marked as written on here.
 */
import { callReturnPreservesForm } from './callReturnPreservesForm';

test.each([
  ['/contact/new', true],
  ['/accounts/new/plan', true],
  ['/assistant-call', true],
  ['/forward-off', true],
  ['/call-details/c_1', false],
  ['/inbox/conversation/%2B14155550134', false],
  ['/settings', false],
  ['/api-keys', false],
  ['/', false],
])('on %s a form is kept: %p', (path, kept) => {
  expect(callReturnPreservesForm(path)).toBe(kept);
});
