/** The number that the owner signed in with is taken as their cell without a code, while the service plays along. */

export type AdoptionFailure = 'unreached' | 'refused' | 'failed';

export type Adoption = { failures: number; needsCode: boolean };

export const freshAdoption: Adoption = { failures: 0, needsCode: false };

export function adoptionFailure(status: number | undefined): AdoptionFailure {
  if (status === undefined) return 'unreached';
  return status >= 400 && status < 500 ? 'refused' : 'failed';
}

/** One refusal ends it, and so do two failures. An attempt that got no answer doesn't count. */
export function afterAdoption(state: Adoption, failure: AdoptionFailure | undefined): Adoption {
  if (failure === 'refused') return { ...state, needsCode: true };
  if (failure !== 'failed') return state;
  const failures = state.failures + 1;
  return { failures, needsCode: state.needsCode || failures >= 2 };
}

export const uncheckedNumber = 'Couldn’t check your number. Try again.';

export function adoptionError(failure: AdoptionFailure | undefined, state: Adoption): string {
  if (!failure || failure === 'refused') return '';
  return state.needsCode ? 'Couldn’t check your number. Get a code instead.' : uncheckedNumber;
}
