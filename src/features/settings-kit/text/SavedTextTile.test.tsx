/*
 * Renders the tile with a save that never settles, so the saving state holds still while it is
 * checked.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { SavedTextTile } from './SavedTextTile';

// Two modules stand in for the whole workspace index, so the tile may use nothing else from it
// here.
jest.mock('@/workspace', () => ({
  ...jest.requireActual('@/workspace/settings/settingSaveScope'),
  ...jest.requireActual('@/workspace/settings/unfinishedSaves'),
}));

test('a screen reader hears whose text is being saved', () => {
  const never = () => new Promise<boolean>(() => {});
  render(
    <SavedTextTile
      keptAs="line"
      accessibilityLabel="What any caller hears"
      value=""
      save={never}
    />,
    { wrapper: ThemeProvider },
  );
  const field = screen.getByLabelText('What any caller hears');
  fireEvent.changeText(field, 'Leave a message.');
  fireEvent(field, 'blur');
  expect(screen.getByLabelText('What any caller hears · Saving…')).toBeDisabled();
});
