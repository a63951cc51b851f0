/*
 * Draws the shortlist bar under a hairline, with room left for the bottom inset. The shortlist
 * itself is read from the workspace's draft, while a press on compare goes back through the
 * selection that was passed in.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardCrowds } from '@/platform/keyboardCrowds';
import { Foot, useReadableWidth, useTokens } from '@/ui';
import { useWorkspaceSelector } from '@/workspace';
import { ShortlistBar } from '../shortlist/ShortlistBar';
import type { NumberSelection } from './useNumberSheetSelection';

type DockProps = { expanded: boolean; selection: NumberSelection };

/** Keeps the shortlist in sight beneath the numbers to choose from. */
export function NumberShortlistDock({ expanded, selection }: DockProps) {
  const { colors, space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const shortlist = useWorkspaceSelector(({ numberDraft }) => numberDraft.shortlist);
  const maxWidth = useReadableWidth();
  const crowded = useKeyboardCrowds();
  // The hooks all run above this return, so their order is the same whether or not the dock is
  // drawn. It gives way to the open compare sheet as well as to a crowding keyboard.
  if (expanded || crowded) return null;
  return (
    <View
      style={{
        paddingHorizontal: space.lg,
        paddingTop: space.md,
        paddingBottom: bottom + space.md,
        borderTopWidth: StyleSheet.hairlineWidth,
        borderTopColor: colors.separator,
      }}
    >
      <Foot />
      <View style={{ width: '100%', maxWidth, alignSelf: 'center' }}>
        <ShortlistBar
          shortlist={shortlist}
          onCompare={() => selection.setShortlistExpanded(true)}
        />
      </View>
    </View>
  );
}
