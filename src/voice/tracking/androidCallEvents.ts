/*
 * Listens to the Android conversations library for as long as the hook is mounted, and turns its
 * events into voice lifecycle reports. Each change of the conversations also asks for the voice
 * state anew, and both the first snapshot and later changes go through one check for failed media.
 */
import { useEffect } from 'react';
import { createRecentMap } from '@/domain';
import {
  androidConversations,
  type Conversation,
  type ConversationsModule,
  type NativeSubscription,
} from '@/native';
import { reportVoiceLifecycle, trackVoiceLifecycle } from '../device/voiceLifecycle';
import { getVoiceState } from '../device/voiceStore';
import { ignoreFailure } from '../settlement';

const plainEvents = ['audioActivated', 'audioDeactivated', 'answeredElsewhere'] as const;

/** Follows what Android does with the app's calls, for the voice state and for telemetry. */
export function useAndroidCallEvents(): void {
  useEffect(() => {
    // A build without the library has no calls to follow.
    const following = androidConversations().then(followAndroidCallEvents).catch(ignoreFailure);
    // Cleanup waits for the same promise, so unmounting before the library has loaded still
    // removes the listeners.
    return () => void following.then((stop) => stop?.());
  }, []);
}

export function followAndroidCallEvents(
  library: Pick<ConversationsModule, 'snapshot' | 'addListener'>,
): () => void {
  // An ended conversation can appear in several change events; remembering its id keeps the
  // failure from being reported again.
  const reported = createRecentMap<true>(64);

  function reportMediaFailures(conversations: readonly Conversation[]) {
    for (const { id, status, ended } of conversations) {
      const failed = status === 'ended' && ended?.reason === 'failed';
      if (!failed || ended.failure?.kind !== 'media' || reported.get(id)) continue;
      reported.set(id, true);
      // The state comes after the spread so that no field of the failure can replace it.
      reportVoiceLifecycle({ ...ended.failure, state: 'mediaFailed' });
    }
  }

  // Catches failures from before the listeners were added, which no event here would bring.
  reportMediaFailures(library.snapshot());
  const subscriptions: NativeSubscription[] = [
    library.addListener('conversationsChanged', ({ conversations }) => {
      getVoiceState().catch(ignoreFailure);
      reportMediaFailures(conversations);
    }),
    library.addListener('prewarmFailed', ({ stage, errorType }) =>
      reportVoiceLifecycle({ state: 'prewarmFailed', stage, errorType }),
    ),
    library.addListener('actionPerformed', ({ action }) =>
      trackVoiceLifecycle({ state: `action_${action.kind}` }),
    ),
    ...plainEvents.map((state) => library.addListener(state, () => trackVoiceLifecycle({ state }))),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}
