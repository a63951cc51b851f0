import { z } from 'zod';

/** Whether the caller left a message. */
export const callMessageOutcomes = ['left', 'none', 'unclear'] as const;

export const CallMessageOutcomeSchema = z.enum(callMessageOutcomes);
export type CallMessageOutcomeSchema = z.infer<typeof CallMessageOutcomeSchema>;
