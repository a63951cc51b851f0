import { z } from 'zod';

export const identifier = z.string().min(1).max(200);
/** Whole milliseconds since the Unix epoch; revisions count the same way. */
export const instant = z.int().min(0);
export const revision = instant;
