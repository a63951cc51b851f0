import { z } from 'zod';
import {
  normalizeCallRecordingSettings,
  type AssistantModelPolicy,
  type AssistantPersona,
  type CallRecordingSettings,
  type CallRoutingSettings,
  type SettingDocuments,
} from '@/domain';
import type { SettingKey } from './settingDocuments';

/** Runs again on a newer document after a conflict, so it works only on what it is given. */
export type SettingChange<Key extends SettingKey> = (
  value: SettingDocuments[Key],
) => SettingDocuments[Key];

/** How an account's settings reach the service. */
export type SettingsRoad = {
  save<Key extends SettingKey>(key: Key, change: SettingChange<Key>): Promise<void>;
  send(path: string, body: object, signal?: AbortSignal): Promise<unknown>;
  /** Sends, and then reads the workspace again. */
  change(path: string, body: object): Promise<unknown>;
};

const PersonaPreview = z.looseObject({ audioBase64: z.string() });

/** The settings that personal and shared accounts change in the same way. */
export function accountSettingsActions({ save, send, change }: SettingsRoad) {
  const saver =
    <Key extends SettingKey>(key: Key) =>
    (changed: SettingChange<Key>) =>
      save(key, changed);
  const command = async (name: string, body: object) => {
    await change(`/v1/settings/${name}`, body);
  };
  const updateCallRecording = (changed: SettingChange<'callRecording'>) =>
    save('callRecording', (settings) => normalizeCallRecordingSettings(changed(settings)));

  return {
    updateOwnerAvailability: saver('ownerAvailability'),
    updateContactGroups: saver('contactGroups'),
    updateCallerBlockList: saver('callerBlockList'),
    updateCallRecording,
    updateAssistantModelPolicy: (policy: AssistantModelPolicy) =>
      save('assistantModelPolicy', () => policy),
    async completeRecordingSetup(choice: Partial<CallRecordingSettings>) {
      await updateCallRecording((settings) => ({ ...settings, ...choice }));
      await command('recording-disclosure', { noticeVersion: 1 });
    },
    updateAssistantPersona: (persona: AssistantPersona) => command('assistant-persona', persona),
    previewAssistantPersona: async (persona: AssistantPersona, signal?: AbortSignal) =>
      PersonaPreview.parse(await send('/v1/settings/assistant-persona/preview', persona, signal)),
    updateRoutingSettings: (settings: CallRoutingSettings) => command('call-routing', settings),
    setDoNotDisturb: (enabled: boolean) => command('do-not-disturb', { enabled }),
  };
}

export type SettingsActions = ReturnType<typeof accountSettingsActions> & {
  acceptSenderTerms(version: string): Promise<void>;
  /** Null goes back to the assistant's own language. */
  setContactLanguage(contactId: string, number: string, language: string | null): Promise<void>;
};
