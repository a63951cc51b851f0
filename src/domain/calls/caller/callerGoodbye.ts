// Only a service runs this, never the app.

const goodbye =
  /\b(?:goodbye|bye(?:[\s-]+bye)?|take care|nothing else to add|that['’]s all|that['’]s everything|i have to go)(?:\s+now|,?\s+(?:thanks|thank you))?\s*$/i;
const quoted = /\b(?:said|says|quote|quoted|word|phrase)[\s,:"'“”]*$/i;
const passedOn = /^(?:please\s+)?(?:say|tell)\b/i;
const negated = /\b(?:not|never|don't|don’t)(?:\s+say)?\s*$/i;

const withdrawal =
  /^\s*(?:(?:goodbye|bye)[,;\s]+)?(?:(?:oh|no|sorry|um|uh|actually|okay|ok|well)[,\s]+){0,2}(?:hang on|hold on|wait|one more thing|(?:just )?(?:one|a) (?:sec(?:ond)?|moment)|give me (?:a|one) (?:sec(?:ond)?|moment)|do(?:n't| not) (?:end|hang up)|not (?:done|finished)|actually[, ]+.*(?:add|ask|more|correction))\b/i;

const sentenceEnd = /[.!?\n]/;

/** Whether the caller's last sentence says goodbye, rather than speaking of one. */
export function callerSaysGoodbye(words: string): boolean {
  const last =
    words
      .trim()
      .replace(/[.!?\s]+$/, '')
      .split(sentenceEnd)
      .at(-1) ?? '';
  const farewell = goodbye.exec(last);
  if (!farewell) return false;
  const before = last.slice(0, farewell.index).trim();
  const clause =
    before
      .split(/[,;:—]/)
      .at(-1)
      ?.trim() ?? '';
  return !quoted.test(before) && !passedOn.test(clause) && !negated.test(clause);
}

/** Whether the caller wants to go on after all. */
export function callerWithdrawsGoodbye(words: string): boolean {
  return (
    !callerSaysGoodbye(words) &&
    words.split(sentenceEnd).some((sentence) => withdrawal.test(sentence))
  );
}
