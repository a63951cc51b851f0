// Only a service runs this, never the app.

import { readWholeNumber } from '../../base/phoneNumbers';

/** What a text such as a phone's answer to a status code says about the current forwarding. */
export function forwardingStatusDraft(text: string): { destination?: string; seconds?: number } {
  const runs = text.match(/\+[\d ()-]{7,22}\d/g) ?? [];
  const numbers = new Set(
    runs
      .map((run) => readWholeNumber(run.replace(/[ ()-]/g, '')))
      .filter((number) => number?.isPossible())
      .map((number) => number?.number),
  );
  const [destination] = numbers;
  const [, seconds] = /\b(\d{1,3})\s*(?:seconds?|secs?)\b/i.exec(text) ?? [];
  return {
    ...(numbers.size === 1 && { destination }),
    ...(seconds !== undefined && { seconds: Number(seconds) }),
  };
}
