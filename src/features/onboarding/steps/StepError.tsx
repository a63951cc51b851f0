/*
 * Shows a step's error as an alert, or nothing without a text.
 */
import { T } from '@/ui';
import { setupType } from './setupType';

export function StepError({ text }: { text: string | null | undefined }) {
  if (!text) return null;
  return (
    <T variant={setupType.detail} color="destructive" role="alert" aria-live="polite">
      {text}
    </T>
  );
}
