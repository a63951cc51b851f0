// No screen places this panel: a phone has the pages of the same settings.

import { useMemo } from 'react';
import { defaultPublicLine, effectiveAvailabilityState } from '@/domain';
import { type SaveText, useOptimisticSetting, useSavedTextDraft } from '@/features/settings-kit';
import { CaptureToggle, Filters, Footnote, OutlinedTextField } from '@/ui';
import { useVizezActions, useVizezState } from '@/workspace';
import { setStatus } from '../availability/availabilityChanges';
import { type SaveAvailability, textSaves } from '../availability/availabilitySaves';
import {
  availabilityStateOptions,
  availabilitySummary,
  statusEndChoices,
} from '../availability/availabilityWording';
import { useSettingsSave } from '../saves/useSettingsSave';
import type { Status } from '../summaries/settingSummaries';
import { useStatusTime } from '../summaries/useStatusTime';
import { BriefItems } from './BriefItems';
import { Label, LiveNote, PanelFrame } from './panelPieces';

/**
 * Saves take three routes: status and Do Not Disturb each have an optimistic setting, and the
 * texts and brief items share one queue. The controls are locked together while any of the three
 * is saving.
 */
export function OwnerAvailabilitySettings() {
  const availability = useVizezState((vizez) => vizez.ownerAvailability);
  const { updateOwnerAvailability, setDoNotDisturb } = useVizezActions();
  const now = useStatusTime(availability.until);
  const queue = useSettingsSave('Could not save your availability.');
  // Wraps each change in the queue, so the text fields and the brief items share its saving state
  // and its default failure text.
  const update: SaveAvailability = (change, options) =>
    queue.save(() => updateOwnerAvailability(change), options);
  const { savePublicLine, saveName } = textSaves(update);

  // The status shown is worked out from the stored availability and the current time, so it can
  // differ from the stored state.
  const state = effectiveAvailabilityState(availability, now);
  const { until } = availability;
  // The memo keeps the same object until the state or the end changes. A literal built on each
  // render would look like a new stored value to anything comparing by identity.
  const status = useOptimisticSetting(
    useMemo((): Status => ({ state, until }), [state, until]),
    (chosen) => updateOwnerAvailability(setStatus(chosen)),
    undefined,
    "Couldn't save your availability.",
  );
  const quiet = useOptimisticSetting(
    useVizezState((vizez) => vizez.doNotDisturb),
    setDoNotDisturb,
    undefined,
    "Couldn't save Do Not Disturb.",
    { retry: 'idempotent' },
  );
  // The queue's own reasons for being disabled are added on the next line and do not count as
  // busy.
  const busy = queue.saving || status.saving || quiet.saving;
  const disabled = busy || queue.disabled;

  // Picking a status passes only the state, so an end chosen for the previous status is dropped.
  // Picking Away and then an end therefore makes two saves: first the state alone, then the state
  // with its until. The end choices are hidden while the status is available.
  return (
    <PanelFrame title="Availability" busy={busy}>
      <Filters
        label="Status"
        options={availabilityStateOptions}
        value={status.value.state}
        disabled={disabled}
        onChange={(chosen) => status.set({ state: chosen })}
      />
      <LiveNote>{availabilitySummary(status.value, now, quiet.value)}</LiveNote>
      <CaptureToggle
        label="Do Not Disturb in Zandle"
        value={quiet.value}
        disabled={disabled}
        onChange={quiet.set}
      />
      <Footnote>
        Save messages instead of ringing this app. Your device's Focus settings can silence calls
        separately.
      </Footnote>
      {status.value.state !== 'available' && (
        <Ends status={status.value} now={now} disabled={disabled} onChange={status.set} />
      )}
      {(status.failed || quiet.failed) && (
        <LiveNote>Your availability changes haven't been saved.</LiveNote>
      )}
      <SavedTextField
        label="What any caller hears"
        value={availability.publicLine}
        placeholder={defaultPublicLine}
        maxLength={200}
        disabled={disabled}
        onSave={savePublicLine}
      />
      <SavedTextField
        label="Name your assistant may give"
        value={availability.nameForCallers}
        placeholder="Leave empty to keep your name private"
        maxLength={60}
        disabled={disabled}
        onSave={saveName}
      />
      <BriefItems availability={availability} disabled={disabled} update={update} />
    </PanelFrame>
  );
}

type EndsProps = {
  status: Status;
  now: number;
  disabled: boolean;
  onChange: (status: Status) => void;
};

function Ends({ status, now, disabled, onChange }: EndsProps) {
  // The choices are computed from now, and the selected one is found by an exact match on until.
  // Filters deals in string values, so a pick is looked up again to get its time. An end that
  // equals none of the offered times selects none of them.
  const ends = statusEndChoices(now);
  return (
    <>
      <Label>Ends</Label>
      <Filters
        label="Ends"
        options={ends}
        value={ends.find(({ until }) => until === status.until)?.value ?? ''}
        disabled={disabled}
        onChange={(chosen) =>
          onChange({ ...status, until: ends.find(({ value }) => value === chosen)?.until })
        }
      />
    </>
  );
}

type SavedTextFieldProps = {
  label: string;
  value: string;
  placeholder: string;
  maxLength: number;
  disabled: boolean;
  onSave: SaveText;
};

/**
 * A text field that saves when the user finishes, not on each keystroke. Label, value, disabled
 * and onSave are taken out by name; the placeholder and length limit pass straight to the input.
 */
export function SavedTextField({ label, value, disabled, onSave, ...field }: SavedTextFieldProps) {
  // The draft holds the typed text apart from the stored value. Both submitting and leaving the
  // field commit it, and the field is read-only while saving, so the text cannot change under a
  // running save.
  const draft = useSavedTextDraft({ value, save: onSave });
  return (
    <>
      <Label>{label}</Label>
      <OutlinedTextField
        {...field}
        aria-label={label}
        supportingText={draft.news}
        value={draft.text}
        editable={!disabled && !draft.saving}
        onChangeText={draft.type}
        onSubmitEditing={draft.commit}
        onBlur={draft.commit}
      />
      {draft.saving && <LiveNote>Saving…</LiveNote>}
    </>
  );
}
