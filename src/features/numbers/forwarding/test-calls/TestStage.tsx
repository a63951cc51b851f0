/*
 * Switches the last stage between the list of tests and the page for a failed one. Both draw on
 * the same useForwardTests result, so a test started from the failure page is the one the list
 * shows afterwards. A failure opens its page, and dismissing it leads back to the list.
 */
import { formatVizezNumber } from '@/domain';
import {
  OnboardingScaffold,
  type OnboardingScaffoldProps,
} from '../../scaffold/OnboardingScaffold';
import { platform } from '../kit';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { conditionOf } from './testConditions';
import { failTitle } from './testDiagnosis';
import { TestFailed } from './TestFailed';
import { TestIt } from './TestIt';
import { useForwardTests } from './useForwardTests';

type TestStageProps = {
  setup: ForwardSetup;
  page: Pick<OnboardingScaffoldProps, 'title' | 'compactHeading' | 'secondary'>;
  onDone: () => void;
  onMove?: () => void;
};

/** The last stage. Only it follows the tests, so the pages beneath it don't ask as well. */
export function TestStage({ setup, page, onDone, onMove }: TestStageProps) {
  const tests = useForwardTests(setup);
  const { failure } = tests;
  // The two scaffolds have different keys, so React mounts a new one on each switch and keeps no
  // state from the other page.
  if (!failure) {
    return (
      <OnboardingScaffold
        key="tests"
        {...page}
        subtitle={`We call ${formatVizezNumber(setup.number)} from your Zandle line. Don’t answer. Let it ring.`}
        primary={{ label: 'Done', onPress: onDone }}
      >
        <TestIt setup={setup} tests={tests} />
      </OnboardingScaffold>
    );
  }
  return (
    <OnboardingScaffold
      key="failure"
      compactHeading
      title={failTitle[platform]}
      primary={{
        label: 'Test again',
        disabled: !setup.connected || tests.active,
        // Repeats the condition that failed. A test that names no condition is repeated as
        // 'no-answer'.
        onPress: () => void tests.start(conditionOf(failure.test)),
      }}
      secondary={{ label: 'Back to tests', onPress: tests.dismiss }}
    >
      <TestFailed setup={setup} tests={tests} failure={failure} onMove={onMove} />
    </OnboardingScaffold>
  );
}
