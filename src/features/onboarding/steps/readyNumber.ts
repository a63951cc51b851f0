import { isUnconfirmedNumberOrder, type NumberOrder, type WorkspaceLine } from '@/domain';
import { sameNumber } from './setupNumbers';

export type NumberState = 'activating' | 'ready' | 'failed' | 'uncertain';

export type ReadyNumber = {
  number: string;
  label: string;
  state: NumberState;
  /** False for a line that only texts. */
  calls: boolean;
  /** Its purchase left this device, and no answer came back. */
  unconfirmed?: true;
};

export type KnownOrder = Pick<NumberOrder, 'number' | 'label' | 'status'>;
export type KnownLine = Pick<WorkspaceLine, 'number' | 'label' | 'voice'>;

const orderStates: Readonly<Partial<Record<string, NumberState>>> = {
  owned: 'ready',
  released: 'ready',
  failed: 'failed',
  uncertain: 'uncertain',
};

/** How the wanted number stands, or without one the number that matters most. */
export function readyNumber(
  wanted: string | undefined,
  orders: readonly KnownOrder[],
  lines: readonly KnownLine[],
  unconfirmed: readonly string[] = [],
): ReadyNumber | undefined {
  const lineOf = (number: string) => lines.find((line) => sameNumber(line.number, number));
  const lineView = (line: KnownLine | undefined): ReadyNumber | undefined =>
    line && { number: line.number, label: line.label, state: 'ready', calls: line.voice };
  function orderView(order: KnownOrder | undefined): ReadyNumber | undefined {
    if (!order) return undefined;
    const { number, label = '', status } = order;
    const state = orderStates[status] ?? 'activating';
    return lineView(lineOf(number)) ?? { number, label, state, calls: true };
  }

  if (!wanted) {
    const inDoubt = unconfirmed.at(-1);
    return (
      orderView(orders.findLast(isUnconfirmedNumberOrder)) ??
      lineView(lines.at(-1)) ??
      // Nothing, or a failure, would invite a second purchase while the first may still go through.
      (inDoubt ? awaitedNumber(inDoubt, unconfirmed) : undefined) ??
      orderView(orders.findLast(({ status }) => status === 'failed'))
    );
  }
  return (
    lineView(lineOf(wanted)) ??
    orderView(orders.find(({ number }) => sameNumber(number, wanted))) ??
    awaitedNumber(wanted, unconfirmed)
  );
}

function awaitedNumber(number: string, unconfirmed: readonly string[]): ReadyNumber {
  const awaited = { number, label: '', calls: true };
  return unconfirmed.some((other) => sameNumber(other, number))
    ? { ...awaited, state: 'uncertain', unconfirmed: true }
    : { ...awaited, state: 'activating' };
}
