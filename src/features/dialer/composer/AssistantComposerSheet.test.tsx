import { fireEvent, render, screen } from '@testing-library/react-native';
import { defaultCallRecordingSettings } from '@/domain';
import { createStore } from '@/state';
import { ThemeProvider } from '@/ui';
import {
  ComposeDraftsProvider,
  createComposeDrafts,
  VizezStateProvider,
  WorkspaceStoreContext,
} from '@/workspace';
import { SheetPage } from '../sheet-route/SheetPage';
import { AssistantComposerSheet } from './AssistantComposerSheet';

jest.mock('expo-router', () => ({
  ...jest.requireActual('expo-router'),
  // The sheet is rendered outside a navigator, where the real hook would throw, so it is declared
  // focused.
  useIsFocused: () => true,
}));
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
// The recipient is left empty here. The number that the sheet shows comes from the draft set up in
// the test.
jest.mock('../assistant-call/task/recipient', () => ({
  useRecipient: () => ({ typed: '', number: '', display: '', name: null, error: null }),
  useSuggestedPeople: () => [],
}));

test('the one-page composer sends its brief, with the context once that is switched on', () => {
  // One selected line with voice, connected and not busy, leaves the brief as what is missing when
  // the button is first found disabled.
  const lines = [{ id: 'main', label: 'Main', number: '+12025550143', country: 'US', voice: true }];
  const vizez = {
    account: { id: 'maya' },
    connected: true,
    lines,
    selectedLineId: 'main',
    callRecording: defaultCallRecordingSettings,
  };
  // Returns undefined, so a press records its argument and places nothing.
  const startCallFromSheet = jest.fn();
  const workspace = {
    store: createStore({ vizez, busy: false, lineSelector: { purpose: 'call', lines } }),
    actions: { startCallFromSheet },
  };
  const drafts = createComposeDrafts();
  drafts.setDestination('2025550127');
  // Puts a summary on offer without switching it on, which is why the first call goes out without
  // it.
  drafts.setFollowUpContext('They close at five.');
  render(
    <VizezStateProvider vizez={vizez as never}>
      <WorkspaceStoreContext value={workspace as never}>
        <ComposeDraftsProvider drafts={drafts}>
          <SheetPage docks>
            <AssistantComposerSheet />
          </SheetPage>
        </ComposeDraftsProvider>
      </WorkspaceStoreContext>
    </VizezStateProvider>,
    { wrapper: ThemeProvider },
  );
  // Looks the button up anew at each use, so that its state is the current one.
  const start = () => screen.getByRole('button', { name: 'Start call' });

  expect(screen.getByText('Number to call: (202) 555-0127')).toBeVisible();
  expect(start()).toBeDisabled();
  fireEvent.changeText(screen.getByLabelText('Assistant task'), 'Book a check-up.');
  fireEvent.press(start());
  fireEvent.press(screen.getByRole('switch', { name: 'Include prior call context' }));
  fireEvent.press(start());
  // Compares the whole list of calls, so an extra press that got through or an extra argument
  // would fail it too.
  expect(startCallFromSheet.mock.calls).toEqual([
    ['Book a check-up.'],
    ['Book a check-up.\n\nContext the owner chose to share:\nThey close at five.'],
  ]);
});
