import { useState } from 'react';
import { useSelectedAccount } from './SharedWorkspacesProvider';

/**
 * One value for each account, made when the account is first shown: what is typed for one never
 * stands in another's form, and is still there when the owner is back.
 */
export function useForAccount<Value>(create: () => Value): Value {
  const id = useSelectedAccount()?.id ?? '';
  const [made] = useState(() => new Map<string, Value>());
  const value = made.has(id) ? made.get(id)! : create();
  made.set(id, value);
  return value;
}
