import { failureStatus } from '@/api';
import { isTerminalCallStatus } from '@/domain';
import { places } from '../world/accounts';
import { comesTrue, pass } from '../world/time';
import { recordsOf } from './calls';
import type { Moment } from './moment';

/** Without a network an End is sent later, or the owner is told that it may not have arrived. */
export async function endOffline({ world, errands, mishaps, phone, place }: Moment): Promise<void> {
  const { activeCall } = phone.vizez;
  if (!activeCall || activeCall.provisional || activeCall.voiceStatus === 'incoming') return;
  // Before a takeover has connected, an End leaves the call to the assistant.
  if (activeCall.mode === 'delegate' && activeCall.voiceStatus === 'connecting') return;
  const { id, destination } = activeCall;
  const app = world.app();
  const record = () => places.flatMap((one) => recordsOf(world, one).get(id) ?? []).at(0)!;
  const isOver = () => isTerminalCallStatus(record().status);
  let settled = false;
  await mishaps.strike('the network is down');
  await mishaps.strike('the phone’s line hears nothing');
  await pass(3000, () => !app.phone()?.vizez.connected);
  errands.begin(
    {
      name: `End ${destination} without a network`,
      place,
      attempt: ({ vizez }) =>
        vizez.endCall().then(
          () => (settled = isOver()),
          (failure) => (settled = failureStatus(failure) !== undefined),
        ),
      verify: () =>
        comesTrue(() => {
          // The service also ends a call whose phone has gone, which says nothing of the owner's End.
          const asked = record().endReason !== 'media-lost' || world.network.endsAnswered.has(id);
          const heard = isOver() && asked;
          const known = heard || settled || !app.isOpen() || app.told('confirm');
          expect({ destination, known }).toEqual({ destination, known: true });
        }, 130_000),
    },
    phone,
  );
  // A restart would hide what the owner is told.
  await pass(5000);
}
