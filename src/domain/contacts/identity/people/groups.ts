/** Groups that grow by joining two at a time. A member that was never joined is alone. */
export interface Groups<T> {
  of(member: T): readonly T[];
  areJoined(left: T, right: T): boolean;
  join(left: T, right: T): void;
  /** The groups of two or more. */
  joined(): (readonly T[])[];
  isAlone(member: T): boolean;
}

export function createGroups<T>(): Groups<T> {
  const groups = new Map<T, T[]>();

  function of(member: T): T[] {
    return groups.get(member) ?? [member];
  }

  function areJoined(left: T, right: T): boolean {
    return left === right || (groups.has(left) && groups.get(left) === groups.get(right));
  }

  function join(left: T, right: T): void {
    if (areJoined(left, right)) return;
    const isLeftLarger = of(left).length >= of(right).length;
    const [large, small] = isLeftLarger ? [of(left), of(right)] : [of(right), of(left)];
    for (const member of small) large.push(member);
    for (const member of large.length === 2 ? large : small) groups.set(member, large);
  }

  return {
    of,
    areJoined,
    join,
    joined: () => [...new Set(groups.values())],
    isAlone: (member) => !groups.has(member),
  };
}
