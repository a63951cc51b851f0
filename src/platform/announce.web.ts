import type * as Phone from './announce';
import { simulatedPhone } from './simulated/phone';

const region = typeof document === 'undefined' ? undefined : liveRegion();

export const announce: typeof Phone.announce = (text) => {
  simulatedPhone.announced.push(text);
  // A new node is spoken even when it says what the last one did.
  region?.replaceChildren(text);
};

/** Closed off, so that whoever searches the page for a text finds only what is on the screen. */
function liveRegion(): HTMLElement {
  const [host, spoken] = [document.createElement('div'), document.createElement('div')];
  host.style.cssText = 'position: fixed; width: 1px; height: 1px; clip-path: inset(50%)';
  spoken.ariaLive = 'polite';
  host.attachShadow({ mode: 'closed' }).append(spoken);
  document.body.append(host);
  return spoken;
}
