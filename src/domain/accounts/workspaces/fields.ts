import { z } from 'zod';
import { textLimit } from '../../base/textLimit';

export const identifier = z.string().min(1).check(textLimit(200));
/** Whole milliseconds since the Unix epoch; revisions count the same way. */
export const instant = z.int().min(0);
export const revision = instant;
