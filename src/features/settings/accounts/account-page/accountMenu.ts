import type { MenuAction } from '@/ui';

/** It is open while it has a title. */
export type AccountMenu = { title?: string; actions: readonly MenuAction[] };

export const closedMenu: AccountMenu = { actions: [] };
