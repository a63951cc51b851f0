import { authClient } from '@/api';
import { scopedPath } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import { simulatedPhone } from '@/platform/simulated/phone';
import { forgetAccountOnDevice } from '@/shell/forgetAccountOnDevice';
import { disposeVoice } from '@/voice';
import { signedIn, turn } from '../../sandbox/client';
import { Sandbox } from '../../sandbox/sandbox';
import { family, maya, personal, type Place, showsFresh } from './accounts';
import { launchApp } from './app';
import { createChance } from './chance';
import { createDiary } from './diary';
import { watchFarSide } from './farSide';
import { createNetwork } from './network';
import { finish, pass } from './time';

export type World = Awaited<ReturnType<typeof createWorld>>;

/** A fresh demo, Maya's phone with the app on it, and a second device of hers. */
export async function createWorld(seed: number) {
  // What the app does on the full second or minute falls the same way in every run.
  await pass(60_000 - (Date.now() % 60_000));
  const chance = createChance(seed);
  const diary = createDiary();
  const sandbox = await Sandbox.start({ demo: {} });
  const tablet = await signedIn(sandbox);
  // Nobody may be texted who has not written first.
  const [, grandpa] = family.peers;
  const hello = { from: grandpa, lineId: family.lineId, text: 'Hello' };
  await turn(sandbox, '/texts/receive', { account: family.id, ...hello });
  const network = createNetwork(sandbox, createChance(-seed), diary);
  globalThis.fetch = network.fetch;
  // The app's own jitter and ids.
  Math.random = createChance(~seed).next;
  simulatedPhone.microphone = 'granted';
  let app = launchApp();

  const pathIn = (place: Place, path: string) =>
    place === personal ? path : scopedPath(place.id, path);

  /** Selects an account, and waits until its phone is in step. */
  async function show(place: Place) {
    const shown = await pass(120_000, () => {
      const { accounts } = app.phone() ?? {};
      if (accounts?.settled && accounts.selectedId !== place.id) accounts.select(place.id);
      return showsFresh(app.phone(), place);
    });
    if (!shown) throw new Error(`The app does not come to show ${place.id} (${app.screen()}).`);
    return app.phone()!;
  }

  return {
    chance,
    diary,
    sandbox,
    network,
    show,
    hasRung: watchFarSide(sandbox),
    app: () => app,
    turn: (place: Place, path: string, body: object = {}) =>
      turn(sandbox, path, { account: place.id, ...body }),

    /** The second device is never troubled by faults. */
    tablet: {
      read: async (place: Place): Promise<WorkspaceSnapshot> =>
        (await tablet.get(pathIn(place, '/v1/workspace'))).body,
      post: (place: Place, path: string, body: object) => tablet.post(pathIn(place, path), body),
    },

    async signIn() {
      await pass(60_000, () => app.screen() === 'sign-in');
      await finish(app.signIn(maya.vizezNumber, sandbox));
      await show(personal);
    },

    /** Android stops the whole app: its requests break off, and the phone's line closes. */
    async restart(meanwhile = () => {}) {
      app.close();
      void disposeVoice();
      network.dropConnections();
      await pass(chance.upTo(1000));
      meanwhile();
      app = launchApp();
    },

    /** Android ends only the app's view: all that it had begun goes on, and the next view meets it. */
    async beginViewAnew() {
      simulatedPhone.background();
      const rings = () => simulatedPhone.voiceState().registered;
      const rang = rings();
      app.close();
      await pass(0);
      expect({ ringsWithoutView: rings() }).toEqual({ ringsWithoutView: rang });
      await pass(chance.upTo(chance.pick([100, 1000, 10_000])));
      simulatedPhone.foreground();
      app = launchApp();
    },

    /** The next run finds a phone without an account, also when this one has failed. */
    async close() {
      app.close();
      network.down = true;
      network.dropConnections();
      await finish(Promise.allSettled([disposeVoice(), authClient.leave()]));
      await finish(forgetAccountOnDevice(maya.id));
      for (const key of Object.keys(localStorage)) localStorage.removeItem(key);
      await pass(60_000);
    },
  };
}
