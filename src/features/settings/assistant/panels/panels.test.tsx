/*
 * Renders the panels against a small in-memory store and presses their controls as a user would.
 * The hooks and wording under the panels are real; the workspace, data and native modules are
 * replaced. Most mocked actions write to the store, so a test can check both what was saved and
 * how the panel redraws, while a few only record calls or refuse. Each test begins with show,
 * which puts the store back to its starting state.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import {
  defaultAssistantPersona,
  defaultCallRecordingSettings,
  defaultCallRoutingSettings,
  defaultContactGroups,
  defaultOwnerAvailability,
} from '@/domain';
import { accountNames } from '@/presentation';
import { createStore, patchStore } from '@/state';
import { ThemeProvider } from '@/ui';
import { CallerNameSetup } from './CallerNameSetup';
import { CallHandlingSettings } from './CallHandlingSettings';
import { CallRecordingSettings } from './CallRecordingSettings';
import { ContactGroupsSettings } from './ContactGroupsSettings';
import { OwnerAvailabilitySettings } from './OwnerAvailabilitySettings';
import { PersonaSettings } from './PersonaSettings';

jest.mock('expo-router', () => ({}));
jest.mock('@/features/sections', () => ({}));
// Reading a packaged voice file fails on purpose; the last test expects this message as the
// notice.
jest.mock('@/platform/files', () => ({
  readPackagedFile: () => Promise.reject(new Error('No such file.')),
  preparePackagedFiles() {},
}));
jest.mock('@/native', () => ({ vizezNative: { stopVoicePreview: async () => {} } }));
// The real failure helpers are kept, so the tests see the same handling of failed saves as the
// app.
jest.mock('@/data', () => ({
  ...jest.requireActual('@/data/commands/settingFailures'),
  // The state initialiser runs create once per mount and keeps the result, so the created object
  // survives rerenders.
  useForAccount: (create: () => unknown) => jest.requireActual('react').useState(create)[0],
  useSharedWorkspaces: () => ({ selected: { kind: 'personal' }, contextKey: 'personal' }),
}));
// Jest lifts this call above the imports, before the constants below exist. The factory may
// therefore touch mockPhone and mockActions only inside functions that run later, and their names
// need the mock prefix to be allowed here.
jest.mock('@/workspace', () => {
  const { useStore, shallowEqual } = jest.requireActual('@/state');
  // Both state hooks use the shallow comparison, so selectors that build a new object on each run
  // do not cause endless rerenders.
  const useSlice = (select: unknown) => useStore(mockPhone, select, shallowEqual);
  return {
    ...jest.requireActual('@/workspace/settings/settingSaveScope'),
    ...jest.requireActual('@/workspace/settings/unfinishedSaves'),
    ContactsAccessFailure: class extends Error {},
    useVizezState: useSlice,
    useVizezShallow: useSlice,
    useVizezActions: () => mockActions,
    useWorkspaceActions: () => mockActions,
  };
});

const contacts = [{ id: 'tom', name: 'Tom', detail: '', source: '', vizezNumber: '+12025550164' }];
/**
 * The starting state has caller recognition on with a failed removal behind it, which is what
 * makes the retry button appear. One matched number and three over the limit give the coverage
 * sentence tested below.
 */
const phone = {
  connected: true,
  dataProvenance: 'network',
  account: {},
  lines: [{ country: 'US' }],
  contacts,
  names: accountNames({ contacts, lines: [] }),
  ownerAvailability: defaultOwnerAvailability,
  contactGroups: defaultContactGroups,
  routingSettings: defaultCallRoutingSettings,
  callRecording: defaultCallRecordingSettings,
  assistantPersona: defaultAssistantPersona,
  doNotDisturb: false,
  screeningContactsEnabled: true,
  screeningCoverage: { numbers: ['+12025550164'], overLimit: 3 },
  screeningSyncError: 'Failed.',
  screeningFailedDirection: false,
};
type Vuvov = typeof phone;

const mockPhone = createStore(phone);
/**
 * Builds an action for one field of the store. The change is applied to the value stored at that
 * moment, and the other fields are kept. Being async, it returns a promise as the panels expect.
 */
const changing =
  <Key extends keyof Vuvov>(key: Key) =>
  async (change: (stored: Vuvov[Key]) => Vuvov[Key]) =>
    mockPhone.set((now) => ({ ...now, [key]: change(now[key]) }));
const mockActions = {
  updateOwnerAvailability: changing('ownerAvailability'),
  updateContactGroups: changing('contactGroups'),
  updateCallRecording: changing('callRecording'),
  updateAssistantPersona: jest.fn(),
  // Refuses each time, so the availability test can reach the failure note.
  setDoNotDisturb: () => Promise.reject(new Error('Refused.')),
  setScreeningContacts: jest.fn(),
  setNotice: jest.fn(),
};

