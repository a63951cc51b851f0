/*
 * Runs the Google contact sync against an in-memory repository and a scripted service. The tests
 * line up answers with serve, then check what was asked, what the sync gave back or what the
 * repository kept. Each request uses up one answer, in order, so the list has to match the path of
 * the sync: waiting decisions first, then the pages.
 */
import { requestSchema } from '@/api';
import {
  createMemoryStorage,
  googleContact,
  openRepository,
} from '../../../domain/contacts/identity/repository/contactSourceRepository.fixture';
import { syncGoogleContactSources } from './syncGoogleContactSources';

jest.mock('@/api', () => ({ ...jest.requireActual('@/api'), requestSchema: jest.fn() }));

const [ann, ben, cy] = [googleContact('ann'), googleContact('ben'), googleContact('cy')];
const page = (fields: object) => ({ revision: 1, sources: [], separations: [], ...fields });

/** Answers the requests in turn, and gives what was asked. */
function serve(...answers: object[]): string[] {
  const asked: string[] = [];
  jest.mocked(requestSchema).mockImplementation(async (path) => {
    // The push gives the new length, so the first request takes answer 0; an Error in the list is
    // thrown instead of returned.
    const answer = answers[asked.push(path.slice('/v1/google/contacts'.length)) - 1];
    if (answer instanceof Error) throw answer;
    return answer;
  });
  return asked;
}

/**
 * Separating ann from ben and then from cy leaves two decisions waiting in cloudOutbox.
 */
async function withTwoDecisions() {
  const { repository } = openRepository(createMemoryStorage());
  await repository.replaceCloudSources([ann, ben, cy], [], 1);
  for (const other of [ben, cy]) {
    await repository.command({ _tag: 'Separate', left: [ann.source.id], right: [other.source.id] });
  }
  return repository;
}

test('it reads every page of one revision, and later only asks whether that has changed', async () => {
  const clock = openRepository(createMemoryStorage());
  const asked = serve(
    page({ sources: [ann], nextCursor: 'a/b' }),
    page({ sources: [ben] }),
    page({ unchanged: true }),
    page({ unchanged: true }),
  );
  const time = jest.spyOn(Date, 'now').mockImplementation(() => clock.now);
  const syncAfter = (minutes: number) => {
    clock.now += minutes * 60_000;
    return syncGoogleContactSources(clock.repository, () => true);
  };
  // The awaits run in turn. One minute after the first sync nothing is written; after 61 minutes
  // the hour is over, so the sync time alone is renewed.
  const [first, soon, later] = [await syncAfter(0), await syncAfter(1), await syncAfter(60)];
  time.mockRestore();

  expect(asked).toEqual(['', '?cursor=a%2Fb&revision=1', '?knownRevision=1', '?knownRevision=1']);
  expect(first?.identity.sources).toHaveLength(2);
  expect(soon).toBeUndefined();
  expect(later).toEqual({ ...first, cloudSyncedAt: clock.now });
});

test.each([
  ['another revision', { revision: 2 }],
  ['a cursor that was followed', { nextCursor: 'next' }],
])('a page with %s takes nothing in', async (_, second) => {
  const { repository } = openRepository(createMemoryStorage());
  serve(page({ sources: [ann], nextCursor: 'next' }), page(second));
  await expect(syncGoogleContactSources(repository, () => true)).rejects.toThrow(
    'Contacts changed. Refresh the list.',
  );
  // Sources are replaced only after the last page, so the first page leaves no trace.
  expect((await repository.read()).identity.sources).toEqual([]);
});

// The first decision goes through in each row. A final refusal drops the second and the read
// follows, three requests in all; the other failures keep it waiting and end the run after two.
test.each([
  [400, 0],
  [404, 0],
  [422, 0],
  [401, 1],
  [503, 1],
  [undefined, 1],
])('after a decision fails with %s, %i wait and hold up the read', async (status, waiting) => {
  const repository = await withTwoDecisions();
  const failure = Object.assign(new Error('No.'), { status });
  const asked = serve({ applied: true }, failure, page({ unchanged: true }));
  const run = await syncGoogleContactSources(repository, () => true).catch((error) => error);

  expect(run === failure).toBe(waiting > 0);
  expect((await repository.read()).cloudOutbox).toHaveLength(waiting);
  expect(asked).toHaveLength(3 - waiting);
});

test('an answer for an account that has gone is not written', async () => {
  const { repository } = openRepository(createMemoryStorage());
  const asked = serve(page({ sources: [ann] }));
  // Current until the first request goes out, so the caller has left by the time the answer
  // arrives.
  expect(await syncGoogleContactSources(repository, () => asked.length === 0)).toBeUndefined();
  expect((await repository.read()).identity.sources).toEqual([]);
});
