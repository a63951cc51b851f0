// No screen places this; the kit shows it.

import { View } from 'react-native';
import { portProgress, type PortOrder, type WorkspaceLine } from '@/domain';
import { joinPresent } from '@/presentation';
import { Button } from '@/ui';
import { activePortLine } from './portStanding';
import { portListLabel } from './portWording';
import { usePortClock } from './tracking/usePortClock';

type PortTransferLinksProps = {
  portOrders: readonly PortOrder[];
  lines: readonly WorkspaceLine[];
  /** In the app, `useOpenTransfer`. */
  onOpen: (orderId: string) => void;
};

/**
 * Labels each transfer with its usual list wording and at most one concern. The caller decides
 * what opening means, and gets only the order's id.
 */
export function PortTransferLinks({ portOrders, lines, onOpen }: PortTransferLinksProps) {
  // One time for the whole drawing, so that all the orders are judged against the same moment.
  const now = usePortClock();
  function label(order: PortOrder): string {
    const { attention, delayed } = portProgress(order, now, Boolean(activePortLine(order, lines)));
    // Needing attention wins over being late. With neither, this is false, and joinPresent has to
    // leave it out of the label.
    const concern = attention ? 'Needs attention' : delayed && 'Taking longer than usual';
    return joinPresent([portListLabel(order, lines), concern]);
  }
  return (
    <View style={{ gap: 8 }}>
      {portOrders.map((order) => (
        <Button key={order.id} quiet fill label={label(order)} onPress={() => onOpen(order.id)} />
      ))}
    </View>
  );
}
