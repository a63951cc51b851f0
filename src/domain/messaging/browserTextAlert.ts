import { z } from 'zod';

/** Tells a browser of an incoming text. The phone has its own alerts. */
export const BrowserTextAlert = z.object({
  messageId: z.string(),
  title: z.string(),
  body: z.string(),
  lineId: z.string(),
  peer: z.string(),
  /** Without a sound. */
  quiet: z.boolean(),
});
export type BrowserTextAlert = z.infer<typeof BrowserTextAlert>;
