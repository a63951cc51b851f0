/*
 * Lets the owner choose which lines may ring the cell, behind a button that opens and closes the
 * list. Toggles change the form's lineIds, and the save button below then calls the form's save.
 * The feedback stands outside the folded part, so the outcome of a save stays in view when the
 * options are hidden.
 */
import { useState } from 'react';
import { formatVizezNumber, type WorkspaceLine } from '@/domain';
import { lineDisplayName } from '@/presentation';
import { Button, GroupedRow, GroupedSection } from '@/ui';
import type { CellNumber } from '@/workspace';
import { CellFeedback } from './CellFeedback';

type CellLinesProps = { form: CellNumber; lines: readonly WorkspaceLine[] };
/**
 * claimFeedback asks the screen to show the form's outcome here, and feedbackHere tells whether it
 * does.
 */
type CellOptionsProps = CellLinesProps & { feedbackHere: boolean; claimFeedback: () => void };

/** Which lines may ring the cell when the app can't be reached. */
export function CellOptions({ form, lines, feedbackHere, claimFeedback }: CellOptionsProps) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Button
        secondary
        fill
        label={open ? 'Hide cell options' : 'More cell options'}
        onPress={() => setOpen(!open)}
      />
      {open && (
        <>
          <CellLines form={form} lines={lines.filter(({ voice }) => voice)} />
          <CellSave form={form} onSave={claimFeedback} />
        </>
      )}
      {feedbackHere && <CellFeedback form={form} />}
    </>
  );
}

/**
 * Gets only lines with voice. An id in lineIds whose line isn't listed has no toggle here, but it
 * stays in the list.
 */
function CellLines({ form: { lineIds, setLineIds, busy }, lines }: CellLinesProps) {
  return (
    <GroupedSection
      title="Also let Zandle reach you by cell"
      footer="Choose the lines that may reach you by cell when the app cannot connect. Your normal caller and availability rules still apply."
    >
      {lines.map((line, index) => (
        <GroupedRow
          key={line.id}
          title={lineDisplayName(line)}
          detail={formatVizezNumber(line.number)}
          first={index === 0}
          last={index === lines.length - 1}
          disabled={!!busy}
          toggle={{
            value: lineIds.includes(line.id),
            // Builds a new list each time: with a and b chosen, turning b off gives a alone, and
            // turning c on gives a, b, c.
            onChange: (on) =>
              setLineIds(on ? [...lineIds, line.id] : lineIds.filter((id) => id !== line.id)),
          }}
        />
      ))}
      {lines.length === 0 && (
        <GroupedRow first last title="Add a Zandle line to use cellular forwarding" />
      )}
    </GroupedSection>
  );
}

function CellSave({ form, onSave }: { form: CellNumber; onSave: () => void }) {
  function save() {
    // Claimed before the save starts, so that its error or message appears below this button and
    // not in step 1.
    onSave();
    void form.save();
  }
  // Needs settings that were read and a form that is idle, so a second press can't start another
  // save while one runs.
  return (
    <Button
      fill
      label={form.busy === 'saving' ? 'Saving…' : 'Save cell fallback settings'}
      disabled={!!form.busy || !form.status}
      onPress={save}
    />
  );
}
