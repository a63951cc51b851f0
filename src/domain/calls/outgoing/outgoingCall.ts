/*
 * Turns an undecoded call request into the record of an outgoing call, without storing or
 * dispatching it. The request has to be decoded and checked first, under rules that differ with
 * and without an API key. The accepted input then goes with a line and the account's settings into
 * the record, where a non-empty objective decides between an assistant call and a direct one.
 */
import { decode } from '../../base/record';
import { delegateMaxDurationSeconds } from '../assistant/assistantBudgets';
import type { LiveCallRecord } from '../callRecord';
import type { CallRecordingSettings } from '../callRecordingSettings';
import { callDestination, normalizeDestination } from '../destinationRules';
import { LiveError, refused } from '../liveError';
import { CallInput, requestedCallChannel } from './callInput';
import { outgoingCallMediaPolicy } from './callMediaPolicy';
import type { CallRoomPort, LivePhoneLine, RequestApiKey } from './livePhonePorts';
import { fromProvider } from './providerError';

/** Reads the request for a call, and refuses what its sender may not ask for. */
export function acceptCallInput(
  request: unknown,
  apiKey: RequestApiKey | undefined,
  hasRooms: boolean,
): CallInput {
  const input = decode(CallInput, request);
  if (!input) throw refused(400, 'Provide a valid number and call request.');
  if (apiKey) {
    if (input.ownerDelivery) throw refused(403, 'Sign in to call through your cell.');
    // A blank objective counts as missing here. The text itself passes on untrimmed, and
    // newOutgoingCall trims it again.
    if (!input.objective?.trim()) {
      throw refused(400, 'API keys start assistant calls. Include an objective.');
    }
    // An API client has no say in what the owner records.
    const { recordAudio, recordingPolicy, ...accepted } = input;
    return accepted;
  }
  // Compared with undefined, so even an empty objective rules out owner delivery, which also needs
  // rooms.
  if (input.ownerDelivery && (input.objective !== undefined || !hasRooms)) {
    throw new LiveError({
      status: 400,
      unsent: true,
      message: 'Call through your cell is available for your own Zandle calls.',
    });
  }
  return input;
}

/** Builds the record of a call that nothing has been done for yet. */
export async function newOutgoingCall(
  input: CallInput,
  line: LivePhoneLine,
  account: {
    now: number;
    recordingSettings: CallRecordingSettings;
    hardLimitSeconds: number;
    apiKey: RequestApiKey | undefined;
    rooms: CallRoomPort | undefined;
  },
): Promise<LiveCallRecord> {
  const { apiKey, rooms, hardLimitSeconds } = account;
  // fromProvider catches a synchronous throw as well as a rejection, so either one leaves here as
  // a LiveError. Without rooms, the resolver passed on is undefined.
  const channel = await fromProvider(() =>
    requestedCallChannel(rooms?.resolveChannel, input, line, apiKey),
  );
  const { number } = normalizeDestination(
    input.destination,
    input.destinationCountry ?? line.country,
  );
  // The result is dropped: the record takes the number normalized above.
  callDestination(number);
  const objective = input.objective?.trim();
  // A missing objective means a direct call, while one that is blank after trimming is refused, so
  // it cannot turn into a direct call unnoticed.
  if (objective === '') throw refused(400, 'Describe what the assistant should ask.');
  const media = outgoingCallMediaPolicy(input, account.recordingSettings, number);
  return {
    id: input.requestId,
    ...channel,
    lineId: line.id,
    destination: number,
    name: number,
    direction: 'outgoing',
    mode: objective ? 'delegate' : 'direct',
    ...(input.ownerDelivery && { ownerDelivery: input.ownerDelivery }),
    status: objective ? 'dispatching' : 'awaiting-client',
    createdAt: account.now,
    durationSeconds: 0,
    maxDurationSeconds: objective
      ? delegateMaxDurationSeconds(input.maxDurationMinutes, hardLimitSeconds)
      : hardLimitSeconds,
    ...(objective && { objective }),
    ...(apiKey && { createdByApiKey: apiKey.id }),
    summary: '',
    transcript: '',
    ...media,
  };
}
