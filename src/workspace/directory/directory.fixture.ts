/*
 * Builds complete records for directory tests around one fixed day, so that results do not depend
 * on the clock. Where a builder takes `fields`, they are spread last and replace whole values: a
 * given `favorites` or `lines` is not merged with the default. Contacts and calls derive their
 * number from the same place, which is what links `call('x', 1)` to `contact(1)`.
 */
import type { CallFollowUp, OwnerContactReplica } from '@/domain';
import type { DirectoryPublication } from './store/directoryRecords';
import type { SummaryCall } from './summaries/contactHistory';
import type { SummaryInputs } from './summaries/contactSummaries';

/**
 * Months count from zero, so 5 is June; the time is local.
 */
export const noon = new Date(2026, 5, 15, 12).getTime();
/**
 * Nine in the morning, so `daysBefore(0)` is three hours before `noon`. Days roll over into the
 * month before: `daysBefore(15)` is 31 May.
 */
export const daysBefore = (days: number) => new Date(2026, 5, 15 - days, 9).getTime();

/**
 * Place 1 gives +12022000001. Places from 0 to 7,999,999 keep the seven digits.
 */
export const numberOf = (place: number) => `+1202${2_000_000 + place}`;

export function contact(
  place: number,
  fields: Partial<OwnerContactReplica> = {},
): OwnerContactReplica {
  const vizezNumber = numberOf(place);
  const name = `Person ${place}`;
  // Overriding `vizezNumber` leaves `detail` at the number of the place.
  return { id: `c${place}`, name, detail: vizezNumber, source: 'Phone', vizezNumber, ...fields };
}

/** A talk of today with the contact of that place. */
export function call(id: string, place: number, fields: Partial<SummaryCall> = {}): SummaryCall {
  return {
    id,
    lineId: 'work',
    destination: numberOf(place),
    createdAt: daysBefore(0),
    status: 'completed',
    durationSeconds: 60,
    mode: 'direct',
    ...fields,
  };
}

export function followUp(callId: string, status: CallFollowUp['status'], days = 0): CallFollowUp {
  // `days` moves only the last update; `createdAt` stays at 0.
  const updatedAt = daysBefore(days);
  return {
    callId,
    lineId: 'work',
    peer: '',
    text: 'Do',
    status,
    revision: 1,
    createdAt: 0,
    updatedAt,
  };
}

export function summaryInputs(fields: Partial<SummaryInputs> = {}): SummaryInputs {
  return {
    contacts: [contact(1), contact(2)],
    calls: [],
    followUps: [],
    groups: [],
    lines: [
      { id: 'work', label: 'Work', number: '+12025550100', country: 'US' },
      { id: 'home', label: 'Home', number: '+442079460000' },
    ],
    countries: ['US', 'GB'],
    now: noon,
    ...fields,
  };
}

export function publication(fields: Partial<DirectoryPublication> = {}): DirectoryPublication {
  return {
    activation: { scope: 'scope', epoch: 'directory-1' },
    displayReady: true,
    contacts: [contact(1), contact(2)],
    personal: true,
    importing: false,
    duplicateCount: 0,
    favorites: { ids: [], hasValue: true, ready: true, error: null, legacyIds: [] },
    actions: { select() {}, import() {}, restore() {}, retryFavorites() {} },
    ...fields,
  };
}
