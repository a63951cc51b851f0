import { failureMessage } from '@/domain';
import { placeShown, type Place, showsFresh } from '../world/accounts';
import type { App, Phone } from '../world/app';
import type { World } from '../world/world';

/** Something the owner means to happen once, and tries until the app says that it has. */
export type Errand = {
  name: string;
  place: Place;
  attempt(phone: Phone): Promise<unknown>;
  /**
   * Request ids don't outlive the workspace, so after a restart the owner looks whether it has
   * happened before trying again. Left out where a repeat does no harm.
   */
  isSeen?(phone: Phone): boolean;
  /** Throws unless the service has it exactly as it was meant. */
  verify(): void | Promise<void>;
};

type Progress = { errand: Errand; firstTriedIn?: App; runningIn?: App; done?: boolean };

export type Errands = ReturnType<typeof createErrands>;

export function createErrands(world: World) {
  const { diary } = world;
  const all: Progress[] = [];

  function attempt(progress: Progress, phone: Phone) {
    const { errand } = progress;
    const app = world.app();
    if ((progress.firstTriedIn ??= app) !== app && errand.isSeen) {
      if (!showsFresh(phone, errand.place)) return;
      progress.done = errand.isSeen(phone);
      if (progress.done) return diary.note(`${errand.name}: seen to have happened`);
      progress.firstTriedIn = app;
    }
    diary.note(errand.name);
    progress.runningIn = app;
    const report = (outcome: string, done: boolean) => {
      // An app that was closed tells nobody anything.
      if (!app.isOpen()) return;
      diary.note(`${errand.name}: ${outcome}`);
      Object.assign(progress, { done, runningIn: undefined });
    };
    errand.attempt(phone).then(
      () => report('done', true),
      (failure) => report(`"${failureMessage(failure, 'failed')}"`, false),
    );
  }

  const open = (place?: Place) =>
    all.filter(({ done, errand }) => !done && errand.place === (place ?? errand.place));

  return {
    all: () => all.map(({ errand }) => errand),
    open: (place?: Place) => open(place).map(({ errand }) => errand),

    begin(errand: Errand, phone: Phone) {
      all.push({ errand });
      attempt(all.at(-1)!, phone);
    },

    /** Looks whether everything of this name has happened, and gives whether it has. */
    lookFor(name: string, phone: Phone): boolean {
      for (const progress of all) {
        const { errand, done, runningIn } = progress;
        if (errand.name !== name || done) continue;
        if (runningIn === world.app() || !errand.isSeen?.(phone)) return false;
        diary.note(`${name}: seen to have happened`);
        progress.done = true;
      }
      return true;
    },

    /** One of those that failed in the account shown. */
    tryAgain(phone: Phone) {
      const failed = open(placeShown(phone)).filter(({ runningIn }) => runningIn !== world.app());
      if (failed.length > 0) attempt(world.chance.pick(failed), phone);
    },
  };
}
