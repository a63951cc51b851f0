import type { Mishaps } from '../world/mishaps';
import { pass } from '../world/time';
import type { World } from '../world/world';
import { press } from './moment';

/** A wipe that failed is taken up at the next start, so a troubled sign-out is followed by one. */
export async function signOut(world: World, mishaps: Mishaps, troubled: boolean): Promise<void> {
  const signedOut = () => world.app().screen() === 'sign-in';
  const tryOnce = async (forMs: number) => {
    const phone = world.app().phone();
    if (phone) press(world, 'sign out', phone.vizez.signOut);
    await pass(forMs, signedOut);
  };

  if (troubled) {
    world.network.faultRate = 0.4;
    for (let count = 0; count < 3; count++) await mishaps.strike();
    await tryOnce(world.chance.upTo(3000));
    world.diary.note('restart');
    await world.restart(mishaps.stop);
    await pass(60_000, () => signedOut() || world.app().phone()?.vizez.connected);
  }
  if (!signedOut()) await tryOnce(20_000);
  expect(world.app().screen()).toBe('sign-in');
}
