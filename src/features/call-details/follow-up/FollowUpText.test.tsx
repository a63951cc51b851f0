/*
 * Checks that a note with a blank line in it is shown as one run of words.
 */
import { render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { FollowUpText } from './FollowUpText';

test('a follow-up shows the words behind a blank line', () => {
  render(<FollowUpText text={'Call back\n\nabout the prints'} done={false} />, {
    wrapper: ThemeProvider,
  });
  // The default normalizer collapses whitespace, so line breaks left in the text would go
  // unnoticed; `String` compares it as rendered.
  const text = screen.getByText('Call back about the prints', { normalizer: String });
  expect(text).toBeOnTheScreen();
});
