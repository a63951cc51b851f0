/*
 * Reads the demo account's data through the sync pages and both event streams and checks that they
 * agree with the workspace. Each test starts its own sandbox, changes records through switches,
 * endpoints or the phone itself, and looks at the pages or events that follow. The stream tests
 * take events one by one, so the order of the awaits is part of what they check.
 */
import type { SyncPage } from '@/domain/sync';
import { type Client, signedIn, turn } from '../../client';
import { phoneOf } from '../../phone';
import { Sandbox } from '../../sandbox';

let sandbox: Sandbox;
let maya: Client;
beforeEach(async () => {
  sandbox = await Sandbox.start({ demo: {} });
  maya = await signedIn(sandbox);
});
afterEach(async () => {
  sandbox.streams.cut();
  await turn(sandbox, '/clock', { ms: 0 });
});

/**
 * Follows the cursors until a page says there is no more; without a cursor that is the whole
 * history, with one only what came after it.
 */
async function readAll(cursor = ''): Promise<SyncPage[]> {
  const page: SyncPage = (await maya.get(`/v1/sync?cursor=${cursor}`)).body;
  return page.more ? [page, ...(await readAll(page.cursor))] : [page];
}

const newestCursor = async () => (await readAll()).at(-1)?.cursor;

const receive = (text: string) => turn(sandbox, '/texts/receive', { from: '+12025550101', text });

/** Gives the data of a stream's events, one at a time. */
async function listen(path: string) {
  const reader = (await maya.fetch(path)).body?.getReader();
  return async function next() {
    for (;;) {
      // A closed stream gives no value, which becomes the empty string and ends the loop below; a
      // frame that is not an event is passed over.
      const frame = Buffer.from((await reader?.read())?.value ?? []).toString();
      const [, data] = /^event: .*\ndata: (.*)\n\n$/.exec(frame) ?? [];
      if (data) return JSON.parse(data);
      if (frame === '') return 'closed';
    }
  };
}

test('small pages bring what the whole workspace holds, each record once and the head last', async () => {
  await turn(sandbox, '/sync/page-size', { size: 7 });
  const pages = await readAll();
  const changes = pages.flatMap((page) => page.changes);
  const values = (kind: string) =>
    changes.filter((change) => change.kind === kind).map(({ value }) => value);
  // The last head and the values gathered by kind must add up to the workspace exactly, so a
  // record missing, doubled or out of order would show.
  expect({
    ...pages.at(-1)?.head,
    calls: values('call'),
    messages: values('message'),
    contacts: values('contact'),
    callFollowUps: values('call-follow-up'),
    conversationReads: values('conversation-read'),
  }).toEqual((await maya.get('/v1/workspace')).body);
  // Index 0 as the last `true` means that the first page resets and no later one does.
  expect(pages.map(({ reset }) => reset).lastIndexOf(true)).toBe(0);
  expect(pages.findIndex(({ head }) => head)).toBe(pages.length - 1);
  expect(pages.at(-1)?.head).not.toHaveProperty('conversationReads');
});

test('after a cursor come only the last change of each record, deletions and the head', async () => {
  const cursor = await newestCursor();
  const [quiet] = await readAll(cursor);
  expect(quiet).toMatchObject({ cursor, reset: false, changes: [], head: { doNotDisturb: false } });

  await turn(sandbox, '/texts/report', { id: 'text-elena-2', status: 'sent' });
  // This read puts the `sent` change into the log on its own, so the `failed` one has an older
  // entry to replace.
  await readAll(cursor);
  await turn(sandbox, '/texts/report', { id: 'text-elena-2', status: 'failed' });
  phoneOf(sandbox.account('account-maya')).calls.delete('call-solar');
  await maya.post('/v1/settings/do-not-disturb', { enabled: true });
  const [page] = await readAll(cursor);
  // The call comes first although the text changed before it: one read notes both, going through
  // the kinds of record in turn.
  expect(page?.changes).toMatchObject([
    { kind: 'call', id: 'call-solar', value: null },
    { kind: 'message', id: 'text-elena-2', value: { status: 'failed' } },
  ]);
  expect(page).toMatchObject({ head: { doNotDisturb: true }, headSeq: (quiet?.headSeq ?? 0) + 1 });
});

test('the stream begins with the head, then tells each change, and starts over after a reset', async () => {
  const next = await listen(`/v1/sync/events?cursor=${await newestCursor()}`);
  expect(await next()).toMatchObject({ changes: [], head: {}, headSeq: 1 });
  await receive('Hello');
  const arrival = await next();
  expect(arrival.changes).toMatchObject([{ value: { text: 'Hello' } }]);
  expect(arrival.head).toBeUndefined();

  await turn(sandbox, '/service-issue', { text: 'Texts are slow.' });
  expect((await next()).head.serviceIssue).toBe('Texts are slow.');
  await turn(sandbox, '/sync/reset');
  const again = await next();
  expect(again).toMatchObject({ reset: true, head: { ownerAccountId: 'account-maya' } });
  expect(again.changes.length).toBeGreaterThan(50);
  await turn(sandbox, '/streams/cut');
  expect(await next()).toBe('closed');
});

test('a bought number reaches the stream when its time has come, though nobody asks', async () => {
  const [offer] = (await maya.post('/v1/numbers/search', { country: 'US' })).body.numbers;
  await maya.post('/v1/numbers/purchase', offer);
  const next = await listen(`/v1/sync/events?cursor=${await newestCursor()}`);
  expect((await next()).head.numberAcquisitions).toHaveLength(1);
  // No request for the data follows the clock, so only the stream itself can bring the line.
  await turn(sandbox, '/clock', { ms: 5000 });
  expect((await next()).head.lines.at(-1).number).toBe(offer.number);
});

test('a muted stream says nothing, and catches up afterwards', async () => {
  const next = await listen('/v1/workspace/events');
  expect(await next()).toMatchObject({ version: 1 });
  await turn(sandbox, '/streams/mute');
  await receive('Anybody there?');
  // Left waiting on purpose: this same read must later give the event, and a second one would take
  // the event after it.
  const event = next();
  const silence = new Promise((resolve) => setTimeout(resolve, 200, 'silence'));
  expect(await Promise.race([event, silence])).toBe('silence');
  await turn(sandbox, '/streams/mute', { muted: false });
  const { version, workspace } = await event;
  // Version 2 shows that nothing was counted while the stream was muted.
  expect([version, workspace.messages.at(-1).text]).toEqual([2, 'Anybody there?']);
});
