/** The groups of two or more that members were joined to, under each of their members. */
export type Groups<T> = Map<T, T[]>;

/** Everyone in a member's group. Who was never joined is alone. */
export function groupOf<T>(groups: Groups<T>, member: T): T[] {
  return groups.get(member) ?? [member];
}

export function areJoined<T>(groups: Groups<T>, left: T, right: T): boolean {
  const group = groups.get(left);
  return left === right || (group !== undefined && group === groups.get(right));
}

/** Makes one group of the groups of two members. */
export function join<T>(groups: Groups<T>, left: T, right: T): void {
  if (areJoined(groups, left, right)) return;
  let large = groupOf(groups, left);
  let small = groupOf(groups, right);
  if (small.length > large.length) [large, small] = [small, large];
  for (const member of small) large.push(member);
  for (const member of large.length === 2 ? large : small) groups.set(member, large);
}

export function joinedGroups<T>(groups: Groups<T>): T[][] {
  return [...new Set(groups.values())];
}
