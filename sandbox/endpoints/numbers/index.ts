import type { Endpoint } from '../../endpoint';
import { carrierSwitches } from './carrier';
import { cellNumberEndpoints, cellNumberSwitches } from './cellNumber';
import { discoveryEndpoints } from './discovery';
import { lineEndpoints } from './forwardedNumbers';
import { forwardingTestEndpoints, forwardingTestSwitches } from './forwardingTests';
import { lineServiceEndpoints } from './lineService';
import { numberCarrierEndpoints } from './numberCarrier';
import { ownerHotlineEndpoints, ownerHotlineSwitches } from './ownerHotline';
import { purchaseEndpoints } from './purchases';
import { transferEndpoints, transferSwitches } from './transfers';

export const numberEndpoints: Endpoint[] = [
  ...cellNumberEndpoints,
  ...discoveryEndpoints,
  ...forwardingTestEndpoints,
  ...lineEndpoints,
  ...lineServiceEndpoints,
  ...numberCarrierEndpoints,
  ...ownerHotlineEndpoints,
  ...purchaseEndpoints,
  ...transferEndpoints,
];

export const numberSwitches: Endpoint[] = [
  ...carrierSwitches,
  ...cellNumberSwitches,
  ...forwardingTestSwitches,
  ...ownerHotlineSwitches,
  ...transferSwitches,
];
