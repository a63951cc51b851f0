/*
 * Stacks the middle of the call: what is pinned, the body chosen by `kind`, the footer and the
 * notices. `kind` comes from the caller and sets both the height rule and what `CallBody` draws.
 * The footer is made and measured here, then goes either into the recent turns or beneath any
 * other body, never both. `ui.expanded` is the state behind the way to the whole transcript and
 * back to the summary.
 */
import { useState, type ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { latestTurns, rightNow } from '@/presentation';
import { useLatestHandler } from '@/state';
import { Enter, Glyph, T, useFontScale, useTokens } from '@/ui';
import { restOfScroller, row, yielding } from '../boxes';
import { CallKeypad } from '../controls/CallKeypad';
import { awaitsOwner } from '../model/callView';
import { isRequestStage, type CallBodyKind } from '../model/surfaceKinds';
import { useHeight } from '../recent/measuring';
import { PinnedSoFar } from '../recent/PinnedSoFar';
import { RecentTurns } from '../recent/RecentTurns';
import { RightNowCard } from '../recent/RightNowCard';
import { RightNowFit } from '../recent/RightNowFit';
import { ReadOut } from '../transcript/readOut';
import { TranscriptTurns } from '../transcript/TranscriptTurns';
import { bodyFooter } from './BodyFooter';
import { CallNotices } from './CallNotices';
import type { SurfaceProps } from './surfaceProps';

type BodyProps = SurfaceProps & { kind: CallBodyKind };

const RECENT_TURNS = 4;

/** However little room is left, it holds the way to the whole transcript. */
const fitted = { ...restOfScroller, minHeight: 24 };

/**
 * How each body shares the column's height. The keypad takes spare room but never shrinks, as its
 * keys must stay usable. Where everything scrolls together, only the keypad and the recent turns
 * keep their entry.
 */
const heights: Record<CallBodyKind, ViewStyle> = {
  none: {},
  keypad: { flexGrow: 1, flexShrink: 0 },
  turns: yielding,
  latest: yielding,
  recent: fitted,
  summary: fitted,
};

/** Stands in the call's column without a box of its own, so that a notice can take room from the facts. */
export function CallBodySection(props: BodyProps) {
  const { view, ui, layout, kind } = props;
  // Remembers the kind at mount, so the first body stands there without an entrance. A later kind
  // has another `key`, is mounted afresh and animates; going back to the first one does not.
  const [firstKind] = useState(kind);
  // In these two cases the caller has already put the section in a scrolling column, so the
  // notices get no scroller of their own inside it.
  const scrollsAsOne = layout.constrained || kind === 'none';
  const { space } = useTokens();
  // The height is known only after layout, and a change draws the section again with the new
  // minimum and `afterHeight`.
  const [footerHeight, onFooterLayout] = useHeight();
  const texts = layout.hidesNotes ? undefined : bodyFooter(view, ui.keypad);
  const footer = texts && (
    <View onLayout={onFooterLayout} style={{ gap: space.sm }}>
      {texts}
    </View>
  );
  // The last turns fit themselves to what is left, but the footer beneath them is never cut.
  const least = fitted.minHeight * useFontScale() + space.sm + footerHeight;
  // Needed only where the column scrolls and the recent turns carry the footer. At font scale 1.5
  // with a footer 40 high, the minimum is 24 × 1.5 + 40 = 76, plus one small space.
  const holdsFooter = layout.constrained && kind === 'recent' && footer && { minHeight: least };
  return (
    <>
      {view.stage === 'live' && view.pinned && !layout.hidesNotes && (
        <PinnedSoFar {...view.pinned} />
      )}
      {ui.expanded && <SummaryButton onPress={() => ui.setExpanded(false)} />}
      {kind !== 'none' && (
        <Enter
          key={kind}
          animate={kind !== firstKind}
          style={[
            (!scrollsAsOne || kind === 'keypad' || kind === 'recent') && heights[kind],
            holdsFooter,
          ]}
        >
          <ReadOut value={awaitsOwner(view)}>
            <CallBody {...props} footer={footer} footerHeight={footerHeight} />
          </ReadOut>
        </Enter>
      )}
      {kind !== 'recent' && footer}
      <CallNotices {...props} scrolls={!scrollsAsOne} />
    </>
  );
}

type CallBodyProps = BodyProps & { footer: ReactNode; footerHeight: number };

/**
 * Draws the one body for `kind`. Bodies that can scroll do so only when the layout is not
 * constrained, since a constrained one scrolls as a whole. 'none' never gets here, as the section
 * leaves the body out.
 */
function CallBody({ view, ui, layout, kind, footer, footerHeight }: CallBodyProps) {
  const { constrained } = layout;
  const { stage, turns } = view;
  const showAll = useLatestHandler(() => ui.setExpanded(true));
  const hideKeypad = useLatestHandler(ui.hideKeypad);
  switch (kind) {
    case 'keypad':
      return (
        <CallKeypad
          low={constrained}
          presses={ui.digits.presses}
          failure={ui.digits.failure}
          press={ui.digits.press}
          onHide={hideKeypad}
        />
      );
    case 'summary':
      return constrained ? (
        <RightNowCard {...rightNow(turns)} count={turns.length} onShowAll={showAll} />
      ) : (
        <RightNowFit turns={turns} onShowAll={showAll} />
      );
    // This is the one body that takes the footer inside itself, with its height, so that it can
    // count the footer when it fits the turns.
    case 'recent':
      return (
        <RecentTurns
          turns={turns}
          max={RECENT_TURNS}
          onShowAll={showAll}
          header={isRequestStage(stage) ? 'always' : 'hidden-only'}
          after={footer}
          afterHeight={footerHeight}
        />
      );
    case 'latest':
      return <TranscriptTurns turns={latestTurns(turns)} live scrollable={!constrained} />;
    default: {
      // The empty text makes sense only once words can be expected, so dialing, ringing and a call
      // whose end is unconfirmed leave the space blank. An ended call without turns still gets it.
      const awaitsWords = stage !== 'dialing' && stage !== 'ringing' && !view.endUnconfirmed;
      return (
        <TranscriptTurns
          turns={turns}
          live={stage !== 'ended'}
          scrollable={!constrained}
          emptyText={awaitsWords ? view.transcript.empty : undefined}
        />
      );
    }
  }
}

/**
 * Undoes `showAll`: it clears `ui.expanded`, and the caller then picks the body again.
 */
function SummaryButton({ onPress }: { onPress(): void }) {
  const { colors, space } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label="Summary"
      accessibilityHint="Shows the summary instead of the whole transcript."
      onPress={onPress}
      hitSlop={12}
      style={[row, { alignSelf: 'flex-end', minHeight: 24, gap: space.xxs, marginRight: space.xs }]}
    >
      <T variant="labelLarge" color="tintText">
        Summary
      </T>
      <Glyph name="keyboard_arrow_up" size={18} color={colors.tintText} />
    </Pressable>
  );
}
