// No screen places this.

import { ScrollView, StyleSheet, View } from 'react-native';
import type { OwnerContactReplica } from '@/domain';
import { Pressable } from '@/platform/pressable';
import { firstWord } from '@/presentation';
import { Avatar, GlyphButton, T, useTokens } from '@/ui';

type Props = {
  /**
   * Drawn in the order given. The ids serve as keys, so no contact may stand in it twice.
   */
  favoriteContacts: readonly OwnerContactReplica[];
  /** The contacts tab shows the selected contact beside its list. */
  wide: boolean;
  /**
   * Used by the header's button, and by a tap on a person when `wide` is set.
   */
  navigate: (section: 'Contacts') => void;
  setSelectedContact: (contact: OwnerContactReplica) => void;
  /**
   * Called only when `wide` is false.
   */
  showContact: (contact: OwnerContactReplica) => void;
};

/**
 * With no favorites the header is still drawn, and its button still leads to the contacts.
 */
export function FavoritesStrip(props: Props) {
  const { favoriteContacts, wide, navigate, setSelectedContact, showContact } = props;
  const { colors } = useTokens();
  // The selection is set in both layouts. In a wide one, switching to the tab is then enough, as
  // the selected contact stands beside the list there; in a narrow one the contact has to be shown
  // by a call of its own.
  function open(contact: OwnerContactReplica) {
    setSelectedContact(contact);
    if (wide) navigate('Contacts');
    else showContact(contact);
  }
  return (
    <View>
      <View style={styles.header}>
        <T variant="titleSmall" weight="600" color="labelSecondary">
          Favorites
        </T>
        <GlyphButton
          label="Edit favorites"
          glyph="add"
          size={44}
          colors={{ content: colors.tintText }}
          onPress={() => navigate('Contacts')}
        />
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
      >
        <View style={styles.people}>
          {favoriteContacts.map((contact) => (
            <Pressable
              key={contact.id}
              role="button"
              aria-label={`Favorite ${contact.name}`}
              onPress={() => open(contact)}
              style={styles.person}
            >
              <Avatar name={contact.name} size={60} />
              <T variant="bodySmall" numberOfLines={1}>
                {firstWord(contact.name)}
              </T>
            </Pressable>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * `person` sets no width: a column is as wide as the 60-point avatar or the first name beneath it,
 * whichever is wider.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  people: { flexDirection: 'row', gap: 20 },
  person: { alignItems: 'center', gap: 6 },
});
