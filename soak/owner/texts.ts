import { conversationKey, failedMessageStatuses, type MessageRecord } from '@/domain';
import { phoneOf } from '../../sandbox/phone';
import type { Moment } from './moment';

/** Now and then the same words as before, which are a second text once the first is seen to be there. */
export function sendText({ world, errands, phone, place, step }: Moment): void {
  const to = world.chance.pick(place.peers);
  const nameFor = (words: string) => `text ${words} to ${to}`;
  const text =
    world.chance.happens(0.3) && errands.lookFor(nameFor('[OK]'), phone) ? '[OK]' : `[${step}]`;
  const name = nameFor(text);

  const meant = () => errands.all().filter((errand) => errand.name === name).length;
  const sentAmong = (messages: Iterable<MessageRecord>) =>
    [...messages]
      .filter((message) => message.to === to && message.text.includes(text))
      .filter(({ status }) => !failedMessageStatuses.includes(status)).length;

  const draft = {};
  errands.begin(
    {
      name,
      place,
      attempt: ({ vizez }) => vizez.sendMessage(to, text, place.lineId, false, draft),
      isSeen: ({ vizez }) => sentAmong(vizez.messages) >= meant(),
      verify() {
        const sent = sentAmong(phoneOf(world.sandbox.account(place.id)).messages.values());
        expect({ name, sent }).toEqual({ name, sent: meant() });
      },
    },
    phone,
  );
}

export function markRead({ world, errands, phone, place }: Moment): void {
  const { lineId } = place;
  const peer = world.chance.pick(place.peers);
  const shown = phone.vizez.messages.filter((text) => text.from === peer && text.lineId === lineId);
  if (shown.length === 0) return;
  const ids = shown.map(({ id }) => id);
  const newest = Math.max(...shown.map(({ createdAt }) => createdAt));
  errands.begin(
    {
      name: `read ${peer}`,
      place,
      attempt: ({ vizez }) => vizez.markConversationRead(lineId, peer, ids),
      async verify() {
        const { conversationReads } = await world.tablet.read(place);
        const read = conversationReads?.find((one) => one.lineId === lineId && one.peer === peer);
        expect(read?.through).toBeGreaterThanOrEqual(newest);
      },
    },
    phone,
  );
}

export async function receiveText({ world, place, step }: Moment): Promise<void> {
  const from = world.chance.pick(place.peers);
  world.diary.note(`${from} texts`);
  await world.turn(place, '/texts/receive', { from, lineId: place.lineId, text: `Hello ${step}` });
}

/** What only the device keeps, so that signing out has it to wipe. */
export function leaveTraces({ world, phone, place, step }: Moment): void {
  world.diary.note('a draft and a favorite');
  const key = conversationKey(place.lineId, world.chance.pick(place.peers));
  phone.inbox.setDraft(key, `Half a thought ${step}`);
  const [contact] = phone.vizez.contacts;
  if (contact) phone.actions.toggleFavorite(contact.id);
}
