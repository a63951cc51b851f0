/*
 * Opens the editor through the default trigger of `RegenerationTriggerContext`, as no provider is
 * put around the component.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { ThemeProvider } from '@/ui';
import { TranscriptRegeneration } from './TranscriptRegeneration';

jest.mock('@/workspace', () => ({
  usePreservedForm() {},
  useErrorReport: () => () => {},
  useCommandState: () => undefined,
  useVizezActions: () => ({}),
}));

test('under a host without a trigger of its own, the editor opens by its own row', () => {
  // The ready recording and the `speakerId` are both needed, or the component renders nothing.
  // Without a display name, the remote voice is titled by the contact, "Nora".
  const call = exampleCall({
    recording: { status: 'ready' },
    transcriptSegments: [
      { id: 'hi', speaker: 'remote', speakerId: 'far', text: 'Hi', startedAtMs: 0 },
    ],
  });
  render(<TranscriptRegeneration call={call} resolvedContactName="Nora" />, {
    wrapper: ThemeProvider,
  });
  fireEvent.press(screen.getByLabelText('Edit transcript speakers and context'));
  expect(screen.getByLabelText('Nora speaker names')).toBeTruthy();
});
