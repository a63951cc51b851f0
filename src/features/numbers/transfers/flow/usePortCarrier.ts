import { useState } from 'react';
import type { PortOrder } from '@/domain';
import { detectPortCarrier } from '../portCarriers';

/** The network that a number was found on, and the service whose instructions the owner follows. */
export function usePortCarrier(order: PortOrder | undefined) {
  const [receivedName, setReceivedName] = useState('');
  const [carrierService, setCarrierService] = useState(
    () => order?.carrierService || detectPortCarrier(order?.losingCarrier ?? ''),
  );
  return {
    carrierName: order?.losingCarrier || receivedName,
    carrierService,
    setCarrierService,
    receiveCarrier(name = '') {
      setReceivedName(name);
      setCarrierService(detectPortCarrier(name));
    },
  };
}
