/*
 * Joins the line, the legs, the audio route and the conversations into one calling facility.
 * Events from the line enter at `onEvent`, which rings, ends, declines or sets aside a call.
 * Changes come back through `onChange`, which raises the revision, tells the conversations, emits
 * a fresh `onVoiceState` and then rings a call that had to wait. `controls` act on the live leg
 * from outside the app, while `methods` are what the app itself calls.
 */
import type { Events } from '../events';
import type { LineEvent } from '../lineProtocol';
import type { System } from '../system';
import { createAudioRoute } from './audioRoute';
import { callMethods } from './callMethods';
import { createConversations } from './conversations';
import { createLegs, isOver, type Leg } from './leg';
import { createLine } from './line';
import { registrationMethods } from './registrationMethods';

/** The phone's calling: a line to the sandbox, one leg at a time, and no sound. */
export function createVoice(system: System, events: Events) {
  let revision = 0;
  /** A ring that came while Android was still letting go of the last call. */
  let waiting: LineEvent | undefined;

  const line = createLine(system, { onEvent, onChange });
  const route = createAudioRoute(onChange);
  const legs = createLegs(system, line, {
    onChange,
    onEnd: route.reset,
    // Wrapped in a function because `conversations` is created after the legs and needs them
    // itself.
    onLetGo: (leg) => conversations.tell(leg),
  });
  const conversations = createConversations(system, legs);

  function onChange() {
    revision += 1;
    conversations.tell();
    events.emit('onVoiceState', voiceState());
    // Comes after the emit, so listeners hear that the old call is gone before the next one rings.
    if (waiting && !legs.latest()?.ending) ringWaiting(waiting);
  }

  function ringWaiting(event: LineEvent) {
    // Cleared before the event is replayed; a change during the replay would otherwise find it
    // here and ring it again.
    waiting = undefined;
    onEvent(event);
  }

  function voiceState() {
    const leg = legs.latest();
    return {
      revision,
      registered: line.isOpen(),
      incomingPresentationReady: system.notifications === 'granted',
      ...(leg ? legState(leg) : { status: 'idle' as const, muted: false }),
      ...(legs.live() ? route.state() : { speaker: false }),
    };
  }

  function onEvent(event: LineEvent) {
    const leg = legs.live();
    const { callId, invitationId } = event;
    if (event.type === 'stop') {
      // A stop that names an invitation ends only that ringing. Once 'a' is answered, a stop for
      // 'a' with 'a1' does nothing, while a stop for 'a' without an invitation ends the call.
      const rings = leg?.status === 'incoming' && leg.invitationId === invitationId;
      if (leg?.sid === callId && (rings || !invitationId)) legs.end(leg, 'ended');
      if (waiting?.callId === callId) waiting = undefined;
    } else if (legs.latest()?.ending) {
      // There is room for one: a later ring replaces the one that waits.
      waiting = event;
    } else if (!legs.busy()) {
      ring({ sid: callId, invitationId, peerNumber: event.number, onLine: true });
    } else if (leg?.invitationId !== invitationId) {
      // Reached only for a different invitation, so a repeated ring of the current one is ignored.
      // A decline that can't be delivered changes nothing here.
      line.report({ type: 'declined', callId, invitationId: event.invitationId }).catch(() => {});
    }
  }

  function ring(call: Pick<Leg, 'sid' | 'invitationId' | 'peerNumber' | 'peerName' | 'onLine'>) {
    legs.begin({ status: 'incoming', direction: 'incoming', ...call });
  }

  function withLeg(act: (leg: Leg) => unknown): void {
    const leg = legs.live();
    if (leg) act(leg);
  }

  return {
    /** What a network, the system and the other party would do. */
    controls: {
      voiceState,
      /** Rings without the sandbox, which then hears nothing of this call. */
      ring,
      connect: () => withLeg(legs.connect),
      reconnect: () => withLeg((leg) => legs.change(leg, { status: 'reconnecting' })),
      hold: (held: boolean) => withLeg((leg) => legs.change(leg, { held })),
      warn: (warning?: string) => withLeg((leg) => legs.change(leg, { warning })),
      /** With an error the leg breaks; without, it is hung up outside the app. */
      drop: (error?: string) =>
        withLeg((leg) => (error ? legs.lose(leg, error) : legs.hangUp(leg))),
      headset(connected: boolean) {
        system.earphones.set(connected);
        route.setHeadset(connected);
      },
    },
    methods: {
      ...registrationMethods(line, legs),
      ...callMethods(system, legs, route, onChange),
      getVoiceState: async () => voiceState(),
      async requestCallNotificationPermission() {
        await system.prompt('notifications');
        onChange();
        return system.notifications === 'granted';
      },
    },
    conversations: conversations.module,
  };
}

function legState(leg: Leg) {
  const { onLine: _, ending = false, retained = false, systemCallId, ...shown } = leg;
  // A leg that is over still counts as a system call while Android is ending it or has kept it, so
  // `systemCallId` stays visible for that time.
  const hasSystemCall = ending || retained || !isOver(leg);
  return {
    ...shown,
    audioReady: leg.status === 'connected',
    hasSystemCall,
    systemCallId: hasSystemCall ? systemCallId : undefined,
    teardownError: retained ? 'Android did not end the call.' : undefined,
  };
}
