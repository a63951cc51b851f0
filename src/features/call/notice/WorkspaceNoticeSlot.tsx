/*
 * Decides whether the workspace's notice is shown, either in the flow of a screen or floating over
 * a list. Both read the same flag, and the floating one also reports its height, so that the list
 * can make room.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { Enter, useTokens } from '@/ui';
import { useWorkspaceSelector } from '@/workspace';
import { WorkspaceNotice } from './WorkspaceNotice';

const useNoticeVisible = () => useWorkspaceSelector((workspace) => workspace.noticeVisible);

export function WorkspaceNoticeSlot() {
  return useNoticeVisible() ? <WorkspaceNotice /> : null;
}

type OverlayProps = {
  top: number;
  /** Tells the notice's height, and 0 once it has gone. */
  onHeight?: (height: number) => void;
};

/** Floats the notice over a list, which then needn't move for it. */
export function HomeNoticeOverlay({ top, onHeight }: OverlayProps) {
  const { elevation, space } = useTokens();
  const visible = useNoticeVisible();
  // A view that has gone reports no layout, so the 0 has to come from here. It is also sent at the
  // first render when there is no notice.
  useEffect(() => {
    if (!visible) onHeight?.(0);
  }, [onHeight, visible]);
  // Returning after the effect is needed, as the effect has to run when nothing is drawn.
  if (!visible) return null;
  return (
    <View
      pointerEvents="box-none"
      onLayout={({ nativeEvent }) => onHeight?.(nativeEvent.layout.height)}
      style={[
        { position: 'absolute', top, left: 0, right: 0, zIndex: 3 },
        { paddingHorizontal: space.lg, paddingTop: space.sm },
      ]}
    >
      <Enter style={{ borderRadius: 14, boxShadow: elevation.raised }}>
        <WorkspaceNoticeSlot />
      </Enter>
    </View>
  );
}
