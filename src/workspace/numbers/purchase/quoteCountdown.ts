import { counted, minutesAndSeconds } from '@/presentation';

export function quoteText(seconds: number): string {
  if (seconds <= 0) return 'Quote expired';
  return `Quote valid · ${minutesAndSeconds(seconds)} left`;
}

/** In minutes, so that a screen reader isn't handed a new text every second. */
export function quoteSpoken(seconds: number): string {
  if (seconds <= 0) return 'Quote expired';
  return `Quote valid for about ${counted(Math.ceil(seconds / 60), 'minute')}`;
}

export function quoteRunningOut(seconds: number): boolean {
  return seconds <= 60;
}