/**
 * The full reset comes before the patch, so nothing stored by one test reaches the next. It does
 * not clear calls recorded by the mocks.
 */
function show(panel: ReactElement, fields: Partial<Vuvov> = {}) {
  mockPhone.set(phone);
  patchStore(mockPhone, fields);
  render(panel, { wrapper: ThemeProvider });
}

/**
 * Tries the accessible label first and falls back to visible text. The query form returns null
 * where the get form would throw, which makes the fallback possible. The async act lets pending
 * saves settle before the next step.
 */
const press = (label: string) =>
  act(async () => fireEvent.press(screen.queryByLabelText(label) ?? screen.getByText(label)));
const type = (label: string, text: string) =>
  act(async () => fireEvent.changeText(screen.getByLabelText(label), text));

test('the name card goes once a name is stored', async () => {
  show(<CallerNameSetup />);
  // Spaces alone must not count as a name.
  await type('Name for callers', '  ');
  expect(screen.getByRole('button', { name: 'Confirm name' })).toBeDisabled();
  await type('Name for callers', ' Maya ');
  await press('Confirm name');
  // Typed with spaces around it, stored without them.
  expect(mockPhone.get().ownerAvailability.nameForCallers).toBe('Maya');
  expect(screen.queryByText('What should callers call you?')).toBeNull();
});

test('the availability panel saves, and says what it could not', async () => {
  show(<OwnerAvailabilitySettings />);
  await press('Away');
  await press('A week');
  await type('What any caller hears', 'Sailing. ');
  // Leaving the field is what saves the text; typing alone does not.
  await act(async () => fireEvent(screen.getByLabelText('What any caller hears'), 'blur'));
  await type('New brief item label', 'Back on');
  await type('New brief item text', 'Monday');
  await press('Add brief item');
  expect(mockPhone.get().ownerAvailability).toMatchObject({
    state: 'away',
    until: expect.any(Number),
    publicLine: 'Sailing.',
    briefItems: [{ key: 'back-on' }],
  });
  // This save is refused, while the earlier ones above have already been stored.
  await press('Do Not Disturb in Zandle');
  screen.getByText("Your availability changes haven't been saved.");
});

test('a group is raised, and hears an item until it only leaves messages', async () => {
  const briefItems = [{ key: 'back', label: 'Back on', text: 'Monday' }];
  show(<ContactGroupsSettings />, {
    ownerAvailability: { ...defaultOwnerAvailability, briefItems },
  });
  const second = () => mockPhone.get().contactGroups.groups[1];
  // The group named Clients has the id 'vip'. After the raise it stands at index 1, which is where
  // second looks for it.
  await press('Move Clients up in priority');
  await press('Clients');
  await press('Back on');
  expect(second()).toMatchObject({ id: 'vip', rule: { disclosure: ['back'] } });
  // Choosing to take a message clears the group's disclosure list, and the sharing section goes
  // with it.
  await press('Take a message');
  expect([second()?.rule.disclosure, screen.queryByText('They may hear')]).toEqual([[], null]);
});

test('a contact is put on the list of the mode shown, and taken off', async () => {
  show(<CallRecordingSettings />);
  // The starting mode is 'all', so this press switches to 'none' and the contact added later goes
  // on recordWhenNone.
  await press('Record calls');
  await press("Only until it's summarized");
  await press('Add a contact');
  await press('Add Tom');
  expect(mockPhone.get().callRecording).toMatchObject({
    audioRetention: 'after-summary',
    recordWhenNone: ['+12025550164'],
  });
  // The title in the remove label follows the mode, and taking the only person off brings back the
  // empty text for 'none'.
  await press('Remove Tom from Always record');
  screen.getByText('No calls keep audio. Add people whose calls should.');
});

test('a failed removal of the contacts is sent again as a removal', async () => {
  show(<CallHandlingSettings />);
  screen.getByText(/1 numbers can be matched\. 3 exceed the screening limit\.$/);
  await press('Removing contacts failed. Retry removal');
  // The whole call list is compared, so this also proves that the retry was sent once. It holds
  // because no other test here calls this mock.
  expect(mockActions.setScreeningContacts.mock.calls).toEqual([[false]]);
});

test('the persona is saved whole, and a failed sample becomes the notice', async () => {
  show(<PersonaSettings />);
  await press('Calm');
  await press('Cedar');
  // The mock stores nothing, so the calm tone can only come from the optimistic value that the
  // second press was merged into.
  expect(mockActions.updateAssistantPersona).toHaveBeenLastCalledWith({
    voice: 'cedar',
    tone: 'calm',
    defaultLanguage: 'en',
  });
  // The packaged file is refused by the mock above, and its error message becomes the notice in
  // place of the fallback sentence.
  await press('Hear sample');
  expect(mockActions.setNotice).toHaveBeenCalledWith('No such file.');
});
