/*
 * Builds the rows for an account's numbers as settings sections: purchase recovery, lines, orders,
 * transfers and the way to bring a number in. `numbersSections` uses no hooks and keeps no state,
 * so its result follows from its arguments alone. Presses on a line or an unused number go
 * straight to the router, while adding a number and opening a transfer are handed back to the
 * caller through `NumbersActions`. Order rows are plain information and have no press.
 */
import { router } from 'expo-router';
import { formatVizezNumber, type NumberOrder, type PortOrder, type WorkspaceLine } from '@/domain';
import type { SettingsItem, SettingsSection } from '@/features/settings-kit';
import { type AccountNumberRow, lineDisplayName, lineGlyph, lineSummary } from '@/presentation';
import { portTitle, portUpdateBadge } from '../transfers/portWording';
import { NumberPurchaseRecovery } from './NumberPurchaseRecovery';
import {
  bringNumber,
  noNumbers,
  numberOrderDetail,
  numberOrderPresentation,
  numbersFooter,
} from './numbersWording';

type Numbers = {
  lines: readonly WorkspaceLine[];
  unused?: readonly AccountNumberRow[];
  selectedLineId: string | undefined;
  orders: readonly NumberOrder[];
  ports: readonly PortOrder[];
  recovering: boolean;
  /** Another number may turn out to be a second one. */
  inDoubt: boolean;
};

/**
 * A transfer is opened by its order's id, and null stands for one that has no order yet.
 */
export type NumbersActions = { addNumber(): void; openTransfer(orderId: string | null): void };

const transferLook = { kind: 'nav', glyph: 'swap_horiz', tone: 'tint' } as const;

export function numbersSections(
  { lines, unused = [], selectedLineId, orders, ports, recovering, inDoubt }: Numbers,
  { addNumber, openTransfer }: NumbersActions,
): SettingsSection[] {
  const recovery: SettingsItem = {
    id: 'recovery',
    kind: 'custom',
    content: <NumberPurchaseRecovery />,
  };
  // Unused numbers count too: with no lines and one unused number the sum is 1 and the row says
  // 'Add a line'. With neither it takes the wording for a first number. Pending orders don't
  // change the title.
  const add: SettingsItem = {
    id: 'add',
    kind: 'nav',
    title: lines.length + unused.length > 0 ? 'Add a line' : noNumbers.add,
    glyph: 'add',
    tone: 'tint',
    onPress: addNumber,
  };
  // The prefix keeps the id of a transfer's row apart from those of lines and number orders.
  // `lines` is passed to `portTitle` as well, so the detail depends on the account's lines and not
  // on the order alone.
  const transferItem = (order: PortOrder): SettingsItem => ({
    ...transferLook,
    id: `port-${order.id}`,
    title: formatVizezNumber(order.number),
    detail: portTitle(order, lines),
    value: portUpdateBadge(order),
    onPress: () => openTransfer(order.id),
  });
  // `bringNumber` supplies the title and the detail; the id 'port' can't clash with the transfer
  // rows, whose ids go on with a hyphen.
  const bring = { ...transferLook, ...bringNumber, id: 'port', onPress: () => openTransfer(null) };
  const lineItems = lines.map((line) => lineItem(line, line.id === selectedLineId));
  const owned = [...lineItems, ...unused.map(unusedItem)];
  // The last section has its one row whatever the input, so the result is never empty. While
  // `inDoubt` holds, the add row is withheld; if no number is owned either, the filter drops the
  // whole 'lines' section, and its footer with it.
  return [
    { id: 'recovery', items: recovering ? [recovery] : [] },
    { id: 'lines', footer: numbersFooter, items: inDoubt ? owned : [...owned, add] },
    { id: 'orders', title: 'Number orders', items: orders.map(orderItem) },
    { id: 'transfers', title: 'Number transfers', items: ports.map(transferItem) },
    { id: 'port', items: [bring] },
  ].filter(({ items }) => items.length > 0);
}

function lineItem(line: WorkspaceLine, isDefault: boolean): SettingsItem {
  return {
    id: line.id,
    kind: 'nav',
    title: lineDisplayName(line),
    detail: lineSummary(line, isDefault),
    ...lineGlyph(line),
    // The id is encoded so that it stays one segment of the path: 'a/b' becomes 'a%2Fb' and can't
    // lead to another route.
    onPress: () => router.push(`/lines/${encodeURIComponent(line.id)}`),
  };
}

/** It is shared or assigned in the account's settings. */
function unusedItem({ id, line, title, detail }: AccountNumberRow): SettingsItem {
  const onPress = () => router.push('/accounts/settings');
  return { id: `unused-${id}`, kind: 'nav', title, detail, ...lineGlyph(line), onPress };
}

/**
 * An order that failed or is uncertain gets the warning tone, through `attention`; the others stay
 * in the secondary label colour.
 */
function orderItem(order: NumberOrder): SettingsItem {
  const { glyph, attention } = numberOrderPresentation(order.status);
  return {
    // A line takes the id of its order, and both may be listed for a moment.
    id: `order-${order.id}`,
    kind: 'info',
    title: formatVizezNumber(order.number),
    detail: numberOrderDetail(order),
    glyph,
    tone: attention ? 'warning' : 'labelSecondary',
  };
}
