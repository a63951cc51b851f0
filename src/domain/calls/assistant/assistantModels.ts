import { z } from 'zod';

import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';

const ModelId = z.string().regex(/^[a-z0-9][a-z0-9._-]{0,99}$/);

export const AssistantModelRoles = z.object({
  voice: ModelId,
  companion: ModelId,
  triage: ModelId,
  transcription: ModelId,
});
export type AssistantModelRoles = z.infer<typeof AssistantModelRoles>;

/** A ready-made set of models, or one model of the owner's choice for every role. */
export const AssistantModelChoice = z.discriminatedUnion('preset', [
  z.object({ preset: z.enum(['standard', 'economy']) }),
  z.object({ preset: z.literal('advanced'), models: AssistantModelRoles }),
]);
export type AssistantModelChoice = z.infer<typeof AssistantModelChoice>;

export const AssistantVoiceEngine = z.enum(['maravel', 'openai-realtime']);
export type AssistantVoiceEngine = z.infer<typeof AssistantVoiceEngine>;

/** The models that run the account's assistant, and the engine that answers its calls. */
export const AssistantModelPolicy = z.object({
  version: z.literal(1),
  default: AssistantModelChoice,
  engine: AssistantVoiceEngine.optional(),
});
export type AssistantModelPolicy = z.infer<typeof AssistantModelPolicy>;

export const defaultAssistantModelPolicy: AssistantModelPolicy = {
  version: 1,
  default: { preset: 'standard' },
};

export class InvalidAssistantModels extends taggedError('InvalidAssistantModels')<{
  message: string;
}> {}

/** Whether the service supports the named models is for the service to say. */
export function acceptAssistantModelPolicy(value: unknown): AssistantModelPolicy {
  const policy = decode(AssistantModelPolicy, value);
  if (!policy) {
    throw new InvalidAssistantModels({
      message: 'Choose Standard, Economy or supported Advanced models.',
    });
  }
  return policy;
}

export function storedAssistantModelPolicy(value: unknown): AssistantModelPolicy {
  return decode(AssistantModelPolicy, value) ?? defaultAssistantModelPolicy;
}

/** The models for one call: a contact group's own choice goes before the account's. */
export function chooseAssistantModels(
  policy: AssistantModelPolicy,
  groupChoice: AssistantModelChoice | undefined,
): AssistantModelChoice {
  return groupChoice ?? policy.default;
}
