import { View } from 'react-native';
import { Enter, useTokens } from '@/ui';
import { useWorkspaceSelector } from '@/workspace';
import { WorkspaceNotice } from './WorkspaceNotice';

const useNoticeVisible = () => useWorkspaceSelector((workspace) => workspace.noticeVisible);

export function WorkspaceNoticeSlot() {
  return useNoticeVisible() ? <WorkspaceNotice /> : null;
}

/** Floats the notice over a list, which then doesn't move for it. */
export function HomeNoticeOverlay({ top }: { top: number }) {
  const { elevation, space } = useTokens();
  if (!useNoticeVisible()) return null;
  return (
    <View
      pointerEvents="box-none"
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
