import type { ColorScheme } from '../display';

/** What a phone's display and its accessibility settings would say. */
export type SimulatedDisplay = {
  width: number;
  scheme: ColorScheme;
  fontScale: number;
  reducedMotion: boolean;
  reducedTransparency: boolean;
  /** What the phone's keyboard covers, 0 while it is away. */
  keyboardHeight: number;
};

const page = globalThis.window as Window | undefined;
const listeners = new Set<() => void>();
let state = initialDisplay(new URLSearchParams(page?.location?.search));

/** Stands in for the phone's display where there is none: pages and tests set it as they need. */
export const simulatedDisplay = {
  get: () => state,
  set(change: Partial<SimulatedDisplay>) {
    state = { ...state, ...change };
    for (const listener of listeners) listener();
  },
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

/** The page's address may set the display: `?scheme=dark&fontScale=1.5&keyboard=300`. */
function initialDisplay(query: URLSearchParams): SimulatedDisplay {
  const flag = (name: string) => (query.has(name) ? query.get(name) === '1' : undefined);
  const scheme = query.get('scheme');
  return {
    width: page?.innerWidth ?? 412,
    scheme:
      scheme === 'dark' || scheme === 'light'
        ? scheme
        : prefers('color-scheme: dark')
          ? 'dark'
          : 'light',
    fontScale: Number(query.get('fontScale')) || 1,
    reducedMotion: flag('reducedMotion') ?? prefers('reduced-motion: reduce'),
    reducedTransparency: flag('reducedTransparency') ?? prefers('reduced-transparency: reduce'),
    keyboardHeight: Number(query.get('keyboard')) || 0,
  };
}

function prefers(feature: string): boolean {
  return page?.matchMedia?.(`(prefers-${feature})`).matches ?? false;
}

page?.addEventListener?.('resize', () => simulatedDisplay.set({ width: page.innerWidth }));
