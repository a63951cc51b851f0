import { createEvents } from './events';

type BackListener = () => boolean;

/** The system's back button and its gesture. */
export function createBack() {
  const listeners = { modal: new Set<BackListener>(), page: new Set<BackListener>() };
  const { addListener, emit } = createEvents();
  let held = false;

  /** Answers whether the app dealt with it; else the system would. */
  const pressBack = (): boolean =>
    // A modal is a window of its own, which hears the button before any page.
    [...listeners.page, ...listeners.modal].toReversed().some((listener) => listener());

  const whileHeld = (event: string, payload?: object) => {
    if (held) emit(event, payload);
  };

  return {
    controls: {
      pressBack,
      onBack(listener: BackListener, where: keyof typeof listeners = 'page'): () => void {
        const own = () => listener();
        listeners[where].add(own);
        return () => void listeners[where].delete(own);
      },
      /** A swipe from the screen's edge. Only an app that holds the gesture sees it under way. */
      backGesture: {
        start: (edge: 'left' | 'right' = 'left') => whileHeld('onBackStarted', { edge }),
        progress: (progress: number) => whileHeld('onBackProgressed', { progress }),
        cancel: () => whileHeld('onBackCancelled'),
        finish: () => (held ? emit('onBackInvoked') : void pressBack()),
      },
    },
    module: {
      hold: () => void (held = true),
      release: () => void (held = false),
      addListener,
    },
  };
}
