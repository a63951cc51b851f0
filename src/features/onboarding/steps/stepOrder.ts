/*
 * Places each setup step under a progress dot and a route, and picks the step that follows a
 * choice, a claim or a move. These functions only compute; their callers navigate.
 */
import { forwardsInAppOnly } from '@/domain';
import type { OnboardingStep, SetupPath } from '../progress/progressRecord';

export const onboardingDots = [
  'Your number',
  'Choose',
  'Set up',
  'Calling',
  'Assistant',
  'Ready',
] as const;

const dots: Record<OnboardingStep, (typeof onboardingDots)[number]> = {
  'your-number': 'Your number',
  choose: 'Choose',
  line: 'Set up',
  forward: 'Set up',
  move: 'Set up',
  pick: 'Set up',
  claim: 'Set up',
  calling: 'Calling',
  assistant: 'Assistant',
  ready: 'Ready',
};

/**
 * Steps that share a dot share an index: 'line' and 'claim' both give 2, the place of 'Set up'.
 */
export const stepIndex = (step: OnboardingStep) => onboardingDots.indexOf(dots[step]);

export const stepPath = (step: OnboardingStep) => `/onboarding/${step}` as const;

/** The route of a step, with the number that it is to show if there is one. */
export const stepWithNumber = (step: OnboardingStep, number: string | undefined) => ({
  pathname: stepPath(step),
  params: number === undefined ? {} : { number },
});

export function afterChoice(path: SetupPath | undefined): OnboardingStep {
  if (path === 'new') return 'pick';
  return path === 'move' ? 'move' : 'line';
}

/**
 * An undefined path counts like 'new' here and leads to 'calling'.
 */
export function afterClaim(path: SetupPath | undefined): OnboardingStep {
  return path === 'forward' || path === 'move' ? 'line' : 'calling';
}

/**
 * An unknown carrier still gets the offer.
 */
export const offersForwardWhileMoving = (carrier: string | undefined) =>
  carrier === undefined || !forwardsInAppOnly(carrier);

/**
 * The wish alone isn't enough: with a carrier that gets no offer, even true leads to 'calling'.
 */
export function afterMove(
  carrier: string | undefined,
  forwardWhileMoving: boolean,
): OnboardingStep {
  return forwardWhileMoving && offersForwardWhileMoving(carrier) ? 'line' : 'calling';
}

export const afterCalling = (): OnboardingStep => 'assistant';
