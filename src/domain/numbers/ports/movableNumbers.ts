/*
 * Decides by a number's country whether it can move, and words the notice for others.
 */
import { callingCodeFor, vizezNumberCountry } from '../../calls/numberFormatting';

export const canMoveNumber = (number: string) => vizezNumberCountry(number) === 'US';

/**
 * Says "these numbers" when no calling code is found.
 */
export const movingUnavailable = (number: string) =>
  `Moving isn’t available for ${callingCodeFor(vizezNumberCountry(number)) ?? 'these'} numbers yet`;
