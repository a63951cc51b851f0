/*
 * Draws the call's assistant, More and audio output sheets from the call view and the surface
 * state. `ui.sheet` holds a single name, so no two of them are shown at once. The parent derives
 * each sheet's data with `useMemo` and wraps the handlers, so that the memoised sheets see the
 * same props while unrelated parts of the view change. A press travels back through `ui`, whose
 * new state gives the sheets their next `shown` and rows.
 */
import { memo, useMemo, useState } from 'react';
import { joinPresent, type AudioGroup } from '@/presentation';
import { useLatestHandler } from '@/state';
import { iconGlyphs, useTokens, type GlyphName } from '@/ui';
import { routesKey } from '../controls/controlsKey';
import type { CallView } from '../model/callView';
import type { CallSurfaceState } from '../model/useCallSurface';
import { CallSheetFrame, CallSheetRow } from './CallSheetFrame';
import {
  assistantSheetModel,
  minimizeDetail,
  moreRows,
  type AssistantSheetModel,
  type MoreRows,
} from './sheetModels';

type CallSheetsProps = { view: CallView; ui: CallSurfaceState; onMinimize(): void };
type SheetProps = { shown: boolean; onClose(): void };

/** The call's three sheets. The words that go on arriving behind them redraw none. */
export function CallSheets({ view, ui, onMinimize }: CallSheetsProps) {
  const { assistant, remoteName, audio } = view;
  const { transcript } = view.recording;
  // Depends on the three values it reads and not on `view`, so a new view with the same three
  // keeps the same model object, and the memoised sheet is not redrawn.
  const model = useMemo(
    () => assistantSheetModel(assistant, remoteName, transcript),
    [assistant, remoteName, transcript],
  );
  const rows = useMemo(
    () => moreRows(transcript, audio.action, ui.showTranscript),
    [audio.action, transcript, ui.showTranscript],
  );
  // Keeps the audio whose routes last differed by `routesKey`. A new `audio` object with an equal
  // key is ignored, so the route sheet keeps the same `groups` array.
  const [heldAudio, holdAudio] = useState(audio);
  // React allows setting state while rendering if it settles: it renders again at once, and by
  // then the held key equals the new one. Without the comparison this would loop.
  if (routesKey(heldAudio) !== routesKey(audio)) holdAudio(audio);

  // One handler serves all three sheets, since `undefined` stands for no open sheet, whichever was
  // open.
  const close = useLatestHandler(() => ui.setSheet(undefined));
  return (
    <>
      <AssistantSheet
        shown={ui.sheet === 'assistant'}
        model={model}
        onAdd={useLatestHandler(ui.addAssistant)}
        onClose={close}
      />
      <MoreSheet
        shown={ui.sheet === 'more'}
        rows={rows}
        onToggleTranscript={useLatestHandler(() => ui.setShowTranscript((shown) => !shown))}
        onAudio={useLatestHandler(() => ui.setSheet('audio'))}
        onMinimize={useLatestHandler(onMinimize)}
        onClose={close}
      />
      <AudioRouteSheet
        shown={ui.sheet === 'audio'}
        groups={heldAudio.groups}
        onSelect={useLatestHandler(ui.selectAudio)}
        onClose={close}
      />
    </>
  );
}

/**
 * Flattens the groups into one radio group without headings, so a group's title goes in front of
 * the option's name: 'Bluetooth' and 'Headset' read 'Bluetooth: Headset'. The rows end up in one
 * flat list keyed by `id`, so an id must not occur in two groups.
 */
export const AudioRouteSheet = memo(function AudioRouteSheet({
  groups,
  onSelect,
  ...sheet
}: SheetProps & { groups: readonly AudioGroup[]; onSelect(id: string): void }) {
  const { material } = useTokens();
  return (
    <CallSheetFrame {...sheet} title="Audio" role="radiogroup">
      {groups.flatMap(({ title, options }) =>
        options.map(({ id, name, icon, selected }) => (
          <CallSheetRow
            key={id}
            radio
            glyph={iconGlyphs[icon]}
            title={joinPresent([title, name], ': ')}
            chosen={selected}
            container={material.secondaryContainer}
            ink={material.onSecondaryContainer}
            onPress={() => {
              // Closes on any choice, but asks for a route only when it is not the selected one
              // already.
              sheet.onClose();
              if (!selected) onSelect(id);
            }}
          />
        )),
      )}
    </CallSheetFrame>
  );
});

/**
 * `satisfies` checks the glyph names yet keeps the exact keys, so an entry added to the model's
 * `unavailable` list without a glyph here fails the type check.
 */
const unavailableGlyphs = {
  'take-over': 'record_voice_over',
  finish: 'task_alt',
  ping: 'notifications_active',
} satisfies Record<string, GlyphName>;

/**
 * `notes.state` decides the whole notes row: 'add' alone can be pressed, 'joining' disables it,
 * 'on' marks it chosen, and 'listening' leaves it neither chosen nor pressable.
 */
export const AssistantSheet = memo(function AssistantSheet({
  model: { subtitle, notes, unavailable, footer },
  onAdd,
  ...sheet
}: SheetProps & { model: AssistantSheetModel; onAdd(): void }) {
  const { colors } = useTokens();
  const joining = notes.state === 'joining';
  return (
    <CallSheetFrame
      {...sheet}
      title="Assistant"
      role="radiogroup"
      subtitle={subtitle}
      footer={footer}
    >
      <CallSheetRow
        radio
        glyph="edit_note"
        title="Take notes"
        detail={joining ? 'Joining…' : notes.detail}
        chosen={notes.state === 'on'}
        container={colors.assistantSoft}
        ink={colors.onAssistantSoft}
        disabled={joining}
        onPress={notes.state === 'add' ? onAdd : undefined}
      />
      {unavailable.map(({ key, ...texts }) => (
        <CallSheetRow key={key} {...texts} radio disabled glyph={unavailableGlyphs[key]} />
      ))}
    </CallSheetFrame>
  );
});

type MoreSheetProps = SheetProps & {
  rows: MoreRows;
  onToggleTranscript(): void;
  /**
   * Opens the audio sheet by replacing 'more' in `ui.sheet`, which hides this one too. Calling
   * `onClose` after it would clear the name and leave no sheet open.
   */
  onAudio(): void;
  onMinimize(): void;
};

export const MoreSheet = memo(function MoreSheet(props: MoreSheetProps) {
  const { rows, shown, onToggleTranscript, onAudio, onMinimize, onClose } = props;
  const { title, detail, enabled } = rows.transcript;
  return (
    <CallSheetFrame shown={shown} title="More" onClose={onClose}>
      <CallSheetRow
        glyph="chat"
        title={title}
        detail={detail}
        disabled={!enabled}
        onPress={() => {
          onToggleTranscript();
          onClose();
        }}
      />
      {rows.audio && (
        <CallSheetRow
          glyph="volume_up"
          title="Audio output"
          detail="Choose a speaker or headset."
          onPress={onAudio}
        />
      )}
      <CallSheetRow
        glyph="keyboard_arrow_down"
        title="Minimize call"
        detail={minimizeDetail}
        onPress={() => {
          // Clears the open sheet before the call is minimized, so that 'more' does not remain in
          // the surface state.
          onClose();
          onMinimize();
        }}
      />
    </CallSheetFrame>
  );
});
