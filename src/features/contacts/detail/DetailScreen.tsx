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

/** One contact. `lineId` is the line that the owner came from. */
export function DetailScreen() {
  const { id, lineId } = useRouteTexts<{ id: string; lineId?: string }>();
  const contacts = useVizezState((vizez) => vizez.contacts);
  const loading = useVizezState((vizez) => vizez.loading || neverRead(vizez));
  const contact = useMemo(() => contacts.find((one) => one.id === id), [contacts, id]);

  const isSelected = useWorkspaceSelector(({ selectedContact }) => selectedContact?.id === id);
  const { setSelectedContact } = useWorkspaceActions();
  useFocusEffect(
    useCallback(() => {
      if (contact && !isSelected) setSelectedContact(contact);
    }, [contact, isSelected, setSelectedContact]),
  );

  const { split } = useContactsSplit();
  const isGone = !contact;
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
      {contact && (
        <AndroidContactDetail
          key={`${id}:${lineId ?? ''}`}
          contactId={id}
          originatingLineId={lineId}
        />
      )}
      {isGone && loading && <ContactSkeleton />}
      {isGone && !loading && (
        <EmptyState glyph="person" title="This contact is no longer available." />
      )}
    </NativeContentInset>
  );
}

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
