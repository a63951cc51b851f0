// Only `AccountSheet` uses this, which no screen opens.

import { type PropsWithChildren, useEffect, useState } from 'react';
import { View } from 'react-native';
import type { ApiKeyMetadata } from '@/domain';
import { StatusText } from '@/features/settings-kit';
import { useUnrecoverableWebState } from '@/features/updates';
import { announce } from '@/platform/announce';
import { shareText } from '@/platform/share';
import {
  Button,
  copyText,
  Filters,
  Footnote,
  GroupedRow,
  OutlinedTextField,
  Panel,
  T,
  useTokens,
} from '@/ui';
import { apiKeyExpiryChoices, type ApiKeyRequest, apiKeyScopeChoices } from './apiKeyChoices';
import {
  apiKeysAfterSignOut,
  apiKeysIntro,
  apiKeyStatus,
  createdAnnouncement,
  revokeWarning,
  shownOnceNote,
} from './apiKeyWording';
import { KeyText } from './CreatedKeyPage';
import { longestKeyName, useApiKeyFields } from './useApiKeyFields';
import { type ApiKeys, useApiKeys } from './useApiKeys';

/** The keys, as a section of the account sheet. */
export function ApiKeysSettings() {
  const list = useApiKeys();
  const [formOpen, setFormOpen] = useState(false);
  // Holds the text of a key just created until "Done" drops it; the list entries carry only a
  // prefix. It also serves as the React key of `NewKey`, so a second key starts with its own "not
  // copied" state.
  const [newKey, setNewKey] = useState<string>();
  // Undefined when no key is active, and then the closing footnote is left out.
  const afterSignOut = apiKeysAfterSignOut(list.keys, list.now);
  async function create(body: ApiKeyRequest) {
    const created = await list.create(body);
    // Without a created key the form stays open with what was typed, and `list.error` is shown
    // under it for another try.
    if (!created) return;
    setFormOpen(false);
    setNewKey(created.key);
  }
  return (
    <>
      <T variant="titleMedium" role="heading">
        API keys
      </T>
      <Footnote>{apiKeysIntro}</Footnote>
      {newKey && <NewKey key={newKey} text={newKey} onDone={() => setNewKey(undefined)} />}
      {list.keys.map((listed) => (
        <ListedKey key={listed.keyId} listed={listed} list={list} />
      ))}
      {formOpen ? (
        <KeyForm busy={list.busy} onCreate={create} onCancel={() => setFormOpen(false)} />
      ) : (
        <Button fill secondary label="Create API key" onPress={() => setFormOpen(true)} />
      )}
      <StatusText error={list.error} />
      {afterSignOut && <Footnote>{afterSignOut}</Footnote>}
    </>
  );
}

/**
 * Shows the whole key until `onDone`. Nothing in this panel asks before closing, so "Done" removes
 * the text at once, copied or not.
 */
function NewKey({ text, onDone }: { text: string; onDone: () => void }) {
  const [copied, setCopied] = useState(false);
  // In force until the first successful copy, because leaving the web page before that would lose
  // a text that cannot be shown again.
  useUnrecoverableWebState(!copied, 'You haven’t copied your new key.');
  // Spoken once for each key: the list of dependencies is empty, and a different key mounts a new
  // `NewKey`.
  useEffect(() => announce(createdAnnouncement), []);
  async function copyAndShare() {
    // The share sheet doesn't tell whether anything was done in it.
    if (await copyText(text, { sensitive: true })) setCopied(true);
    // Sharing follows whether or not the copy worked, so it remains a way to get the key out when
    // the clipboard refuses. A rejection is ignored because the key is still on screen.
    await shareText(text).catch(() => {});
  }
  return (
    <KeyPanel>
      <T variant="titleMedium" role="heading">
        Copy your new key
      </T>
      <Footnote>{shownOnceNote}</Footnote>
      <KeyText selectable>{text}</KeyText>
      <Button
        fill
        label={copied ? 'Copied' : 'Copy or share key'}
        onPress={() => void copyAndShare()}
      />
      <Button fill secondary label="Done" onPress={onDone} />
    </KeyPanel>
  );
}

/**
 * Shows one key and asks for a second press before revoking it. The question opens inside the
 * panel instead of in a dialog.
 */
function ListedKey({ listed, list }: { listed: ApiKeyMetadata; list: ApiKeys }) {
  const { keyId, name, prefix, scopes } = listed;
  // Kept for each row, so asking about one key leaves the others alone. It is not reset by a
  // failed revocation: the warning and the button stay for another try, and "Keep key" puts them
  // away.
  const [asking, setAsking] = useState(false);
  return (
    <KeyPanel>
      <T variant="titleMedium">{name}</T>
      <Footnote>{`${prefix}… · ${scopes.join(', ')}`}</Footnote>
      <Footnote>{apiKeyStatus(listed, list.now)}</Footnote>
      {asking ? (
        <>
          <Footnote>{revokeWarning}</Footnote>
          <Button
            fill
            destructive
            label={`Revoke ${name} now`}
            disabled={list.busy}
            onPress={() => void list.revoke(keyId)}
          />
          <Button fill secondary label="Keep key" onPress={() => setAsking(false)} />
        </>
      ) : (
        <Button fill secondary label={`Revoke ${name}`} onPress={() => setAsking(true)} />
      )}
    </KeyPanel>
  );
}

type KeyFormProps = {
  busy: boolean;
  onCreate: (body: ApiKeyRequest) => Promise<void>;
  /**
   * The form clears nothing itself; the owner closes it.
   */
  onCancel: () => void;
};

/**
 * The fields live in this component, so cancelling or succeeding discards them by unmounting it,
 * and opening the form again starts afresh. A failed request leaves it mounted with its values.
 * The request body is read from the fields at the press, and the button needs both valid fields
 * and no change under way.
 */
function KeyForm({ busy, onCreate, onCancel }: KeyFormProps) {
  const fields = useApiKeyFields();
  return (
    <KeyPanel>
      <OutlinedTextField
        label="Name"
        aria-label="API key name"
        placeholder="Build agent"
        maxLength={longestKeyName}
        value={fields.name}
        onChangeText={fields.setName}
      />
      <Button fill secondary label="Agent calls preset" onPress={fields.applyPreset} />
      <View style={{ gap: 2 }}>
        {apiKeyScopeChoices.map(({ scope, label }, index) => (
          <GroupedRow
            first={index === 0}
            last={index === apiKeyScopeChoices.length - 1}
            key={scope}
            title={label}
            toggle={{
              value: fields.scopes.includes(scope),
              // `wanted` is the switch's new position, which `toggle` applies to this one scope.
              onChange: (wanted) => fields.toggle(scope, wanted),
            }}
          />
        ))}
      </View>
      <T variant="labelLarge">Expires</T>
      <Filters
        label="Expires"
        options={apiKeyExpiryChoices}
        value={fields.expiry}
        onChange={fields.setExpiry}
      />
      <Button
        fill
        label={busy ? 'Creating…' : 'Create key'}
        disabled={busy || !fields.valid}
        onPress={() => void onCreate(fields.body)}
      />
      <Button fill secondary label="Cancel" onPress={onCancel} />
    </KeyPanel>
  );
}

/** The sheet has the colour that panels usually have. */
function KeyPanel({ children }: PropsWithChildren) {
  // Panel and sheet would otherwise share one colour and the panel's edge would vanish, hence the
  // grouped background.
  const { colors, space } = useTokens();
  return (
    <Panel style={{ gap: space.sm, backgroundColor: colors.groupedBackground }}>{children}</Panel>
  );
}
