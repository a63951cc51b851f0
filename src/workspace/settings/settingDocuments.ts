/*
 * Describes the settings that are saved by compare-and-set, and moves them in and out of a
 * workspace. One table gives each key its path, its first value and its check. `settingSnapshot`
 * takes a value out together with its revision, and `withSetting` puts both back into a copy, so
 * that a value and its revision stay together.
 */
import type { z } from 'zod';
import type { SettingDocument } from '@/data';
import {
  AssistantModelPolicy,
  CallerBlockList,
  CallRecordingSettings,
  ContactGroups,
  defaultAssistantModelPolicy,
  defaultCallerBlockList,
  defaultCallRecordingSettings,
  defaultContactGroups,
  defaultOwnerAvailability,
  OwnerAvailability,
  type SettingDocuments,
  type WorkspaceHead,
} from '@/domain';

export type SettingKey = keyof SettingDocuments;

export type SettingSnapshot<Key extends SettingKey> = SettingDocument<SettingDocuments[Key]>;

type DocumentKind<Value> = { path: string; initial: Value; isValue(value: unknown): boolean };

function kind<Value>(name: string, schema: z.ZodType<Value>, initial: Value): DocumentKind<Value> {
  return {
    path: `/v1/settings/${name}/compare-and-set`,
    initial,
    // Only the verdict is used: the parsed result is dropped, so nothing here changes or strips
    // the value that was checked.
    isValue: (value) => schema.safeParse(value).success,
  };
}

/** The settings that are saved by compare-and-set, by the field of the workspace that holds each. */
export const settingDocuments: { [Key in SettingKey]: DocumentKind<SettingDocuments[Key]> } = {
  ownerAvailability: kind('owner-availability', OwnerAvailability, defaultOwnerAvailability),
  contactGroups: kind('contact-groups', ContactGroups, defaultContactGroups),
  callerBlockList: kind('caller-block-list', CallerBlockList, defaultCallerBlockList),
  callRecording: kind('call-recording', CallRecordingSettings, defaultCallRecordingSettings),
  assistantModelPolicy: kind('assistant-models', AssistantModelPolicy, defaultAssistantModelPolicy),
};

/**
 * A setting that the workspace lacks comes out as its initial value, and a missing revision as 0,
 * so any stored revision counts as newer. The initial value is the table's own object, not a copy,
 * so callers mustn't change it in place.
 */
export function settingSnapshot<Key extends SettingKey>(
  workspace: WorkspaceHead,
  key: Key,
): SettingSnapshot<Key> {
  const documents: Partial<SettingDocuments> = workspace;
  return {
    settings: documents[key] ?? settingDocuments[key].initial,
    revision: workspace.settingRevisions?.[key] ?? 0,
  };
}

export function withSetting<Workspace extends WorkspaceHead, Key extends SettingKey>(
  workspace: Workspace,
  key: Key,
  { settings, revision }: SettingSnapshot<Key>,
): Workspace {
  // The workspace given stays as it was, and the other keys keep their revisions. Where there were
  // no revisions yet, the spread adds nothing and this key becomes the first.
  return {
    ...workspace,
    [key]: settings,
    settingRevisions: { ...workspace.settingRevisions, [key]: revision },
  };
}
