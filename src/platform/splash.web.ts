/*
 * Draws a splash screen as a fixed element over the page. `keepSplash` puts it up in the colours
 * of the simulated display's scheme and sets the length of the fade; `hideSplash` starts that fade
 * and removes the element when it ends.
 */
import { Asset } from 'expo-asset';
import type * as Phone from './splash';
import { simulatedDisplay } from './simulated/display';

const looks = {
  light: { background: '#f9f9ff', image: require('../../assets/splash.png') as number },
  dark: { background: '#111318', image: require('../../assets/splash-dark.png') as number },
};

let splash: HTMLElement | undefined;

/** A browser has no splash screen of its own, so the page draws what a phone shows. */
export const keepSplash: typeof Phone.keepSplash = (fadeMs) => {
  const { background, image } = looks[simulatedDisplay.get().scheme];
  splash = document.createElement('div');
  splash.role = 'img';
  splash.ariaLabel = 'Zandle is starting';
  Object.assign(splash.style, {
    position: 'fixed',
    inset: '0',
    zIndex: '1',
    background: `${background} url("${Asset.fromModule(image).uri}") center / 160px no-repeat`,
    transition: `opacity ${fadeMs}ms`,
  });
  document.body.append(splash);
};

export const hideSplash: typeof Phone.hideSplash = () => {
  const leaving = splash;
  // Nothing was put up, so there is nothing to fade.
  if (!leaving) return;
  leaving.ontransitionend = () => leaving.remove();
  // Lets taps through to the app while the splash is still fading.
  leaving.style.pointerEvents = 'none';
  leaving.style.opacity = '0';
};
