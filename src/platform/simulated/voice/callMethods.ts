/*
 * Carries out what the app asks of a call, as steps on the phone's single leg, and refuses with a
 * coded error where that leg doesn't fit. A placed call takes two steps: a leg begins without a
 * `sid`, and the admission later supplies it and starts the audio. An ended leg whose system call
 * was retained stays in the way of a new one until it is released here.
 */
import type { LineAdmission } from '../lineProtocol';
import { nativeError, type System } from '../system';
import type { AudioRoute } from './audioRoute';
import { isOver, type Leg, type Legs } from './leg';

type EndedInvitations = {
  calls: readonly { id: string; endedInvitations: readonly { invitationId: string }[] }[];
};

/** What the app does to a call through the native module. */
export function callMethods(system: System, legs: Legs, route: AudioRoute, onChange: () => void) {
  // Gives the live leg if it passes the test; a leg that is over counts as none.
  function required(wanted: (leg: Leg) => boolean = () => true, code = 'NO_CALL'): Leg {
    const leg = legs.live();
    if (!leg || !wanted(leg)) throw nativeError(code, 'The call is no longer available.');
    return leg;
  }

  function requireMicrophone() {
    if (system.microphone !== 'granted')
      throw nativeError('MICROPHONE_DENIED', 'Allow microphone access in Settings.');
  }

  async function answer(sid?: string) {
    const leg = required(
      ({ status, sid: rung }) => status === 'incoming' && rung === (sid ?? rung),
    );
    await system.prompt('microphone');
    requireMicrophone();
    // The prompt may take a while, in which the call can end or another can begin. So the leg must
    // still be the same one and still ringing.
    await legs.answer(required((still) => still === leg && still.status === 'incoming'));
  }

  async function releaseSystemCall(systemCallId?: string) {
    const leg = legs.latest();
    if (!leg?.retained || leg.systemCallId !== systemCallId) {
      throw nativeError('NO_CALL', 'The call is no longer available.');
    }
    // While this switch is on, every retry fails and the leg stays retained.
    if (system.keepsSystemCall) throw nativeError('CALL_FAILED', 'Android did not end the call.');
    leg.retained = false;
    onChange();
  }

  return {
    startVoicePlacement: async ({ displayHandle }: { displayHandle: string }) =>
      legs.begin({ status: 'connecting', direction: 'outgoing', peerNumber: displayHandle })
        .systemCallId,
    async endVoicePlacement(systemCallId: string) {
      const leg = legs.latest();
      // An id that isn't the latest leg's is passed over in silence, so a late request can't end a
      // newer call.
      if (leg?.systemCallId !== systemCallId) return;
      if (leg.ending) throw nativeError('NO_CALL', 'The call is no longer available.');
      if (!isOver(leg)) await legs.hangUp(leg, 'failed');
    },
    async connectVoice({ callId }: LineAdmission) {
      requireMicrophone();
      return legs.begin({ status: 'connecting', sid: callId }).systemCallId;
    },
    async provideVoiceMedia(systemCallId: string, admission: LineAdmission) {
      const leg = required((live) => live.systemCallId === systemCallId);
      // Reports are dropped for a leg without `sid` and `onLine`, so both are set before the
      // audio's "connected" is due.
      Object.assign(leg, { sid: admission.callId, onLine: true });
      legs.bringAudio(leg, admission);
    },

    answerVoice: () => answer(),
    answerVoiceForCall: (sid: string) => answer(sid),
    async reconcileIncomingVoice({ calls }: EndedInvitations) {
      const leg = legs.live();
      if (leg?.status !== 'incoming' || !leg.invitationId) return;
      const call = calls.find(({ id }) => id === leg.sid);
      const over = call?.endedInvitations.some((ended) => ended.invitationId === leg.invitationId);
      // Ends the leg without a report, where `hangUp` would tell the line that the owner declined.
      if (over) legs.end(leg, 'ended');
    },

    async endVoice() {
      const leg = legs.live();
      // With no live leg this releases a retained system call, and throws `NO_CALL` if there is
      // none.
      await (leg ? legs.hangUp(leg) : releaseSystemCall(legs.latest()?.systemCallId));
    },
    endVoiceForCall: async (sid: string) =>
      legs.hangUp(required((leg) => leg.sid === sid, 'CALL_FAILED')),
    retrySystemCallEnd: (systemCallId: string) => releaseSystemCall(systemCallId),

    muteVoice: async (muted: boolean) => legs.change(required(), { muted }),
    speakerVoice: async (on: boolean) => route.setSpeaker(on),
    selectVoiceAudioEndpoint: async (id: string) => route.select(id),
    async sendDigit(digit: string) {
      const leg = required(({ status }) => status === 'connected', 'KEYPAD_UNAVAILABLE');
      // Noted before the report, so the key stays on record even if the line refuses it and the
      // leg ends.
      system.digits.push(digit);
      await legs.report(leg, (callId) => ({ type: 'digit', callId, digit }));
    },
  };
}
