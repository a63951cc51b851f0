import type { AssistantPersona } from '@/domain';
import { vizezNative } from '@/native';
import { preparePackagedFiles, readPackagedFile } from '@/platform/files';
import { sampleFiles } from './sampleFiles';

/** The English samples are part of the app. */
export const bundledVoicePreviewIsOffline = true;

export function bundledVoicePreviewKey(persona: AssistantPersona): string | undefined {
  const key = `${persona.voice}:${persona.tone}`;
  return persona.defaultLanguage === 'en' && key in sampleFiles ? key : undefined;
}

export function hasBundledVoicePreview(persona: AssistantPersona): boolean {
  return bundledVoicePreviewKey(persona) !== undefined;
}

/** As base64, which is what the native player takes. */
export async function bundledVoicePreview(persona: AssistantPersona): Promise<string | undefined> {
  const key = bundledVoicePreviewKey(persona);
  const file = key === undefined ? undefined : sampleFiles[key];
  return file === undefined ? undefined : readPackagedFile(file);
}

export function prepareBundledVoicePreviews(): void {
  preparePackagedFiles(Object.values(sampleFiles));
}

/** Settles when the clip has ended, or was stopped. */
export function playVoicePreview(audioBase64: string): Promise<void> {
  return vizezNative.playVoicePreview(audioBase64);
}

export function stopVoicePreview(): void {
  vizezNative.stopVoicePreview().catch(() => {});
}
