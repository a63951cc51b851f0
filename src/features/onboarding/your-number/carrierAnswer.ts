import { likelyCarriers, vizezNumberCountry, type NumberCarrierView } from '@/domain';
import { carrierName, googleFi, otherCarrier } from '../steps/setupNumbers';

export type CarrierChip = { value: string; label: string };

export type CarrierAnswer =
  | { kind: 'checking' | 'ask'; carrierId?: undefined }
  | { kind: 'detected' | 'chosen'; carrierId: string };

const LOOKUP_PATIENCE_MS = 10_000;

/** The carriers to offer before anything was looked up. */
export const carrierChips = (number: string) => chipsOf(regionCarriers(number));

export function lookupChips(number: string, candidates: readonly string[]): CarrierChip[] {
  const likely = candidates.filter((id) => id !== otherCarrier).slice(0, 3);
  const ids = [...new Set([...likely, ...regionCarriers(number)])].slice(0, 4);
  // It runs on another's network, so no lookup finds it, and it changes what the owner can choose.
  const offerFi = vizezNumberCountry(number) === 'US' && !ids.includes(googleFi);
  return chipsOf(offerFi ? [...ids, googleFi] : ids);
}

const regionCarriers = (number: string) => likelyCarriers(number).slice(0, 3);

function chipsOf(ids: readonly string[]): CarrierChip[] {
  const named = ids.flatMap((value) => {
    const label = carrierName(value);
    return label ? [{ value, label }] : [];
  });
  return [...named, { value: otherCarrier, label: 'Other' }];
}

export function carrierAnswer(view: NumberCarrierView | undefined, failed: boolean): CarrierAnswer {
  // Before the failure: a choice that the service has taken answers the question, lookup or not.
  if (view?.selectedCarrierId) return { kind: 'chosen', carrierId: view.selectedCarrierId };
  if (failed) return { kind: 'ask' };
  if (!view || view.lookupStatus === 'pending') return { kind: 'checking' };
  const carrierId = view.detectedCarrierId;
  return carrierId ? { kind: 'detected', carrierId } : { kind: 'ask' };
}

export function overdueAnswer(answer: CarrierAnswer, overdue: boolean): CarrierAnswer {
  return overdue && answer.kind === 'checking' ? { kind: 'ask' } : answer;
}

export const answeredCarrier = (answer: CarrierAnswer) => answer.carrierId;

export function whenOverdue(checking: boolean, onOverdue: () => void): (() => void) | undefined {
  if (!checking) return undefined;
  const timer = setTimeout(onOverdue, LOOKUP_PATIENCE_MS);
  return () => clearTimeout(timer);
}
