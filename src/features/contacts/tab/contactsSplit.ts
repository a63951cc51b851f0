import { createContext, useContext } from 'react';
import { homeColumns } from '@/ui';

type ContactsSplit = {
  /** The list and a contact stand side by side. */
  split: boolean;
  /** The list stands in a pane of its own, so its route shows a placeholder. */
  managed: boolean;
};

export const ContactsSplitContext = createContext<ContactsSplit>({ split: false, managed: false });

export const useContactsSplit = () => useContext(ContactsSplitContext);

/** Which route opens a contact. In the pane beside the list, one contact replaces another. */
export function contactNavigation(path: string, split: boolean) {
  return split && `${path}/`.startsWith('/contacts/')
    ? ({
        pathname: '/contacts/person/[id]',
        replace: path.startsWith('/contacts/person/'),
      } as const)
    : ({ pathname: '/contact/[id]', replace: false } as const);
}

/** A list without a width takes the room it is given. */
export function contactsPaneLayout(
  width: number,
  enabled: boolean,
  detailVisible: boolean,
): { split: boolean; listWidth?: number; detailVisible: boolean } {
  if (!enabled) return { split: false, detailVisible: true };
  const { split, recentsWidth } = homeColumns(width);
  if (split) return { split, listWidth: recentsWidth, detailVisible: true };
  return { split, listWidth: detailVisible ? undefined : width, detailVisible };
}
