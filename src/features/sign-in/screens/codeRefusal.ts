/** Why a code was refused: another try may help, or only a new code does. */
export type CodeRefusal = { kind: 'wrong' | 'spent'; message: string };

const spentCodes: Record<string, string> = {
  OTP_EXPIRED: 'That code has expired. Use Resend code for a new one.',
  TOO_MANY_ATTEMPTS: 'That code was tried too many times. Use Resend code for a new one.',
  OTP_NOT_FOUND: 'That code is no longer valid. Use Resend code for a new one.',
};

/** Nothing when the failure says nothing about the code: the same one can be sent again. */
export function codeRefusal(failure: unknown): CodeRefusal | null {
  const { status, code } = (failure ?? {}) as { status?: unknown; code?: unknown };
  if (status !== 400 && status !== 401 && status !== 403) return null;
  const listed = typeof code === 'string' && Object.hasOwn(spentCodes, code) && spentCodes[code];
  const spent = listed || (status === 403 && spentCodes.TOO_MANY_ATTEMPTS);
  return spent
    ? { kind: 'spent', message: spent }
    : { kind: 'wrong', message: "That code didn't work. Check it and try again." };
}
