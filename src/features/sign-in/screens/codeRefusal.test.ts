/*
 * Checks that `codeRefusal` tells spent codes from wrong ones and returns null for other failures.
 */
import { codeRefusal } from './codeRefusal';

// 'constructor' is a name that plain objects inherit, so the lookup must accept own keys only;
// status 403 then decides.
test.each([
  [{ status: 400, code: 'OTP_EXPIRED' }, 'spent', /expired/],
  [{ status: 403, code: 'TOO_MANY_ATTEMPTS' }, 'spent', /too many times/],
  [{ status: 401, code: 'OTP_NOT_FOUND' }, 'spent', /no longer valid/],
  [{ status: 403 }, 'spent', /too many times/],
  [{ status: 403, code: 'constructor' }, 'spent', /too many times/],
  [{ status: 400, code: 'INVALID_OTP' }, 'wrong', /didn't work/],
  [{ status: 401, code: 7 }, 'wrong', /didn't work/],
])('%j is a %s code', (failure, kind, message) => {
  expect(codeRefusal(failure)).toEqual({ kind, message: expect.stringMatching(message) });
});

// Status is checked first, so 429 gives null even with a listed code.
test.each([[{ status: 429, code: 'OTP_EXPIRED' }], [{ status: 500 }], [new TypeError()], ['no']])(
  '%p says nothing about the code',
  (failure) => {
    expect(codeRefusal(failure)).toBeNull();
  },
);
