import { getDeviceId } from '@/api';
import { simulatedPhone } from '@/platform/simulated/phone';
import { loseSeat } from '../../sandbox/endpoints/calls/live/leaving';
import { liveCallsOf } from '../../sandbox/endpoints/calls/live/liveCall';
import type { Sandbox } from '../../sandbox/sandbox';

/** A service notices by itself that a phone's audio has gone. The sandbox must be told. */
export async function noticeGoneLegs(sandbox: Sandbox): Promise<void> {
  const deviceId = await getDeviceId();
  const leg = simulatedPhone.voiceState();
  const carried = 'sid' in leg && leg.hasSystemCall ? leg.sid : undefined;
  for (const live of liveCallsOf(sandbox)) {
    const { id, holder } = live;
    if (holder?.deviceId === deviceId && id !== carried) loseSeat(live, holder);
  }
}
