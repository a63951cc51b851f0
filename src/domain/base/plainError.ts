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

/** Any failure as one sentence for people; the fallback is the caller's, for what it tried to do. */
export function plainError(error: unknown, fallback: string): string {
  const { name, message, status } = (error ?? {}) as Record<string, unknown>;
  const text = typeof message === 'string' ? message : '';
  if (name === 'AbortError' || /timed? ?out/i.test(text)) {
    return 'That took too long. Check your connection and try again.';
  }
  if (/network request failed|failed to fetch|load failed|networkerror|offline/i.test(text)) {
    return "You're offline. Reconnect and try again.";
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
  if (status === 401) return "You've been signed out. Sign in again to continue.";
  if (status === 403) return "You don't have access to this anymore.";
  if (status === 409) return 'This changed on another device. Check the latest and try again.';
  if (status === 429) return 'Too many tries. Wait a moment and try again.';
  if (status >= 500) return 'Zandle is having trouble right now. Try again in a moment.';
  return undefined;
}
