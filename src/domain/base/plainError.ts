/** Messages with any of these were written for developers. */
const technical = [
  /something went wrong|not found|request failed/i,
  /\b(provider|lease|json)\b/i,
  /unexpected|internal|exception|stack|undefined|null|timeout|aborted|schema|parse/i,
  /status \d{3}|\(\d{3}\)/i,
  /^error\b/i,
  /invalid (input|request|body)/i,
  /[{}<>[\]]/,
];

const longestSentence = 180;

const reasons = {
  late: 'That took too long. Check your connection and try again.',
  offline: "You're offline. Reconnect and try again.",
  signedOut: "You've been signed out. Sign in again to continue.",
  noAccess: "You don't have access to this anymore.",
  changed: 'This changed on another device. Check the latest and try again.',
  tooMany: 'Too many tries. Wait a moment and try again.',
  lost: 'The connection broke before this was sent. Try again.',
  trouble: 'Zandle is having trouble right now. Try again in a moment.',
};

/** True only until the phone is online again. */
export const OFFLINE = reasons.offline;

/** Of a command whose answer was lost, and which took no effect. */
export const NEVER_ARRIVED = reasons.lost;

/** Of a service that is reached, and can't answer. */
export const SERVICE_TROUBLE = reasons.trouble;

/** Whether a sentence says why something failed, but not what: it needs the page where that was tried. */
export const tellsOnlyWhy = (sentence: string): boolean =>
  Object.values(reasons).includes(sentence);

/**
 * Any failure as one sentence for people; the fallback is the caller's, for what it tried to do. It
 * takes a refusal's status for its reason, which is right for reads and saved settings. Where the
 * service refuses with sentences of its own, as it does calls and purchases, `failureMessage` repeats
 * those, and "changed on another device" would be a guess.
 */
export function plainError(error: unknown, fallback: string): string {
  const { name, message, status } = (error ?? {}) as Record<string, unknown>;
  const text = typeof message === 'string' ? message : '';
  if (name === 'AbortError' || /timed? ?out/i.test(text)) {
    return reasons.late;
  }
  if (/network request failed|failed to fetch|load failed|networkerror|offline/i.test(text)) {
    return reasons.offline;
  }
  if (status === 404) return fallback;
  const sentence = text.trim();
  if (isPlainSentence(sentence)) return sentence;
  return (typeof status === 'number' && sentenceOfStatus(status)) || fallback;
}

function isPlainSentence(text: string): boolean {
  return (
    text.length <= longestSentence &&
    /^[A-Z]/.test(text) &&
    !technical.some((marker) => marker.test(text))
  );
}

function sentenceOfStatus(status: number): string | undefined {
  if (status === 401) return reasons.signedOut;
  if (status === 403) return reasons.noAccess;
  if (status === 409) return reasons.changed;
  if (status === 429) return reasons.tooMany;
  if (status >= 500) return reasons.trouble;
  return undefined;
}
