/*
 * Describes calendars and their imported events as zod schemas, with each type inferred from its
 * schema so that the two cannot drift apart. Every calendar and event carries its account's id
 * beside its own, because one shared calendar can appear in several accounts.
 */
import { z } from 'zod';
import { GoogleAccountId, GoogleCalendarId, GoogleEventId } from './googleIds';

export const Calendar = z.object({
  accountId: GoogleAccountId,
  id: GoogleCalendarId,
  name: z.string(),
  timeZone: z.string().optional(),
  primary: z.boolean(),
  /** Google's word for what the owner may do there. */
  accessRole: z.string(),
  /** The service imports this calendar. */
  enabled: z.boolean(),
});
export type Calendar = z.infer<typeof Calendar>;

export const CalendarsResponse = z.object({ calendars: z.array(Calendar) });
export type CalendarsResponse = z.infer<typeof CalendarsResponse>;

/** Switches the import of one calendar on or off. */
export const CalendarSelection = z.object({ calendarId: GoogleCalendarId, enabled: z.boolean() });
export type CalendarSelection = z.infer<typeof CalendarSelection>;

/**
 * Google gives `date` for an all-day event and `dateTime` for a timed one. Both are optional here
 * and the schema does not insist on either, so a reader must handle each case, and neither.
 */
const eventTime = z.object({
  date: z.string().optional(),
  dateTime: z.string().optional(),
  timeZone: z.string().optional(),
});

/** An imported event; its fields bear the names of Google's event resource. */
export const CalendarEvent = z.object({
  accountId: GoogleAccountId,
  calendarId: GoogleCalendarId,
  id: GoogleEventId,
  status: z.enum(['confirmed', 'tentative', 'cancelled']),
  summary: z.string().optional(),
  start: eventTime.optional(),
  end: eventTime.optional(),
  originalStartTime: eventTime.optional(),
  recurringEventId: z.string().optional(),
  recurrence: z.array(z.string()).optional(),
  attendees: z.array(
    z.object({
      email: z.string().optional(),
      displayName: z.string().optional(),
      responseStatus: z.string().optional(),
      self: z.boolean().optional(),
      organizer: z.boolean().optional(),
    }),
  ),
  organizer: z.object({ email: z.string().optional(), self: z.boolean().optional() }).optional(),
  meetUrl: z.string().optional(),
  conferenceData: z
    .object({
      conferenceId: z.string().optional(),
      entryPoints: z.array(z.object({ entryPointType: z.string(), uri: z.string() })).optional(),
    })
    .optional(),
  etag: z.string().optional(),
});
/**
 * Only the ids, the status and the attendees are certain to be present. An event without guests
 * needs an empty `attendees` array, as leaving it out fails the parse.
 */
export type CalendarEvent = z.infer<typeof CalendarEvent>;

/**
 * One event that does not fit fails the parse of the whole response.
 */
export const CalendarEventsResponse = z.object({ events: z.array(CalendarEvent) });
export type CalendarEventsResponse = z.infer<typeof CalendarEventsResponse>;
