import {
  formatVizezNumber,
  vizezNumberCountry,
  type CellularVerificationStatus,
  type VerifiedCellularDestination,
} from '@/domain';
import { digitsOf } from '@/presentation';
import { destinationResult } from '@/workspace';
import { afterAdoption, freshAdoption, type Adoption } from './adoption';
import type { InitialCell } from './cellRequests';

export type CellPhase =
  | { kind: 'loading' | 'unread' | 'entry' }
  | { kind: 'code'; verification: CellularVerificationStatus }
  | { kind: 'verified'; proof: VerifiedCellularDestination; how: 'saved' | 'sign-in' | 'code' };

export type CellTask = 'sending' | 'verifying' | 'saving';

export type YourNumberState = {
  phase: CellPhase;
  country: string;
  /** The number field's text. */
  national: string;
  /** How often the app, and not the owner, has filled the field. */
  fills: number;
  code: string;
  /** The last code that was asked for. The service sends no other before its `retryAt`. */
  asked: CellularVerificationStatus | undefined;
  /** How many codes were wrong. */
  refusals: number;
  error: string;
  busy: CellTask | undefined;
  adoption: Adoption;
};

export const firstState: YourNumberState = {
  phase: { kind: 'loading' },
  country: 'US',
  national: '',
  fills: 0,
  code: '',
  asked: undefined,
  refusals: 0,
  error: '',
  busy: undefined,
  adoption: freshAdoption,
};

/** Whether a code is this number's, and can still be typed. */
export const awaitsCode = (asked: CellularVerificationStatus, number: string) =>
  asked.number === number &&
  asked.verifiedAt === undefined &&
  asked.delivery !== 'rejected' &&
  asked.expiresAt > Date.now();

export function applyInitial(before: YourNumberState, result: InitialCell): YourNumberState {
  const state = { ...before, asked: result.asked ?? before.asked };
  switch (result.kind) {
    case 'known': {
      const { proof, how } = result;
      return { ...filled(state, proof.number), phase: { kind: 'verified', proof, how } };
    }
    case 'number': {
      const adoption = afterAdoption(state.adoption, result.failure);
      return { ...filled(state, result.number), phase: { kind: 'entry' }, adoption };
    }
    case 'unread':
      return { ...state, phase: { kind: 'unread' } };
    case 'empty':
      return { ...state, phase: { kind: 'entry' } };
  }
}

function filled(state: YourNumberState, number: string): YourNumberState {
  const country = vizezNumberCountry(number) ?? 'US';
  const national = country === 'US' ? formatVizezNumber(number) : number;
  const fills = state.national === national ? state.fills : state.fills + 1;
  return { ...state, country, national, fills };
}

/** The field's number in international form, once it is a whole one. */
export function typedCell({ national, country }: YourNumberState): string | undefined {
  if (digitsOf(national).length < 8) return undefined;
  return destinationResult(national, country).number || undefined;
}
