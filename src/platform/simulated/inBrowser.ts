import { holdTimersWhileAway } from './appTimers';
import { createAppView } from './appView';
import { plugInContactViews } from './contact-views/plugInContactViews';
import { drawDialogs } from './dialogView';
import { simulatedDisplay } from './display';
import { followHardwareKeys } from './hardwareKeys';
import { plugInSimulatedPhone, simulatedPhone, type SimulatedPhone } from './phone';

/** What a page has as `zandlePhone`, for tests and for the browser's console. */
export type PagePhone = SimulatedPhone &
  ReturnType<typeof createAppView> & { display: typeof simulatedDisplay };

const KEPT_KEY = 'simulated-phone';

/** A real phone doesn't forget these when the app starts again. */
const kept = ['deviceId', 'microphone', 'notifications', 'contactsPermission', 'contacts'] as const;

/** Makes the page a phone. What was put into `zandlePhone` before the app loaded sets its switches. */
export function runPhoneInBrowser(): void {
  holdTimersWhileAway(simulatedPhone);
  const page = globalThis as { zandlePhone?: Partial<PagePhone> };
  page.zandlePhone = Object.assign(
    simulatedPhone,
    createAppView(simulatedPhone),
    { display: simulatedDisplay, visitMs: 800 },
    JSON.parse(localStorage.getItem(KEPT_KEY) ?? '{}'),
    page.zandlePhone,
  );
  plugInSimulatedPhone();
  simulatedPhone.nativeContacts ||=
    new URLSearchParams(location.search).get('nativeContacts') === '1';
  if (simulatedPhone.nativeContacts) plugInContactViews(simulatedPhone);
  drawDialogs(simulatedPhone);
  // Only what is `selectable`: a second click marked whatever the first had brought.
  document.body.style.userSelect = 'none';
  followHardwareKeys(simulatedPhone);

  const keep = () => {
    const entries = kept.map((name) => [name, simulatedPhone[name]]);
    localStorage.setItem(KEPT_KEY, JSON.stringify(Object.fromEntries(entries)));
  };
  keep();
  addEventListener('pagehide', keep);

  follow(document, ['visibilitychange'], () =>
    simulatedPhone.appState.set(document.hidden ? 'background' : 'active'),
  );
  follow(window, ['online', 'offline'], () =>
    simulatedPhone.network.set(navigator.onLine ? 'WIFI' : 'NONE'),
  );
}

function follow(target: EventTarget, events: string[], read: () => void): void {
  read();
  for (const event of events) target.addEventListener(event, read);
}
