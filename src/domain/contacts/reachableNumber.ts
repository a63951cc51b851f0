import { isE164Number } from '../base/e164';
import { resolveContactNumber } from './numberResolution';

/**
 * Whether a number can be called, texted and saved. A withheld number, a short code and a sender's
 * name can't, and whatever would lead there isn't offered. A number that came with a call or a text
 * names its country itself; one that a person saved is read in theirs.
 */
export function isReachableNumber(number: string, country?: string): boolean {
  // Rows ask this of every number, and reading one takes long.
  return isE164Number(number) || resolveContactNumber(number, country) !== undefined;
}
