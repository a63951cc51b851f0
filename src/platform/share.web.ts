/*
 * Records the text on the simulated phone instead of opening a sheet.
 */
import type * as Phone from './share';
import { simulatedPhone } from './simulated/phone';

export const shareText: typeof Phone.shareText = async (message) => {
  simulatedPhone.attempt('shareText');
  simulatedPhone.shared.push(message);
};
