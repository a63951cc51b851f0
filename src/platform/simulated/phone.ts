import { registerStandIn } from '../nativeModules';
import { createBack } from './back';
import { contactMethods } from './contacts';
import { deviceMethods } from './device';
import { createDialogs } from './dialogs';
import { createEvents } from './events';
import { createDeveloperModule } from './installation';
import { createNotifications } from './notifications';
import { soundMethods } from './sounds';
import { createSystem, type System } from './system';
import { createVoice } from './voice/voice';

export type SimulatedPhone = ReturnType<typeof createSimulatedPhone>;

/**
 * Stands where a real phone has its system and its native modules, in the browser and in tests.
 * It is set by its switches, keeps records of what it was asked, and has controls for what the
 * owner and the world would do to it.
 */
export function createSimulatedPhone() {
  const system = createSystem();
  const events = createEvents();
  const back = createBack();
  const dialogs = createDialogs(back.controls.onBack);
  const voice = createVoice(system, events);
  const notifications = createNotifications(system, events);

  const methods = {
    ...deviceMethods(system),
    ...contactMethods(system),
    ...soundMethods(system),
    ...notifications.methods,
    ...voice.methods,
  };
  return Object.assign(system, back.controls, voice.controls, {
    ...notifications.controls,
    ...dialogs,
    module: { ...fallible(system, methods), addListener: events.addListener },
    conversations: voice.conversations,
    backModule: back.module,
    developerModule: createDeveloperModule(system),
  });
}

/** Lets each method be told to fail by its name. */
function fallible<Methods extends Record<string, (...given: never[]) => Promise<unknown>>>(
  system: System,
  methods: Methods,
): Methods {
  const entries = Object.entries(methods).map(([name, method]) => [
    name,
    async (...given: never[]) => {
      system.attempt(name);
      return method(...given);
    },
  ]);
  return Object.fromEntries(entries);
}

/** The one that the browser twins run on. A page has it as `zandlePhone`. */
export const simulatedPhone = createSimulatedPhone();

/** From here on the app finds a simulated phone's modules instead of a real one's. */
export function plugInSimulatedPhone(phone = simulatedPhone): void {
  registerStandIn('VizezNative', phone.module);
  registerStandIn('VoIPConversations', phone.conversations);
  registerStandIn('VizezBack', phone.backModule);
  registerStandIn('VizezDeveloper', phone.developerModule);
}
