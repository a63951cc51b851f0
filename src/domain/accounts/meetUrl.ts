import { z } from 'zod';
import { textLimit } from '../base/textLimit';
import { trustedLink } from '../base/trustedLink';

const meetHost = 'meet.google.com';

export const MeetUrl = z
  .string()
  .check(textLimit(2048))
  .refine((link) =>
    /^\/[a-z]{3}-[a-z]{4}-[a-z]{3}\/?$/.test(trustedLink(link, [meetHost])?.pathname ?? ''),
  );
export type MeetUrl = z.infer<typeof MeetUrl>;

/** The one way to write the link of a meeting. Throws for a text that is no such link. */
export function canonicalMeetUrl(link: string): MeetUrl {
  return MeetUrl.parse(`https://${meetHost}/${new URL(link).pathname.split('/')[1]}`);
}
