/*
 * Shows a keypad during a call and fits its keys to the measured room. The outer view reports its
 * layout, `fit` decides whether the readout goes above or beside the keys, and keysFor picks the
 * size. Until that first measurement the content is laid out but transparent. Key presses go to
 * the `press` passed in, and the readout draws the resulting list or the failure.
 */
import { memo, useState } from 'react';
import { View, type LayoutChangeEvent } from 'react-native';
import { dialFeedback, KeyGrid, useKeyFace } from '@/features/key-grid';
import { Pressable } from '@/platform/pressable';
import { T, useTokens } from '@/ui';
import { centred, restOfRow, row } from '../boxes';
import {
  HIDE_WIDTH,
  keypadWidth,
  keysFor,
  leastKeypadHeight,
  READOUT_GAP,
  READOUT_HEIGHT,
  smallestKeys,
  type KeySize,
} from './keypadSizes';
import type { DigitPress, SentDigits } from './useSentDigits';

/**
 * The readout and the Hide button have fixed heights that larger text would outgrow, so scaling
 * stops here.
 */
const LARGEST_FONT_SCALE = 1.2;
const HIDE_HEIGHT = 32;

type CallKeypadProps = {
  /** The window is low: where the room is too, the readout stands beside the keys. */
  low?: boolean;
  /**
   * Without it there is no Hide button, nor the spacer that balances it.
   */
  onHide?(): void;
} & Pick<SentDigits, 'presses' | 'failure' | 'press'>;

/** Sends touch tones into the call, with keys as large as the room allows. */
export const CallKeypad = memo(function CallKeypad({
  low = false,
  presses,
  failure,
  press,
  onHide,
}: CallKeypadProps) {
  // Undefined means not measured yet. The smallest keys stand in meanwhile, unseen, so that the
  // first visible frame already has the right size.
  const [fitting, setFitting] = useState<KeySize>();
  // A first guess from the window alone, which the measured height may overrule.
  const [sideways, setSideways] = useState(low);
  const keys = fitting ?? smallestKeys;
  const face = useKeyFace(keys);

  function fit({ nativeEvent: { layout } }: LayoutChangeEvent) {
    // The upright layout needs at least 276: 48 for the readout, 12 for the gap and 216 for the
    // smallest keys. In a low window a room of 275 puts the readout beside the keys, while 276
    // leaves it above.
    const beside = low && layout.height < leastKeypadHeight(false);
    setSideways(beside);
    setFitting(keysFor(layout, beside));
  }

  // The minimum is 276, or 172 in a low window, where the lowest keys with the readout beside them
  // must still fit. A scroller or neighbour has to grant at least that much.
  return (
    <View onLayout={fit} style={{ flexGrow: 1, width: '100%', minHeight: leastKeypadHeight(low) }}>
      {/* Out of the flow: the keys must not make the room by which they are chosen. */}
      <View
        style={[
          centred,
          { position: 'absolute', inset: 0, gap: READOUT_GAP, opacity: fitting ? 1 : 0 },
          sideways && { flexDirection: 'row' },
        ]}
      >
        <View
          style={
            sideways ? restOfRow : { width: '100%', maxWidth: Math.max(keypadWidth(keys), 320) }
          }
        >
          <KeypadReadout sideways={sideways} presses={presses} failure={failure} onHide={onHide} />
        </View>
        <KeyGrid
          face={face}
          commit="release"
          labelPrefix="Send digit"
          onType={press}
          onKeyDown={dialFeedback.callKeyDown}
        />
      </View>
    </View>
  );
});

type KeypadReadoutProps = {
  sideways: boolean;
  presses: readonly DigitPress[];
  failure?: string;
  onHide?(): void;
};

function KeypadReadout({ sideways, presses, failure, onHide }: KeypadReadoutProps) {
  // Digits appear as soon as they are pressed, but only those that went through are read out. With
  // 1 sent and 2 still on its way, the screen shows '12' and the label says 'Sent 1'.
  const sent = presses.filter((one) => one.sent).map(({ digit }) => digit);
  const text = { align: 'center', maxFontSizeMultiplier: LARGEST_FONT_SCALE } as const;
  // Above the keys the row keeps exactly the height that keysFor reckoned with, and a spacer as
  // wide as the Hide button holds the digits in the middle. Beside the keys the parts are stacked,
  // so no spacer is needed. Long input is cut at its head, which keeps the latest digits in view.
  return (
    <View style={sideways ? [centred, { gap: 12 }] : [row, { height: READOUT_HEIGHT, gap: 4 }]}>
      {onHide && !sideways && <View style={{ width: HIDE_WIDTH }} />}
      <View style={sideways ? { width: '100%' } : restOfRow}>
        {failure ? (
          <T {...text} role="alert" variant="footnote" color="destructive" numberOfLines={2}>
            {failure}
          </T>
        ) : (
          <T
            {...text}
            role="status"
            aria-live="polite"
            aria-label={sent.length ? `Sent ${sent.join(' ')}` : 'Keypad'}
            variant="headlineMedium"
            color={presses.length ? 'label' : 'labelTertiary'}
            tabular
            numberOfLines={1}
            ellipsizeMode="head"
          >
            {presses.map(({ digit }) => digit).join('')}
          </T>
        )}
      </View>
      {onHide && <HideButton onPress={onHide} />}
    </View>
  );
}

/**
 * The button is drawn 32 high, and the hit slop makes up the difference to the touch target, half
 * on each side. A target of 48 would add 8 above and below.
 */
function HideButton({ onPress }: { onPress(): void }) {
  const { colors, touchTarget } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label="Hide keypad"
      onPress={onPress}
      hitSlop={(touchTarget - HIDE_HEIGHT) / 2}
      style={({ pressed }) => [
        centred,
        { width: HIDE_WIDTH, height: HIDE_HEIGHT, borderRadius: HIDE_HEIGHT / 2 },
        { backgroundColor: colors.fillSecondary, opacity: pressed ? 0.6 : 1 },
      ]}
    >
      <T variant="labelLarge" weight="600" maxFontSizeMultiplier={LARGEST_FONT_SCALE}>
        Hide
      </T>
    </Pressable>
  );
}
