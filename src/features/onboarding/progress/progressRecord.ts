import { z } from 'zod';

export const onboardingSteps = [
  'your-number',
  'choose',
  'line',
  'forward',
  'move',
  'pick',
  'claim',
  'calling',
  'assistant',
  'ready',
] as const;

export type OnboardingStep = (typeof onboardingSteps)[number];

/** What becomes of the owner's own number: it forwards its calls, it moves, or it waits beside a new one. */
export const SetupPath = z.enum(['forward', 'move', 'new']);
export type SetupPath = z.infer<typeof SetupPath>;

/** `carrier` is an id of the forwarding catalog. */
export type SetupChoices = { cell?: string; carrier?: string; path?: SetupPath };

export type ActiveProgress = SetupChoices & {
  status: 'active';
  step: OnboardingStep;
  /** The number that the step was showing. */
  number?: string;
};

export type OnboardingProgress = ActiveProgress | { status: 'done' } | { status: 'skipped' };

/** Undefined until the device has been read; null when it holds nothing. */
export type HeldProgress = OnboardingProgress | null | undefined;

export function setupChoices(progress: HeldProgress): SetupChoices {
  if (progress?.status !== 'active') return {};
  const { cell, carrier, path } = progress;
  return { cell, carrier, path };
}

/** A stored number means something else on every step, so only the step that stored it gets it back. */
export function recordedNumber(step: OnboardingStep, progress: HeldProgress): string | undefined {
  return progress?.status === 'active' && progress.step === step ? progress.number : undefined;
}
