/*
 * Turns a workspace into the values that screens show, with a default for each one missing.
 * Settings saved by compare-and-set go through `settingSnapshot`, which brings its own defaults;
 * the others fall back here.
 */
import {
  defaultAssistantPersona,
  defaultCallRoutingSettings,
  type AssistantModelCatalog,
  type SenderTerms,
  type WorkspaceHead,
} from '@/domain';
import { settingSnapshot } from './settingDocuments';

/**
 * Kept outside the functions, because a literal written there would be a new object at each call
 * and look like a change to the screens.
 */
const noModels: NonNullable<WorkspaceHead['models']> = {};
const noCatalog: AssistantModelCatalog = {
  voice: [],
  companion: [],
  triage: [],
  transcription: [],
};

/**
 * The object returned is new at each call; only its fields keep their identity.
 */
export function assistantModelView(workspace: WorkspaceHead) {
  return {
    assistantEffectiveModels: workspace.models ?? noModels,
    assistantModelPolicy: settingSnapshot(workspace, 'assistantModelPolicy').settings,
    assistantModelCatalog: workspace.assistantModelCatalog ?? noCatalog,
  };
}

/** Each setting as stored, or its default. Neither is ever a copy: screens compare by identity. */
export function settingValues(
  workspace: WorkspaceHead,
  defaultRouting = defaultCallRoutingSettings,
) {
  // Taken whole because the revision is needed as well: a stored choice can equal the default, and
  // only a revision above 0 shows that it was saved.
  const recording = settingSnapshot(workspace, 'callRecording');
  return {
    ...assistantModelView(workspace),
    assistantPersona: workspace.assistantPersona ?? defaultAssistantPersona,
    routingSettings: workspace.routingSettings ?? defaultRouting,
    doNotDisturb: workspace.doNotDisturb ?? false,
    contactGroups: settingSnapshot(workspace, 'contactGroups').settings,
    callerBlockList: settingSnapshot(workspace, 'callerBlockList').settings,
    ownerAvailability: settingSnapshot(workspace, 'ownerAvailability').settings,
    callRecording: recording.settings,
    callRecordingSaved: recording.revision > 0,
  };
}

export type ShownSettings = ReturnType<typeof settingValues> & {
  /** The owner has a voice line and has not yet seen the recording notice. */
  recordingSetupNeeded: boolean;
  /**
   * Undefined is possible here, as no default stands in for the terms.
   */
  senderTerms: SenderTerms | undefined;
};
