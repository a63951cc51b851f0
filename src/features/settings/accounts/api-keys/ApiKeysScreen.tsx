/*
 * Lists the account's API keys and lets the person revoke one or open the page that creates one.
 * `useApiKeys` holds the keys, their loading state and the errors, and the screen picks between
 * placeholders, an empty state and the list from it. The list is read again whenever the screen
 * gains focus. Revoking runs from a row's menu through a confirmation to the hook, whose change
 * error then appears in the section with the create row.
 */
import { router, useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { type ApiKeyMetadata, apiKeyPrefix } from '@/domain';
import {
  confirmDestructive,
  MaterialSettingsPage,
  PageFrame,
  type SettingsItem,
  type SettingsSection,
} from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import {
  DropdownMenu,
  EmptyState,
  Glyph,
  GlyphButton,
  MenuItem,
  showSnackbar,
  useTokens,
} from '@/ui';
import { apiKeyRow, apiKeysIntro, revokeWarning } from './apiKeyWording';
import { type ApiKeys, useApiKeys } from './useApiKeys';

const openCreation = () => router.push('/api-keys/new');
/**
 * An empty list counts only after loading has ended; before that the placeholders are shown.
 */
const showsNoKeys = ({ loaded, keys }: ApiKeys) => loaded && keys.length === 0;

export function ApiKeysScreen() {
  const list = useApiKeys();
  const { reload } = list;
  // Reading on focus makes a key created on the pushed page appear on return. `useCallback` keeps
  // the effect from running again on every render, and `void` keeps the promise from being
  // returned where a cleanup function is expected.
  useFocusEffect(useCallback(() => void reload(), [reload]));
  if (showsNoKeys(list)) {
    return (
      <PageFrame>
        <ApiKeysEmpty list={list} />
      </PageFrame>
    );
  }
  return <MaterialSettingsPage sections={list.loaded ? keySections(list) : loadingSections()} />;
}

/**
 * The load error is looked at first, because an empty list after a failed read does not show that
 * the account has no keys.
 */
function ApiKeysEmpty({ list: { loadError, reload } }: { list: ApiKeys }) {
  return loadError ? (
    <EmptyState
      glyph="key"
      title="Couldn't load your keys"
      detail={loadError}
      action={{ label: 'Try again', onPress: () => void reload() }}
    />
  ) : (
    <EmptyState
      glyph="key"
      title="No API keys"
      detail={apiKeysIntro}
      action={{ label: 'Create API key', onPress: openCreation }}
    />
  );
}

const keyLook = { kind: 'info', glyph: 'key', tone: 'tonal' } as const;

/**
 * Stands in for the list until it is loaded. The sample text has the two lines of a real row, so
 * the page keeps about the same layout when the keys arrive.
 */
function loadingSections(): SettingsSection[] {
  const placeholder = {
    ...keyLook,
    placeholder: true,
    title: 'Agent key name',
    detail: `${apiKeyPrefix('00000000')}… · Calls and tasks\nNever used · No expiry`,
  };
  const items = ['first', 'second'].map((id) => ({ ...placeholder, id }));
  return [{ id: 'keys', title: 'Keys', items }];
}

function keySections(list: ApiKeys): SettingsSection[] {
  const items = list.keys.map((key): SettingsItem => {
    // `expired` is taken out of the row because settings items call this state `inactive`.
    const { expired, ...row } = apiKeyRow(key, list.now);
    const menu = <KeyMenu name={key.name} onRevoke={() => void confirmRevoke(list, key)} />;
    return { ...keyLook, ...row, inactive: expired, trailingButton: menu };
  });
  const create: SettingsItem = {
    id: 'create',
    kind: 'nav',
    title: 'Create API key',
    glyph: 'add',
    tone: 'tint',
    onPress: openCreation,
  };
  // A failed reload does not hide keys that are already there: its message becomes the footer of
  // the second section, while a failed change is shown as that section's error.
  return [
    { id: 'keys', title: 'Keys', footer: apiKeysIntro, items },
    { id: 'create', footer: list.loadError, error: list.changeError, items: [create] },
  ];
}

/**
 * Nothing is sent until the question is confirmed. A falsy answer from `revoke` gives only the
 * reject haptic here, since the message reaches the page through `list.changeError`; the snackbar
 * is for success alone.
 */
async function confirmRevoke({ revoke }: ApiKeys, { keyId, name }: ApiKeyMetadata) {
  const question = { title: `Revoke ${name}?`, detail: revokeWarning };
  if (!(await confirmDestructive({ ...question, cancel: 'Keep key', action: 'Revoke' }))) return;
  if (!(await revoke(keyId))) return haptics.reject();
  haptics.confirm();
  showSnackbar({ message: `${name} revoked.` });
}

function KeyMenu({ name, onRevoke }: { name: string; onRevoke: () => void }) {
  const { destructive } = useTokens().colors;
  const [open, setOpen] = useState(false);
  const button = (
    <GlyphButton
      label={`More options for ${name}`}
      glyph="more_vert"
      onPress={() => setOpen(true)}
    />
  );
  return (
    <DropdownMenu open={open} onDismiss={() => setOpen(false)} anchor={button}>
      <MenuItem
        label="Revoke"
        color={destructive}
        leading={<Glyph name="delete" filled color={destructive} />}
        onPress={() => {
          // The menu closes first, so it is not left open behind the confirmation.
          setOpen(false);
          onRevoke();
        }}
      />
    </DropdownMenu>
  );
}
