import './engine';
import { plugInSimulatedPhone, simulatedPhone } from './simulatedPhone';

plugInSimulatedPhone();

// Tests, and whoever plays with the sandbox, make the phone ring from the browser's console.
const page = globalThis as { zandlePhone?: object };
page.zandlePhone = Object.assign(simulatedPhone, page.zandlePhone);
