import { ExpoRoot } from 'expo-router';
import { ctx as routes } from 'expo-router/_ctx';
import { createElement } from 'react';
import { AppRegistry } from 'react-native';
import type { SimulatedPhone } from './phone';

type View = { unmount(): void };

/**
 * Android ends the app's view when the owner swipes it away or changes the font's size. What runs
 * beneath the view goes on, and the next view begins in the midst of it.
 */
export function createAppView(phone: Pick<SimulatedPhone, 'background' | 'foreground'>) {
  const { runApplication } = AppRegistry;
  let begin: ((path: string) => void) | undefined;
  let view: View | undefined;
  AppRegistry.runApplication = (name, parameters) => {
    // In the browser it gives React's root, of which the types, the phone's, know nothing.
    const run = () => void (view = runApplication(name, parameters) as unknown as View);
    begin = (path) => {
      // Left to itself, the router would begin each view where the page was loaded.
      const root = () => createElement(ExpoRoot, { context: routes, location: path });
      AppRegistry.registerComponent(name, () => root);
      run();
    };
    run();
  };

  return {
    closeView(): void {
      phone.background();
      view?.unmount();
      view = undefined;
    },
    /** As from the launcher, or by a link. */
    openView(path = '/'): void {
      if (view) return;
      history.replaceState(null, '', path);
      phone.foreground();
      begin?.(path);
    },
  };
}
