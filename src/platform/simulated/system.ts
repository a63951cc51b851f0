import { byThePhone } from './appTimers';
import { emptyRecords } from './records';
import { initialSwitches } from './switches';
import { watched } from './watched';

type Prompted = 'microphone' | 'notifications' | 'contactsPermission';

const promptOutcomes = { grant: 'granted', refuse: 'denied', block: 'blocked' } as const;

/** What every topic of the simulated phone stands on. */
export type System = ReturnType<typeof createSystem>;

export function createSystem() {
  const nextFailures = new Map<string, Error>();
  const system = {
    ...initialSwitches(),
    ...emptyRecords(),
    appState: watched<'active' | 'background'>('active'),
    earphones: watched(false),
    network: watched<'WIFI' | 'CELLULAR' | 'NONE'>('WIFI'),

    background: (): void => system.appState.set('background'),
    foreground: (): void => system.appState.set('active'),

    /** Another app of the system comes in front for a while. */
    visitElsewhere(): void {
      if (system.visitMs === 0) return;
      setTimeout(byThePhone(system.background));
      if (Number.isFinite(system.visitMs))
        setTimeout(byThePhone(system.foreground), system.visitMs);
    },

    /** Prompts for a permission where the system would. */
    async prompt(name: Prompted): Promise<void> {
      if (system[name] !== 'undetermined' && system[name] !== 'denied') return;
      system.prompts.push(name);
      if (system.promptMs > 0)
        await new Promise((done) => setTimeout(byThePhone(done), system.promptMs));
      system[name] = promptOutcomes[system.promptAnswer];
    },

    /** Like `failing`, for one time. */
    failNext(name: string, code = 'CALL_FAILED', message = REFUSAL): void {
      nextFailures.set(name, nativeError(code, message));
    },

    /** Throws where the named thing is set to fail. */
    attempt(name: string): void {
      const planned = nextFailures.get(name);
      nextFailures.delete(name);
      if (planned) throw planned;
      if (system.failing.includes(name)) throw nativeError('CALL_FAILED', REFUSAL);
    },
  };
  return system;
}

const REFUSAL = 'The phone could not do that.';

/** An error as a native module rejects with it. */
export const nativeError = (code: string, message: string): Error =>
  Object.assign(new Error(message), { code });
