/*
 * Reads the app state from the simulated phone, and subscribes listeners to the same source.
 */
import type * as Phone from './appState';
import { simulatedPhone } from './simulated/phone';

export const currentAppState: typeof Phone.currentAppState = () => simulatedPhone.appState.get();

export const onAppStateChange: typeof Phone.onAppStateChange = simulatedPhone.appState.subscribe;
