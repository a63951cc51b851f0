import { render, screen } from '@testing-library/react-native';
import type { TextEvent } from '@/presentation';
import { ThemeProvider } from '@/ui';
import { TextBubble } from './TextBubble';

const host = { today: 0, countries: ['US'], membershipId: 'me', onLongPress: () => undefined };

test.each([
  [{ outgoing: false }, 'See you at five, '],
  [{ outgoing: true }, 'You: See you at five, '],
  [
    { outgoing: true, senderMembershipId: 'me', senderLabel: 'Maya · via Shop' },
    'You: See you at five, ',
  ],
  [
    { outgoing: true, senderMembershipId: 'jonas', senderLabel: 'Jonas · via Shop' },
    'Jonas: See you at five, ',
  ],
])('a text with %j is heard as "%s…"', (fields, beginning) => {
  const message = { text: 'See you at five', createdAt: 0, ...fields } as TextEvent;
  render(<TextBubble message={message} tailed host={host} />, { wrapper: ThemeProvider });
  expect(screen.getByLabelText(new RegExp(`^${beginning}`))).toBeVisible();
});
