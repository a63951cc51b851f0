import { byThePhone } from '../appTimers';
import type { LineAnswer, LineReport } from '../lineProtocol';
import { nativeError, type System } from '../system';
import type { Line } from './line';

/** The phone's part in one call, which is also one call of the system. */
export type Leg = {
  systemCallId: string;
  status: 'incoming' | 'connecting' | 'connected' | 'reconnecting' | 'ended' | 'failed';
  muted: boolean;
  held?: boolean;
  direction?: 'incoming' | 'outgoing';
  sid?: string;
  invitationId?: string;
  peerNumber?: string;
  peerName?: string;
  mediaGeneration?: number;
  participantIdentity?: string;
  connectedAt?: number;
  error?: string;
  warning?: string;
  /** Whether the sandbox knows of it: one that was rung by hand has nobody to report to. */
  onLine?: boolean;
  /** The leg is over, and Android is still letting go of its system call. */
  ending?: boolean;
  /** Android has failed to let go of it. */
  retained?: boolean;
};

export const isOver = (leg: Leg) => leg.status === 'ended' || leg.status === 'failed';

const AUDIO_AFTER_MS = 50;

export type Legs = ReturnType<typeof createLegs>;

type Hearing = { onChange(): void; onEnd(): void; onLetGo(leg: Leg): void };

/** The life of the phone's one leg, told to the line step by step. */
export function createLegs(system: System, line: Line, { onChange, onEnd, onLetGo }: Hearing) {
  let latest: Leg | undefined;
  let begun = 0;
  let forgetsNext = false;

  const live = () => (latest && !isOver(latest) ? latest : undefined);
  const busy = () => Boolean(live() ?? (latest?.ending || latest?.retained));

  function change(leg: Leg, changed: Partial<Leg>) {
    if (isOver(leg)) return;
    Object.assign(leg, changed);
    onChange();
  }

  function end(leg: Leg, status: 'ended' | 'failed', error?: string) {
    if (isOver(leg)) return;
    Object.assign(leg, { status, error, ending: true, warning: undefined, held: false });
    onEnd();
    if (system.endingMs > 0) {
      onChange();
      setTimeout(byThePhone(letGo), system.endingMs, leg);
    } else letGo(leg);
  }

  function letGo(leg: Leg) {
    Object.assign(leg, { ending: false, retained: system.keepsSystemCall });
    onLetGo(leg);
    if (forgetsNext) forget();
    else onChange();
  }

  /** Back to idle, unless Android still holds a call. */
  function forget() {
    forgetsNext = latest?.ending ?? false;
    if (!busy()) latest = undefined;
    onChange();
  }

  /** A report that the line refuses ends the leg. */
  async function report(leg: Leg, told: (callId: string) => LineReport) {
    if (!leg.onLine || !leg.sid) return undefined;
    return line.report(told(leg.sid)).catch((error: Error) => {
      end(leg, 'failed', error.message);
      return undefined;
    });
  }

  async function lose(leg: Leg, error?: string) {
    end(leg, 'failed', error);
    await report(leg, (callId) => ({ type: 'lost', callId }));
  }

  function connect(leg: Leg) {
    change(leg, { status: 'connected', connectedAt: leg.connectedAt ?? Date.now() });
  }

  function bringAudio(leg: Leg, media?: Partial<LineAnswer>) {
    const { generation: mediaGeneration, participantIdentity } = media ?? {};
    change(leg, { mediaGeneration, participantIdentity });
    const hearAudio = byThePhone(async () => {
      if (isOver(leg)) return;
      if (system.audioFails) return lose(leg, 'The call’s audio could not be connected.');
      // The service must know before the app, which confirms a move as soon as it hears.
      await report(leg, (callId) => ({ type: 'connected', callId }));
      connect(leg);
    });
    setTimeout(hearAudio, AUDIO_AFTER_MS);
  }

  return {
    latest: () => latest,
    live,
    busy,
    change,
    end,
    report,
    lose,
    connect,
    bringAudio,
    forget,

    begin(leg: Omit<Leg, 'systemCallId' | 'muted'>): Leg {
      if (busy()) throw nativeError('VOICE_BUSY', 'End your current call first.');
      latest = { ...leg, systemCallId: `system-call-${++begun}`, muted: false };
      onChange();
      return latest;
    },

    async answer(leg: Leg) {
      const { invitationId = '' } = leg;
      change(leg, { status: 'connecting' });
      const media = await report(leg, (callId) => ({ type: 'answered', callId, invitationId }));
      bringAudio(leg, media);
    },

    async hangUp(leg: Leg, as: 'ended' | 'failed' = 'ended') {
      const { status, invitationId = '' } = leg;
      end(leg, as);
      await report(leg, (callId) =>
        status === 'incoming'
          ? { type: 'declined', callId, invitationId }
          : { type: 'hung up', callId },
      );
    },
  };
}
