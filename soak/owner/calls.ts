import { isTerminalCallStatus, type SyncedCall } from '@/domain';
import { callRecording } from '@/presentation';
import type { VizezModel } from '@/workspace';
import { phoneOf } from '../../sandbox/phone';
import type { Place } from '../world/accounts';
import type { Phone } from '../world/app';
import type { World } from '../world/world';
import { type Moment, press } from './moment';

// Nobody on the other side hangs up unless a step says so: a call that ends by itself proves nothing.

type Hand = { world: World; phone: Phone };

export const recordsOf = (world: World, place: Place) =>
  phoneOf(world.sandbox.account(place.id)).calls;

export const liveCalls = (world: World, place: Place): SyncedCall[] =>
  [...recordsOf(world, place).values()].filter(({ status }) => !isTerminalCallStatus(status));

export const dial = (moment: Moment) => placeCall(moment, undefined);

export const sendAssistant = (moment: Moment) => placeCall(moment, 'Ask when they open.');

/**
 * A try that broke down before the other side was dialled leaves a record too, so what must not
 * happen twice is that their phone rings.
 */
function placeCall({ world, errands, phone, place, step }: Moment, brief: string | undefined) {
  const number = `+1415555${1000 + step}`;
  const name = `${brief ? 'have the assistant call' : 'call'} ${number}`;
  const theirs = <Call extends SyncedCall>(calls: Iterable<Call>) =>
    [...calls].filter(({ destination }) => destination === number);
  const rung = () => theirs(recordsOf(world, place).values()).filter(world.hasRung).length;
  let reported: string | undefined;

  errands.begin(
    {
      name,
      place,
      async attempt({ vizez }) {
        const placed = await vizez.placeCall(number, brief, undefined, undefined, place.lineId);
        reported = placed?.callId;
      },
      isSeen: ({ vizez }) => theirs(vizez.calls).length > 0,
      verify() {
        const ids = theirs(recordsOf(world, place).values()).map(({ id }) => id);
        if (reported)
          expect({ name, ids }).toEqual({ name, ids: expect.arrayContaining([reported]) });
        // Whoever dials by themselves tries again until they have been put through.
        const times = brief ? ids.length : Math.max(rung(), 1);
        expect({ name, times }).toEqual({ name, times: 1 });
      },
    },
    phone,
  );
}

export async function beCalled({ world, place }: Moment): Promise<void> {
  const from = world.chance.pick(place.peers);
  world.diary.note(`${from} calls`);
  await world.turn(place, '/calls/ring', { from, lineId: place.lineId, known: true, hold: true });
}

/** The owner's tablet has it, or the assistant. */
export async function beCalledElsewhere({ world, place }: Moment): Promise<void> {
  const from = world.chance.pick(place.peers);
  const answeredBy = world.chance.pick(['another device', 'assistant']);
  world.diary.note(`${from} calls, and ${answeredBy} answers`);
  await world.turn(place, '/calls/ring', { from, lineId: place.lineId, answeredBy, hold: true });
}

export async function beHungUpOn({ world, place }: Moment): Promise<void> {
  const [call] = liveCalls(world, place);
  if (!call) return;
  world.diary.note(`${call.destination} hangs up`);
  await world.turn(place, '/calls/hang-up', { callId: call.id });
}

export function answer({ world, phone: { vizez } }: Moment): void {
  if (vizez.activeCall?.voiceStatus === 'incoming') press(world, 'answer', vizez.answerCall);
}

/** The owner brings the assistant in, or has the recording begin or stop. */
export function changeCall({ world, phone: { vizez } }: Moment): void {
  const { activeCall, activeCallContext } = vizez;
  if (activeCall?.voiceStatus !== 'connected' || !activeCallContext) return;
  const { id } = activeCallContext;
  const { enabled } = callRecording(activeCallContext);
  if (world.chance.happens(0.5)) press(world, 'bring the assistant in', vizez.addAssistant);
  else press(world, 'switch the recording', () => vizez.setCallRecording(id, !enabled));
}

const assistedCall = ({ calls }: VizezModel) =>
  calls.find(
    ({ status, assistantJoined, assistantStatus }) =>
      assistantJoined && assistantStatus === 'active' && !isTerminalCallStatus(status),
  );

/** The phone offers to take a call over, or to move it here, while it has none. */
export function bringHere({ world, phone: { vizez } }: Hand): boolean {
  if (vizez.activeCall) return false;
  const elsewhere = vizez.calls.find(
    ({ ownerAudio, status }) => ownerAudio && !isTerminalCallStatus(status),
  );
  const assisted = assistedCall(vizez);
  if (elsewhere) {
    press(world, `move ${elsewhere.destination} here`, () => vizez.moveCallHere(elsewhere.id));
  } else if (assisted) {
    press(world, `take over ${assisted.destination}`, () =>
      vizez.requestOwnerTakeover(assisted.id),
    );
  }
  return Boolean(elsewhere ?? assisted);
}

/** Presses the first End that the screens would offer, or what brings one. Gives whether there was any. */
export function endACall({ world, phone }: Hand): boolean {
  const { vizez } = phone;
  const { activeCall, logicalEndTarget: lost } = vizez;
  const assisted = assistedCall(vizez);
  if (activeCall) press(world, `End ${activeCall.destination}`, vizez.endCall);
  else if (lost) press(world, `End lost ${lost.destination}`, () => vizez.endLogicalCall(lost.id));
  else if (assisted) {
    const name = `End the assistant's ${assisted.destination}`;
    press(world, name, () => vizez.endAssistantCall(assisted.id));
  }
  return Boolean(activeCall ?? lost ?? assisted) || bringHere({ world, phone });
}
