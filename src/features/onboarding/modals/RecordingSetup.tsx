import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RetentionChoices } from '@/features/settings';
import { StatusText, useSettingsScope } from '@/features/settings-kit';
import { recordingNotice, recordingScope, recordingSettingsLocation } from '@/presentation';
import { Button, CaptureToggle, DynamicText, Icon, useTheme } from '@/ui';
import { useVizezActions, useVizezState, useVizezStore, useWorkspaceSelector } from '@/workspace';
import { SetupModal } from './SetupModal';
import { useAnswer } from './useAnswer';

/** Asks an account that has a line whether its calls are recorded, where the setup hasn't. */
export function RecordingSetup() {
  const visible = useWorkspaceSelector((workspace) => workspace.recordingSetupVisible);
  return (
    <SetupModal visible={visible} label="Call recording setup" form="sheet">
      <RecordingForm />
    </SetupModal>
  );
}

function RecordingForm() {
  const { c, s } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const phone = useVizezStore();
  const connected = useVizezState((vizez) => vizez.connected);
  const { completeRecordingSetup } = useVizezActions();
  const [mode, setMode] = useState(() => phone.get().callRecording.mode);
  const [audioRetention, setRetention] = useState(() => phone.get().callRecording.audioRetention);
  const { busy, error, answer } = useAnswer('Could not save your choice.');
  const place = recordingSettingsLocation(useSettingsScope().account?.name);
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
          onChange={(on) => setMode(on ? 'all' : 'none')}
        />
        <DynamicText style={s.footnote}>
          {`You can choose people ${exceptions} later in ${place}.`}
        </DynamicText>
      </View>
      <View>
        <DynamicText style={s.inputLabel}>Keep audio</DynamicText>
        <RetentionChoices value={audioRetention} onChange={setRetention} disabled={busy} />
      </View>
      <DynamicText style={s.footnote}>{recordingScope}</DynamicText>
      <StatusText error={error} />
      <Button
        fill
        onceSeen
        label={busy ? 'Saving…' : 'Continue'}
        disabled={busy || !connected}
        onPress={() => answer(() => completeRecordingSetup({ mode, audioRetention }))}
      />
    </ScrollView>
  );
}
