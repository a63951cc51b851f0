import { View } from 'react-native';
import { useTokens } from '@/ui';
import { useVizezState, useWorkspaceSelector } from '@/workspace';
import { hasObservedOwnerCalls } from './observedCalls';
import { ObservedOwnerCallsBanner } from './ObservedOwnerCallsBanner';
import { OngoingCallPill } from './OngoingCallPill';
import { useOngoingCall } from './useOngoingCall';

/** Whether a call goes on that the banner has something to say of. */
export function useMinimizedCall(): boolean {
  const minimized = useWorkspaceSelector((workspace) => workspace.callMinimized);
  return useVizezState(hasObservedOwnerCalls) || minimized;
}

export function MinimizedCallSlot() {
  return useMinimizedCall() ? <MinimizedCallBanner /> : null;
}

/** The way back to the minimized call, or the calls that go on elsewhere, or nothing. */
export function MinimizedCallBanner() {
  const { space } = useTokens();
  const ongoing = useOngoingCall();
  if (!ongoing) return <ObservedOwnerCallsBanner />;
  return (
    <View style={{ paddingHorizontal: space.lg, paddingVertical: space.sm }}>
      <OngoingCallPill {...ongoing} />
    </View>
  );
}
