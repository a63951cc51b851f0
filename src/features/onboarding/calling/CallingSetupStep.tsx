/*
 * Shows the page on which the owner allows what calls need, with a row for each permission. While
 * at least one can still be prompted for, the main button asks and a second one goes on without;
 * after that the main button goes on.
 */
import { OnboardingScaffold } from '@/features/numbers';
import { GroupedSection } from '@/ui';
import { NotNowInBar } from '../steps/NotNowInBar';
import { useCallingStep } from '../steps/useOnboardingStep';
import { PermissionItem } from './PermissionItem';
import { useCallingSetup } from './useCallingSetup';

export function CallingSetupStep() {
  const { skip, next } = useCallingStep();
  // `busy` is the id of the permission being asked for, or undefined. It disables the main button
  // during a prompt and marks the one row that waits; the other ways off the page stay open.
  const { rows, act, askAll, busy, askable } = useCallingSetup();
  const primary = askable
    ? { label: 'Allow', onPress: () => void askAll() }
    : { label: 'Continue', onPress: next };
  return (
    <>
      <NotNowInBar onPress={skip} />
      <OnboardingScaffold
        hero={{ glyph: 'ring_volume' }}
        title="Make calls ring here"
        subtitle="Allow these so calls ring on this phone and show who's calling."
        primary={{ ...primary, disabled: busy !== undefined }}
        secondary={askable ? { label: 'Continue without these', onPress: next } : undefined}
      >
        <GroupedSection footer="You can change these any time in Settings.">
          {rows.map((row, index) => (
            <PermissionItem
              key={row.id}
              {...row}
              first={index === 0}
              last={index === rows.length - 1}
              busy={busy === row.id}
              act={act}
            />
          ))}
        </GroupedSection>
      </OnboardingScaffold>
    </>
  );
}
