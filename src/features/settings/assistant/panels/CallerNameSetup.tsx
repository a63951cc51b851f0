// No screen places this panel: a phone has the pages of the same settings.

import { StatusText } from '@/features/settings-kit';
import { Button, OutlinedTextField, Panel, T } from '@/ui';
import { PanelFrame } from './panelPieces';
import { useCallerNameIdentity, useCallerNameSetup } from './useCallerNameSetup';

/** Asks once which name the assistant may give. */
export function CallerNameSetup() {
  // The identity is also the key, so a change of identity mounts a new card. Without it, a name
  // half typed for one identity would still be in the field for the next.
  const identity = useCallerNameIdentity();
  return <Card key={identity} identity={identity} />;
}

function Card({ identity }: { identity: string }) {
  const { visible, connected, name, setName, saving, error, save } = useCallerNameSetup(identity);
  // This return must stay below the hook call, because hooks have to run on each render. Storing a
  // name turns visible off and removes the card.
  if (!visible) return null;
  // Trimming here only decides whether the field counts as blank; save receives the text as typed.
  const blank = name.trim() === '';
  const disabled = saving || !connected;
  // The keyboard's done key calls this without passing through the button, so the blank check is
  // repeated here.
  const confirm = () => void (blank || save(name));
  return (
    <Panel>
      <PanelFrame title="What should callers call you?">
        <T>
          Confirm the name your assistant may say to callers. Your account profile stays private
          until you choose a name here.
        </T>
        <OutlinedTextField
          aria-label="Name for callers"
          placeholder="Your first name"
          maxLength={60}
          autoCapitalize="words"
          autoComplete="off"
          returnKeyType="done"
          editable={!saving}
          value={name}
          onChangeText={setName}
          onSubmitEditing={confirm}
        />
        <StatusText error={error} />
        <Button
          fill
          label={saving ? 'Saving…' : 'Confirm name'}
          disabled={disabled || blank}
          onPress={confirm}
        />
        <Button
          fill
          secondary
          label="Keep my name private"
          disabled={disabled}
          onPress={() => void save('')}
        />
      </PanelFrame>
    </Panel>
  );
}
