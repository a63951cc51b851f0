/*
 * Matches the favorite ids kept from before against the present contacts and offers to restore
 * those it finds. The hook does the matching and wraps the restore; the card shows the names for
 * review, and the failure view adds an alert with a retry. Restoring waits until the favorites are
 * `ready`.
 */
import { useMemo } from 'react';
import { View } from 'react-native';
import { Button, StandingAlert, T, useTokens } from '@/ui';
import { useVizezState, useWorkspaceSelector } from '@/workspace';

/** The contacts that were favorites in the app's previous version. */
export function useSavedFavoriteReview() {
  const favorites = useWorkspaceSelector((workspace) => workspace.favoritesState);
  const all = useVizezState((vizez) => vizez.contacts);
  const { legacyIds, error, ready, retry } = favorites;
  // The result follows the order of `all`, not of the saved ids. An id without a present contact
  // drops out, so `restore` never passes it on.
  const contacts = useMemo(() => {
    const ids = new Set(legacyIds);
    return ids.size > 0 ? all.filter(({ id }) => ids.has(id)) : [];
  }, [all, legacyIds]);
  // A failure shows through `error`.
  const restore = () => void favorites.restore(contacts.map(({ id }) => id)).catch(() => {});
  return { contacts, restore, error, ready, retry };
}

export function SavedFavoritesReview() {
  const { contacts, restore, error, ready, retry } = useSavedFavoriteReview();
  const { colors, radius, space } = useTokens();
  // An error keeps the card up even with no contacts found, since the retry button would otherwise
  // be out of reach.
  if (contacts.length === 0 && !error) return null;
  const names = contacts.map(({ name }) => name).join(', ');
  return (
    <View
      style={{
        width: '100%',
        alignItems: 'flex-start',
        gap: space.sm,
        padding: space.lg,
        borderRadius: radius.cell,
        backgroundColor: colors.cell,
      }}
    >
      {contacts.length > 0 && (
        <>
          <T variant="titleMedium">Saved favorites from your previous version</T>
          <T variant="bodyMedium" color="labelSecondary">
            {`Review these Personal contacts before restoring: ${names}. Other accounts and groups stay separate.`}
          </T>
          <Button secondary label="Restore these favorites" disabled={!ready} onPress={restore} />
        </>
      )}
      {error && <FavoritesFailure error={error} onRetry={retry} />}
    </View>
  );
}

/**
 * Returns a fragment without a frame, so the alert and the button are laid out by whatever holds
 * them, here with the card's gap.
 */
export function FavoritesFailure({ error, onRetry }: { error: string; onRetry: () => void }) {
  return (
    <>
      <StandingAlert variant="bodyMedium" color="destructive">
        {error}
      </StandingAlert>
      <Button secondary label="Retry loading favorites" onPress={onRetry} />
    </>
  );
}
