// What the assistant may do during a task's call: note facts, and press keys.

export const maxTaskFacts = 50;

export function factRefusal(
  name: unknown,
  value: unknown,
  facts: Readonly<Record<string, string>>,
): string | undefined {
  if (typeof name !== 'string' || !/^[A-Za-z][\w .-]{0,59}$/.test(name)) {
    return 'Use a fact name of up to 60 letters, digits, spaces or _.- starting with a letter.';
  }
  if (typeof value !== 'string' || !value.trim() || value.length > 500)
    return 'Give a fact value of 1 to 500 characters.';
  const isFull = !Object.hasOwn(facts, name) && Object.keys(facts).length >= maxTaskFacts;
  return isFull ? `A task keeps at most ${maxTaskFacts} facts.` : undefined;
}

/** "w" and "W" are pauses. */
export const dtmfDigitsPattern = /^[0-9A-D*#wW]{1,32}$/;

export function dtmfPlaybackMs(digits: string): number {
  return [...digits].reduce((ms, key) => ms + (key === 'w' ? 500 : key === 'W' ? 1000 : 350), 0);
}
