/*
 * Shows a line's menu, transfer links and the confirmation of a number purchase on sample data,
 * and writes the last choice in a status line at the top. The confirmation needs the most support:
 * `useSamplePorts` hands it local state and simple functions where it expects a workspace, and a
 * purchase there waits, stores an order and returns it.
 */
import { useState } from 'react';
import { emptyNumberDiscoveryDraft, type NumberOrder } from '@/domain';
import { portOrder } from '@/domain/numbers/ports/portOrder.fixture';
import type { ConfirmationPorts } from '@/features/numbers/claim/confirmationSteps';
import { NumberConfirmationAction } from '@/features/numbers/claim/NumberConfirmationAction';
import { LineMoreMenu } from '@/features/numbers/lines/LineMoreMenu';
import { PortTransferLinks } from '@/features/numbers/transfers/PortTransferLinks';
import { T } from '@/ui';
import { useNumberActivation, useNumberConfirmationBusy } from '@/workspace';
import { quote } from '@/workspace/numbers/quote.fixture';
import { Example, KitPage } from '../KitPage';

const column = { flexDirection: 'column', alignItems: 'stretch', flexWrap: 'nowrap' } as const;

const offered = quote(100);
/**
 * One order as the fixture makes it, one submitted, and one in exception with an update that asks
 * for attention.
 */
const transfers = [
  portOrder(),
  portOrder({ id: 'port-2', status: 'submitted' }),
  portOrder({
    id: 'port-3',
    status: 'exception',
    updates: [{ sequence: 1, kind: 'needs-attention', at: 0 }],
  }),
];

export default function NumberPiecesPage() {
  // `PortTransferLinks` gets the setter itself as `onOpen`, so the string it passes becomes the
  // status text as it is.
  const [last, setLast] = useState('Nothing chosen');
  return (
    <KitPage title="Number pieces">
      <T role="status">{last}</T>
      <Example title="A line's menu">
        <LineMoreMenu
          number="(202) 555-0143"
          onRename={() => setLast('Rename')}
          onRemove={() => setLast('Remove')}
        />
      </Example>
      <Example title="Transfer links" style={column}>
        <PortTransferLinks portOrders={transfers} lines={[]} onOpen={setLast} />
      </Example>
      <Example title="Confirmation">
        <NumberConfirmationAction
          quote={offered}
          ports={useSamplePorts()}
          onConfirmed={() => setLast('Ordered')}
        />
      </Example>
    </KitPage>
  );
}

function nothing() {}

/**
 * Kept outside the hook so that each render passes the same object.
 */
const always = { isCurrent: () => true };

/** A workspace in which every purchase is taken, after a moment. */
function useSamplePorts(): ConfirmationPorts {
  // Goes back out as `numberAcquisitions`, so the confirmation sees its order on the render after
  // the purchase.
  const [orders, setOrders] = useState<NumberOrder[]>([]);
  const activation = useNumberActivation('kit', undefined);
  const numberDraft = emptyNumberDiscoveryDraft();
  return {
    ...useNumberConfirmationBusy(),
    numberDraft,
    captureNumberDiscoveryActivation: () => activation,
    // Hands back the empty draft and stores nothing.
    persistNumberDraft: async () => numberDraft,
    setNumberResults: nothing,
    setFormError: nothing,
    setNotice: nothing,
    navigate: nothing,
    close: nothing,
    vizez: {
      connected: true,
      workspaceIdentity: 'kit',
      workspaceActivation: always,
      numberAcquisitions: orders,
      numberPurchaseChecks: [],
      async purchaseNumber({ number }) {
        const order: NumberOrder = { id: 'order', number, status: 'pending' };
        // Leaves 600 ms in which the confirmation's waiting state can be seen.
        await new Promise((resolve) => setTimeout(resolve, 600));
        // Replaces the list instead of adding to it. The id is the same each time, so a second
        // purchase leaves one order and not two with equal ids.
        setOrders([order]);
        return order;
      },
    },
  };
}
