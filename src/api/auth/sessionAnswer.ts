import { z } from 'zod';
import type { SessionData } from './sessionRules';

/** The session as the service and the library write it; only here the number has their name. */
export const SessionAnswer = z
  .object({
    user: z.object({
      ownerAccountId: z.string().nullish(),
      name: z.string(),
      phoneNumber: z.string().nullish(),
      qaAccount: z.boolean().nullish(),
    }),
    session: z.object({ id: z.string(), token: z.string(), expiresAt: z.date().or(z.string()) }),
  })
  .transform(({ user: { phoneNumber, ...user }, session }): SessionData => {
    const { ownerAccountId: id, name } = user;
    const vizezNumber = phoneNumber || undefined;
    const account = id ? { id, name, ...(vizezNumber && { vizezNumber }) } : null;
    return { user: { ...user, vizezNumber }, session, account };
  });
