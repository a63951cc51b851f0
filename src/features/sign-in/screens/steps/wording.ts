/*
 * Keeps the wording that the steps and the one-page sign-in share, so that both describe the
 * number and the code alike.
 */
import { formatVizezNumber } from '@/domain';

export const numberSummary =
  "We'll text you a sign-in code. This number is separate from your calling lines.";
export const numberPlaceholder = '+ country code and number';
export const numberHelp =
  'Include your country code, for example +49 151 2345678. Message rates may apply.';

export const codeSummary = (number: string) =>
  `Check ${formatVizezNumber(number)} for your sign-in code. It may take a moment to arrive.`;
