/*
 * Tells in one row where the cell's missed calls go, and opens the setup from it. The state from
 * useCellForwarding picks the row's words and tone, and canTurnOff adds a second row that leads to
 * the page for ending it. A cell that is verified but not saved is saved first, and that save's
 * outcome shows in this step.
 */
import { formatVizezNumber, type VerifiedCellularDestination } from '@/domain';
import { missedCallsReach } from '@/presentation';
import { GroupedRow, GroupedSection } from '@/ui';
import { type CellNumber, selectAssistantAnswers, useVizezState } from '@/workspace';
import { openForwardOff, openForwardSetup, type ForwardParams } from '../forwardingPages';
import { CellFeedback } from './CellFeedback';
import type { CellForwarding } from './useCellForwarding';

export const forwardStepTitle = '2 Send calls you miss to Zandle';

/**
 * One entry for each forwarding state. “away” and “none” have no detail because theirs depends on
 * live data and is added when the row is drawn.
 */
const forwardingRows = {
  works: { title: 'Forwarding works', detail: 'Test again or change it', tone: 'success' },
  attention: {
    title: 'Forwarding needs attention',
    detail: 'Test again or set it up again',
    tone: 'warning',
  },
  untested: { title: 'Forwarding isn’t tested yet', detail: 'Finish setting it up', tone: 'tint' },
  ended: { title: 'Forwarding isn’t confirmed off', detail: 'Set it up again', tone: 'tint' },
  off: { title: 'Forwarding is off', detail: 'Set it up again', tone: 'tint' },
  moved: {
    title: 'This number is on Zandle',
    detail: 'Its calls come here without forwarding',
    tone: 'success',
  },
  away: { title: 'Forwarding goes elsewhere', tone: 'warning' },
  none: { title: 'Set up forwarding', tone: 'tint' },
} as const;

const awayDetail = (number: string) =>
  `To ${formatVizezNumber(number)}, none of your Personal lines`;

type ForwardStepProps = {
  form: CellNumber;
  cell: VerifiedCellularDestination;
  forwarding: CellForwarding;
  feedbackHere: boolean;
  claimFeedback: () => void;
};

export function ForwardStep({
  form,
  cell,
  forwarding,
  feedbackHere,
  claimFeedback,
}: ForwardStepProps) {
  // Only the “away” row reads sentTo, and that state comes with a number; the empty default serves
  // the other states.
  const { state, sentTo = '', params, canTurnOff } = forwarding;
  const { tone, ...texts } = forwardingRows[state];
  const assistantAnswers = useVizezState(selectAssistantAnswers);

  // With a saved cell, “loading” leaves both rows usable, while “saving” or “removing” still
  // disables them.
  const saved = form.selectedCellId === cell.id;
  // Only a cell that isn't saved yet has to wait for the service.
  const disabled = form.busy !== undefined && !(saved && form.busy === 'loading');

  // A saved cell goes straight to the setup. Otherwise the opening is handed to form.save, and the
  // feedback is claimed first so that a failed save is told here.
  function open() {
    if (saved) return openForwardSetup(params);
    claimFeedback();
    void form.save(() => openForwardSetup(params));
  }

  // The added details come after the texts, so they would win over a detail in the table. A moved
  // number gets no onPress, since there is nothing to set up.
  return (
    <GroupedSection title={forwardStepTitle}>
      <GroupedRow
        {...texts}
        {...(state === 'none' && { detail: missedCallsReach(assistantAnswers) })}
        {...(state === 'away' && { detail: awayDetail(sentTo) })}
        first
        last={!canTurnOff}
        glyph={{ glyph: 'vizez_callback', tone }}
        disabled={disabled}
        onPress={state === 'moved' ? undefined : open}
      />
      {canTurnOff && <TurnOffRow params={params} disabled={disabled} />}
      {feedbackHere && <CellFeedback form={form} />}
    </GroupedSection>
  );
}

/**
 * Pressing it only opens the page with the cell's params; forwarding itself is not changed here.
 */
function TurnOffRow({ params, disabled }: { params: ForwardParams; disabled: boolean }) {
  return (
    <GroupedRow
      last
      title="Turn off forwarding"
      glyph={{ glyph: 'call_end', tone: 'destructive' }}
      disabled={disabled}
      onPress={() => openForwardOff(params)}
    />
  );
}
