import { openDatabase } from '@/platform/database';
import { createErrands, type Errands } from './owner/errands';
import { signOut } from './owner/signOut';
import { possibleSteps } from './owner/steps';
import { expectCallsCanEnd, expectPhoneFreed } from './promises/callsCanEnd';
import { expectEverythingOnce } from './promises/everythingOnce';
import { expectNothingLeft } from './promises/nothingLeft';
import { expectRecordsAgree } from './promises/recordsAgree';
import { placeShown } from './world/accounts';
import { createMishaps, type Mishaps } from './world/mishaps';
import { finish, inNoTime, pass } from './world/time';
import { createWorld, type World } from './world/world';

const STEPS = 40;

/** The first sign-in of a process asks more than later ones, and would change a seed's luck. */
export async function warmUp(): Promise<void> {
  // The database's engine is compiled on other threads, for which the clock must wait.
  await finish(inNoTime(openDatabase('vizez-records.db').then((database) => database.close())));
  const world = await createWorld(0);
  await world.signIn();
  await world.close();
}

/** One bad day with the phone, from signing in to signing out. A failure tells the whole day. */
export async function runSeed(seed: number): Promise<void> {
  const world = await createWorld(seed);
  const errands = createErrands(world);
  const mishaps = createMishaps(world);
  try {
    await world.signIn();
    await liveThroughFaults(world, errands, mishaps);
    await expectPhoneFreed(world);
    await expectEverythingOnce(world, errands);
    await expectCallsCanEnd(world);
    await expectRecordsAgree(world);
    await signOut(world, mishaps, world.chance.happens(0.5));
    await expectNothingLeft();
  } catch (failure) {
    const again = `SEEDS=${seed} npx jest soak`;
    throw Object.assign(failure as Error, {
      stack: `${(failure as Error).stack}\n\nSeed ${seed} (${again}):\n${world.diary.text()}`,
    });
  } finally {
    mishaps.stop();
    await world.close();
  }
}

async function liveThroughFaults(world: World, errands: Errands, mishaps: Mishaps): Promise<void> {
  const { chance, diary } = world;
  world.network.faultRate = chance.pick([0.2, 0.35, 0.5]);
  for (let step = 0; step < STEPS; step++) {
    if (chance.happens(0.15)) await mishaps.strike();
    if (chance.happens(0.025)) {
      diary.note('restart');
      await world.restart();
    }
    if (chance.happens(0.05)) {
      diary.note('the view ends');
      await world.beginViewAnew();
    }
    // Mostly the owner waits for the app to be ready, or a run would be nothing but refusals.
    if (chance.happens(0.8)) await pass(10_000, () => world.app().phone()?.vizez.connected);
    const phone = world.app().phone();
    if (phone) {
      const moment = { world, errands, mishaps, phone, place: placeShown(phone), step };
      await chance.pick(possibleSteps(moment))(moment);
    }
    await pass(chance.upTo(chance.pick([100, 500, 2500])));
  }
  mishaps.stop();
}
