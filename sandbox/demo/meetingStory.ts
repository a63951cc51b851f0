import { contacts } from './cast';
import { type CallStory, minutesAgo } from './story';

/** What the notes bot hears in every meeting. */
export const meetingStory = (id: string): CallStory => ({
  id,
  with: contacts.nils,
  at: minutesAgo(0),
  direction: 'outgoing',
  summary: 'The meeting went over the plan for the week. The sketches are due on Thursday.',
  said: [
    ['owner', 'Let’s go over the week. Where are we with the cover?'],
    ['remote', 'The publisher likes the fox, but would love a warmer sky.'],
    ['owner', 'I can have new sketches ready by Thursday.'],
    ['remote', 'Perfect. I’ll book the printer for the Monday after.'],
  ],
});
