import { useEffect, useMemo } from 'react';
import {
  createScreeningNumberSelector,
  type ScreeningNumberSelection,
  type OwnerContactReplica,
} from '@/domain';
import { measureQaNativeDirectoryWork } from '@/telemetry';

/** The numbers that this device would share, and what would stay out: worked out when it is read. */
export function useScreeningCoverage(
  accountId: string,
  contacts: readonly OwnerContactReplica[],
  savedCountries: readonly string[],
): ScreeningNumberSelection {
  const { selector } = useMemo(
    () => ({ accountId, selector: createScreeningNumberSelector() }),
    [accountId],
  );
  useEffect(() => selector.clear, [selector]);

  // As a text, so that renaming a line doesn't send every contact through the selection again.
  const countries = savedCountries.join();
  return useMemo(
    () =>
      selectedWhenRead(() =>
        measureQaNativeDirectoryWork('screening-numbers', contacts.length, () =>
          selector.select(contacts, countries.split(',')),
        ),
      ),
    [contacts, countries, selector],
  );
}

function selectedWhenRead(select: () => ScreeningNumberSelection): ScreeningNumberSelection {
  let known: ScreeningNumberSelection | undefined;
  const selection = () => (known ??= select());
  return {
    get numbers() {
      return selection().numbers;
    },
    get unresolved() {
      return selection().unresolved;
    },
    get ambiguous() {
      return selection().ambiguous;
    },
    get withoutNumber() {
      return selection().withoutNumber;
    },
    get overLimit() {
      return selection().overLimit;
    },
  };
}
