/*
 * Takes a raw request to a stored and dispatched call or text. Both paths check the input, find a
 * line able to carry it, build the record and then hand it over to be claimed and sent. What is
 * refused before the claim leaves no record; from the claim on, the record tells how the request
 * fared. The account's store, providers and optional ports are shared by both paths.
 */
import type { MessageRecord } from '../../messaging/messageRecord';
import type { SmsOrigin } from '../../messaging/smsReply';
import { defaultCallHardLimitSeconds } from '../callLimits';
import type { LiveCallRecord } from '../callRecord';
import { type CallRecordingSettings, defaultCallRecordingSettings } from '../callRecordingSettings';
import { LiveError, refused } from '../liveError';
import { claimAndDispatchCall } from './callDispatch';
import { callFingerprint } from './callInput';
import type {
  CallRoomPort,
  LivePhoneLine,
  LivePhoneProviders,
  LivePhoneStore,
  RequestApiKey,
  UsageAdmission,
} from './livePhonePorts';
import { acceptCallInput, newOutgoingCall } from './outgoingCall';
import { acceptTextInput, claimAndSendText, newOutgoingText } from './outgoingText';
import { fromProvider } from './providerError';

export { LiveError };

/**
 * Creates the outgoing calls and texts of one account. A request id acts once: repeating a request
 * gives the first one's record. Calls that pass no room port run on a carrier leg of their own.
 */
export function makeLiveVizez(
  store: LivePhoneStore,
  providers: LivePhoneProviders,
  clock: () => number = Date.now,
  recordingSettings: () => CallRecordingSettings = () => defaultCallRecordingSettings,
  hardLimitSeconds: number = defaultCallHardLimitSeconds,
  rooms?: CallRoomPort,
  admission?: UsageAdmission,
) {
  async function lines(): Promise<readonly LivePhoneLine[]> {
    return fromProvider(() => providers.lines());
  }

  async function lineFor(use: 'voice' | 'sms', id: string): Promise<LivePhoneLine> {
    // The line must belong to the account and support this use; either failing gives the same
    // refusal.
    const line = (await lines()).find((one) => one.id === id && one[use]);
    if (line) return line;
    throw refused(
      403,
      use === 'voice'
        ? 'Select one of your voice-capable numbers.'
        : 'Select one of your SMS-capable numbers.',
    );
  }

  async function createCall(request: unknown, apiKey?: RequestApiKey): Promise<LiveCallRecord> {
    const input = acceptCallInput(request, apiKey, rooms !== undefined);
    const line = await lineFor('voice', input.lineId);
    const call = await newOutgoingCall(input, line, {
      now: clock(),
      recordingSettings: recordingSettings(),
      hardLimitSeconds,
      apiKey,
      rooms,
    });
    // Comes before the claim, because the reserved form is what gets stored. A repeated request
    // passes through here too, so reserving must not count as placing the call.
    const reserved = rooms ? await fromProvider(() => rooms.reserve(call)) : call;
    // Needs the input beside the record, which no longer shows whether the recording was asked for
    // or came from the settings.
    const fingerprint = callFingerprint(reserved, input, apiKey);
    return claimAndDispatchCall(store, providers, reserved, fingerprint, apiKey, rooms, admission);
  }

  async function sendMessage(
    request: unknown,
    apiKey?: RequestApiKey,
    origin: SmsOrigin = { kind: 'automation' },
  ): Promise<MessageRecord> {
    const input = acceptTextInput(request);
    const line = await lineFor('sms', input.lineId);
    const message = newOutgoingText(input, line, clock(), apiKey);
    // A key decides who is writing, whatever origin the caller names.
    const sentBy = apiKey ? { kind: 'api-key' } : origin;
    return claimAndSendText(store, providers, message, sentBy, apiKey, admission);
  }

  return { lines, createCall, sendMessage };
}
