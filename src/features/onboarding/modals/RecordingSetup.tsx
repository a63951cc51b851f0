/*
 * Asks how calls should be recorded and how long audio is kept, then saves both answers together.
 * Edits go into a store owned by the outer component, not by the form, so they outlast the form
 * when the modal takes it away. The form lays those edits over the stored settings, and a
 * successful save empties the store.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useForAccount } from '@/data';
import type { CallRecordingSettings } from '@/domain';
import { RetentionChoices } from '@/features/settings';
import { StatusText, useSettingsScope } from '@/features/settings-kit';
import { recordingNotice, recordingScope, recordingSettingsLocation } from '@/presentation';
import { createStore, patchStore, useStore, type Store } from '@/state';
import { Button, CaptureToggle, DynamicText, Icon, useTheme } from '@/ui';
import { useVizezActions, useVizezState, useWorkspaceSelector } from '@/workspace';
import { SetupModal } from './SetupModal';
import { useAnswer } from './useAnswer';

/**
 * Partial, because it holds only what the person has changed; a missing field means the stored
 * setting still applies.
 */
type Choice = Partial<CallRecordingSettings>;

/** Asks an account that has a line whether its calls are recorded, where the setup hasn't. */
export function RecordingSetup() {
  const visible = useWorkspaceSelector((workspace) => workspace.recordingSetupVisible);
  // The question goes while the service is out of reach, and comes back as far as it was answered.
  const choice = useForAccount(() => createStore<Choice>({}));
  return (
    <SetupModal visible={visible} label="Call recording setup" form="sheet">
      <RecordingForm choice={choice} />
    </SetupModal>
  );
}

function RecordingForm({ choice }: { choice: Store<Choice> }) {
  const { c, s } = useTheme();
  // The sheet's bottom padding is this inset plus 16, but at least 24: an inset of 34 gives 50,
  // and an inset of 0 gives 24.
  const { bottom } = useSafeAreaInsets();
  // Continue is disabled without a connection, while the toggle and the retention choices can
  // still be changed.
  const connected = useVizezState((vizez) => vizez.connected);
  const { completeRecordingSetup } = useVizezActions();
  const stored = useVizezState((vizez) => vizez.callRecording);
  // The later spread wins. With stored mode 'all' and a choice of only { mode: 'none' }, the form
  // shows 'none' and keeps the stored audioRetention.
  const { mode, audioRetention } = { ...stored, ...useStore(choice) };
  const { busy, error, answer } = useAnswer('Could not save your choice.');
  const place = recordingSettingsLocation(useSettingsScope().account?.name);
  // The exceptions are the opposite of the default: when all calls are recorded one picks people
  // to leave out, otherwise people to include.
  const exceptions = mode === 'all' ? 'not to record' : 'to always record';
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[
        s.sheetBody,
        { paddingTop: 24, paddingBottom: Math.max(24, bottom + 16) },
      ]}
    >
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 12 }}>
        <Icon name="mic-outline" size={24} color={c.accent} />
        <DynamicText role="heading" style={[s.sheetTitle, s.grow]}>
          Call recording
        </DynamicText>
      </View>
      <DynamicText style={s.body}>{recordingNotice}</DynamicText>
      <View>
        <CaptureToggle
          label="Record calls"
          value={mode === 'all'}
          disabled={busy}
          onChange={(on) => patchStore(choice, { mode: on ? 'all' : 'none' })}
        />
        <DynamicText style={s.footnote}>
          {`You can choose people ${exceptions} later in ${place}.`}
        </DynamicText>
      </View>
      <View>
        <DynamicText style={s.inputLabel}>Keep audio</DynamicText>
        <RetentionChoices
          value={audioRetention}
          onChange={(kept) => patchStore(choice, { audioRetention: kept })}
          disabled={busy}
        />
      </View>
      <DynamicText style={s.footnote}>{recordingScope}</DynamicText>
      <StatusText error={error} />
      <Button
        fill
        onceSeen
        label={busy ? 'Saving…' : 'Continue'}
        disabled={busy || !connected}
        onPress={() =>
          answer(async () => {
            // Sends the merged values, so a setting the person left alone is confirmed along with
            // the changed one.
            await completeRecordingSetup({ mode, audioRetention });
            // Reached only when the save succeeded. A rejected save skips it, and the answers stay
            // in the form for another try.
            choice.set({});
          })
        }
      />
    </ScrollView>
  );
}
