/*
 * Shows either the number picker with its compare sheet or the claim of one chosen number. The
 * choice hangs on reviewQuote from the selection that the parent passes in: picking a result sets
 * the selected quote, and going back sets it to null. The list and the compare sheet share one
 * picker state and one review function, so a number opens in the same way from both. The shared
 * search in the workspace outlives the switch between the two parts.
 */
import { StyleSheet, View } from 'react-native';
import { useAuthenticatedAccount } from '@/api';
import type { NumberDiscoveryResult } from '@/domain';
import { Pressable } from '@/platform/pressable';
import { track } from '@/telemetry';
import { Glyph, T, useTokens } from '@/ui';
import { useWorkspaceActions, useWorkspaceShallow } from '@/workspace';
import { ClaimAction } from '../claim/claimAction';
import { NumberClaimContent } from '../claim/NumberClaimContent';
import { useNumberClaim } from '../claim/useNumberClaim';
import { NumberPicker } from '../search/NumberPicker';
import { useRepeatSearch } from '../search/sharedSearch';
import { useNumberPicker } from '../search/useNumberPicker';
import { CompareSheet } from '../shortlist/CompareSheet';
import type { NumberSelection } from './useNumberSheetSelection';

/** The search, or in its place the one number that is under review. */
export function NumberDiscoveryPanel(selection: NumberSelection) {
  const { reviewQuote, setSelectedQuote } = selection;
  // The parts are separate components, so a review unmounts the picker. On the way back it starts
  // from the workspace's draft and results, not from its former local state.
  if (!reviewQuote) return <PickerPart {...selection} />;
  return <ClaimPart quote={reviewQuote} onBack={() => setSelectedQuote(null)} />;
}

function PickerPart({
  setSelectedQuote,
  shortlistExpanded,
  setShortlistExpanded,
}: NumberSelection) {
  const { account } = useAuthenticatedAccount();
  const { setFormError } = useWorkspaceActions();
  // The open flag also hides the compare sheet, even if the shortlist is still marked as expanded.
  const { open, mode, sheetScroll } = useWorkspaceShallow((workspace) => ({
    open: workspace.sheet === 'number',
    mode: workspace.numberDraft.mode,
    sheetScroll: workspace.sheetScroll,
  }));
  // Closing the sheet drops the search, which must not start again while the sheet slides away.
  const picker = useNumberPicker({ leaving: !open });

  // Clears the form error first, so that one from the search doesn't carry over into the claim.
  function review(quote: NumberDiscoveryResult) {
    setFormError(null);
    // Reports how the number was searched for, but neither the number nor its place.
    track('vizez_onboarding_step', { step: 'number_review_opened', search_mode: mode });
    setSelectedQuote(quote);
    // The claim takes the place of the list in the same sheet, which may be scrolled far down by
    // then.
    sheetScroll.current?.scrollTo({ y: 0, animated: true });
  }

  return (
    <>
      <NumberPicker surface="sheet" picker={picker} accountName={account.name} onReview={review} />
      <CompareSheet
        shown={open && shortlistExpanded}
        shortlist={picker.shortlist}
        results={picker.results}
        onClose={() => setShortlistExpanded(false)}
        onReview={review}
        onCheck={picker.checkNumber}
        onClear={picker.clearShortlist}
      />
    </>
  );
}

function ClaimPart({ quote, onBack }: { quote: NumberDiscoveryResult; onBack: () => void }) {
  const { colors } = useTokens();
  const claim = useNumberClaim(quote);
  const repeatSearch = useRepeatSearch();
  // Starts the search before going back, so that the picker that mounts next can find it running
  // instead of asking for it itself. The other exit, pickAnother, returns to the results as they
  // are.
  function searchAgain() {
    repeatSearch();
    onBack();
  }
  return (
    <View style={styles.claim}>
      <Pressable
        role="button"
        aria-label="Back to available numbers"
        onPress={onBack}
        style={styles.back}
      >
        <Glyph name="arrow_back" color={colors.tintText} />
        <T variant="labelLarge" color="tintText">
          Available numbers
        </T>
      </Pressable>
      <NumberClaimContent claim={claim} />
      <View style={styles.action}>
        <ClaimAction claim={claim} exits={{ searchAgain, pickAnother: onBack }} />
      </View>
    </View>
  );
}

/**
 * The claim grows to fill the sheet, and the automatic top margin pushes the action to its bottom
 * edge. With long content the action simply follows it, 16 further down besides the gap.
 */
const styles = StyleSheet.create({
  claim: { flexGrow: 1, gap: 8 },
  back: {
    minHeight: 48,
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  action: { marginTop: 'auto', paddingTop: 16 },
});
