import { carrierForwardingCatalog as carrierForwarding } from './carrierForwardingCatalog';
import type { CarrierForwardingRow, ForwardingCondition } from './carrierForwardingRow';
import { noForwardingCode } from './forwardingCodeUnavailable';
import { writtenDestination } from './forwardingDestination';

export { carrierForwarding };

export type ForwardingCodeRequest = {
  readonly carrierId: string;
  readonly condition: ForwardingCondition;
  readonly action: 'set' | 'remove' | 'check';
  /** Where calls go, in E.164 form. Only "set" reads this and what follows. */
  readonly destination?: string;
  /** The destination's own carrier, for carriers that forward within their network only. */
  readonly destinationCarrierId?: string;
  /** The ring time before a no-answer forward. */
  readonly seconds?: number;
  /** After how many seconds the carrier's voicemail answers: a ring time must be shorter. */
  readonly voicemailSeconds?: number;
};

/** The text to dial on the forwarding phone; throws `ForwardingCodeUnavailable`. */
export function carrierForwardingCode(request: ForwardingCodeRequest): string {
  const row = carrierRow(request.carrierId);
  const { evidence } = row.conditions[request.condition];
  if (evidence === 'unverified' || evidence === 'unsupported') {
    throw noForwardingCode(
      evidence,
      'This carrier has no confirmed code for that condition. Check its setup instructions.',
    );
  }
  const template = codeTemplate(row, request);
  if (request.action !== 'set') return template;
  const number = writtenDestination(row, request.destination, request.destinationCarrierId);
  return template.replace('{number}', number).replace('{seconds}', String(request.seconds));
}

/** Throws `ForwardingCodeUnavailable` for a destination that the carrier doesn't forward to. */
export function validateCarrierForwardingTarget(carrierId: string, destination: string): void {
  writtenDestination(carrierRow(carrierId), destination);
}

function carrierRow(carrierId: string): CarrierForwardingRow {
  const row = carrierForwarding.find(({ id }) => id === carrierId);
  if (!row) throw noForwardingCode('carrier', 'Choose your carrier or Standard GSM.');
  return row;
}

function codeTemplate(row: CarrierForwardingRow, request: ForwardingCodeRequest): string {
  const { condition, action } = request;
  if (action === 'set' && request.seconds !== undefined) {
    return timerTemplate(row, request, request.seconds);
  }
  const template = row.conditions[condition][action];
  if (template === undefined) {
    throw noForwardingCode('unverified', 'This carrier has no confirmed code for that action.');
  }
  return template;
}

function timerTemplate(
  { timer }: CarrierForwardingRow,
  { condition, voicemailSeconds }: ForwardingCodeRequest,
  seconds: number,
): string {
  if (condition !== 'no-answer' || !timer.set || !timer.allowedSeconds.includes(seconds)) {
    throw noForwardingCode('timer', 'Choose a confirmed no-answer timer for this carrier.');
  }
  if (
    voicemailSeconds !== undefined &&
    !(voicemailSeconds > seconds && voicemailSeconds < Infinity)
  ) {
    throw noForwardingCode('timer', 'Use a timer shorter than voicemail pickup.');
  }
  return timer.set;
}
