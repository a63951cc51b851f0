import './engine';
import { maybeCompleteAuthSession } from 'expo-web-browser';
import { plugInSimulatedPhone, simulatedPhone } from './simulatedPhone';

plugInSimulatedPhone();

// In the window of a provider's sign-in page this hands the outcome to the app and closes it.
maybeCompleteAuthSession();

// Tests, and whoever plays with the sandbox, make the phone ring from the browser's console.
const page = globalThis as { zandlePhone?: object };
page.zandlePhone = Object.assign(simulatedPhone, page.zandlePhone);
