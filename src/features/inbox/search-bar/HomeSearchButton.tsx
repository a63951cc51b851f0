/*
 * Draws Home's search pill, which looks like a field but is a button that opens the search screen.
 * At its end stand the owner's avatar, leading to the settings, and before it a warning when the
 * workspace status calls for one. Pressing the warning shows its message in a snackbar. The pill's
 * tint follows `lift` through an animated value, so scrolling needs no new render.
 */
import { router } from 'expo-router';
import { memo } from 'react';
import type { DerivedValue } from 'react-native-reanimated';
import { LiveView } from '@/platform/liveView';
import { Pressable } from '@/platform/pressable';
import { Glyph, RoundButton, showSnackbar, T, useTokens } from '@/ui';
import { syncStatusTexts, type WorkspaceSyncStatus } from '@/workspace';
import { OwnerAvatar, SearchPill, Wash } from './SearchPill';

/**
 * A status mapped to undefined shows no warning, so refreshing stays silent. The message serves as
 * both the button's label and the snackbar's text.
 */
const troubles = {
  offline: { glyph: 'wifi_off', message: syncStatusTexts.offline },
  'storage-error': { glyph: 'error', message: syncStatusTexts['storage-error'] },
  refreshing: undefined,
} as const;

type Props = {
  /** From 0 to 1 as the list passes beneath. */
  lift?: DerivedValue<number>;
  status?: WorkspaceSyncStatus;
};

export const HomeSearchButton = memo(function HomeSearchButton({ lift, status }: Props) {
  const { colors, material, radius, ripple, space } = useTokens();
  // Undefined for a missing status as well as for one without trouble.
  const trouble = status && troubles[status];
  // The wash comes first among the pill's children, so that it is painted beneath the glyphs and
  // texts. It takes no touches itself.
  return (
    <SearchPill>
      {lift && <Wash color={material.surfaceContainerHighest} share={lift} />}
      <Pressable
        role="button"
        aria-label="Search conversations"
        accessibilityHint="Searches people, calls and messages"
        onPress={() => router.navigate('/search')}
        android_ripple={{ color: ripple, foreground: true }}
        style={{
          flex: 1,
          alignSelf: 'stretch',
          flexDirection: 'row',
          alignItems: 'center',
          gap: space.md,
          paddingStart: space.lg,
          borderRadius: radius.capsule,
          overflow: 'hidden',
        }}
      >
        <Glyph name="search" color={colors.labelSecondary} />
        <T variant="bodyLarge" color="labelSecondary" numberOfLines={1}>
          Search
        </T>
      </Pressable>
      {trouble && (
        <LiveView aria-live="polite">
          <RoundButton
            label={trouble.message}
            onPress={() => showSnackbar({ message: trouble.message })}
          >
            <Glyph name={trouble.glyph} size={22} color={colors.labelSecondary} />
          </RoundButton>
        </LiveView>
      )}
      <RoundButton label="My Card and Settings" onPress={() => router.push('/settings')}>
        <OwnerAvatar />
      </RoundButton>
    </SearchPill>
  );
});
