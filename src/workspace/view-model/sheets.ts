import { router } from 'expo-router';

export type WorkspaceSheet =
  | 'dial'
  | 'assistant'
  | 'port'
  | 'message'
  | 'contact'
  | 'matches'
  | 'number'
  | 'account'
  | 'add-contact';

const sheetTitles: Record<WorkspaceSheet, string> = {
  dial: 'Dial a number',
  assistant: 'Assistant call',
  port: 'Bring your number',
  message: 'New message',
  contact: 'Contact',
  matches: 'Possible matches',
  number: 'Add a number',
  account: 'My Card',
  'add-contact': 'New contact',
};

export function sheetTitleOf(sheet: WorkspaceSheet | null): string {
  return sheet ? sheetTitles[sheet] : 'Call details';
}

/** The sheets that are screens of their own. All others lie over the screen that opened them. */
export const sheetRoutePaths = {
  assistant: '/assistant-call',
  'add-contact': '/contact/new',
} as const;

export type RoutedSheet = keyof typeof sheetRoutePaths;

export const isRoutedSheet = (sheet: WorkspaceSheet): sheet is RoutedSheet =>
  sheet in sheetRoutePaths;

/** A routed sheet, from its mounting until it goes. */
export type SheetRouteEntry = { sheet: RoutedSheet; focused(): boolean };

/** A pushed route takes a moment to mount, and a second press must not push it again. */
const PUSH_GUARD_MS = 1000;

/** The routed sheets that are mounted. `onTop` hears which of them lies uppermost. */
export function createSheetRoutes(onTop: (sheet: RoutedSheet | null) => void) {
  let entries: SheetRouteEntry[] = [];
  let lastPush: { sheet: RoutedSheet; at: number } | undefined;

  function keep(next: SheetRouteEntry[]) {
    entries = next;
    onTop(entries.at(-1)?.sheet ?? null);
  }
  const without = (entry: SheetRouteEntry) => entries.filter((other) => other !== entry);

  return {
    shown(entry: SheetRouteEntry) {
      lastPush = undefined;
      keep([...without(entry), entry]);
    },
    gone: (entry: SheetRouteEntry) => keep(without(entry)),
    open(sheet: RoutedSheet) {
      const top = entries.at(-1);
      if (top?.sheet === sheet && top.focused()) return;
      if (lastPush?.sheet === sheet && Date.now() - lastPush.at < PUSH_GUARD_MS) return;
      lastPush = { sheet, at: Date.now() };
      router.push(sheetRoutePaths[sheet]);
    },
    close() {
      lastPush = undefined;
      const top = entries.at(-1);
      if (!top?.focused()) return;
      keep(without(top));
      if (router.canGoBack()) router.back();
      else router.replace('/inbox');
    },
  };
}
