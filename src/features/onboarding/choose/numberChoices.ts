/*
 * Works out the three ways to deal with an existing number during setup: forward it, move it or
 * start with a new one. numberChoices asks whether the number can move and whether its carrier can
 * forward, then uses both answers to choose the preselected path and to give a refused choice its
 * reason in `off`. keptChoice later checks a person's pick against those reasons, and choiceLabel
 * flattens one choice into a single line of text. No state is held here, so callers recompute the
 * list when the number, carrier or assistant setting changes.
 */
import { canMoveNumber, forwardsInAppOnly, movingUnavailable } from '@/domain';
import { joinPresent, missedCallsReach } from '@/presentation';
import type { GlyphName } from '@/ui';
import { countryToForwardTo } from '@/workspace';
import type { SetupPath } from '../progress/progressRecord';
import { carrierName, googleFi } from '../steps/setupNumbers';

type Fact = { glyph: GlyphName; text: string };

export type NumberChoice = {
  id: SetupPath;
  title: string;
  time: string;
  facts: readonly Fact[];
  recommended: boolean;
  /** Why it can't be chosen. */
  off?: string;
};

const forwardFacts = (assistantAnswers: boolean): readonly Fact[] => [
  { glyph: 'call', text: missedCallsReach(assistantAnswers) },
  { glyph: 'chat', text: 'Texts stay in Messages' },
  { glyph: 'receipt_long', text: 'Keep your plan' },
  { glyph: 'repeat', text: 'Turn off anytime' },
];
const chargeFact: Fact = {
  glyph: 'info',
  text: 'Your carrier may charge for forwarding to a US number.',
};
const moveFacts: readonly Fact[] = [
  { glyph: 'vizez_callback', text: 'Calls and texts come here' },
  { glyph: 'receipt_long', text: 'Cancel your carrier plan after' },
  { glyph: 'swap_horiz', text: 'Move it back to a carrier' },
  { glyph: 'sim_card', text: 'Your SIM stops using this number' },
];
const newFacts: readonly Fact[] = [
  { glyph: 'ring_volume', text: 'Use Zandle right away' },
  { glyph: 'schedule', text: 'Bring your number later' },
];

export function numberChoices(
  cell: string,
  carrier: string | undefined,
  assistantAnswers: boolean,
): { choices: NumberChoice[]; preselected: SetupPath } {
  // A number that canMoveNumber turns down still counts as movable when its carrier equals
  // googleFi.
  const movable = canMoveNumber(cell) || carrier === googleFi;
  // Without a known carrier this stays falsy, so forwarding is offered until a carrier is found to
  // refuse it.
  const forwardingOff = carrier && forwardingRefusal(carrier);
  // Forwarding wins unless it is refused, then moving, then a new number. A refusing carrier with
  // a movable number gives 'move'; with an unmovable one it gives 'new'. The result is a choice
  // without `off`, which keptChoice relies on for its fallback.
  const preselected = !forwardingOff ? 'forward' : movable ? 'move' : 'new';
  return {
    preselected,
    choices: [
      {
        id: 'forward',
        title: 'Keep it, forward calls',
        time: '5 min',
        facts: movable
          ? forwardFacts(assistantAnswers)
          : [...forwardFacts(assistantAnswers), chargeFact],
        recommended: preselected === 'forward',
        off: forwardingOff,
      },
      {
        id: 'move',
        title: 'Move it to Zandle',
        time: '1–3 days',
        facts: moveFacts,
        recommended: preselected === 'move',
        off: movable ? undefined : movingUnavailable(cell),
      },
      {
        id: 'new',
        title: 'Start with a new number',
        time: 'Now',
        facts: newFacts,
        recommended: false,
      },
    ],
  };
}

function forwardingRefusal(carrier: string): string | undefined {
  const name = carrierName(carrier);
  // Tested before the country, so a carrier that fails both tests gets this reason.
  if (forwardsInAppOnly(carrier)) return `${name} only forwards from its own app`;
  return countryToForwardTo(carrier) ? undefined : `${name} can’t forward to Zandle numbers yet`;
}

export function keptChoice(
  wanted: SetupPath,
  choices: readonly NumberChoice[],
  preselected: SetupPath,
): SetupPath {
  // Only a listed choice with a reason in `off` is replaced; an available pick stands even when it
  // isn't the recommended one.
  return choices.some(({ id, off }) => id === wanted && off) ? preselected : wanted;
}

export function choiceLabel({ title, recommended, off, time, facts }: NumberChoice): string {
  // A refused choice gives its reason in the place of its time.
  const head = joinPresent([title, recommended && 'Recommended', off ?? time], ', ');
  // Facts are joined with '. ', so a full stop at the end of one, as in chargeFact, is removed
  // first to avoid a double stop.
  return `${[head, ...facts.map(({ text }) => text.replace(/\.$/, ''))].join('. ')}.`;
}
