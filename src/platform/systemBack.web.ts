import type * as Phone from './systemBack';
import { simulatedPhone } from './simulatedPhone';

export const onSystemBack: typeof Phone.onSystemBack = (listener) =>
  simulatedPhone.onBack(listener);
