/*
 * Shows the voice engine, the model preset and, for the advanced preset, a model for each role.
 * The state and the saves live in useAssistantModels; the rows only read its view and call its
 * choose functions. RoleModels receives that same view instead of calling the hook again, so a
 * save started in one section locks the others too. The only state held here is which role's menu
 * is open.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { AssistantModelRoles } from '@/domain';
import { capitalized } from '@/presentation';
import { ActionMenu, GroupedRow, GroupedSection, T, useTokens } from '@/ui';
import { presetName } from '../summaries/settingSummaries';
import { engines, type ModelRole, modelRoles, presets } from './modelChoices';
import { type ModelsView, useAssistantModels } from './useAssistantModels';

/**
 * Tells a row whether it is at an edge of its group. In a list of two, index 0 is first and index
 * 1 is last; a single row is both.
 */
const place = (index: number, { length }: readonly unknown[]) => ({
  first: index === 0,
  last: index === length - 1,
});

/**
 * The title can be left out when the page already shows it. A read-only note from the scope takes
 * the place of the usual footer.
 */
export function AssistantModelsSettings({ showTitle = true }: { showTitle?: boolean }) {
  const { space } = useTokens();
  const view = useAssistantModels();
  // Most rows depend on editable alone. The advanced row also needs a catalog with models for
  // every role, so it can be disabled while the other presets stay open.
  const { choice, editable } = view;
  return (
    <View aria-busy={view.saving} style={{ gap: space.xl }}>
      <GroupedSection
        title="Voice engine"
        footer="Applies to new calls. Your assistant's instructions and tools stay the same."
      >
        {engines.map(({ id, label }, index) => (
          <GroupedRow
            key={id}
            {...place(index, engines)}
            title={label}
            selected={id === view.engine}
            disabled={!editable}
            onPress={() => view.chooseEngine(id)}
          />
        ))}
      </GroupedSection>
      <GroupedSection
        title={showTitle ? 'Assistant models' : undefined}
        footer={
          view.scope.readOnlyNote ??
          "Applies to new calls. A matching contact group's incoming rule can choose another model preset."
        }
      >
        {presets.map(({ id, detail }, index) => (
          <GroupedRow
            key={id}
            {...place(index, presets)}
            title={presetName(id)}
            detail={detail}
            selected={id === choice.preset}
            disabled={!(id === 'advanced' ? view.advancedEditable : editable)}
            onPress={() => view.choosePreset(id)}
          />
        ))}
      </GroupedSection>
      {choice.preset === 'advanced' && <RoleModels view={view} models={choice.models} />}
      {!view.connected && (
        <T variant="bodyMedium" color="labelSecondary" style={{ marginHorizontal: space.lg }}>
          Connect to save your assistant models.
        </T>
      )}
    </View>
  );
}

/** An empty list hasn't come yet, and says nothing of the choice. */
const unavailableNote = (supported: readonly string[], model: string) =>
  supported.length === 0 || supported.includes(model)
    ? undefined
    : 'Unavailable; using the supported default';

/**
 * The models are passed separately because they exist only on an advanced choice, which the caller
 * has already checked.
 */
function RoleModels({ view, models }: { view: ModelsView; models: AssistantModelRoles }) {
  const { catalog, engine } = view;
  // Undefined means that the menu is closed. It then gets no actions and no title.
  const [opened, open] = useState<ModelRole>();
  // With 'openai-realtime' the voice role is dropped. The edges are worked out from this filtered
  // list, so companion then becomes the first row; using the full list would leave the group
  // without one.
  const roles = modelRoles.filter((role) => role !== 'voice' || engine !== 'openai-realtime');
  // Offers exactly what the catalog lists for the role. A saved model that is no longer listed
  // still shows as the row's value but can't be picked again.
  const menu = (role: ModelRole) =>
    catalog[role].map((id) => ({ label: id, onPress: () => view.chooseModel(role, id) }));
  return (
    <View>
      <GroupedSection
        title="Models by role"
        footer="Only models supported by this service are listed. Unavailable saved choices use the supported account default."
      >
        {roles.map((role, index) => (
          <GroupedRow
            key={role}
            {...place(index, roles)}
            title={capitalized(role)}
            value={models[role]}
            detail={unavailableNote(catalog[role], models[role])}
            disabled={!view.advancedEditable}
            onPress={() => open(role)}
          />
        ))}
      </GroupedSection>
      <ActionMenu
        title={opened && `${capitalized(opened)} model`}
        actions={opened ? menu(opened) : []}
        onClose={() => open(undefined)}
      />
    </View>
  );
}
