import type * as Phone from './systemBack';
import { simulatedPhone } from './simulated/phone';

export const onSystemBack: typeof Phone.onSystemBack = (listener) =>
  simulatedPhone.onBack(listener);
