/*
 * Gives the models page its view: the stored policy with optimistic saving, the catalog, and
 * functions that change one choice. Each choose function builds a partial policy and hands it to
 * change, which merges it into the current value and saves the whole. Editing is closed while a
 * save runs.
 */
import type {
  AssistantModelChoice,
  AssistantModelPolicy,
  AssistantModelRoles,
  AssistantVoiceEngine,
} from '@/domain';
import { useOptimisticSetting } from '@/features/settings-kit';
import { useVizezActions, useVizezShallow } from '@/workspace';
import { useSettingsAccess } from '../saves/useSettingsSave';
import { advancedAvailable, advancedModelsForSave, type ModelRole } from './modelChoices';

export type ModelsView = ReturnType<typeof useAssistantModels>;

export function useAssistantModels() {
  const access = useSettingsAccess();
  const { stored, catalog, effective } = useVizezShallow((vizez) => ({
    stored: vizez.assistantModelPolicy,
    catalog: vizez.assistantModelCatalog,
    effective: vizez.assistantEffectiveModels,
  }));
  const { value, saving, set } = useOptimisticSetting(
    stored,
    useVizezActions().updateAssistantModelPolicy,
    undefined,
    "Couldn't save assistant models.",
  );
  const editable = access.editable && !saving;

  // Changes are dropped silently when editing is closed. Merging keeps the other field, so
  // choosing an engine doesn't reset the preset.
  function change(field: Partial<AssistantModelPolicy>): void {
    if (editable) set({ ...value, ...field });
  }
  // The explicit pick is spread last and wins over the filled-in model for its role.
  const advanced = (chosen?: Partial<AssistantModelRoles>): AssistantModelChoice => ({
    preset: 'advanced',
    models: { ...advancedModelsForSave(value.default, effective, catalog), ...chosen },
  });

  return {
    ...access,
    editable,
    saving,
    catalog,
    engine: value.engine ?? 'maravel',
    choice: value.default,
    advancedEditable: editable && advancedAvailable(catalog),
    chooseEngine: (engine: AssistantVoiceEngine) => change({ engine }),
    // A plain preset is saved without models, so a later return to advanced starts from the models
    // in effect.
    choosePreset: (preset: AssistantModelChoice['preset']) =>
      change({ default: preset === 'advanced' ? advanced() : { preset } }),
    chooseModel: (role: ModelRole, id: string) => change({ default: advanced({ [role]: id }) }),
  };
}
