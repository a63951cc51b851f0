/*
 * Describes, as plain data, how the screens of each stack look: one record per stack, keyed by
 * route name, with the header's page colour and the navigation options. The records hold no state,
 * and the one part that is worked out at run time is byParams, which turns a route's parameters
 * into further options. The root's full record is spread from the declared one, so a change to a
 * declared screen shows in both.
 */
import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import { briefDetents } from './briefDetents';
import type { PageColor } from './pageColors';

/** How a stack shows one of its routes; whatever is left out is as everywhere. */
export type StackRoute = {
  /** The colour role of the page that the route sits on. */
  header?: { page: PageColor };
  /**
   * The part that is the same for every visit to the route; what depends on its parameters belongs
   * in byParams.
   */
  options?: NativeStackNavigationOptions;
  /** Titles by the name of the focused screen, for a route with a navigator of its own. */
  childTitles?: Readonly<Record<string, string>>;
  /**
   * Gives undefined where the parameters change nothing. For call details, brief as the string '1'
   * in a window 800 high without a top inset gives 256 / 800 = 0.32, so the detents are [0.32, 1]
   * where the fixed options have [0.5, 1].
   */
  byParams?: (
    params: Readonly<Record<string, unknown>>,
  ) => NativeStackNavigationOptions | undefined;
};

/**
 * Keys are plain strings to the compiler, so it won't notice when a route is renamed and its key
 * here is not.
 */
export type StackRoutes = Readonly<Record<string, StackRoute>>;

/**
 * Spread into the forms for creating something, each of which adds its own title. Without "as
 * const" both values would widen to string and no longer fit the navigation options.
 */
const fullScreenForm = { presentation: 'fullScreenModal', animation: 'slide_from_bottom' } as const;

/**
 * One object shared by the root, inbox and search stacks, so a conversation looks the same
 * wherever it was opened; a change here reaches all three.
 */
const conversation: StackRoute = { header: { page: 'background' }, options: { title: '' } };

/** The screens that the root stack declares, in this order. */
export const rootStackRoutes: StackRoutes = {
  index: { options: { headerShown: false, title: 'Home' } },
  '(tabs)': {
    options: { headerShown: false, title: 'Home' },
    childTitles: { inbox: 'Home', contacts: 'Contacts', keypad: 'Keypad', search: 'Search' },
  },
  assistant: { options: { headerShown: false, title: 'Assistant' } },
  settings: { options: { title: 'Settings', headerBackTitle: 'Back' } },
  rules: { options: { title: 'Who it answers for', headerBackTitle: 'Settings' } },
  'accounts/settings': { options: { headerBackTitle: 'Back' } },
  'accounts/new': {
    header: { page: 'background' },
    options: { ...fullScreenForm, title: 'New account' },
  },
  'call/[id]': { options: { headerShown: false, title: 'Call' } },
  'contact/[id]': { options: { title: 'Contact', headerBackTitle: 'Back' } },
  'conversation/[number]': conversation,
  meetings: { options: { title: 'Meeting notes', headerBackTitle: 'Settings' } },
  numbers: { options: { title: 'Your numbers', headerBackTitle: 'Back' } },
};

/** Every screen of the root stack that looks its own way, declared or not. */
export const rootRoutes: StackRoutes = {
  ...rootStackRoutes,
  onboarding: { options: { headerShown: false } },
  'call-details/[id]': {
    header: { page: 'contentSheet' },
    options: {
      presentation: 'formSheet',
      sheetAllowedDetents: [0.5, 1],
      headerShown: false,
      title: 'Call details',
    },
    byParams: briefDetents,
  },
  'assistant-call': {
    options: {
      presentation: 'transparentModal',
      animation: 'none',
      headerShown: false,
      title: 'Assistant call',
      // The sheet rises over the screen that opened it.
      contentStyle: { backgroundColor: 'transparent' },
    },
  },
  'contact/new': { options: { ...fullScreenForm, title: 'New contact' } },
  me: { options: { title: 'My Card' } },
  'cell-number': { options: { title: 'Cell number' } },
  'redirect-setup': { options: { title: '', headerBackTitle: 'Back' } },
  'forward-off': {
    header: { page: 'sheet' },
    options: {
      presentation: 'formSheet',
      sheetAllowedDetents: [1],
      headerShown: false,
      title: 'Turn off forwarding',
    },
  },
  'delete-account': { options: { title: 'Delete account' } },
  'api-keys': { options: { title: 'API keys' } },
  'api-keys/new': { options: { ...fullScreenForm, title: 'Create API key' } },
  'lines/[id]': { options: { title: '' } },
  'lines/[id]/redirected-numbers': { options: { title: 'Numbers that forward here' } },
  availability: { options: { title: 'Availability' } },
  'accounts/members': { options: { title: 'Members' } },
};

/**
 * The root hides its own header for the assistant route, while the screens here leave theirs as it
 * is everywhere. The settings key is separate from the root's settings, as each record is its own
 * set of names.
 */
export const assistantStackRoutes: StackRoutes = {
  index: { options: { title: 'Assistant' } },
  settings: { options: { title: 'Assistant settings', headerBackTitle: 'Assistant' } },
  voice: { options: { title: 'Voice' } },
  recording: { options: { title: 'Recording' } },
  recognition: { options: { title: 'Caller recognition' } },
};

/**
 * The title matches what the root's childTitles gives for inbox, so the two have to be changed
 * together.
 */
export const inboxStackRoutes: StackRoutes = {
  index: {
    header: { page: 'groupedBackground' },
    options: { headerShown: false, title: 'Home' },
  },
  'conversation/[number]': conversation,
};

/**
 * The index names no title here; the word "Search" stands in the childTitles of the root's tabs
 * route.
 */
export const searchStackRoutes: StackRoutes = {
  index: { header: { page: 'groupedBackground' } },
  'conversation/[number]': conversation,
};

export const contactsStackRoutes: StackRoutes = {
  index: { header: { page: 'groupedBackground' }, options: { title: 'Contacts' } },
};
