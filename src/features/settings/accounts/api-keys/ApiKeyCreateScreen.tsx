/*
 * Collects a name, scopes and an expiry for a new API key, then gives way to the page that shows
 * the key. The state and the request live in `useApiKeyCreate`; the functions here only turn that
 * form into settings sections, so each change goes to the form's setters and comes back with the
 * next render. The header's action stays disabled until the form reports `ready`. Once `created`
 * is set, the form is no longer drawn.
 */
import { useMemo } from 'react';
import {
  MaterialSettingsPage,
  type SettingsItem,
  type SettingsSection,
} from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { Button, Glyph, OutlinedTextField, useLargeRows, useTokens } from '@/ui';
import { closingHeader } from '../../pagePieces';
import { apiKeyExpiryChoices, apiKeyScopeChoices } from './apiKeyChoices';
import { realCallsWarning } from './apiKeyWording';
import { CreatedKeyPage } from './CreatedKeyPage';
import { type ApiKeyCreation, useApiKeyCreate } from './useApiKeyCreate';
import { longestKeyName } from './useApiKeyFields';

export function ApiKeyCreateScreen() {
  const form = useApiKeyCreate();
  const { created, ready, create } = form;
  const large = useLargeRows();
  // The header options stay the same object until one of these three changes. That holds only
  // while `create` keeps its identity between renders of the hook.
  const options = useMemo(() => formHeader(ready, create, large), [ready, create, large]);
  // Stands after the hooks, because React needs them to run in the same order on each render.
  if (created) return <CreatedKeyPage {...created} />;
  const sections = [nameSection(form, large), scopesSection(form), expirySection(form)];
  return <MaterialSettingsPage frame={false} options={options} sections={sections} />;
}

const title = 'Create API key';

/** In large type the bar has no room for more than its actions. */
const formHeader = (ready: boolean, create: () => Promise<void>, large: boolean) => ({
  ...closingHeader('Cancel'),
  title: large ? '' : title,
  headerRight: () => (
    <Button quiet label="Create key" disabled={!ready} onPress={() => void create()} />
  ),
});

/**
 * In large type the page title moves here from the bar, which is then left with an empty title.
 * Otherwise the section has no heading.
 */
function nameSection({ name, setName, busy }: ApiKeyCreation, large: boolean): SettingsSection {
  const content = (
    <OutlinedTextField
      label="Name"
      supportingText="For example, Build agent"
      autoFocus
      maxLength={longestKeyName}
      autoCapitalize="sentences"
      returnKeyType="done"
      editable={!busy}
      value={name}
      onChangeText={setName}
    />
  );
  return {
    id: 'name',
    title: large ? title : undefined,
    items: [{ id: 'name', kind: 'custom', content }],
  };
}

/**
 * Builds one toggle for each entry of `apiKeyScopeChoices`, in that table's order, with the preset
 * above them.
 */
function scopesSection(form: ApiKeyCreation): SettingsSection {
  const toggles = apiKeyScopeChoices.map(({ scope, title, detail, glyph }): SettingsItem => ({
    id: scope,
    kind: 'toggle',
    title,
    detail,
    glyph,
    tone: 'tint',
    disabled: form.busy,
    value: form.scopes.includes(scope),
    // Passes on the wanted value instead of flipping the current one, so the same event arriving
    // twice does not undo itself.
    onChange: (wanted) => form.toggle(scope, wanted),
  }));
  const items = [presetItem(form), ...toggles];
  return { id: 'scopes', title: 'What it can do', footer: realCallsWarning, items };
}

/**
 * Has two shapes. Once the preset is applied it is a plain row with a check mark and nothing to
 * press; until then it can be pressed unless a request is running.
 */
function presetItem({ presetApplied, applyPreset, busy }: ApiKeyCreation): SettingsItem {
  const preset = {
    id: 'preset',
    title: 'Agent calls preset',
    detail: 'Start assistant calls and follow them',
    glyph: 'graphic_eq',
    tone: 'assistant',
  } as const;
  if (presetApplied) return { ...preset, kind: 'info', trailing: <AppliedMark /> };
  function onPress() {
    haptics.select();
    applyPreset();
  }
  return { ...preset, kind: 'nav', disabled: busy, onPress };
}

/**
 * A component and not a ready element, because the tint comes from a hook.
 */
const AppliedMark = () => <Glyph name="check" color={useTokens().colors.tint} />;

/**
 * The choice row identifies its options by `id`, so each expiry value is passed under that name.
 */
const expiryOptions = apiKeyExpiryChoices.map(({ value, label }) => ({ id: value, label }));

/**
 * The form's error is attached here because this is the last section of the page.
 */
function expirySection({ expiry, setExpiry, busy, error }: ApiKeyCreation): SettingsSection {
  const items: SettingsItem[] = [
    {
      id: 'expiry',
      kind: 'choice',
      title: 'Expires',
      glyph: 'schedule',
      tone: 'tint',
      disabled: busy,
      options: expiryOptions,
      selected: expiry,
      onSelect: (chosen: typeof expiry) => setExpiry(chosen),
    },
  ];
  return { id: 'expiry', error, items };
}
