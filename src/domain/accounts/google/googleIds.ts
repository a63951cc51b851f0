import { z } from 'zod';

/** Each a type of its own, so that none is taken for another. */

const id = z.string().min(1);

export const GoogleAccountId = id.brand<'GoogleAccountId'>();
export type GoogleAccountId = z.infer<typeof GoogleAccountId>;

export const GoogleCalendarId = id.brand<'GoogleCalendarId'>();
export type GoogleCalendarId = z.infer<typeof GoogleCalendarId>;

export const GoogleEventId = id.brand<'GoogleEventId'>();
export type GoogleEventId = z.infer<typeof GoogleEventId>;
