/*
 * Shows the calling countries in a bottom sheet, with the current one pinned above a scrolling
 * list of the rest. A press reports the code at once and then starts the closing, while the parent
 * hears `onClose` only after the sheet has left the screen. The parent should therefore keep this
 * mounted until `onClose`, or the exit is cut short. The pinned row and the list share one row
 * component, whose fixed height the list's layout sums rely on.
 */
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Pressable } from '@/platform/pressable';
import {
  Glyph,
  MenuDivider,
  ModalBottomSheet,
  SheetList,
  T,
  useSheetExit,
  useTokens,
  type SheetHandle,
} from '@/ui';
import { dialingCountries, type DialingCountry } from './dialingCountries';

/**
 * Used by the row style, by `getItemLayout` and by the height of the list. The three must agree,
 * or the list scrolls to wrong offsets and cuts rows.
 */
const ROW_HEIGHT = 56;
const SHARE_OF_WINDOW = 0.55;

type DialCountrySheetProps = { country: string; onChoose(code: string): void; onClose(): void };

/** Picks the country in which a national number is read. `onClose` comes once the sheet is gone. */
export function DialCountrySheet({ country, onChoose, onClose }: DialCountrySheetProps) {
  const window = useWindowDimensions();
  const { left, right, bottom } = useSafeAreaInsets();
  const sheet = useRef<SheetHandle>(null);
  // Says that the sheet is wanted, whereas `onScreen` says that it is still to be seen. A choice
  // and a dismissal both set this to false and leave the rest to the exit.
  const [shown, setShown] = useState(true);
  const onScreen = useSheetExit(shown, sheet);
  // An effect event calls the newest `onClose` without being a dependency, so a parent that passes
  // a new function on each render doesn't run the effect again.
  const gone = useEffectEvent(onClose);
  useEffect(() => {
    if (!onScreen) gone();
  }, [onScreen]);

  // Undefined for a code that isn't listed. No row is pinned then, and the list below holds all
  // countries.
  const current = dialingCountries().find(({ code }) => code === country);
  // Comparing by identity works because `dialingCountries` keeps its array and gives the same row
  // objects every time. For the same reason the memo holds until another country is current.
  const others = useMemo(() => dialingCountries().filter((row) => row !== current), [current]);
  // In a window 800 high the share is 440, so 200 rows scroll within 440. With 5 rows, 5 × 56 =
  // 280 is smaller and the list is just as high as its content.
  const height = Math.min(Math.round(window.height * SHARE_OF_WINDOW), others.length * ROW_HEIGHT);

  function choose(code: string) {
    onChoose(code);
    setShown(false);
  }

  return (
    <ModalBottomSheet ref={sheet} onDismiss={() => setShown(false)}>
      <View
        role="radiogroup"
        aria-label="Dialing country"
        style={{
          width: Math.min(window.width - left - right, 640),
          paddingBottom: bottom,
          flexShrink: 1,
        }}
      >
        <T variant="titleLarge" role="heading" style={styles.heading}>
          Dialing country
        </T>
        {current && (
          <>
            <CountryRow country={current} selected onChoose={choose} />
            <MenuDivider />
          </>
        )}
        <SheetList
          data={others}
          keyExtractor={({ code }) => code}
          renderItem={({ item }) => <CountryRow country={item} onChoose={choose} />}
          getItemLayout={(_, index) => ({ index, length: ROW_HEIGHT, offset: index * ROW_HEIGHT })}
          style={{ height, flexGrow: 0 }}
        />
      </View>
    </ModalBottomSheet>
  );
}

type CountryRowProps = {
  country: DialingCountry;
  selected?: boolean;
  onChoose(code: string): void;
};

function CountryRow({ country, selected = false, onChoose }: CountryRowProps) {
  const { material, ripple } = useTokens();
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      onPress={() => onChoose(country.code)}
      android_ripple={{ color: ripple }}
      style={styles.row}
    >
      <T variant="bodyLarge" numberOfLines={1} style={{ flex: 1 }}>
        {country.label}
      </T>
      {selected && <Glyph name="check" size={24} color={material.primary} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  heading: { paddingHorizontal: 24, paddingBottom: 8 },
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 24,
  },
});
