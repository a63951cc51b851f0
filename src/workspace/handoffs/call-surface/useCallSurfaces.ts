/*
 * Connects the phone's state to the call card, and taps on the card back to the phone. The sync,
 * the handler and the set of recorded taps are created outside the hook, so they outlast a mount.
 * Inside it, effects feed changes to the card, while one subscription judges taps against the
 * latest phone. A changed phone also has the waiting taps judged again, since it may now have the
 * fresh data they lacked.
 */
import { useEffect, useRef } from 'react';
import { vizezNativeBinding, vizezNativeErrorCode, type CallSurfaceAction } from '@/native';
import { useLatest } from '@/state';
import { track } from '@/telemetry';
import type { CallSurfaceInput } from '@/voice';
import type { ActionVerdict } from './actionOutcome';
import { heldCallAction } from './actionTargets';
import { createCallSurfaceActionHandler, type ActionPhone } from './callSurfaceActionHandler';
import { createCallSurfaceSync } from './callSurfaceSync';
import { subscribeCallSurfaceActions, type ActionSource } from './subscribeCallSurfaceActions';
import type { SurfaceOutlet } from './surfaceHandOver';

type Options = {
  /** Asked for when it is needed: the module is not bound while the app loads. */
  native(): ActionSource & SurfaceOutlet['native'];
  onError(step: 'sync' | 'action', error: unknown): void;
  onRecorded?(action: CallSurfaceAction['action']): void;
};

export type SurfacePhone = ActionPhone &
  Pick<CallSurfaceInput, 'lines'> & { activeCall: { id: string } | null };

type Extras = Pick<CallSurfaceInput, 'account' | 'groups' | 'handling'>;

export function createUseCallSurfaces({ native, onError, onRecorded }: Options) {
  // The async wrapper turns an error thrown by native() into a rejection, so it reaches onError
  // like any failed send.
  const sync = createCallSurfaceSync({
    native: { setCallSurface: async (payload) => native().setCallSurface(payload) },
    onError: (error) => onError('sync', error),
  });
  const handle = createCallSurfaceActionHandler();
  // A waiting tap is judged several times but must be reported once, hence the ids.
  const recorded = new Set<string>();

  function judge(event: CallSurfaceAction, phone: () => ActionPhone): ActionVerdict {
    if (event.action === 'sendToAssistant' && !recorded.has(event.id)) {
      recorded.add(event.id);
      onRecorded?.(event.action);
    }
    const verdict = handle(event, phone);
    const held = heldCallAction(event.action);
    // Only a reply that is ready needs more than the handler does; other verdicts pass through
    // unchanged.
    if (verdict._tag !== 'Ready' || held?.kind !== 'reply') return verdict;
    return {
      _tag: 'Ready',
      async execute() {
        const outcome = await verdict.execute();
        // A reply that failed or was dropped sets no hold, so the card keeps offering replies.
        if (outcome._tag === 'Handled') sync.replied(event.callId, held.text);
        return outcome;
      },
    };
  }

  /** Feeds the card outside the app from the phone, and runs what is tapped on it. */
  return function useCallSurfaces(
    phone: SurfacePhone,
    { account, groups, handling }: Extras,
  ): void {
    const { calls, lines, callSurfaceScope, callParticipantId: actor } = phone;
    // Only the id is used, so a new activeCall object for the same call does not run the sync
    // again.
    const activeCallId = phone.activeCall?.id;
    // Even a finished card is one account's, and goes when another is shown.
    useEffect(() => sync.clear, [callSurfaceScope]);
    // callSurfaceScope is not passed on but has to be a dependency. Switching accounts clears the
    // card, and it must be built again even if no other value changed. React runs cleanups before
    // new effects, so the clearing comes first.
    useEffect(
      () => sync({ calls, activeCallId, actor, lines, account, groups, handling }),
      [calls, activeCallId, actor, lines, account, groups, handling, callSurfaceScope],
    );

    // Lets the subscription stay in place while the phone changes, yet judge with the current one.
    const latest = useLatest(phone);
    const replay = useRef(() => {});
    useEffect(() => {
      const stop = subscribeCallSurfaceActions(
        native(),
        (tap) => judge(tap, () => latest.current),
        {
          onError: (error) => onError('action', error),
        },
      );
      replay.current = stop.replay;
      return stop;
    }, [latest]);
    // Declared after the subscribing effect, which has then already filled the ref on the first
    // mount.
    useEffect(() => replay.current(), [phone]);
  };
}

const report = (facts: Record<string, string>) =>
  track('vizez_native_contract', { source: 'call_surface', ...facts });

export const useCallSurfaces = createUseCallSurfaces({
  native: () => vizezNativeBinding().module,
  // Sends the step and an error code, not the error itself.
  onError: (step, error) => report({ step, error_kind: vizezNativeErrorCode(error) }),
  onRecorded: (outcome) => report({ step: 'action', outcome }),
});
