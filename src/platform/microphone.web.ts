/*
 * Answers from the simulated phone's one microphone state; a request waits for the prompt to end
 * and then reads that state anew.
 */
import type * as Phone from './microphone';
import { simulatedPhone } from './simulated/phone';

export type { MicrophonePermission } from './microphone';

/**
 * Any state but 'granted' and 'blocked' reads as not granted, yet still open to a prompt.
 */
export const readMicrophonePermission: typeof Phone.readMicrophonePermission = async () => ({
  granted: simulatedPhone.microphone === 'granted',
  canAskAgain: simulatedPhone.microphone !== 'blocked',
});

export const requestMicrophonePermission: typeof Phone.requestMicrophonePermission = async () => {
  await simulatedPhone.prompt('microphone');
  return readMicrophonePermission();
};
