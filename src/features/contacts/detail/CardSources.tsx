/*
 * Tells where a contact's details come from, then offers a button for each linked source and for
 * each earlier separation. A press goes straight to the card's separateSource or allowLinking, and
 * nothing here waits for the result or keeps state, so the lists change only when the card does.
 */
import { joinPresent } from '@/presentation';
import { MaterialButton, T, useTokens } from '@/ui';
import { contactOrigin, sourceName } from '../card/cardWording';
import type { ContactCard } from '../card/useContactCard';
import { Footnote } from './tiles';

/** Where the contact comes from, and what the owner can say about who is who. */
export function CardSources({ card }: { card: ContactCard }) {
  const { provenance, note } = contactOrigin(card.contact);
  // May come out empty, and then no footnote is drawn at all.
  const origin = joinPresent([provenance, note], '. ');
  return (
    <>
      {origin ? <Footnote>{origin}</Footnote> : null}
      {card.linkedSources.map((source) => (
        <TextButton
          key={source.id}
          label={`Not the same person: ${sourceName(source)}`}
          onPress={() => void card.separateSource(source.id)}
        />
      ))}
      {card.separations.map((separation) => (
        <TextButton
          key={separation.separationId}
          label={`Allow linking again: ${separation.label}`}
          onPress={() => void card.allowLinking(separation)}
        />
      ))}
    </>
  );
}

/** The kit's button keeps to one line; these name whole sources, and may need several. */
export function TextButton({ label, onPress }: { label: string; onPress: () => void }) {
  const { colors, radius, space, touchTarget } = useTokens();
  // The height is a minimum, so the button can grow with its label. maxWidth and the label's
  // flexShrink work together: they hold a long source name to the width of the page, where it
  // wraps.
  return (
    <MaterialButton
      colors={{ content: colors.tintText }}
      minHeight={touchTarget}
      onPress={onPress}
      style={{
        alignSelf: 'flex-start',
        maxWidth: '100%',
        paddingHorizontal: space.lg,
        paddingVertical: space.sm,
        borderRadius: radius.card,
      }}
    >
      <T variant="labelLarge" color="tintText" style={{ flexShrink: 1 }}>
        {label}
      </T>
    </MaterialButton>
  );
}
