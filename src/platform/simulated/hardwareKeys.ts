import type { SimulatedPhone } from './phone';

const CHOICES = '[role=radio], [role=menuitem]';
const TOGGLES = '[role=switch], [role=checkbox]';
const GROUPS = '[role=radiogroup], [role=menu], [role=dialog]';
const DIALOGS = '[role=dialog], [role=alertdialog], [role=menu], dialog';

const arrowSteps: Record<string, number | undefined> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
};

/** What Android does with an attached keyboard, and a browser only for its own controls. */
export function followHardwareKeys(phone: Pick<SimulatedPhone, 'pressBack'>): void {
  function onKey(event: KeyboardEvent) {
    const { key, target, repeat } = event;
    if (!(target instanceof HTMLElement)) return;
    const step = arrowSteps[key];
    if (key === 'Tab') {
      skipCoveredScreens();
    } else if (key === 'Escape') {
      // A dialog hears Escape itself.
      if (!repeat && !document.querySelector(DIALOGS)) phone.pressBack();
    } else if (key === 'Enter' && repeat && !target.matches('textarea')) {
      // A browser would press again and again, also what the first press has brought.
      event.preventDefault();
    } else if (key === ' ' && target.matches(`${CHOICES}, ${TOGGLES}`)) {
      event.preventDefault();
      if (!repeat) target.click();
    } else if (step && target.matches(CHOICES)) {
      event.preventDefault();
      neighbourOf(target, step)?.focus();
    }
  }
  addEventListener('keydown', onKey, { capture: true });
}

/**
 * The router hides a covered screen from readers, but leaves it in the tab order. It is inert only
 * while the browser picks the next stop: other hidden things, a scrim for one, still take touches.
 */
function skipCoveredScreens(): void {
  const hidden = document.querySelectorAll<HTMLElement>(
    '[aria-hidden=true]:not([inert]):has([tabindex], a, input, textarea)',
  );
  for (const element of hidden) element.inert = true;
  const release = () => hidden.forEach((element) => (element.inert = false));
  // The timer is for a Tab that leaves the page, and may come later than the next key.
  addEventListener('focusin', release, { once: true });
  setTimeout(release);
}

function neighbourOf(choice: HTMLElement, step: number): HTMLElement | undefined {
  const choices = [...(choice.closest(GROUPS)?.querySelectorAll<HTMLElement>(CHOICES) ?? [])];
  const open = choices.filter((other) => other === choice || other.ariaDisabled !== 'true');
  return open.at((open.indexOf(choice) + step) % open.length);
}
