import type { CallView } from '../model/callView';

/** The moment for which a call that has ended well stays on the screen. */
export type EndedBeat = { view: CallView; leaving: boolean };

export const BEAT_MS = 1200;

export type ShownCall = {
  /** `connected`: it has been seen live since it came onto the screen. */
  last?: { view: CallView; connected: boolean };
  beat?: EndedBeat;
};

export type Drawing = {
  view: CallView | undefined;
  minimized: boolean;
  reducedMotion: boolean;
  msSinceVoiceFailure: number;
  /** The call that was shown last goes on, but not on this device. */
  goesOnElsewhere: boolean;
  /** A moment that began now would run out on return, over what the owner comes back for. */
  away: boolean;
};

/** A call that goes within this time of a voice failure has dropped. */
const DROP_MS = 5000;
const badEnds = ['failed', 'busy', 'no-answer', 'canceled'];

/** What the screen remembers after a drawing: the same record where nothing has changed. */
export function nextShownCall(before: ShownCall, drawing: Drawing): ShownCall {
  const { last, beat } = before;
  const silent = drawing.goesOnElsewhere || drawing.away;
  if (beat && silent) return {};
  const shown = drawing.minimized ? undefined : drawing.view;
  if (shown === last?.view) return before;
  if (shown) {
    const wasConnected = last?.view.key === shown.key && last.connected;
    return { last: { view: shown, connected: wasConnected || shown.stage === 'live' } };
  }
  const gone = drawing.view === undefined && !silent;
  if (!last || !gone || !endedWell(before) || !earnsBeat(last.view, drawing)) return {};
  return { beat: { view: { ...last.view, stage: 'ended' }, leaving: false } };
}

/** Whether the shown call, should it end now, ends with a check mark. */
export function endedWell({ last }: ShownCall): boolean {
  return last !== undefined && last.connected && !last.view.failed;
}

function earnsBeat({ stage, call }: CallView, { reducedMotion, msSinceVoiceFailure }: Drawing) {
  return (
    (stage === 'live' || stage === 'ended') &&
    !badEnds.includes(call.status) &&
    msSinceVoiceFailure > DROP_MS &&
    !reducedMotion
  );
}
