/*
 * Lays out the review of a quoted number: the hero, then either a warning or the naming step with
 * its notes. A quote that rules itself out gets the warning and no name to choose, while a passing
 * obstacle, such as a lost connection, leaves the naming step in place and is told in the notes.
 */
import { View } from 'react-native';
import { Glyph, T, useBroughtIntoView, useTokens } from '@/ui';
import { Note } from '../search/Note';
import { ClaimHero } from './ClaimHero';
import { NameChoice } from './NameChoice';
import type { NumberClaim } from './useNumberClaim';

type NumberClaimContentProps = {
  claim: NumberClaim;
  /** "apart": the caller places `ClaimNotes` itself. */
  notes?: 'inline' | 'apart';
};

export function NumberClaimContent({ claim, notes = 'inline' }: NumberClaimContentProps) {
  const { space } = useTokens();
  // The card shows `blocked`, the first obstacle, so an unorderable quote that has also expired
  // tells of the expiry. `NameChoice` is keyed by the number, so that an opened "Other…" field
  // doesn't carry over to the next quote.
  const { unorderable, blocked } = claim.confirmation;
  return (
    <View style={{ gap: space.xl }}>
      <ClaimHero claim={claim} />
      {unorderable && blocked && <WarningCard>{blocked}</WarningCard>}
      {!unorderable && <NameChoice key={claim.quote.number} claim={claim} />}
      {!unorderable && notes === 'inline' && <ClaimNotes claim={claim} />}
    </View>
  );
}

/**
 * Leaves out the error when it is the same sentence as the obstacle, which would otherwise stand
 * there twice.
 */
export function ClaimNotes({ claim }: { claim: NumberClaim }) {
  const { space } = useTokens();
  const { blocked } = claim.confirmation;
  return (
    <View style={{ gap: space.sm }}>
      <Note warning text={blocked} />
      {claim.error !== blocked && <Note warning text={claim.error} />}
      <Note text={claim.shortlistNote} />
      <Note text="Free during beta: no card or usage bill." />
    </View>
  );
}

function WarningCard({ children }: { children: string }) {
  const { colors, radius, space } = useTokens();
  return (
    <View
      ref={useBroughtIntoView<View>(children)}
      accessible
      role="alert"
      aria-live="assertive"
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.md,
        padding: space.lg,
        borderRadius: radius.cell,
        backgroundColor: colors.warningSoft,
      }}
    >
      <Glyph name="error" filled color={colors.warning} />
      <T variant="bodyMedium" color="warning" style={{ flex: 1 }}>
        {children}
      </T>
    </View>
  );
}
