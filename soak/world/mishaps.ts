/*
 * Strikes the running world with faults drawn by its seeded chance. A mishap either does its harm
 * at once or returns a function that ends it; such functions wait in a shared set until their
 * timer fires or everything is stopped. Stopping also sets the rate of failing requests to zero,
 * so that the checks which follow meet a working world.
 */
import { simulatedPhone as device } from '@/platform/simulated/phone';
import { places } from './accounts';
import { noticeGoneLegs } from './goneLegs';
import type { World } from './world';

/** Does its harm, and may give what ends it. */
type Mishap = (world: World) => Promise<unknown> | (() => void) | void;

function switchOn<Name extends string>(switches: Record<NoInfer<Name>, boolean>, name: Name) {
  switches[name] = true;
  return () => void (switches[name] = false);
}

/** What goes wrong besides single requests. */
const mishaps = {
  'the streams are cut': ({ sandbox }) => sandbox.streams.cut(),
  'the streams fall silent': ({ sandbox }) => switchOn(sandbox.streams, 'muted'),
  'a new epoch': (world) => world.turn(world.chance.pick(places), '/sync/reset'),
  'small pages': (world) => world.turn(world.chance.pick(places), '/sync/page-size', { size: 20 }),
  'the database is full': () => switchOn(device, 'storageFails'),
  'keys can’t be written': () => switchOn(device, 'keyValuesFail'),
  'the network is down': ({ network }) => {
    // The flag is only tested early in a request's journey, so those already past that point have
    // to be broken off here.
    network.dropConnections();
    return switchOn(network, 'down');
  },
  'the carrier will refuse a text': (world) =>
    world.turn(world.chance.pick(places), '/texts/next', { status: 'failed' }),
  'the carrier’s answers are lost': async (world) => {
    // Kept in a variable so that the undo restores the same account instead of drawing another.
    const place = world.chance.pick(places);
    await world.turn(place, '/carrier', { answer: 'lost' });
    return () => void world.turn(place, '/carrier', { answer: 'done' });
  },
  'another app is opened': () => {
    device.background();
    return device.foreground;
  },
  'the call’s leg breaks': () => void device.drop('The network is gone.'),
  'the phone’s line hears nothing': ({ sandbox }) => {
    const undo = switchOn(device, 'offline');
    return () => {
      undo();
      void noticeGoneLegs(sandbox);
    };
  },
  'audio fails': () => switchOn(device, 'audioFails'),
} satisfies Record<string, Mishap>;

type Name = keyof typeof mishaps;
const names = Object.keys(mishaps) as Name[];

export type Mishaps = ReturnType<typeof createMishaps>;

export function createMishaps(world: World) {
  const lasting = new Set<() => void>();
  return {
    async strike(name = world.chance.pick(names)) {
      const mishap: Mishap = mishaps[name];
      const undo = await mishap(world);
      if (typeof undo !== 'function') return world.diary.note(name);
      // Between 1 and 8 seconds, as `upTo(8)` gives 0 to 7.
      const seconds = 1 + world.chance.upTo(8);
      world.diary.note(`${name}, for ${seconds} s`);
      // `delete` is true only the first time, so the undo runs once even if `stop` comes before
      // the timer. That also makes a second `stop` harmless to switches already turned back.
      const end = () => void (lasting.delete(end) && undo());
      lasting.add(end);
      setTimeout(end, seconds * 1000);
    },
    stop() {
      world.diary.note('the faults stop');
      world.network.faultRate = 0;
      for (const end of lasting) end();
    },
  };
}
