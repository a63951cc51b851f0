/*
 * Draws a contact's page from the card that `useContactCard` builds, and nothing while there is no
 * such contact. The parts of the page get the same card, and the header's actions share one set of
 * switches made from it. A `Frame` decides where header and content go, so the same content can
 * stand in a screen of its own or inside something else.
 */
import { Stack } from 'expo-router';
import { useState, type ComponentType, type ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useReadableWidth, useTokens } from '@/ui';
import { useContactCard, type ContactCard } from '../card/useContactCard';
import { CardSources, TextButton } from './CardSources';
import { FollowUps } from './FollowUps';
import { HeaderActions } from './HeaderActions';
import { Actions, Hero } from './Hero';
import { LanguageSheet } from './LanguageSheet';
import { NumberTiles } from './NumberTiles';
import { RelationshipTiles } from './RelationshipTiles';
import { Footnote } from './tiles';
import { useCardSwitches } from './useCardSwitches';

export type CardFrameProps = { headerActions: ReactNode; children: ReactNode };

type Props = {
  contactId: string;
  originatingLineId?: string;
  /** What holds the card and places its header's actions; a screen's page when left out. */
  Frame?: ComponentType<CardFrameProps>;
};

export function AndroidContactDetail({ contactId, originatingLineId, Frame = CardPage }: Props) {
  const card = useContactCard(contactId, originatingLineId);
  // `ShownCard` is a component of its own because its hooks need an existing card; called here,
  // they would have to run without one too.
  return card ? <ShownCard card={card} Frame={Frame} /> : null;
}

function ShownCard({ card, Frame }: { card: ContactCard; Frame: ComponentType<CardFrameProps> }) {
  const switches = useCardSwitches(card);
  // The sheet is opened from the header's actions but drawn beside the frame, so its state is kept
  // above both.
  const [choosingLanguage, setChoosingLanguage] = useState(false);
  // These concern loading the favourites, not the contact, so the rest of the card stays in place
  // and the retry is added at its end.
  const { error, retry } = card.favourite;
  const onLanguage = () => setChoosingLanguage(true);
  return (
    <>
      <Frame
        headerActions={<HeaderActions card={card} switches={switches} onLanguage={onLanguage} />}
      >
        <View style={{ gap: 2 }}>
          <Hero card={card} />
          {card.model.numbers.length > 0 && <Actions card={card} />}
          <FollowUps card={card} />
          <RelationshipTiles card={card} />
          <NumberTiles card={card} />
          <CardSources card={card} />
          {error && <Footnote>{error}</Footnote>}
          {error && <TextButton label="Retry loading favorites" onPress={retry} />}
        </View>
      </Frame>
      <LanguageSheet
        card={card}
        shown={choosingLanguage}
        onClose={() => setChoosingLanguage(false)}
      />
    </>
  );
}

function CardPage({ headerActions, children }: CardFrameProps) {
  const { space } = useTokens();
  // The bottom inset is added to the padding, so the last tile can be scrolled clear of the
  // system's bar.
  const { bottom } = useSafeAreaInsets();
  const maxWidth = useReadableWidth();
  return (
    <>
      <Stack.Screen options={{ headerRight: () => headerActions }} />
      <ScrollView
        // As high as its content, it would squeeze the card of a call above it.
        style={{ flex: 1 }}
        contentContainerStyle={{
          width: '100%',
          maxWidth,
          alignSelf: 'center',
          paddingHorizontal: space.lg,
          paddingBottom: bottom + space.xxl,
        }}
      >
        {children}
      </ScrollView>
    </>
  );
}
