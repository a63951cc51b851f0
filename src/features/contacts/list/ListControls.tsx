/*
 * Puts the search pill and the filter chips over a backdrop that fades in once the list is
 * scrolled. The query lives in the workspace and is written back there, while the filter and the
 * scrolled state belong to the caller. The backdrop comes first among the children and so lies
 * behind the controls, and it takes no touches.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Filters, motionTokens, useReducedMotion, useTokens } from '@/ui';
import { scrolledBarStyle } from '@/ui/stacks';
import { useWorkspaceActions, useWorkspaceSelector, type DirectoryFilter } from '@/workspace';
import { AndroidWorkspaceSearch } from './AndroidWorkspaceSearch';

type Props = {
  filters: readonly DirectoryFilter[];
  filter: string;
  onFilter: (filter: string) => void;
  scrolled: boolean;
};

/** The search pill and the filter chips above the list. */
export function ListControls({ filters, filter, onFilter, scrolled }: Props) {
  const { space } = useTokens();
  // Taken untrimmed, unlike in the list: the field shows this value, and trimming would swallow a
  // space as it is typed between two words.
  const query = useWorkspaceSelector((workspace) => workspace.query);
  const { setQuery } = useWorkspaceActions();
  return (
    <View>
      <Backdrop shown={scrolled} />
      <AndroidWorkspaceSearch
        contactsToolbar
        lifted={scrolled}
        placeholder="Search contacts"
        value={query}
        onChange={setQuery}
      />
      <View style={{ paddingStart: space.lg, paddingVertical: space.xs }}>
        <Filters
          label="Filter contacts"
          value={filter}
          onChange={onFilter}
          options={filters.map(({ id, label }) => ({
            value: id,
            label,
            accessibilityLabel: id === 'all' ? 'All contacts' : undefined,
          }))}
        />
      </View>
    </View>
  );
}

/** Sets the controls off from the rows beneath. With no banner above, it takes in the status bar. */
function Backdrop({ shown }: { shown: boolean }) {
  const tokens = useTokens();
  const still = useReducedMotion();
  const { top: inset } = useSafeAreaInsets();
  const frame = useRef<View>(null);
  const [top, setTop] = useState(0);
  // Runs on layout and after every render. Setting the same `y` again changes nothing, so the
  // effect comes to rest once the position is steady.
  const measure = () => frame.current?.measureInWindow((_x, y) => setTop(y));
  // A banner that comes or goes moves the controls without laying them out anew.
  useEffect(measure);
  // With an inset of 24 and the controls at 24, the margin is -24 and the backdrop reaches the top
  // of the window. A banner of 40 above puts them at 64, the difference is 40 and the margin stays
  // 0. The tolerance of 1 absorbs rounding. `collapsable` is off so that a native view remains to
  // be measured.
  return (
    <View
      ref={frame}
      collapsable={false}
      onLayout={measure}
      style={{ position: 'absolute', inset: 0, pointerEvents: 'none' }}
    >
      <Animated.View
        style={{
          ...scrolledBarStyle(tokens, 'groupedBackground', true),
          flex: 1,
          marginTop: Math.abs(top - inset) <= 1 ? -inset : 0,
          opacity: shown ? 1 : 0,
          transitionProperty: 'opacity',
          transitionDuration: still ? 0 : motionTokens.duration.quick,
        }}
      />
    </View>
  );
}
