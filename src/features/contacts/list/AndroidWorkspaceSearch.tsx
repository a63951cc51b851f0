/*
 * Draws the search pill in two forms: a text field when `onChange` is given, otherwise a button
 * that leads to the search route. The text is held by the caller; typing and the clear button both
 * go back through `onChange`. `contactsToolbar` chooses the layout: with it the pill has the tab's
 * toolbar height and drops the search glyph and the settings button.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { leavesKeyboard } from '@/platform/leavesKeyboard';
import { Pressable } from '@/platform/pressable';
import {
  Avatar,
  avatarSize,
  DynamicTextInput,
  Glyph,
  GlyphButton,
  T,
  useFontScale,
  useTheme,
  useTokens,
} from '@/ui';
import { useVizezState } from '@/workspace';
import { toolbarHeight } from '../tab/toolbarHeight';
import { LARGE_TYPE } from './ContactRow';

/**
 * `value` has an effect only together with `onChange`; without a handler neither the field nor the
 * clear button is drawn.
 */
type Props = {
  placeholder: string;
  value?: string;
  /** Without it the pill only leads to the search. */
  onChange?: (value: string) => void;
  /** Leaves its start empty, for the tab's "Home" button. */
  contactsToolbar?: boolean;
  /** It lies on the backdrop of a scrolled list, which in the light has the pill's own colour. */
  lifted?: boolean;
};

export function AndroidWorkspaceSearch({
  placeholder,
  value,
  onChange,
  contactsToolbar,
  lifted,
}: Props) {
  const { c } = useTheme();
  const { material, scheme, type } = useTokens();
  const fontScale = useFontScale();
  // Outside the toolbar the height is 56 until the type outgrows it: a scale of 1 gives max(56,
  // 48) = 56, a scale of 1.5 gives 60.
  const minHeight = contactsToolbar ? toolbarHeight(fontScale) : Math.max(56, 24 * fontScale + 24);
  // The field is keyed by the font scale, so a change of scale mounts it anew; the text survives
  // because it comes from `value`. From `LARGE_TYPE` on, the toolbar shows the shorter "Search" as
  // its placeholder, while the spoken label keeps the full wording.
  return (
    <View
      style={[
        styles.pill,
        contactsToolbar ? styles.toolbar : styles.home,
        {
          backgroundColor:
            lifted && scheme === 'light' ? material.surfaceContainerHighest : c.raised,
        },
      ]}
    >
      {!contactsToolbar && <Glyph name="search" color={c.muted} />}
      {onChange ? (
        <DynamicTextInput
          key={fontScale}
          aria-label={placeholder}
          placeholder={contactsToolbar && fontScale >= LARGE_TYPE ? 'Search' : placeholder}
          placeholderTextColor={c.muted}
          selectionColor={c.blue}
          value={value ?? ''}
          onChangeText={onChange}
          autoCorrect={false}
          enterKeyHint="search"
          style={[type.bodyLarge, styles.entry, { minHeight, color: c.text }]}
        />
      ) : (
        <Pressable
          role="button"
          aria-label={placeholder}
          onPress={() => router.navigate('/search')}
          style={[styles.entry, { minHeight, justifyContent: 'center' }]}
        >
          <T color="labelSecondary">{placeholder}</T>
        </Pressable>
      )}
      {value && onChange ? (
        <View {...leavesKeyboard}>
          <GlyphButton
            label="Clear search"
            glyph="close"
            glyphSize={20}
            colors={{ content: c.muted }}
            onPress={() => onChange('')}
          />
        </View>
      ) : null}
      {!contactsToolbar && <MyCardButton />}
    </View>
  );
}

/**
 * The avatar alone doesn't tell where the button leads, so the label says it. The touch area is
 * the 48 by 48 of `myCard`, whatever the size of the avatar.
 */
function MyCardButton() {
  const name = useVizezState((vizez) => vizez.account.name);
  return (
    <Pressable
      role="button"
      aria-label="My Card and Settings"
      onPress={() => router.push('/settings')}
      style={styles.myCard}
    >
      <Avatar name={name} size={avatarSize.toolbar} />
    </Pressable>
  );
}

/**
 * The radius of 28 is half the minimum height, which makes the ends of a 56-high pill fully round.
 * The toolbar's start padding of 52 is the room kept for the "Home" button, and `entry` takes the
 * width that the glyph and buttons leave.
 */
const styles = StyleSheet.create({
  pill: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 16,
    paddingEnd: 4,
    borderRadius: 28,
  },
  toolbar: { marginTop: 4, paddingStart: 52 },
  home: { marginTop: 8, paddingStart: 16, gap: 12 },
  entry: { flex: 1, minWidth: 0, paddingVertical: 0, paddingHorizontal: 4 },
  myCard: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
