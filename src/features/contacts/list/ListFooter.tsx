/*
 * Draws what follows the last contact: the actions, the status of the contacts, the consent text
 * and the review of saved favorites. The caller decides which actions appear and what they do; the
 * status is read from the state here. Parts with nothing to say are left out.
 */
import { View } from 'react-native';
import { ControlGroup, T, useTokens } from '@/ui';
import { useVizezState } from '@/workspace';
import { SavedFavoritesReview } from '../favorites/SavedFavoritesReview';
import type { ListAction } from './listWording';

type Props = {
  actions: readonly ListAction[];
  onAction: (action: ListAction['id']) => void;
  consentText: string;
};

export function ListFooter({ actions, onAction, consentText }: Props) {
  const { space } = useTokens();
  const status = useVizezState((vizez) => vizez.contactsStatus);
  // The status is a polite live region, so a screen reader announces a change without breaking off
  // what it is saying.
  return (
    <View style={{ alignItems: 'center', gap: space.md, paddingTop: space.lg }}>
      {actions.length > 0 && (
        <ControlGroup
          layout="hug"
          centred
          actions={actions.map(({ id, title, enabled }) => ({
            key: id,
            label: title,
            secondary: true,
            disabled: !enabled,
            onPress: () => onAction(id),
          }))}
        />
      )}
      {status ? (
        <T variant="bodyMedium" align="center" role="status" aria-live="polite">
          {status}
        </T>
      ) : null}
      {consentText ? (
        <T variant="bodySmall" color="labelSecondary" align="center">
          {consentText}
        </T>
      ) : null}
      <SavedFavoritesReview />
    </View>
  );
}
