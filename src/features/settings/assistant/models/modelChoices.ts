/*
 * Holds the engines, presets and roles on offer, and the rules for building an advanced choice.
 * The role list drives both the availability check and the order of the role rows.
 */
import type { AssistantModelCatalog, AssistantModelChoice, AssistantModelRoles } from '@/domain';

export type ModelRole = keyof AssistantModelRoles;

export const engines = [
  { id: 'maravel', label: 'Maravel' },
  { id: 'openai-realtime', label: 'OpenAI Realtime' },
] as const;

export const presets = [
  { id: 'standard', detail: 'More capable reasoning, with higher usage costs.' },
  { id: 'economy', detail: 'Lower usage costs; less capable on complex requests.' },
  { id: 'advanced', detail: 'Choose a supported model for each role.' },
] as const;

export const modelRoles: readonly ModelRole[] = ['voice', 'companion', 'triage', 'transcription'];

/**
 * One role with an empty list is enough to make the advanced preset unavailable.
 */
export function advancedAvailable(catalog: AssistantModelCatalog): boolean {
  return modelRoles.every((role) => catalog[role].length > 0);
}

/** For each role the chosen model, else the one in effect, else any that the service supports. */
export function advancedModelsForSave(
  current: AssistantModelChoice,
  effective: Partial<AssistantModelRoles>,
  catalog: AssistantModelCatalog,
): AssistantModelRoles {
  // Only an advanced choice carries models of its own.
  const chosen = current.preset === 'advanced' ? current.models : undefined;
  // A candidate counts only if the catalog lists it, so a stale id is skipped. An empty list ends
  // in an empty string.
  const model = (role: ModelRole) =>
    [chosen?.[role], effective[role]].find((id) => id && catalog[role].includes(id)) ??
    catalog[role][0] ??
    '';
  return {
    voice: model('voice'),
    companion: model('companion'),
    triage: model('triage'),
    transcription: model('transcription'),
  };
}
