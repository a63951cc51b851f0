/*
 * Draws one carrier code as a card, either in full or folded to a row that can be pressed. The
 * state comes from outside: pressing a folded card only calls `onOpen`, and the card unfolds once
 * its `state` prop turns to 'open'. In the open card the code passes from the Dial button to
 * `onDial`, and the boolean that comes back decides whether a way to copy the code appears.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { StatusText } from '@/features/settings-kit';
import { Pressable } from '@/platform/pressable';
import { Button, copyText, Glyph, T, useTokens, type GlyphName } from '@/ui';
import {
  Card,
  CodeLine,
  CodeWell,
  Footnote,
  look,
  OptionalText,
  platform,
  Row,
  RowGlyph,
  RowText,
} from '../kit';
import { resetResult } from '../turn-off/offWording';
import { AndroidResults } from './AndroidResults';
import { cardDetail, cardTitle, noCode, type CardState, type SetupCard } from './codeWording';
import { DialButton } from './DialButton';

type CodeCardProps = {
  card: SetupCard;
  state: CardState;
  verizon: boolean;
  onOpen: () => void;
  /** Tells whether the dialer opened with the card's code. */
  onDial: (code: string) => Promise<boolean>;
  /**
   * Handed on to `AndroidResults` only, so it has no effect on the card that ends every call or
   * where `verizon` is set.
   */
  onMove?: () => void;
};

/**
 * Keyed by the card ids, so a new kind of card does not compile until it has a glyph here.
 */
const cardGlyphs: Record<SetupCard['id'], GlyphName> = {
  'no-answer': 'vizez_callback',
  busy: 'call_end',
  unreachable: 'wifi_off',
  'no-answer-busy': 'vizez_callback',
  all: 'call_made',
  'every-call-off': 'cancel',
};

/**
 * The two forms are different components, so folding a card unmounts `MaterialActions` and its
 * failure message goes with it.
 */
export function CodeCard(props: CodeCardProps) {
  return props.state === 'open' ? <OpenCard {...props} /> : <FoldedCard {...props} />;
}

/**
 * Draws both 'done' and 'waiting'. A waiting card is dimmed but can still be pressed, so codes may
 * be dialed out of order.
 */
function FoldedCard({ card, state, onOpen }: CodeCardProps) {
  const { colors } = useTokens();
  const title = cardTitle(card, platform);
  const done = state === 'done';
  return (
    <Pressable role="button" aria-label={done ? `${title}, dialed` : title} onPress={onOpen}>
      <Card dimmed={!done}>
        <Row>
          <RowGlyph name={cardGlyphs[card.id]} />
          <View style={{ flex: 1, gap: 2 }}>
            <T variant={look.cardTitle}>{title}</T>
            {'code' in card && <CodeLine code={card.code} />}
          </View>
          {done ? (
            <Glyph name="check_circle" filled size={24} color={colors.success} />
          ) : (
            <Glyph name="keyboard_arrow_down" size={22} color={colors.labelSecondary} />
          )}
        </Row>
      </Card>
    </Pressable>
  );
}

/**
 * Cards without a code have no Dial button. They show their message, and `||` makes an empty
 * message fall back to `noCode` as well.
 */
function OpenCard({ card, ...actions }: CodeCardProps) {
  return (
    <Card raised>
      <Row>
        <RowGlyph name={cardGlyphs[card.id]} />
        <RowText
          variant={look.cardTitle}
          title={cardTitle(card, platform)}
          detail={cardDetail(card)}
        />
      </Row>
      {'code' in card ? (
        <>
          <CodeWell code={card.code} />
          <MaterialActions code={card.code} ends={card.id === 'every-call-off'} {...actions} />
        </>
      ) : (
        <Footnote text={card.message || noCode} />
      )}
    </Card>
  );
}

function MaterialActions({
  code,
  ends,
  verizon,
  onDial,
  onMove,
}: Pick<CodeCardProps, 'verizon' | 'onDial' | 'onMove'> & { code: string; ends: boolean }) {
  // Belongs to this one open card, and starts out false each time the card is opened.
  const [failed, setFailed] = useState(false);
  // Changes only after `onDial` settles, so the message of an earlier failure stays up while
  // another try is under way.
  const dial = async () => setFailed(!(await onDial(code)));
  return (
    <>
      <Row>
        <OptionalText
          text="Opens Vuvov with the code filled in. Tap call there."
          variant="bodySmall"
          style={{ flex: 1 }}
        />
        <DialButton onPress={dial} />
      </Row>
      {failed && <DialFailed code={code} />}
      {ends ? (
        <OptionalText text={resetResult(verizon)} />
      ) : verizon ? (
        <OptionalText text="You’ll hear a few tones, then the call ends. Nothing shows on screen." />
      ) : (
        <AndroidResults onMove={onMove} />
      )}
    </>
  );
}

/**
 * The way on when the dialer did not open: the same code, copied to be pasted by hand.
 */
function DialFailed({ code }: { code: string }) {
  return (
    <View style={{ alignItems: 'flex-start' }}>
      <StatusText error="Couldn’t open Vuvov. Copy the code instead." />
      <Button
        secondary
        size="xs"
        label="Copy code"
        onPress={() => void copyText(code, { confirmation: 'Code copied' })}
      />
    </View>
  );
}
