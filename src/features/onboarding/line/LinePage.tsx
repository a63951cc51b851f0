/*
 * Gives the pages of the line step one shared scaffold and title, and declares the props that the
 * step hands to them.
 */
import { OnboardingScaffold, type OnboardingScaffoldProps } from '@/features/numbers';
import type { SetupPath } from '../progress/progressRecord';

/** What both pages of the step are given. */
export type LinePageProps = {
  path: SetupPath | undefined;
  again: () => void;
  pick: () => void;
  next: () => void;
};

export function LinePage(page: OnboardingScaffoldProps) {
  // The spread comes last, so a title passed by a page would replace this one.
  return <OnboardingScaffold compactHeading title="Your Zandle line" {...page} />;
}
