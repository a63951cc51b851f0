/*
 * Follows one simulated phone through ten years of demo history, served in pages of 250, and
 * compares its record ids with the service's own snapshot. The first read is disturbed by a lost
 * stream and a lost page, the second starts from a cut stream and a reset sync, and the third
 * follows a relaunch. The order matters: each stage builds on what the phone held after the one
 * before.
 */
import { syncCursorEpoch, type WorkspaceSnapshot } from '@/domain';
import { eventually, startPhones, type OpenPhone } from '../phone.fixture';

const ids = (records: readonly { id: string }[]) => records.map(({ id }) => id).toSorted();

test('ten years in small pages survive a cut stream and a new epoch, and are read only once', async () => {
  const phones = await startPhones();
  const receive = (text: string) => phones.turn('/texts/receive', { from: '+12025550119', text });
  const holdsEverything = ({ vizez }: OpenPhone, service: WorkspaceSnapshot) => {
    expect(ids(vizez.messages)).toEqual(ids(service.messages));
    // Meetings tied to a conversation are left out; the calls and the remaining meetings together
    // must match the service's calls.
    const meetingsAlone = vizez.meetingCalls.filter(({ meeting }) => !meeting?.conversationId);
    expect(ids([...vizez.calls, ...meetingsAlone])).toEqual(ids(service.calls));
  };
  const catchesUp = async (phone: OpenPhone, last: string) => {
    await eventually(() => expect(phone.vizez.messages.at(-1)?.text).toBe(last), 40_000);
    holdsEverything(phone, (await (await phones.elsewhere()).get('/v1/workspace')).body);
  };
  // Requests to other paths map to an empty list, which flatMap drops, so just the cursors of page
  // reads remain, in order.
  const cursorsRead = () =>
    phones
      .reached()
      .flatMap(({ path, query }) => (path === '/v1/sync' ? query.get('cursor')! : []));
  try {
    await phones.turn('/demo', { years: 10 });
    await phones.turn('/sync/page-size', { size: 250 });
    // The stream ends at once, so the pages are read one by one, and one of them is lost.
    await phones.fault({ path: '/v1/sync/events', lose: 'before' });
    const phone = await phones.launch();
    // Waits until more than three pages were asked for, so that the lost answer falls within the
    // first read.
    await eventually(() => expect(phones.times('/v1/sync')).toBeGreaterThan(3));
    await phones.fault({ path: '/v1/sync', lose: 'after' });
    await receive('During the first read');
    await catchesUp(phone, 'During the first read');
    expect(phone.vizez.calls.length).toBeGreaterThan(3000);
    const firstEpoch = syncCursorEpoch(cursorsRead().at(-1));
    expect(firstEpoch).toBeDefined();

    await phones.turn('/streams/cut', {});
    await phones.turn('/sync/reset', {});
    await receive('In the new epoch');
    await catchesUp(phone, 'In the new epoch');
    phone.close();

    await receive('While the app was closed');
    phones.begin();
    await phones.fault({ path: '/v1/sync/events', lose: 'before' });
    await catchesUp(await phones.launch(), 'While the app was closed');
    // Exactly one page read since the relaunch: more than 3000 calls at 250 a page would have
    // taken at least twelve.
    expect(cursorsRead()).toEqual([expect.stringMatching(/\.\d+$/)]);
    expect(syncCursorEpoch(cursorsRead()[0])).not.toBe(firstEpoch);
  } finally {
    await phones.close();
  }
}, 120_000);
