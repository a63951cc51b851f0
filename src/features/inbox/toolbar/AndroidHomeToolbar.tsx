/*
 * Draws the floating toolbar at the bottom of Home, with an accessory above it that follows its
 * width. The toolbar is measured after layout, and that width sizes the accessory, whose height is
 * in turn reported to the parent. Both move together by a shared offset. The filter menu keeps
 * only its open state here, while the chosen filter belongs to the parent.
 */
import { memo, useState, type ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { haptics } from '@/platform/haptics';
import { homeFilters, type HomeFilter } from '@/presentation';
import {
  DropdownMenu,
  FloatingToolbar,
  Foot,
  GlyphButton,
  MenuCheck,
  MenuItem,
  useTokens,
  type GlyphButtonProps,
} from '@/ui';

export const homeToolbarHeight = 64;
export const homeToolbarMargin = 16;

type FilterChoice = { filter: HomeFilter; onFilter: (filter: HomeFilter) => void };

type Props = FilterChoice & {
  /** How far it is moved down. */
  offset: SharedValue<number>;
  /** Stands above the toolbar, as wide as it. */
  accessory: ReactNode;
  onAccessoryLayout: (height: number) => void;
  messageEnabled: boolean;
  /**
   * Without this callback the message button is left out; with it, messageEnabled decides whether
   * the button can be pressed.
   */
  onMessage?: () => void;
  onContacts: () => void;
  onAssistant: () => void;
  onKeypad: () => void;
};

export const AndroidHomeToolbar = memo(function AndroidHomeToolbar(props: Props) {
  const { offset, accessory, onAccessoryLayout, onMessage, filter, onFilter } = props;
  const { material, space } = useTokens();
  // The margin is added to the safe area, so an inset of 24 puts the toolbar 40 above the edge.
  const bottom = useSafeAreaInsets().bottom + homeToolbarMargin;
  const [width, setWidth] = useState<number>();
  // The offset is read inside the animated style, so the toolbar can slide without a React render.
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  // The wrappers take no touches themselves, so presses beside the toolbar reach what lies
  // beneath. Until a width is measured, or if it is 0, the accessory spans the full width. After
  // that it gets space.lg extra on each side for its own margins: with 16, a toolbar 300 wide
  // gives 332.
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[
        { position: 'absolute', left: 0, right: 0, bottom, alignItems: 'center', gap: space.sm },
        slide,
      ]}
    >
      <Foot raised={bottom} />
      <View
        pointerEvents="box-none"
        onLayout={({ nativeEvent }) => onAccessoryLayout(nativeEvent.layout.height)}
        // The banner brings its own margins.
        style={{ width: width ? width + 2 * space.lg : '100%' }}
      >
        {accessory}
      </View>
      <View
        pointerEvents="box-none"
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || undefined)}
      >
        <FloatingToolbar action={{ label: 'Keypad', glyph: 'dialpad', onPress: props.onKeypad }}>
          <ToolbarButton label="Contacts" glyph="group" filled onPress={props.onContacts} />
          {onMessage && (
            <ToolbarButton
              label="New message"
              glyph="chat"
              disabled={!props.messageEnabled}
              onPress={onMessage}
            />
          )}
          <FilterMenu filter={filter} onFilter={onFilter} />
          <GlyphButton
            label="Ask your assistant to call"
            glyph="graphic_eq"
            colors={{ container: material.tertiary, content: material.onTertiary }}
            onPress={props.onAssistant}
          />
        </FloatingToolbar>
      </View>
    </Animated.View>
  );
});

function ToolbarButton(button: GlyphButtonProps) {
  // The colors come after the spread, so they win over any passed in.
  return <GlyphButton {...button} colors={{ content: useTokens().material.onPrimaryContainer }} />;
}

function FilterMenu({ filter, onFilter }: FilterChoice) {
  const [open, setOpen] = useState(false);
  // The menu closes even when the current filter is chosen again, but then there is no haptic and
  // the parent is not called.
  function choose(chosen: HomeFilter) {
    setOpen(false);
    if (chosen === filter) return;
    haptics.select();
    onFilter(chosen);
  }
  // The button's label includes the current filter, so it can be heard without opening the menu.
  return (
    <DropdownMenu
      open={open}
      onDismiss={() => setOpen(false)}
      anchor={
        <ToolbarButton
          label={`Filter, ${filter}`}
          glyph="filter_list"
          onPress={() => setOpen(true)}
        />
      }
    >
      {homeFilters.map((one) => (
        <MenuItem
          key={one}
          label={one}
          trailing={one === filter && <MenuCheck />}
          onPress={() => choose(one)}
        />
      ))}
    </DropdownMenu>
  );
}
