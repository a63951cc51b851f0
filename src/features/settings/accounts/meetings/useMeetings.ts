/*
 * Gathers what the meetings page shows: the history, the meetings still active, and lookups for
 * title, call and linked person. Most comes from the workspace; titles and excluded numbers are
 * fetched separately and may be missing.
 */
import { useEffect, useMemo, useState } from 'react';
import { useVizezShallow } from '@/workspace';
import { choiceOfTarget, meetingPeople } from './meetingChoices';
import { type Meeting, meetingHistory, meetingIsOver, meetingTime } from './meetingHistory';
import { type MeetingExtras, readMeetingExtras } from './meetingRequests';
import { selectMeetingVizez } from './meetingVizez';

export type Meetings = ReturnType<typeof useMeetings>;

/** The owner's meetings, and what each is called. */
export function useMeetings() {
  const vizez = useVizezShallow(selectMeetingVizez);
  const { bots, meetingCalls } = vizez;
  const { titles = {}, excludedCellNumbers } = useMeetingExtras(vizez.calendarUpdatedAt);
  const history = useMemo(() => meetingHistory({ bots, meetingCalls }), [bots, meetingCalls]);
  // Finding the people takes a walk through the whole history.
  const anyLinked = history.some(({ target }) => target);
  const people = useMemo(() => (anyLinked ? meetingPeople(vizez) : []), [anyLinked, vizez]);
  // The own-property check keeps an id such as "constructor" from picking up something inherited.
  const givenTitle = ({ id }: Meeting) => (Object.hasOwn(titles, id) ? titles[id] : undefined);
  return {
    vizez,
    excludedCellNumbers,
    history,
    active: bots.filter((bot) => !meetingIsOver(bot)),
    givenTitle,
    // A blank title counts as none, so the time stands in for it.
    titleOf: (meeting: Meeting) => givenTitle(meeting) || `Google Meet · ${meetingTime(meeting)}`,
    callOf: ({ callId }: Meeting) => meetingCalls.find(({ id }) => id === callId),
    // A linked person who can't be found among the people still shows as "Linked person", so the
    // link isn't mistaken for notes only.
    savedWith: ({ target }: Meeting) =>
      target ? (choiceOfTarget(people, target)?.name ?? 'Linked person') : 'Meeting notes only',
  };
}

function useMeetingExtras(calendarUpdatedAt: number | undefined): MeetingExtras {
  const [extras, setExtras] = useState<MeetingExtras>({});
  useEffect(() => {
    // Cleared when the calendar changes or the page goes, so a slow older answer can't replace a
    // newer one. Until the next answer the previous extras stay.
    let current = true;
    readMeetingExtras().then(
      (read) => current && setExtras(read),
      () => {}, // The page does without titles.
    );
    return () => void (current = false);
  }, [calendarUpdatedAt]);
  return extras;
}
