// Only `AssistantComposerSheet` uses this, which no screen opens.

import { useRef } from 'react';
import { View } from 'react-native';
import { formatVizezNumber, type CallingCountry } from '@/domain';
import { Pressable } from '@/platform/pressable';
import {
  Footnote,
  Glyph,
  MenuView,
  T,
  useFontScale,
  useTokens,
  useWindowAtLeast,
  type MenuViewHandle,
} from '@/ui';
import { callingCountries, useComposeDrafts, useWorkspaceDialDraft } from '@/workspace';
import { destinationCountryLabel } from '../countries/dialingCountries';

/** In which country the typed number is read, and what that makes of it. */
export function DestinationInterpretation({ compact = false }: { compact?: boolean }) {
  // `dialCountry` is the code as text, and `dialCountryOption` is the country found for it, which
  // may be missing. In that case the full layout asks for a two-letter code instead of naming a
  // calling code.
  const {
    dialCountry,
    dialCountryOption: country,
    interpretedDestination,
  } = useWorkspaceDialDraft();
  const { number, error } = interpretedDestination;
  // Read on a line of its own because it is a hook: placed after the `&&` below, it would be
  // skipped whenever the text is large, and React needs the same hooks on every render.
  const wide = useWindowAtLeast(480);
  // Both conditions must hold for one row. A 600 wide window at font scale 1 gets a row; at scale
  // 1.4 the parts are stacked again, since the larger text needs the width.
  const inRow = useFontScale() < 1.4 && wide;
  return (
    <View style={[{ gap: 8 }, inRow && { flexDirection: 'row', alignItems: 'center' }]}>
      {!compact && <Footnote>Dialing country</Footnote>}
      <DestinationCountryPicker
        countries={callingCountries()}
        value={dialCountry}
        onChange={useComposeDrafts().setDialCountry}
      />
      {!compact && (
        <Footnote>
          {country
            ? `National numbers use ${country.code} (${country.callingCode})`
            : 'Enter a two-letter country code'}
        </Footnote>
      )}
      {error && (
        <Footnote role="alert" color="destructive">
          {error}
        </Footnote>
      )}
      {number !== '' && <Footnote>{`Number to call: ${formatVizezNumber(number)}`}</Footnote>}
    </View>
  );
}

type PickerProps = {
  countries: readonly CallingCountry[];
  value: string;
  onChange(code: string): void;
};

/**
 * Keeps no choice of its own: the pick goes out through `onChange`, and the label changes once the
 * new `value` comes back in.
 */
function DestinationCountryPicker({ countries, value, onChange }: PickerProps) {
  const { colors, touchTarget } = useTokens();
  // Lets the button open the menu itself, so that a press with an assistive tool takes the same
  // way as a touch.
  const menu = useRef<MenuViewHandle>(null);
  // The country code serves as the action's id. The menu hands that id back as
  // `nativeEvent.event`, which is why it can go to `onChange` unchanged.
  const actions = countries.map((country) => ({
    id: country.code,
    title: destinationCountryLabel(country),
    state: country.code === value ? ('on' as const) : undefined,
  }));
  // Undefined when `value` is empty or matches no listed country. The button then says "Choose
  // country", and its spoken label changes too.
  const label = actions.find(({ id }) => id === value)?.title;
  return (
    <MenuView
      ref={menu}
      actions={actions}
      onPressAction={({ nativeEvent }) => onChange(nativeEvent.event)}
    >
      <Pressable
        role="button"
        aria-label={label ? `Dialing country ${label}` : 'Choose dialing country'}
        onPress={() => menu.current?.show()}
        style={{ minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: 8 }}
      >
        <Glyph name="public" size={20} color={colors.labelSecondary} />
        <T variant="bodyLarge">{label ?? 'Choose country'}</T>
        <Glyph name="keyboard_arrow_down" size={20} color={colors.labelSecondary} />
      </Pressable>
    </MenuView>
  );
}
