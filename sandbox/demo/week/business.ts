/*
 * Describes a shared business account as data: who belongs to it, who may see which line, whom it
 * knows, who has claimed which conversation, and what happened there. The parts refer to each
 * other by plain strings, so a membership id has to read the same in members, in a line's audience
 * and as the sender of a text. Claims name accounts instead of memberships, together with a line
 * and the other party's number.
 */
import { newLine } from '../../phone';
import { strangers } from '../cast';
import type { SharedStory } from '../sharedAccounts';
import { daysAgo, minutesAgo } from '../story';

/**
 * The cast's character with a name and an organization added. The contact, the claim and the
 * stories all draw on this one object, so they share one number; the festival is used bare and
 * stays without a contact here.
 */
const museum = { ...strangers.museum, name: 'Owen Hale', organization: 'Children’s Museum' };
/**
 * Writes on both lines: text-printer goes to the front desk, text-invoice to the accounts line.
 * Read markers are kept by line and peer, so reading one leaves the other alone.
 */
const printer = { ...strangers.printer, name: 'Capital Letterpress' };

/**
 * The creator isn't listed among the members, yet appears as the sender "creator:business" in
 * text-printer. Stories without a lineId belong to the account's first line, so the front desk has
 * to stay first in lines. The reply about the invoice comes from business-jonas, the same member
 * for whom the accounts line is meant. The museum's call two days ago says that the whale goes up
 * tomorrow, which is why the text saying it is up can come today.
 */
export const business: SharedStory = {
  kind: 'business',
  name: 'Fox & Fern Studio',
  members: [
    { id: 'business-priya', accountId: 'account-priya', role: 'admin' },
    { id: 'business-jonas', accountId: 'account-jonas', role: 'member' },
  ],
  lines: [
    { line: newLine('line-desk', '+12025550130', 'Front desk'), audience: { kind: 'shared' } },
    {
      line: newLine('line-accounts', '+12025550131', 'Accounts'),
      audience: { kind: 'member', membershipId: 'business-jonas' },
    },
  ],
  contacts: { museum, printer },
  claims: [
    { accountId: 'account-priya', lineId: 'line-desk', peer: museum.number },
    { accountId: 'account-maya', lineId: 'line-desk', peer: printer.number },
  ],
  stories: [
    {
      id: 'text-festival',
      with: strangers.festival,
      at: minutesAgo(19),
      texts: [
        ['unread', 'Hello! Would your studio draw the poster for this year’s river festival?'],
      ],
    },
    {
      id: 'text-museum',
      with: museum,
      at: minutesAgo(88),
      texts: [
        ['in', 'The whale is up and the children keep lying down under it. Could we add a calf?'],
        [
          'out',
          'That’s the best review we’ve had. I’ll send a quote today.',
          { senderMembershipId: 'business-priya' },
        ],
      ],
    },
    {
      id: 'call-museum',
      with: museum,
      at: daysAgo(2, 14, 12),
      direction: 'incoming',
      recording: 'turns',
      summary: 'Owen says the banners arrived and the whale goes up tomorrow.',
      intake: { caller_name: 'Owen Hale', reason: 'The banners have arrived' },
      said: [
        ['assistant', 'Fox and Fern Studio, this is the assistant. How can I help?'],
        [
          'remote',
          'Owen from the museum. Just to say the banners arrived, and the whale goes up tomorrow.',
        ],
        ['assistant', 'Thank you, Owen. I’ll tell the team.'],
      ],
    },
    {
      id: 'text-printer',
      with: printer,
      at: daysAgo(3, 11, 0),
      texts: [
        ['in', 'Your proofs are ready. The green came out warmer than on screen.'],
        [
          'out',
          'Warmer is good. I’ll come by after lunch.',
          { senderMembershipId: 'creator:business' },
        ],
      ],
    },
    {
      id: 'call-desk-missed',
      with: strangers.festival,
      at: daysAgo(1, 12, 35),
      direction: 'incoming',
      status: 'no-answer',
    },
    {
      id: 'text-invoice',
      with: printer,
      at: daysAgo(4, 15, 15),
      lineId: 'line-accounts',
      texts: [
        ['in', 'A reminder that invoice 2041 is due on Friday.'],
        ['out', 'Paid this morning. Thanks!', { senderMembershipId: 'business-jonas' }],
      ],
    },
  ],
};
