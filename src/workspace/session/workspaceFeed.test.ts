/*
 * Counts the reads that a feed asks of its publisher after a command, by how the first of them
 * ended.
 */
import { createWorkspaceFeed, type WorkspacePublisher } from './workspaceFeed';

test.each([
  ['Superseded', 2],
  ['Accepted', 1],
  ['Failed', 1],
] as const)('after a command, a read that ends as %s makes %i reads', async (_tag, expected) => {
  let reads = 0;
  const outcome = _tag === 'Failed' ? { _tag, cause: new Error('lost') } : { _tag };
  const publisher = {
    // Gives the same outcome each time, so two for 'Superseded' also shows that the feed repeats
    // only once.
    readAfterCommand: () => ({ order: (reads += 1), result: Promise.resolve(outcome) }),
  };
  const feed = createWorkspaceFeed();
  feed.bind(publisher as unknown as WorkspacePublisher);
  await feed.readAfterCommand();
  expect(reads).toBe(expected);
});
