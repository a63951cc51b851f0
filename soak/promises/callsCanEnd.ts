import { simulatedPhone } from '@/platform/simulated/phone';
import { endACall, liveCalls } from '../owner/calls';
import { places } from '../world/accounts';
import { comesTrue, finish, pass } from '../world/time';
import type { World } from '../world/world';

/** A request that fell silent is given up after 55 s, and holds on to its call until then. */
const SILENCE_MS = 60_000;
/** The service gives up by itself on a call that no device has joined. */
const UNJOINED_MS = 180_000;
/**
 * Whoever called last has been screened and rung out by then. Sooner, a phone that had missed the ring
 * could hear of it just as it places the new call.
 */
const RUNG_OUT_MS = 40_000;

function heldOnDevice(world: World): string[] {
  const { activeCall, systemCallCleanup, holdsOutgoingSetup } = world.app().phone()!.vizez;
  const state = simulatedPhone.voiceState();
  return [
    activeCall && `${activeCall.destination} is shown as ${activeCall.status}`,
    systemCallCleanup && 'a system call is left',
    holdsOutgoingSetup() && 'a call is being set up',
    'systemCallId' in state && state.systemCallId && `a leg is ${state.status}`,
  ].filter((held) => typeof held === 'string');
}

async function pressEndUntilNone(world: World, left: () => string[], withinMs: number) {
  const deadline = Date.now() + withinMs;
  while (left().length > 0 && Date.now() < deadline) {
    const pressed = endACall({ world, phone: world.app().phone()! });
    await pass(pressed ? 2000 : 5000, () => left().length === 0);
  }
  expect({ cannotBeEnded: left() }).toEqual({ cannotBeEnded: [] });
}

/** End frees the phone as soon as the service can be reached, without waiting for anybody else. */
export async function expectPhoneFreed(world: World): Promise<void> {
  await pass(SILENCE_MS, () => world.network.isQuiet());
  await pass(120_000, () => world.app().phone()?.vizez.connected);
  await pressEndUntilNone(world, () => heldOnDevice(world), 15_000);
}

/** In each account a new call connects, and then no call is left, on the phone or at the service. */
export async function expectCallsCanEnd(world: World): Promise<void> {
  await pass(RUNG_OUT_MS);
  for (const place of places) {
    await world.show(place);
    await expectPhoneFreed(world);
    world.diary.note('a new call');
    const { vizez } = await world.show(place);
    const number = '+14155550100';
    await finish(vizez.placeCall(number, undefined, undefined, undefined, place.lineId));
    const connected = { destination: number, status: 'in-progress', voiceStatus: 'connected' };
    await comesTrue(
      () => expect(world.app().phone()?.vizez.activeCall).toMatchObject(connected),
      15_000,
    );

    const atService = () => liveCalls(world, place).map((c) => `${c.destination} is ${c.status}`);
    await pressEndUntilNone(world, () => [...heldOnDevice(world), ...atService()], UNJOINED_MS);
  }
}
