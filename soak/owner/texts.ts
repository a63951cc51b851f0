/*
 * Sends, receives and reads texts, and leaves drafts behind. What the owner sends or marks as read
 * becomes an errand: `isSeen`, where there is one, looks at the phone's messages, while `verify`
 * looks at the service's records or through the tablet. Texts are recognised by a bracketed mark
 * within them, and failed ones are not counted. `receiveText` and `leaveTraces` start no errand.
 */
import { conversationKey, failedMessageStatuses, type MessageRecord } from '@/domain';
import { isUnderWay, MessageDefinitelyFailed } from '@/workspace';
import { phoneOf } from '../../sandbox/phone';
import { places, showsFresh, type Place } from '../world/accounts';
import type { Phone } from '../world/app';
import type { Errand } from './errands';
import type { Moment } from './moment';

/** Now and then the same words as before, which are a second text once the first is seen to be there. */
export function sendText({ world, errands, phone, place, step }: Moment): void {
  const to = world.chance.pick(place.peers);
  const nameFor = (words: string) => `text ${words} to ${to}`;
  // `lookFor` is also true when no such errand was ever begun, so the first "[OK]" to somebody can
  // go out. While an earlier one is neither done nor seen, the step's own number is used instead.
  const text =
    world.chance.happens(0.3) && errands.lookFor(nameFor('[OK]'), phone) ? '[OK]' : `[${step}]`;
  const name = nameFor(text);

  // Counted when asked, not when the errand begins: after a second "[OK]" to the same person both
  // errands expect two messages.
  const meant = () => errands.all().filter((errand) => errand.name === name).length;
  // The closing bracket matters, since "[1]" is not found within "[12]".
  const sentAmong = (messages: Iterable<MessageRecord>) =>
    [...messages]
      .filter((message) => message.to === to && message.text.includes(text))
      .filter(({ status }) => !failedMessageStatuses.includes(status)).length;

  // Kept from one attempt to the next, so that a repeat after an unclear failure is the same
  // request and not a second text.
  let requestId = `soak-text-${step}`;
  errands.begin(
    {
      name,
      place,
      attempt({ vizez, accounts }) {
        const lineId = vizez.selectedLineId === place.lineId ? undefined : place.lineId;
        const sending = vizez
          .sendMessage(to, text, lineId, false, { requestId })
          .catch((failure: unknown) => {
            // The service keeps it as a text that failed, so the next one is another.
            if (failure instanceof MessageDefinitelyFailed) requestId += '-again';
            throw failure;
          });
        // It may hang while another line is chosen, or another account.
        const { id } = world.chance.pick([{ id: place.lineId }, ...vizez.lines]);
        // The sending has begun by now and is not awaited. The account is drawn only if the line
        // was not, so it changes in about 8 of 100 attempts.
        if (world.chance.happens(0.2)) vizez.setSelectedLineId(id);
        else if (world.chance.happens(0.1)) accounts.select(world.chance.pick(places).id);
        return sending;
      },
      isSeen: ({ vizez }) => sentAmong(vizez.messages) >= meant(),
      verify() {
        const messages = [...phoneOf(world.sandbox.account(place.id)).messages.values()];
        const sent = sentAmong(messages.filter(({ lineId }) => lineId === place.lineId));
        const times = { name, sent, onAnyLine: sentAmong(messages) };
        // The two counts differ if a copy went out on a line other than the errand's own.
        expect(times).toEqual({ name, sent: meant(), onAnyLine: meant() });
      },
    },
    phone,
  );
}

/** Writes in a conversation, and types the next reply while the first is on its way. */
export function reply(moment: Moment): void {
  const { errands, phone, place, step } = moment;
  const number = moment.world.chance.pick(place.peers);
  const key = conversationKey(place.lineId, number);
  // A bracket in the unsent text means that an earlier reply is still waiting there. A draft from
  // `leaveTraces` has none, so it doesn't keep a reply from being written.
  if (!canWrite(phone, place) || phone.inbox.unsentTexts()[key]?.includes('[')) return;
  const first = replyErrand(moment, number, `[reply ${step}]`);
  const next = replyErrand(moment, number, `[typed on ${step}]`);
  errands.begin(first, phone);
  // Begun without waiting for the first, so it may find the field taken or a send under way. It
  // then fails and stays open for another try.
  if (moment.world.chance.happens(0.5)) errands.begin(next, phone);
}

const canWrite = (phone: Phone, place: Place) =>
  showsFresh(phone, place) && phone.inbox.draftsLoaded;

function replyErrand({ world, place }: Moment, number: string, text: string): Errand {
  const { lineId } = place;
  const key = conversationKey(lineId, number);
  const sentAmong = (messages: Iterable<MessageRecord>) =>
    [...messages]
      .filter((message) => message.text.includes(text))
      .filter(({ status }) => !failedMessageStatuses.includes(status)).length;
  // The app in which this text was last typed. After a restart it no longer matches, so a text
  // that is neither in the field nor among the messages is typed again.
  let typedIn: unknown;

  return {
    name: `${text} to ${number}`,
    place,
    async attempt(phone) {
      if (!canWrite(phone, place)) throw new Error('The field is not ready.');
      const { inbox, replies } = phone;
      const draft = () => inbox.currentDrafts()[key] ?? '';
      const sent = inbox.sentTexts.get().filter((one) => one.text.includes(text));
      // There is nothing to press until it is known what becomes of it.
      if (sent.some(isUnderWay)) throw new Error('Sending');
      // By now it may stand in the conversation, perhaps within another text.
      if (sentAmong(phone.vizez.messages) > 0 || sent.some(({ state }) => state === 'sent')) return;
      if (!draft().includes(text)) {
        // Gone from the field, it went out with another press.
        if (typedIn === world.app()) return;
        // Joins whatever is in the field on a new line, so one message may carry two replies. That
        // is why texts are searched with `includes` and not compared whole.
        inbox.setDraft(key, draft() ? `${draft()}\n${text}` : text);
      }
      typedIn = world.app();
      const failure = await replies.send({ key, number, lineId, name: number }, false);
      if (failure) throw new Error(failure.message);
      // The send succeeded but left this text in the field, so the errand must not count as done.
      if (draft().includes(text)) throw new Error('Another reply went first.');
    },
    isSeen: ({ vizez }) => sentAmong(vizez.messages) > 0,
    verify() {
      const { messages } = phoneOf(world.sandbox.account(place.id));
      expect({ text, sent: sentAmong(messages.values()) }).toEqual({ text, sent: 1 });
    },
  };
}

export function markRead({ world, errands, phone, place }: Moment): void {
  const { lineId } = place;
  const peer = world.chance.pick(place.peers);
  const shown = phone.vizez.messages.filter((text) => text.from === peer && text.lineId === lineId);
  if (shown.length === 0) return;
  const ids = shown.map(({ id }) => id);
  // Fixed when the errand begins. Texts that arrive later don't raise the bar, and a read mark
  // beyond this time passes too.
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
  // Another thought is not typed over.
  if (!phone.inbox.unsentTexts()[key]) phone.inbox.setDraft(key, `Half a thought ${step}`);
  // An account without contacts gets the draft alone.
  const [contact] = phone.vizez.contacts;
  if (contact) phone.actions.toggleFavorite(contact.id);
}
