import { z } from 'zod';

/** How the calls of a line are handled. */
export const CallRoutingSettings = z.object({
  /** The assistant may answer calls on this line. */
  assistantEnabled: z.boolean(),
  alwaysAssist: z.boolean(),
  /** The assistant screens unknown callers. */
  triageEnabled: z.boolean(),
  /** The assistant screens every caller. */
  assistantFirst: z.boolean().optional(),
});
export type CallRoutingSettings = z.infer<typeof CallRoutingSettings>;

export const defaultCallRoutingSettings: CallRoutingSettings = {
  assistantEnabled: true,
  alwaysAssist: false,
  triageEnabled: true,
};

/** The assistant talks to strangers first, while contacts ring at once. */
export function screensOnlyStrangers(settings: CallRoutingSettings): boolean {
  return settings.assistantEnabled && settings.triageEnabled && !settings.assistantFirst;
}
