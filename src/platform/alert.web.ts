/*
 * Hands alerts to the simulated phone's dialog instead of the system's.
 */
import type * as Phone from './alert';
import { simulatedPhone } from './simulated/phone';

export type { AlertButton, SystemAlert } from './alert';

export const showAlert: typeof Phone.showAlert = simulatedPhone.dialog.set;
