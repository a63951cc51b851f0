/*
 * Draws two buttons and a line of text that report on a mounted native directory view. One button
 * runs the counter probe, which switches importing on and off, and the other takes a single
 * reading of the view's state. Both go through `report`, which stores the outcome as JSON together
 * with the rows it was made for. The text falls back to an idle message once the app's rows no
 * longer match those.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useLatest, useOneAtATime } from '@/state';
import { Button, T, useFontScale } from '@/ui';
import { useWorkspaceActions, useWorkspaceSelector } from '@/workspace';
import type { ProbeProps } from '../directory/rowDirectoryPresentation';
import type { DirectoryViewInstance } from '../transport/rowRecords';
import { PROBE_ROWS, runNativeDirectoryProbe } from './counterProbe';
import {
  directoryProbeExpected,
  readNativeDirectoryBaseline,
  sameDirectoryProbeRows,
  type ProbeExpected,
} from './directoryDiagnostics';

const MOST_STATE_READS = 8;
/**
 * A failed probe reports its last six raw reads, which keeps the text short after a long run of
 * polling.
 */
const KEPT_READS = 6;

type Check = (view: DirectoryViewInstance, isCurrentView: () => boolean) => Promise<object>;

/**
 * For developers: put into the native list's probe slot, it checks what that list does. No screen
 * places it.
 */
export function NativeDirectoryProbe({ viewRef, snapshot, controls }: ProbeProps) {
  const expected = directoryProbeExpected(snapshot, controls);
  // `expected` is fixed for the render in which a button was pressed. A check lasts over many
  // renders, so it needs this to see what the app shows now.
  const latest = useLatest(expected);
  const importing = useWorkspaceSelector((workspace) => workspace.importing);
  const { setImporting } = useWorkspaceActions();
  const { busy, run } = useOneAtATime();
  const [stateReads, setStateReads] = useState(0);
  const [result, setResult] = useState<{ rows: ProbeExpected; text: string }>();

  async function report(kind: 'probe' | 'baseline', check: Check): Promise<void> {
    const view = viewRef.current;
    const show = (text: string) =>
      setResult({ rows: expected, text: `Vuvov directory ${kind} ${text}` });
    if (!view) {
      const error = 'Native directory view is not attached.';
      return show(JSON.stringify({ schema: 1, pass: false, error }));
    }
    // Both halves matter: the view may be remounted with the same rows, or the same view may be
    // given other rows.
    const isCurrentView = () =>
      viewRef.current === view && sameDirectoryProbeRows(latest.current, expected);
    show('pending');
    const outcome = await check(view, isCurrentView);
    // A probe that lost its view or rows leaves 'pending' in place. A baseline is stored
    // regardless, because its own outcome can say 'retired'.
    if (kind === 'baseline' || isCurrentView()) show(JSON.stringify(outcome));
  }

  const countWork: Check = (view, isCurrentView) => {
    const reads: unknown[] = [];
    return runNativeDirectoryProbe({
      view,
      isCurrentView,
      setImporting,
      // Read afresh at each call, since the probe waits for `importing` and the controls sequence
      // to change here.
      expected: () => latest.current,
      observed: (read) => reads.push(read),
    }).catch((error) => ({
      schema: 1,
      pass: false,
      error: String(error),
      observed: reads.slice(-KEPT_READS),
    }));
  };

  const readState: Check = (view, isCurrentView) => {
    // Counts presses, failed readings included. The count isn't reset while this component stays
    // mounted, so after eight the button stays disabled.
    setStateReads(stateReads + 1);
    return readNativeDirectoryBaseline({ view, expected, isCurrentView });
  };

  // Compares rows and not controls, so the result survives the importing changes which the probe
  // itself makes.
  const text =
    result && sameDirectoryProbeRows(result.rows, expected)
      ? result.text
      : `Vuvov directory probe idle ${JSON.stringify(expected)}`;
  return (
    <View>
      <View style={{ flexDirection: 'row' }}>
        <Button
          quiet
          label="Run native directory counter probe"
          disabled={busy || importing || !controls.ready || expected.rowCount < PROBE_ROWS}
          onPress={() => void run(() => report('probe', countWork))}
        />
        <Button
          quiet
          label="Read native directory state"
          disabled={busy || stateReads >= MOST_STATE_READS}
          onPress={() => void run(() => report('baseline', readState))}
        />
      </View>
      <ScrollView style={{ minHeight: 28, maxHeight: 4 * 16 * useFontScale() }}>
        <T
          variant="caption1"
          testID="native-directory-counter-result"
          aria-label={text}
          accessibilityValue={{ text }}
        >
          {text}
        </T>
      </ScrollView>
    </View>
  );
}
