/*
 * Finds how the chosen line can be forwarded to, or else the smallest change that would make it
 * possible. It asks `forwardingWay` about the choices as they are, then the other scope, then the
 * owner's other lines, and last about a number that could be added. The first answer wins, so this
 * order is also the order of advice.
 */
import {
  formatVizezNumber,
  forwardingWay,
  type ForwardingScope,
  type ForwardingWay,
} from '@/domain';
import { countryToForwardTo } from '@/workspace';
import { carrierWords } from '../formats';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { scopeTitles } from '../what/whatWording';

type Choices = Pick<ForwardSetup, 'carrier' | 'line' | 'lines' | 'plan' | 'progress'>;

/** How the choices can be turned on, or a sentence on what to choose instead. */
type WayOn = { way?: ForwardingWay; obstacle?: string };

/** Neither is told before it is known which line and carrier it is about. */
export function wayOn({ carrier, line, lines, plan, progress }: Choices): WayOn {
  if (!line || !plan) return {};
  const { scope } = progress;
  // Fixes the carrier, so that each question below changes only the destination or the scope.
  const wayTo = (destination: string, calls: ForwardingScope = scope) =>
    forwardingWay({ carrierId: carrier.id, destination, scope: calls });
  const way = wayTo(line.number);
  if (way) return { way };

  const name = carrierWords(carrier.name);
  const other = scope === 'every' ? 'missed' : 'every';
  // The same line with the other scope. For 'missed' where only 'every' works, the advice is to
  // choose “Every call”.
  if (wayTo(line.number, other)) {
    return { obstacle: `${name} has no code for this. Choose “${scopeTitles[other]}” instead.` };
  }
  // The first line in list order that works with the scope unchanged. The chosen line has just
  // failed the same question, so it cannot be suggested again.
  const reached = lines.find(({ number }) => wayTo(number));
  const offered = countryToForwardTo(carrier.id, [scope]);
  // A line already owned comes before one to add. With a +1 line chosen and a +44 line also owned,
  // a carrier that reaches only the latter gives "Forward to +44 20 7946 0461 instead."
  const instead = reached
    ? `Forward to ${formatVizezNumber(reached.number)} instead.`
    : offered
      ? `Add a ${offered.prefix} number in Your numbers, and forward to that.`
      : `Zandle has no number yet that ${name} forwards to.`;
  const means = carrier.appOnly ? 'app' : 'codes';
  return {
    obstacle: `${name}’s ${means} can’t forward to ${formatVizezNumber(line.number)}. ${instead}`,
  };
}
