import { Platform } from 'react-native';

/** Whether one font family can hold several weights here. */
export const familiesHoldWeights = Number(Platform.Version) >= 28;

/** Readies the display face under a family for each weight. An installed app carries it. */
export function loadDisplayFace(_families: Readonly<Record<400 | 500, string>>): void {}
