/*
 * Finds the transfer that belongs to a cell number and words the move step. The text builders
 * depend on their arguments alone. A carrier without a known name is replaced by neutral words, so
 * no sentence is left with a gap.
 */
import { formatVizezNumber, type PortOrder } from '@/domain';
import type { ColorRole, GlyphName } from '@/ui';
import { carrierName, sameNumber } from '../steps/setupNumbers';

/** The latest transfer of the cell. One whose line was removed again no longer counts. */
export function portFor(ports: readonly PortOrder[], cell: string): PortOrder | undefined {
  // The search runs from the end, so "latest" relies on newer orders standing later in the list.
  // With two orders for one cell the second wins, unless it has a releasedAt; then the first is
  // returned.
  return ports.findLast((port) => port.releasedAt === undefined && sameNumber(port.number, cell));
}

export function moveRoute(cell: string, carrier: string | undefined) {
  const number = formatVizezNumber(cell);
  const from = carrierName(carrier) ?? 'Your carrier';
  return { number, from, to: 'Zandle', label: `${number}, moves from ${from} to Zandle` };
}

export function moveChanges(cell: string): { glyph: GlyphName; tone: ColorRole; text: string }[] {
  return [
    {
      glyph: 'sim_card',
      tone: 'labelSecondary',
      text: `Your SIM or eSIM stops using ${formatVizezNumber(cell)} once it moves`,
    },
    { glyph: 'chat', tone: 'success', text: 'Texts and calls come to Zandle' },
    {
      glyph: 'description',
      tone: 'warning',
      text: 'Keep your carrier plan until the move is done',
    },
    {
      glyph: 'group',
      tone: 'tint',
      text: 'Family or business plan? The account holder must approve',
    },
  ];
}

export function moveAction(
  started: boolean,
  carrier: string | undefined,
): { title: string; detail?: string; footer: string } {
  const name = carrierName(carrier);
  const footer = `Nothing moves until ${name ?? 'your carrier'} approves it.`;
  // A started move has no detail line, but keeps the footer about the carrier's approval.
  if (started) return { title: 'Move status', footer };
  const detail = `Enter your ${name ?? 'carrier’s'} account details and sign`;
  return { title: 'Bring your number', detail, footer };
}
