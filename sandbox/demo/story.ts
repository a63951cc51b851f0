import type { CallerIntake, IntakeField } from '@/domain/calls/intake/callerIntake';
import type { MessageRecord } from '@/domain/messaging/messageRecord';
import type { SyncedCall } from '@/domain/sync';
import type { AttachmentName } from '../media/attachments';
import type { Character } from './cast';

/** A time as seen from the moment at which the demo is made, so that it is always this week. */
export type When = (now: number) => number;

/** For today. Up to three hours, so that at any time of day it comes after yesterday's evening. */
export const minutesAgo =
  (minutes: number): When =>
  (now) =>
    now - minutes * 60_000;

/** At this machine's time of day, before nine in the evening. */
export const daysAgo =
  (days: number, hours: number, minutes: number): When =>
  (now) => {
    const day = new Date(now);
    day.setDate(day.getDate() - days);
    return day.setHours(hours, minutes, 0, 0);
  };

type Scene = {
  id: string;
  with: Character;
  at: When;
  /** The account's first line when left out. */
  lineId?: string;
};

export type Said = readonly [speaker: 'owner' | 'remote' | 'assistant', words: string];

export type CallStory = Scene & {
  direction: SyncedCall['direction'];
  /** A call that never connected. */
  status?: 'no-answer' | 'busy' | 'failed';
  /** As long as the talk takes when left out. */
  seconds?: number;
  said?: readonly Said[];
  summary?: string;
  /** What the caller told the assistant. */
  intake?: Partial<Record<IntakeField, string>> & Pick<CallerIntake, 'callbackConfirmed'>;
  /** What tells who speaks when: the transcript's turns, speech activity alone, or nothing. */
  recording?: 'turns' | 'activity' | 'untimed' | 'deleted';
  followUp?: { text: string; status: 'pending' | 'done' };
  /** Whatever else the record says. */
  record?: Partial<SyncedCall>;
};

export type Text = readonly [
  way: 'in' | 'out' | 'unread',
  words: string,
  more?: { attached?: AttachmentName[] } & Partial<MessageRecord>,
];

export type TextStory = Scene & { texts: readonly Text[] };

export type Story = CallStory | TextStory;
