/**
 * Rounds millisecond times down to the start of their UTC day.
 */
export const dayMs = 86_400_000;

export const utcMidnight = (time: number): number => Math.floor(time / dayMs) * dayMs;
