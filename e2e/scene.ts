import type { Page } from '@playwright/test';
import type { RunningSandbox } from './sandboxProcess';
import type { Person } from './signedInPage';

export type Stage = { page: Page; sandbox: RunningSandbox };

/** One state of the app, for `npm run pictures`. Each file in `scenes/` exports a list, `scenes`. */
export type Scene = {
  name: string;
  /** Who is signed in: Maya when left out, nobody for null. */
  person?: Person | null;
  /** Runs before the page opens: switches of the sandbox, presets of the simulated phone. */
  before?(stage: Stage): Promise<unknown>;
  /** The page that opens first; Home when left out. */
  path?: string;
  /** From there to the state. The last step waits for what the picture is to show. */
  steps?(stage: Stage): Promise<unknown>;
};
