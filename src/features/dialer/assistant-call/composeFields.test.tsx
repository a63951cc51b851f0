/*
 * Tests two parts of the assistant call form at the moment they have nothing to show: the brief
 * field when it is switched off, and the status line when it has no text.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { BriefField } from './fields/BriefField';
import { StatusLine } from './pages/StartBar';
import type { AssistantCallActions } from './task/assistantCallActions';

const themed = { wrapper: ThemeProvider };

test('a brief that is switched off while it is typed in reports its focus lost', () => {
  // Only `currentBrief` is called here, when the input mounts. Typing in this test would need
  // `setBrief` as well.
  const actions = { currentBrief: () => '' } as AssistantCallActions;
  const field = { actions, onFocusChange: jest.fn() };
  render(<BriefField {...field} enabled />, themed);
  fireEvent(screen.getByLabelText('Assistant task'), 'focus');
  // This removes the focused input without a blur event, so the final false comes from the cleanup
  // of its effect.
  screen.rerender(<BriefField {...field} enabled={false} />);
  expect(field.onFocusChange.mock.calls).toEqual([[true], [false]]);
});

test('a status line without a text takes room only within a page', () => {
  const room = { minHeight: expect.any(Number) };
  render(<StatusLine reason={null} formError={null} />, themed);
  expect(screen.root.props.style).toMatchObject(room);
  screen.rerender(<StatusLine docked reason={null} formError={null} />);
  expect(screen.root.props.style).toBeFalsy();
});
