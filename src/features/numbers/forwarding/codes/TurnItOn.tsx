/*
 * Turns the choices made in setup into the page of codes. `wayOn` decides between code cards, the
 * phone's settings and a sentence on what to change. For codes, `withEveryCallEnded` completes the
 * list and `cardStates` picks the one to open. Dialing writes to the shared progress through
 * `setup.patch`, and the next render derives the cards from it again; only the card opened by hand
 * is kept here.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { StatusText } from '@/features/settings-kit';
import { Glyph, useTokens } from '@/ui';
import { carrierWords } from '../formats';
import { Footnote, look, OptionalText, platform, Row } from '../kit';
import { isDialed } from '../progress/setupProgress';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { CodeCard } from './CodeCard';
import { CodesAwaited } from './CodesAwaited';
import { PhoneSettings } from './PhoneSettings';

import { cardStates, codesFootnotes, codesTrust, withEveryCallEnded } from './codeWording';
import { wayOn } from './wayOn';

/** The carrier's codes, one card open at a time. */
export function TurnItOn({ setup, onMove }: { setup: ForwardSetup; onMove?: () => void }) {
  const { colors } = useTokens();
  // Undefined means no card was chosen by hand, so the first one still to dial is open.
  const [openId, setOpenId] = useState<string>();
  const { plan, carrier, progress } = setup;
  const { scope, codes } = progress;
  const { way, obstacle } = wayOn(setup);
  const byCodes = way === 'codes';
  // Unless the way is by codes, it gets no cards and no `codesInPlace`, and so returns neither
  // cards nor a note.
  const { cards, note } = withEveryCallEnded(
    (byCodes && plan?.cards) || [],
    carrier.id,
    progress,
    byCodes ? setup.codesInPlace : undefined,
  );
  // Taken from the cards shown now, so an id recorded for a card that is no longer listed is left
  // out.
  const dialed = cards.filter((card) => isDialed(progress, card)).map(({ id }) => id);
  const states = cardStates(cards, dialed, openId);

  // Records the dial, opens the dialer and takes the record back if it did not open. The result
  // goes on to the card, which offers to copy the code when it is false.
  async function dial(id: string, code: string): Promise<boolean> {
    // Noted before the dialer opens: the system may close the app while the owner is there.
    // This carrier's code ends the forwarding of missed calls, too.
    const endsAll = carrier.verizon && id === 'every-call-off';
    // `pending` marks the card without counting it as dialed yet, and `codes` keeps the exact code
    // used for it. With `endsAll`, a list such as ['every-call-off', 'no-answer-busy'] becomes
    // empty, so both have to be dialed again.
    setup.patch((stored) => ({
      ...stored,
      dialed: endsAll ? [] : stored.dialed,
      pending: id,
      codes: { ...codes, [id]: code },
    }));
    // Dropping the choice lets the page move on to the first card still to dial. On failure
    // `progress.dialed` and `codes` are still those of the render in which Dial was pressed, so a
    // list emptied for `endsAll` is restored.
    const opened = await setup.dial(code);
    if (opened) setOpenId(undefined);
    else
      setup.patch((stored) => ({ ...stored, dialed: progress.dialed, pending: undefined, codes }));
    return opened;
  }

  // Each state is found by its index, so `states` must stay in the order of `cards`. A carrier
  // without a name gets the sentence on standard codes, since there is no name to call them after.
  return (
    <View style={{ gap: 12 }}>
      {!carrier.known && <CodesAwaited carrier={carrier} />}
      <StatusText error={obstacle} />
      {way === 'phone-settings' && <PhoneSettings setup={setup} />}
      <View style={{ gap: look.stack }}>
        {cards.map((card, index) => (
          <CodeCard
            key={card.id}
            card={card}
            state={states[index] ?? 'waiting'}
            verizon={carrier.verizon}
            onOpen={() => setOpenId(card.id)}
            onDial={(code) => dial(card.id, code)}
            onMove={onMove}
          />
        ))}
      </View>
      {plan && byCodes && (
        <Row style={{ alignItems: 'flex-start', gap: 8, paddingHorizontal: look.inset }}>
          <Glyph name="verified_user" size={16} color={colors.success} />
          <OptionalText
            text={codesTrust({
              standard: plan.standard || !carrier.name,
              carrier: carrierWords(carrier.name),
              scope,
            })}
            style={{ flex: 1 }}
          />
        </Row>
      )}
      <Footnote text={note} />
      {byCodes &&
        codesFootnotes(platform, scope, setup.number).map((note) => (
          <Footnote key={note} text={note} />
        ))}
    </View>
  );
}
