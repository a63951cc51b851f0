/** Knows of work under way, so that something can be deleted with none of it landing after. */
export function createInFlight() {
  const underWay = new Set<Promise<unknown>>();
  return {
    track<Result>(work: Promise<Result>): Promise<Result> {
      const settled = work.catch(() => {}).finally(() => underWay.delete(settled));
      underWay.add(settled);
      return work;
    },
    /** Resolves when everything tracked until now has settled, well or not. */
    async idle(): Promise<void> {
      await Promise.all(underWay);
    },
  };
}
