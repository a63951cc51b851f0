/**
 * Turns a refused call command into an `Error` whose message people can read. The reason code is
 * looked up in a table where several codes share one sentence; what the table lacks is either
 * shown as it stands or replaced by a general sentence. Values without the code `refused` pass
 * through untouched.
 */
const gone = 'This call is no longer available.';
const notEnrolled = 'Reconnect this device in Settings to take calls.';

const sentences: ReadonlyMap<unknown, string> = new Map([
  ['claimLost', gone],
  ['claimConflict', gone],
  ['claimNotFound', gone],
  ['claimGone', gone],
  ['invitationFinished', gone],
  ['expired', gone],
  ['unsupportedHold', "Hold isn't available for this call."],
  ['claimTimedOut', 'Answering took too long. Try again.'],
  ['claimNetworkFailed', "Couldn't connect. Check your connection and try again."],
  ['anotherCallActive', 'End your other call first.'],
  ['claimUnauthorized', notEnrolled],
  ['claimForbidden', notEnrolled],
  ['claimEnrollmentMissing', notEnrolled],
  ['claimEnrollmentExpired', notEnrolled],
  ['enrollmentInvalid', notEnrolled],
  ['accountOrDeviceMismatch', notEnrolled],
  ['claimAccountMismatch', notEnrolled],
  ['claimDeviceMismatch', notEnrolled],
]);

/** A command that the phone's call layer turned down; the message holds its reason's code. */
export function isRefusedCallCommand(
  value: unknown,
): value is { code: 'refused'; message?: unknown } {
  return (
    typeof value === 'object' && value !== null && (value as { code?: unknown }).code === 'refused'
  );
}

/** A refused command as an error for people; anything else comes back as it is. */
export function callCommandError(value: unknown): unknown {
  if (!isRefusedCallCommand(value)) return value;
  // The new error keeps the code `refused`, so it still counts as a refused command. Converting it
  // again gives the same sentence, but the reason's own code is gone.
  return Object.assign(new Error(refusalSentence(value.message)), { code: 'refused' });
}

function refusalSentence(message: unknown): string {
  const known = sentences.get(message);
  if (known) return known;
  // An empty string or a single identifier, such as `somethingNew_2`, is taken for a code and not
  // shown. `The line is busy.` has spaces and a full stop, so it passes as a sentence.
  const isSentence = typeof message === 'string' && !/^(?:[A-Za-z]\w*)?$/.test(message);
  return isSentence ? message : "Couldn't complete this action. Try again.";
}
