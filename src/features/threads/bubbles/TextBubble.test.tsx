/*
 * Checks what a screen reader hears of a bubble, and where direction marks are put around links in
 * Arabic text.
 */
import { render, screen } from '@testing-library/react-native';
import type { TextEvent } from '@/presentation';
import { ThemeProvider } from '@/ui';
import { TextBubble } from './TextBubble';

const host = { today: 0, countries: ['US'], membershipId: 'me', onLongPress: () => undefined };

// The expected beginnings end in a comma because the message's title follows the words in the
// label. The owner's own id gives 'You' even with a sender label, and another's gives the name
// before the '·'.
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

test.each([
  ['رقمي (202) 555-0143 شكرا', 'رقمي \u2066(202) 555-0143\u2069 شكرا'],
  ['رقمي (202-555-0143) شكرا', 'رقمي (\u2066202-555-0143\u2069) شكرا'],
  ['انظر (www.example.com)', 'انظر (\u2066www.example.com\u2069)'],
])('a link beside Arabic keeps its order, and the brackets around it theirs: %s', (text, drawn) => {
  const message = { text, createdAt: 0, outgoing: false } as TextEvent;
  render(<TextBubble message={message} tailed host={{ ...host, onDial: () => undefined }} />, {
    wrapper: ThemeProvider,
  });
  // The bubble is found by the plain text, since its label carries no direction marks; they appear
  // just in the drawn content.
  expect(screen.getByLabelText(text, { exact: false })).toHaveTextContent(drawn);
});
