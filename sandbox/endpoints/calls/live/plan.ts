import { z } from 'zod';

/** How a call is to go, as far as whoever makes it happen has a wish. */
export const CallPlan = z.object({
  /** False gives a carrier call, the only kind that can be listened to. */
  room: z.boolean().default(true),
  /** The other side never hangs up by itself. */
  hold: z.boolean().optional(),
  /** The assistant invites the owner once it knows what the call is about. */
  ask: z.boolean().optional(),
  /** Nobody says anything by themselves. */
  silent: z.boolean().optional(),
  /** Speech comes as it is spoken, instead of one whole turn every two seconds. */
  wordByWord: z.boolean().optional(),
  /** Of an outgoing call; answered when left out. */
  outcome: z.enum(['busy', 'no-answer', 'uncertain']).optional(),
});
export type CallPlan = z.infer<typeof CallPlan>;
