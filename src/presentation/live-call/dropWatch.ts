import { legIsOver, type VoiceState } from '@/native';
import type { DropMark } from '../calls/droppedCalls';
import { legIsUp } from './deviceCall';

/** Makes a function that is told every voice state in order, and answers when the call has failed. */
export function createDropWatch() {
  let watched: { id: string; connected: boolean } | undefined;

  return (
    { status, sid }: Pick<VoiceState, 'status' | 'sid'>,
    now: number,
  ): { id: string; mark: DropMark } | undefined => {
    const last = watched;
    if (!legIsOver(status)) {
      const wasConnected = last?.id === sid && last?.connected === true;
      if (sid) watched = { id: sid, connected: wasConnected || legIsUp(status) };
      return undefined;
    }
    watched = undefined;
    if (!last || status !== 'failed' || (sid && sid !== last.id)) return undefined;
    return { id: last.id, mark: { at: now, lostConnection: last.connected } };
  };
}
