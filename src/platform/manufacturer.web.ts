/*
 * Reads the simulated phone anew at each call, so later changes show.
 */
import type * as Phone from './manufacturer';
import { simulatedPhone } from './simulated/phone';

export const phoneManufacturer: typeof Phone.phoneManufacturer = () => simulatedPhone.manufacturer;
