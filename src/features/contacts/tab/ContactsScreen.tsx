/*
 * Draws the contacts route, which is either the list or a placeholder, depending on the split
 * context. The route alone sets the stack's header options. `ContactsBody` is exported apart from
 * it, so that a pane can draw the same frame, "Home" button and list without touching the header.
 */
import { router, Stack } from 'expo-router';
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { ContactsFrame, manageNumbersHeaderRight, useSectionOptions } from '@/features/sections';
import { IconButton, T, useFontScale, useTokens } from '@/ui';
import { AndroidContacts } from '../list/AndroidContacts';
import { useContactsSplit } from './contactsSplit';
import { toolbarHeight } from './toolbarHeight';

export function ContactsScreen() {
  // False where no provider sets the context, so the list is what the route shows by default.
  const { managed } = useContactsSplit();
  const options = useSectionOptions({
    title: 'Contacts',
    headerShown: false,
    headerTransparent: false,
    headerRight: manageNumbersHeaderRight,
  });
  return (
    <>
      <Stack.Screen options={options} />
      {managed ? <NoContactSelected /> : <ContactsBody />}
    </>
  );
}

export function ContactsBody() {
  return (
    <ContactsFrame>
      <AndroidContactsChrome>
        <AndroidContacts />
      </AndroidContactsChrome>
    </ContactsFrame>
  );
}

/** Lays "Home" over the empty start of the search field, whoever draws that. */
function AndroidContactsChrome({ children }: PropsWithChildren) {
  // "Home" comes before the children and would be painted beneath them, hence its zIndex. Its
  // absolute position takes no room from the list. The band follows the font scale: 56 high at
  // scale 1, as 24 + 32, and 80 at scale 2.
  const { colors, space } = useTokens();
  return (
    <View style={{ flex: 1, backgroundColor: colors.groupedBackground }}>
      <View
        style={{
          position: 'absolute',
          zIndex: 1,
          top: space.xs,
          start: space.lg + space.xs,
          height: toolbarHeight(useFontScale()),
          justifyContent: 'center',
        }}
      >
        <IconButton label="Home" icon="chevron-back" onPress={() => router.navigate('/inbox')} />
      </View>
      {children}
    </View>
  );
}

/**
 * Takes the place of the list in its route, and only gives a hint: it has nothing to press.
 */
function NoContactSelected() {
  const { space } = useTokens();
  return (
    <View style={{ flex: 1, justifyContent: 'center', gap: space.sm, padding: space.xxl }}>
      <T variant="titleLarge" align="center" role="heading">
        Select a contact
      </T>
      <T color="labelSecondary" align="center">
        Choose someone in Contacts to see their numbers and details.
      </T>
    </View>
  );
}
