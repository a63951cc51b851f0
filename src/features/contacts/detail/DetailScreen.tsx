/*
 * Shows one contact as a page of the stack, chosen by the route's id. useOpenContact turns that id
 * into a contact; when there is none, the page shows a skeleton while the workspace loads and a
 * notice after that. While it has focus, the page also makes its contact the workspace's selected
 * one.
 */
import { Stack, useFocusEffect } from 'expo-router';
import { useCallback, useMemo } from 'react';
import { View } from 'react-native';
import { NativeContentInset } from '@/features/sections';
import { useRouteTexts } from '@/platform/routeTexts';
import { EmptyState, Skeleton, SkeletonBlock, useTokens } from '@/ui';
import { neverRead, useVizezState, useWorkspaceActions, useWorkspaceSelector } from '@/workspace';
import { useContactsSplit } from '../tab/contactsSplit';
import { AndroidContactDetail } from './AndroidContactDetail';
import { heroAvatarSize } from './Hero';
import { useOpenContact } from './useOpenContact';

type OpenedFrom = { id: string; lineId?: string };

/** One contact. `lineId` is the line that the owner came from. */
export function DetailScreen() {
  const { id, lineId } = useRouteTexts<OpenedFrom>();
  // The key mounts a fresh page when the contact or the line changes, so no state passes from one
  // to the next. An id of "a" without a line gives "a:".
  return <ContactPage key={`${id}:${lineId ?? ''}`} id={id} lineId={lineId} />;
}

function ContactPage({ id, lineId }: OpenedFrom) {
  const loading = useVizezState((vizez) => vizez.loading || neverRead(vizez));
  const contact = useOpenContact(id);

  // Two missing contacts compare as equal, so this is also true when nothing is open and nothing
  // is selected.
  const isSelected = useWorkspaceSelector(
    ({ selectedContact }) => selectedContact?.id === contact?.id,
  );
  const { setSelectedContact } = useWorkspaceActions();
  useFocusEffect(
    useCallback(() => {
      // The effect runs on focus, and again while focused if one of its dependencies changes.
      // Without useCallback it would run after every render. A missing contact leaves the earlier
      // selection as it is.
      if (contact && !isSelected) setSelectedContact(contact);
    }, [contact, isSelected, setSelectedContact]),
  );

  const { split } = useContactsSplit();
  const isGone = !contact;
  // Spreading false adds no key, so outside the split layout and with a contact present only the
  // title is set here. An explicit undefined is different: it overrides what was set before.
  const options = useMemo(
    () => ({
      title: '',
      ...(split && { headerBackVisible: false, headerLeft: undefined }),
      // The stack would keep the actions of a contact that is no longer there.
      ...(isGone && { headerRight: undefined }),
    }),
    [isGone, split],
  );

  return (
    <NativeContentInset>
      <Stack.Screen options={options} />
      {contact && <AndroidContactDetail contactId={contact.id} originatingLineId={lineId} />}
      {isGone && loading && <ContactSkeleton />}
      {isGone && !loading && (
        <EmptyState glyph="person" title="This contact is no longer available." />
      )}
    </NativeContentInset>
  );
}

/**
 * Stands in for the avatar, the name, the three actions and a first section. The avatar block
 * shares heroAvatarSize with the real one, so the two sizes can't drift apart.
 */
function ContactSkeleton() {
  const { radius, space } = useTokens();
  return (
    <Skeleton label="Loading contact">
      <View
        style={{ alignItems: 'center', gap: space.xl, padding: space.lg, paddingTop: space.sm }}
      >
        <SkeletonBlock width={heroAvatarSize} height={heroAvatarSize} radius={radius.avatar} />
        <SkeletonBlock width="48%" height={26} />
        <View style={{ flexDirection: 'row', width: '100%', gap: space.sm }}>
          {['call', 'message', 'ask'].map((action) => (
            <View key={action} style={{ flex: 1 }}>
              <SkeletonBlock width="100%" height={56} radius={radius.card} />
            </View>
          ))}
        </View>
        <SkeletonBlock width="100%" height={156} radius={radius.cell} />
      </View>
    </Skeleton>
  );
}
