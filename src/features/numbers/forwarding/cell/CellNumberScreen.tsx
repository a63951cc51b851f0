/*
 * Lays out the verify, forward and hotline steps around one form from useCellNumber. The form
 * yields the cell, and the cell with the workspace's lines yields the forwarding state that steps
 * 1 and 2 share. Step 2 opens for any cell that is verified, step 3 only when that cell is also
 * the saved one. The form has a single error and message, so the screen remembers which part was
 * used last and lets only that part show them.
 */
import { useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { PageColumn, PageFrame } from '@/features/settings-kit';
import { GroupedRow, GroupedSection, SkeletonRows, T, useTokens } from '@/ui';
import { neverRead, personalOf, useCellNumber, useVizezState } from '@/workspace';
import { CellOptions } from './CellOptions';
import { ForwardStep, forwardStepTitle } from './ForwardStep';
import { useCellForwarding } from './useCellForwarding';
import { notLoaded, VerifyStep } from './VerifyStep';

/**
 * Shared with the route's panel, so the step keeps its heading when it unlocks.
 */
export const hotlineStepTitle = '3 Owner hotline';

type Footer = ReactNode | ((cellId: string) => ReactNode);

/** The owner's cell in three steps, each unlocked by the first. `footer` is the third. */
export function CellNumberScreen({ footer }: { footer?: Footer }) {
  const { space } = useTokens();
  const form = useCellNumber();
  const lines = useVizezState((shown) => personalOf(shown).lines);
  // Until the lines have been read, an empty list doesn't mean there are none, and a forwarding
  // state worked out from it could be wrong.
  const waits = useVizezState((shown) => neverRead(personalOf(shown)));
  const [feedbackPlace, setFeedbackPlace] = useState<'verify' | 'forward' | 'options'>('verify');

  // A revoked candidate counts as no cell, which locks steps 2 and 3 and brings back the number
  // field.
  const cell = form.candidate?.revokedAt === undefined ? form.candidate : undefined;
  const forwarding = useCellForwarding(cell, lines);
  // True while loading and also after a failed load. The locked steps then say that the settings
  // aren't loaded, since asking to verify a cell might ask for one that exists.
  const unread = !form.status;
  // A locked step has no place for it.
  const feedbackAt = cell ? feedbackPlace : 'verify';

  // Runs in the capture phase, before the button under the finger gets the touch. It must return
  // false: true would make this View take the touch, and no button in step 1 would react.
  function touchedStepOne() {
    setFeedbackPlace('verify');
    return false;
  }

  return (
    <PageFrame>
      <PageColumn maxWidth={640}>
        <T color="labelSecondary" style={{ paddingHorizontal: space.lg }}>
          Verify your cell, then forward the calls you miss to Zandle and choose your hotline PIN.
        </T>
        <View onStartShouldSetResponderCapture={touchedStepOne}>
          <VerifyStep
            form={form}
            cell={cell}
            forwarding={waits ? undefined : forwarding}
            feedback={feedbackAt === 'verify'}
          />
        </View>
        {cell && waits && (
          <GroupedSection title={forwardStepTitle}>
            <SkeletonRows count={1} rowHeight={72} avatar={40} label="Loading your lines" />
          </GroupedSection>
        )}
        {cell && !waits && (
          <ForwardStep
            key={cell.id}
            form={form}
            cell={cell}
            forwarding={forwarding}
            feedbackHere={feedbackAt === 'forward'}
            claimFeedback={() => setFeedbackPlace('forward')}
          />
        )}
        {!cell && (
          <LockedStep
            title={forwardStepTitle}
            detail={unread ? notLoaded : 'Verify your cell in step 1 to set up forwarding.'}
          />
        )}
        {cell && cell.id === form.selectedCellId ? (
          footerFor(footer, cell.id)
        ) : (
          <LockedStep
            title={hotlineStepTitle}
            detail={
              unread ? notLoaded : 'Verify and save your cell in step 1 to choose your hotline PIN.'
            }
          />
        )}
        {cell && (
          <CellOptions
            form={form}
            lines={lines}
            feedbackHere={feedbackAt === 'options'}
            claimFeedback={() => setFeedbackPlace('options')}
          />
        )}
      </PageColumn>
    </PageFrame>
  );
}

/**
 * A function gets the id of the saved cell; a plain node is shown as it is, and without a footer
 * the third step is empty.
 */
const footerFor = (footer: Footer, cellId: string) =>
  typeof footer === 'function' ? footer(cellId) : footer;

function LockedStep({ title, detail }: { title: string; detail: string }) {
  return (
    <GroupedSection title={title}>
      <GroupedRow first last title="Locked" detail={detail} />
    </GroupedSection>
  );
}
