/*
 * Lists the calendars of the Google account named in the route, each with a switch for its
 * syncing. The list, its errors and the change come from useGoogleCalendars. A switch applies at
 * once, without a save step, and while one change runs the switches are disabled together.
 */
import { useRouteTexts } from '@/platform/routeTexts';
import { GroupedRow, GroupedSection } from '@/ui';
import { GooglePage, SingleRow } from './GooglePage';
import { useGoogleCalendars } from './useGoogleCalendars';

const explanation =
  "Choose which calendars Zandle syncs. Turning one off deletes its imported events. This doesn't edit your Google calendar.";

export function GoogleCalendarsScreen() {
  const { id = '' } = useRouteTexts<{ id?: string }>();
  const { calendars, loaded, busy, error, changeError, setEnabled } = useGoogleCalendars(id);
  // A read error has two places: before the first good read it is the title of the single row, and
  // after that it replaces the explanation in the footer while the calendars stay.
  return (
    <GooglePage title="Google calendars">
      <GroupedSection
        title="Calendars"
        footer={(loaded && error) || explanation}
        error={changeError}
      >
        {!loaded && <SingleRow title={error ?? 'Loading calendars…'} />}
        {loaded && calendars.length === 0 && (
          <SingleRow title="No calendars yet" detail="Calendars appear after the first sync." />
        )}
        {calendars.map((calendar, index) => (
          <GroupedRow
            key={calendar.id}
            first={index === 0}
            last={index === calendars.length - 1}
            title={calendar.name}
            detail={calendar.primary ? 'Primary calendar' : calendar.timeZone}
            toggle={{
              value: calendar.enabled,
              disabled: busy,
              appliesImmediately: true,
              onChange: (enabled) => void setEnabled(calendar.id, enabled),
            }}
          />
        ))}
      </GroupedSection>
    </GooglePage>
  );
}
