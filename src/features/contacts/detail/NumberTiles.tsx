/*
 * Lists a contact's numbers, each as a tile whose menu can call, message or copy it. The choices
 * run the card's actions, and the card also decides which of them are enabled for a number.
 * Without numbers nothing is drawn.
 */
import { numberDescription } from '../card/cardWording';
import type { CardNumber } from '../card/contactCard';
import type { ContactCard } from '../card/useContactCard';
import { MenuTile, placeOf, SectionHeader, type Place } from './tiles';

export function NumberTiles({ card }: { card: ContactCard }) {
  const { numbers } = card.model;
  if (numbers.length === 0) return null;
  return (
    <>
      <SectionHeader title={numbers.length === 1 ? 'Vuvov' : 'Vuvov numbers'} />
      {numbers.map((entry, index) => (
        <NumberTile key={entry.key} card={card} entry={entry} {...placeOf(index, numbers.length)} />
      ))}
    </>
  );
}

function NumberTile({ card, entry, ...place }: Place & { card: ContactCard; entry: CardNumber }) {
  // A number without a lastLine gets no second line of text.
  const { number, display, lastLine } = entry;
  const { call, message, copy } = card.actions;
  return (
    <MenuTile
      {...place}
      anchor="title"
      title={display}
      supporting={lastLine && `Last call on ${lastLine.label}`}
      description={numberDescription(entry)}
      choices={[
        {
          key: 'call',
          label: card.callFrom,
          icon: 'call',
          enabled: card.calls(number),
          // Calling and messaging use number, while copying takes display, the text that the tile
          // shows.
          action: () => call(number),
        },
        {
          key: 'message',
          label: 'Message',
          icon: 'chat',
          enabled: card.canMessage && card.reaches(number),
          // Messaging needs the card to allow it at all and this number to be within reach;
          // calling asks about the number alone.
          action: () => message(number),
        },
        { key: 'copy', label: 'Copy', icon: 'content_copy', action: () => copy(display) },
      ]}
    />
  );
}
