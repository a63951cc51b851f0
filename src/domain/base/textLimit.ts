import { z } from 'zod';

/**
 * The longest a text may be: `z.string().check(textLimit(80))`. Limits count UTF-16 units, as the
 * service and every field do; the record library's own `max` would let twice as many emoji through.
 */
export const textLimit = (units: number) => z.refine<string>((text) => text.length <= units);
