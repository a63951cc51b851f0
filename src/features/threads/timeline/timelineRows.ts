/*
 * Turns a person's texts and calls, oldest first, into the rows that the timeline draws. Stamps
 * are settled first, because a stamp parts a group; then which texts join the one before; and last
 * the rows, each of which looks ahead to the next join to know whether its group ends. Gaps are
 * measured from the event just before, so the order of the input matters.
 */
import { failedMessageStatuses } from '@/domain';
import {
  calendarDay,
  calendarDaySpan,
  messageDeliveryLabel,
  stampTime,
  type PersonTimelineEvent,
  type TextEvent,
} from '@/presentation';

export const STAMP_GAP_MS = 3_600_000;
export const GROUP_GAP_MS = 300_000;

/** Put into words only when its row is drawn. `lineId` is set where a text is on another line. */
export type Stamp = { at: number; lineId?: string };

export type Footer = { time?: string; delivery?: string; signature?: string; failed: boolean };

export type TimelineRow = {
  /**
   * Rows of an older and a newer list are matched by this, and measured heights are kept under it.
   */
  key: string;
  event: PersonTimelineEvent;
  stamp?: Stamp;
  /** The bubble's place in its group. */
  position: 'single' | 'first' | 'middle' | 'last';
  /**
   * True just where `position` is 'middle' or 'last'.
   */
  joinsPrevious: boolean;
  /** The kind of space above it. */
  spacing: 'none' | 'stamp' | 'group' | 'card' | 'item';
  footer?: Footer;
};

export type TimelineRowOptions = {
  /** A group that ends so long after its stamp says its own time. */
  quietTimeAfter?: number;
  /**
   * Gives a delivery label to the reader's every text and not just to the newest.
   */
  deliveryEveryMessage?: boolean;
};

type Event = PersonTimelineEvent;

export const isOutgoingText = (event: Event) => !event.call && event.outgoing;

export function timelineRows(
  events: readonly Event[],
  { quietTimeAfter = Infinity, deliveryEveryMessage = false }: TimelineRowOptions = {},
): TimelineRow[] {
  // Compared by identity below, so that one text at most counts as the newest.
  const newestOutgoing = events.findLast(isOutgoingText);
  const onOneDay = createDayTest();
  const stamps = events.map((event, place) => stampOf(event, events[place - 1], onOneDay));
  // A stamp parts even texts that are a minute apart.
  const joins = events.map((event, place) => !stamps[place] && continues(event, events[place - 1]));
  // The time of the last stamp at or above the current row. The first event always has a stamp, so
  // the 0 is never measured from.
  let stampedAt = 0;

  return events.map((event, place) => {
    const stamp = stamps[place];
    const joinsPrevious = joins[place]!;
    // After the last event there is no join, and undefined ends the group too.
    const endsGroup = !joins[place + 1];
    // Has to come before the footer, which measures from this row's own stamp if it has one.
    if (stamp) stampedAt = stamp.at;
    return {
      key: event.call ? event.call.id : event.id,
      event,
      stamp,
      position: positionOf(joinsPrevious, endsGroup),
      joinsPrevious,
      spacing: joinsPrevious ? 'group' : spacingOf(event, events[place - 1], stamp),
      footer: event.call
        ? undefined
        : footerOf(
            event,
            event === newestOutgoing || (deliveryEveryMessage && event.outgoing),
            endsGroup,
            event.createdAt - stampedAt >= quietTimeAfter,
          ),
    };
  });
}

/** Remembers the last day it was asked about: making a date for each of ten years' texts is slow. */
function createDayTest() {
  // An empty span, which holds no time, so that the first question works out a real day.
  let day = { start: 0, end: 0 };
  return (earlier: number, later: number) => {
    if (earlier < day.start || earlier >= day.end) day = calendarDaySpan(calendarDay(earlier));
    // The end is exclusive: a text at midnight belongs to the new day.
    return later >= day.start && later < day.end;
  };
}

function stampOf(
  event: Event,
  previous: Event | undefined,
  onOneDay: ReturnType<typeof createDayTest>,
): Stamp | undefined {
  const at = event.createdAt;
  // A change of line is stamped however short the gap is.
  if (event.lineChange) return event.call ? { at } : { at, lineId: event.lineId };
  const follows =
    previous && at - previous.createdAt < STAMP_GAP_MS && onOneDay(previous.createdAt, at);
  return follows ? undefined : { at };
}

/**
 * A missing `senderLabel` counts as an empty one, so the two don't part a group. A call never
 * joins, nor does what follows it.
 */
function continues(event: Event, previous: Event | undefined): boolean {
  if (!previous || previous.call || event.call) return false;
  return (
    event.outgoing === previous.outgoing &&
    (event.senderLabel ?? '') === (previous.senderLabel ?? '') &&
    event.createdAt - previous.createdAt < GROUP_GAP_MS
  );
}

function positionOf(joinsPrevious: boolean, endsGroup: boolean): TimelineRow['position'] {
  if (joinsPrevious) return endsGroup ? 'last' : 'middle';
  return endsGroup ? 'single' : 'first';
}

/**
 * Asked only for rows that don't join the one before. The first row has a stamp too, but nothing
 * above it to keep away from, so that case is tested first.
 */
function spacingOf(event: Event, previous?: Event, stamp?: Stamp): TimelineRow['spacing'] {
  if (!previous) return 'none';
  if (stamp) return 'stamp';
  return event.call || previous.call ? 'card' : 'item';
}

function footerOf(
  text: TextEvent,
  showsDelivery: boolean,
  endsGroup: boolean,
  longAfterStamp: boolean,
): Footer | undefined {
  const failed = hasFailed(text);
  // With the default `quietTimeAfter` of Infinity no text gets a time.
  const time = endsGroup && longAfterStamp ? stampTime(text.createdAt) : undefined;
  const delivery = ((failed || showsDelivery) && messageDeliveryLabel(text)) || undefined;
  const signature = (endsGroup && text.senderLabel?.replace(' · via ', ' · ').trim()) || undefined;
  // A failed text gets a footer even if there is no label for it, since `failed` itself has to
  // reach the row.
  return failed || time || delivery || signature
    ? { time, delivery, signature, failed }
    : undefined;
}

/** An unconfirmed text carries an error too, but may well have arrived. */
function hasFailed({ outgoing, status, error, errorCode }: TextEvent): boolean {
  // These statuses count for outgoing texts alone, while an error below counts in either
  // direction.
  if (outgoing && failedMessageStatuses.includes(status)) return true;
  return Boolean(error || errorCode) && status !== 'uncertain';
}

/** The member's name alone. */
export function signatureName(senderLabel: string | undefined): string | undefined {
  // 'Priya Nair · via Front desk' gives 'Priya Nair'; an empty name gives undefined.
  return senderLabel?.split(' · ', 1)[0]?.trim() || undefined;
}
