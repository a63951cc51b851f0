/*
 * Supplies the rows that the line menus are built from, one set for the calling line and one for
 * capture. Both read the current choice from the dial state and report a press through what the
 * caller passed in, so closing the menu is left to the caller.
 */
import { router } from 'expo-router';
import { formatVizezNumber, type WorkspaceLine } from '@/domain';
import { lineIcon } from '@/features/lines';
import { lineDisplayName, lineMark } from '@/presentation';
import { useTokens } from '@/ui';
import type { CallChoices } from '../dial/callChoices';
import { useCallCapture, useCallingLines } from '../dial/dialState';
import { MenuRow } from './MenuRow';

/** One row for each line that can call, or the way to the first one. */
export function LineRows({ onChoose }: { onChoose(lineId: string): void }) {
  const { lines, selected } = useCallingLines();
  if (lines.length === 0) {
    // With no line to call from, the single row leads to the numbers page and onChoose is not
    // called.
    return (
      <MenuRow
        icon={{ name: 'add' }}
        title="Add a number"
        onClick={() => router.push('/numbers')}
      />
    );
  }
  return lines.map((line) => (
    <LineRow key={line.id} line={line} checked={line.id === selected?.id} onChoose={onChoose} />
  ));
}

type LineRowProps = { line: WorkspaceLine; checked: boolean; onChoose(lineId: string): void };

/**
 * The line's mark decides both the icon and its tint, so the two belong together.
 */
function LineRow({ line, checked, onChoose }: LineRowProps) {
  const { glyph, tone } = lineMark(line);
  return (
    <MenuRow
      icon={lineIcon(glyph)}
      tint={useTokens().colors[tone]}
      title={lineDisplayName(line)}
      detail={formatVizezNumber(line.number)}
      checked={checked}
      onClick={() => onChoose(line.id)}
    />
  );
}

type CaptureRowsProps = {
  actions: CallChoices | undefined;
  /** Notes are taken from the transcript, which then can't be turned off. */
  notes?: boolean;
};

/** These leave their menu open. */
export function CaptureRows({ actions, notes = false }: CaptureRowsProps) {
  // The rows depend on each other: recording can be switched only while capture is on, and notes
  // lock the capture row as it stands. Each press sends the opposite of the value shown; without
  // actions it does nothing.
  const { capture, recordAudio } = useCallCapture();
  return (
    <>
      <MenuRow
        title="Transcribe and summarize"
        checked={capture}
        enabled={!notes}
        onClick={() => actions?.setCapture(!capture)}
      />
      <MenuRow
        title="Save call recording"
        checked={recordAudio}
        enabled={capture}
        onClick={() => actions?.setRecordAudio(!recordAudio)}
      />
    </>
  );
}
