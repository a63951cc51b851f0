/*
 * Takes an outgoing call from its claim through the admission of usage to one of three ends: a
 * room, a direct call returned as it stands, or the delegate provider. A claim that is not fresh
 * returns its stored value at once, so repeating a request places no second call.
 */
import type { LiveCallRecord } from '../callRecord';
import { isTerminalCallStatus } from '../callStatuses';
import {
  admitUsage,
  assertKeyWorking,
  claimRequest,
  dispatchToCarrier,
  failedOutcome,
} from './carrierDispatch';
import type {
  CallRoomPort,
  LivePhoneProviders,
  LivePhoneStore,
  RequestApiKey,
  UsageAdmission,
} from './livePhonePorts';
import { providerError } from './providerError';

/**
 * Claims a new call's request id and has the call placed. Every wait is long enough for the stored
 * call to change, so each write builds on the record as it then stands, and an ended call is left
 * alone.
 */
export async function claimAndDispatchCall(
  store: LivePhoneStore,
  providers: Pick<LivePhoneProviders, 'delegate'>,
  call: LiveCallRecord,
  fingerprint: string,
  apiKey?: RequestApiKey,
  rooms?: Pick<CallRoomPort, 'dispatch'>,
  admission?: UsageAdmission,
): Promise<LiveCallRecord> {
  const claim = claimRequest(() => store.claim(call.id, 'call', fingerprint, call), fingerprint);
  if (!claim.fresh) return claim.value;

  const { id, destination } = claim.value;
  const findStored = () => store.calls().find((stored) => stored.id === id);
  const readStored = () => findStored() ?? claim.value;
  const writeFailure = (stored: LiveCallRecord, outcome: { status: string; error?: string }) => {
    if (!isTerminalCallStatus(stored.status)) store.putCall({ ...stored, ...outcome });
  };

  try {
    await admitUsage(admission, { operation: 'call', destination, requestId: id, fingerprint });
  } catch (refusal) {
    const stored = findStored();
    // The status comes after the spread so that a refused call is 'failed' whatever outcome the
    // refusal maps to. A call no longer in the store is not put back.
    if (stored) writeFailure(stored, { ...failedOutcome(refusal), status: 'failed' });
    throw refusal;
  }

  const admitted = readStored();
  // The call may have ended during admission, and then it must not be placed.
  if (isTerminalCallStatus(admitted.status)) return admitted;
  if (rooms) {
    try {
      assertKeyWorking(apiKey);
      return await rooms.dispatch(admitted);
    } catch (failure) {
      writeFailure(readStored(), failedOutcome(failure));
      throw providerError(failure);
    }
  }
  // Reached only without rooms; with them, a direct call is dispatched to its room as well.
  if (admitted.mode === 'direct') return admitted;
  return dispatchToCarrier(
    { read: readStored, write: (settled) => store.putCall(settled) },
    apiKey,
    (placed) => providers.delegate(placed),
  );
}
