// No screen opens this sheet: the assistant's calls have pages.

import { useState } from 'react';
import {
  assistantCallMode,
  assistantCallModes,
  defaultAssistantCallMode,
  type AssistantCallMode,
} from '@/domain';
import { LineSelector } from '@/features/lines';
import { haptics } from '@/platform/haptics';
import { Footnote } from '@/ui';
import { useComposeDrafts, useWorkspaceActions, useWorkspaceShallow } from '@/workspace';
import { ModeCards, MODES_TITLE } from '../assistant-call/fields/ModeCards';
import { StartButton } from '../assistant-call/pages/StartBar';
import { needsCapture, prepareTask } from '../assistant-call/task/assistantCallActions';
import { useAssistantTask } from '../assistant-call/task/taskState';
import { useDialNumber } from '../dial/dialState';
import { SheetFooter } from '../sheet-route/SheetPage';
import { CallCaptureControls } from './CallCaptureControls';
import { CallReview } from './CallReview';
import { BriefSection, Section, SharedContextSection, WhoSection } from './composerSections';

/** An assistant call on one page, for the workspace's own sheet. It keeps its own brief and mode. */
export function AssistantComposerSheet() {
  const drafts = useComposeDrafts();
  const { startCallFromSheet } = useWorkspaceActions();
  const { busy, connected } = useWorkspaceShallow(({ busy, vizez }) => ({
    busy,
    connected: vizez.connected,
  }));
  const { number } = useDialNumber();
  const { sharesContext } = useAssistantTask();
  const [brief, setBrief] = useState('');
  const [mode, setMode] = useState(defaultAssistantCallMode);
  const option = assistantCallMode(mode);
  // True when the assistant does the talking from a written brief. It unlocks the brief field,
  // allows the shared context section and brings in the capture switches; otherwise a fixed
  // footnote stands in their place.
  const handled = option.needsBrief;
  // `number` is empty until the typed text gives an E.164 number, so this check also holds back
  // half-typed ones. The brief counts only in a mode that needs it: with a number, a connection
  // and a brief of three spaces, the trimmed text is '' and Start stays off, while a mode without
  // a brief would be ready.
  const ready = connected && !busy && number !== '' && (!handled || brief.trim() !== '');

  function choose(next: AssistantCallMode['mode']) {
    haptics.select();
    setMode(next);
    // Capture is switched on for a mode that can't do without it. Going back to a mode that can
    // doesn't switch it off again here, so the choice stays with the capture switches.
    if (needsCapture(next)) drafts.setCapture(true);
  }

  function start() {
    // `prepareTask` may give nothing. Then the press ends here, with neither a haptic nor a call.
    const task = prepareTask(drafts, mode, brief);
    if (!task) return;
    haptics.select();
    // Only the objective is handed over, as the workspace takes number, country and capture from
    // the draft. The promise is not awaited: what the sheet shows of the attempt comes back
    // through `busy`.
    void startCallFromSheet(task.objective);
  }

  return (
    <>
      <WhoSection />
      <Section title="From">
        <LineSelector />
      </Section>
      <BriefSection handled={handled} brief={brief} onChange={setBrief} />
      <Section title={MODES_TITLE}>
        <ModeCards modes={assistantCallModes.map(withReason)} selected={mode} onChoose={choose} />
      </Section>
      {handled && sharesContext && <SharedContextSection brief={brief} />}
      {handled ? (
        <CallCaptureControls transcriptDescription="Live captions, transcript and summary are on. Transcripts expire after 30 days. Summaries stay in your history." />
      ) : (
        <Footnote>
          You place this call from this device. Captions, transcript and summary are on.
        </Footnote>
      )}
      <CallReview mode={option} brief={brief} />
      <SheetFooter>
        <StartButton ready={ready} busy={busy} onStart={start} />
        <Footnote align="center">
          {connected
            ? 'This places a real call from your selected number.'
            : 'Reconnect to place a call.'}
        </Footnote>
      </SheetFooter>
    </>
  );
}

/** Here a mode that can't be had says why, in place of what it does. */
const withReason = (mode: AssistantCallMode) => ({
  ...mode,
  detail: mode.unavailableReason ?? mode.detail,
});
