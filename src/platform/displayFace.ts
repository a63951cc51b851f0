import { Platform } from 'react-native';

/** Whether one font family can hold several weights here. */
export const familiesHoldWeights = Number(Platform.Version) >= 28;

/** Makes the display face known under its family. An installed app carries it. */
export function declareDisplayFace(_family: string): void {}
