/*
 * Connects the native back gesture to the search's collapse animation while `held` is true. Start,
 * progress and cancel events drive the preview, and a completed gesture calls `onBack`. The effect
 * holds the gesture, subscribes, and undoes both on cleanup.
 */
import { useEffect, useEffectEvent } from 'react';
import { nativeModule } from '@/platform/nativeModules';
import type { SearchCollapse } from './searchCollapse';

type BackEvents = {
  onBackStarted: { edge: string };
  onBackProgressed: { progress: number };
  onBackCancelled: unknown;
  onBackInvoked: unknown;
};

type VizezBack = {
  hold(): void;
  release(): void;
  addListener<Name extends keyof BackEvents>(
    name: Name,
    listener: (event: BackEvents[Name]) => void,
  ): { remove(): void };
};

type Props = { held: boolean; preview: SearchCollapse['preview']; onBack: () => void };

/** Takes the back gesture from the system. Without the native module, back stays a plain press. */
export function usePredictiveBack({ held, preview, onBack }: Props): void {
  // Calls the latest `onBack` without making it a dependency. Otherwise a new callback on each
  // render would release and hold the gesture again, even midway.
  const invoked = useEffectEvent(onBack);
  useEffect(() => {
    // Not being held and having no native module end alike: nothing is held, and there is nothing
    // to undo.
    const vizezBack = held && nativeModule<VizezBack>('VizezBack');
    if (!vizezBack) return;
    vizezBack.hold();
    const subscriptions = [
      vizezBack.addListener('onBackStarted', ({ edge }) => preview.start(edge)),
      vizezBack.addListener('onBackProgressed', ({ progress }) => preview.progress(progress)),
      vizezBack.addListener('onBackCancelled', () => preview.cancel()),
      vizezBack.addListener('onBackInvoked', () => invoked()),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
      vizezBack.release();
    };
  }, [held, preview]);
}
