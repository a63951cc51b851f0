/*
 * Gathers the endpoints and the switches of the modules beside it into two flat lists. The spreads
 * copy the entries once, as this module loads: an entry in a list that is already spread shows up
 * by itself, while a new module's list has to be added here.
 */
import type { Endpoint } from '../../endpoint';
import { carrierSwitches } from './carrier';
import { cellNumberEndpoints, cellNumberSwitches } from './cellNumber';
import { discoveryEndpoints, discoverySwitches } from './discovery';
import { lineEndpoints } from './lines';
import { forwardingTestEndpoints, forwardingTestSwitches } from './forwardingTests';
import { lineServiceEndpoints } from './lineService';
import { numberCarrierEndpoints, numberCarrierSwitches } from './numberCarrier';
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

/**
 * Lines, line service and purchases add no switches, and carrier adds switches but no endpoints,
 * so the two lists don't pair up.
 */
export const numberSwitches: Endpoint[] = [
  ...carrierSwitches,
  ...cellNumberSwitches,
  ...discoverySwitches,
  ...forwardingTestSwitches,
  ...numberCarrierSwitches,
  ...ownerHotlineSwitches,
  ...transferSwitches,
];
