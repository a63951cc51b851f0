import {
  createRecentMap,
  failureMessage,
  formatDialInput,
  normalizeDestination,
  supportedCallingCountries,
  type CallingCountry,
} from '@/domain';

/** The number in E.164, or why there is none. Both are empty while nothing is typed. */
export type DialResult = { number: string; error: string | null };

const REMEMBERED_INPUTS = 32;

/** The dial pad asks at every drawing, and reading a number is slow. */
function remembered<Value>(read: (destination: string, country: string) => Value) {
  const readings = createRecentMap<Value>(REMEMBERED_INPUTS);
  return (destination: string, country: string): Value => {
    const key = `${country}\u0000${destination}`;
    const reading = readings.get(key) ?? read(destination, country);
    readings.set(key, reading);
    return reading;
  };
}

export const destinationResult = remembered((destination, country): DialResult => {
  if (!destination.trim()) return { number: '', error: null };
  try {
    return { number: normalizeDestination(destination, country).number, error: null };
  } catch (error) {
    return { number: '', error: failureMessage(error, 'Enter a phone number to call.') };
  }
});

export const formattedDestination = remembered(formatDialInput);

let countries: readonly CallingCountry[] | undefined;

/** Listed when first asked for, not while the app starts. */
export function callingCountries(): readonly CallingCountry[] {
  return (countries ??= supportedCallingCountries());
}
