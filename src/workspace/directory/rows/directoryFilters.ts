import type { ContactSummaries } from '../summaries/contactSummary';

/** The id is "all", "favorites", "follow-up", or "group:" and the id of a contact group. */
export type DirectoryFilter = { id: string; label: string };

/** Offers only what some contact has. */
export function contactDirectoryFilters(summaries?: ContactSummaries): DirectoryFilter[] {
  const labels = new Map([
    ['all', 'All'],
    ['favorites', 'Favorites'],
  ]);
  let hasFollowUp = false;
  summaries?.forEach(({ groups, pendingFollowUps }) => {
    for (const { id, name } of groups) labels.set(`group:${id}`, name);
    hasFollowUp ||= pendingFollowUps.length > 0;
  });
  if (hasFollowUp) labels.set('follow-up', 'Follow-up');
  return [...labels].map(([id, label]) => ({ id, label }));
}

const builtIn = ['all', 'favorites', 'follow-up'];

/** For a menu: the built-in filters first, then the groups. */
export function appleDirectoryFilters(filters: readonly DirectoryFilter[]): DirectoryFilter[] {
  return [
    ...builtIn.flatMap((first) => filters.filter(({ id }) => id === first)),
    ...filters.filter(({ id }) => !builtIn.includes(id)),
  ];
}

export function isDirectoryFilterId(value: unknown): value is string {
  return typeof value === 'string' && (builtIn.includes(value) || /^group:[^]{1,200}$/.test(value));
}
