import { type CallerIntake, emptyCallerIntake, intakeValue } from './callerIntake';

/** Joins the caller's own words to details that were already written. */
const wordsMarker = '\nCaller words: ';

export type CallerWords = { callerSpeech: string; intake?: CallerIntake; now: number };

/**
 * Keeps what the caller is saying as the message's details for as long as nobody wrote better ones.
 * Gives nothing when there was no message and nothing worth keeping.
 */
export function retainCallerMessageProgress(words: CallerWords): CallerIntake | undefined {
  const { intake, now } = words;
  const speech = words.callerSpeech.trim();
  if (!speech || intake?.status === 'submitted') return intake;
  const base = intake ?? emptyCallerIntake(now);
  if (base.sourceWords === speech) return intake;

  const fields = detailsAreOwnWords(base)
    ? { ...base.fields, details: { value: speech } }
    : base.fields;
  return { ...base, fields, sourceWords: speech, updatedAt: now };
}

/** Nobody wrote the details, and the caller did not decline to give any. */
function detailsAreOwnWords(intake: CallerIntake): boolean {
  if (intake.toolRecordedFields?.includes('details')) return false;
  if (!intake.fields.details) return true;
  const details = intakeValue(intake, 'details');
  return details !== undefined && details === intake.sourceWords;
}

/** Adds words of the caller that never reached the message to its details. */
export function retainUnrecordedCallerMessage(words: CallerWords): CallerIntake | undefined {
  const { intake, now } = words;
  const speech = words.callerSpeech.trim();
  if (!speech || intake?.status === 'submitted') return intake;
  const { callbackConfirmed, ...base } = intake ?? emptyCallerIntake(now);
  const details = intakeValue(base, 'details') ?? '';
  if (details.includes(speech)) return intake;

  const value = details ? `${details}${wordsMarker}${speech}` : speech;
  return {
    ...base,
    // The words may hold another number than the one the caller confirmed.
    ...(callbackConfirmed === false && { callbackConfirmed }),
    fields: { ...base.fields, details: { value } },
    updatedAt: now,
  };
}

/** What to quote of a message's details: the assistant's account, or else the caller's own words. */
export function intakeDetailsQuote(details: string): string {
  const [written = '', ...spoken] = details.split(wordsMarker);
  return written.trim() || spoken.join(' ').trim();
}
