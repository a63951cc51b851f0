/*
 * Lets a client follow an account's data: page by page on request, as a stream of pages after a
 * cursor, or as a stream of whole workspaces. All three draw on the account's one change log,
 * while each stream remembers for itself what it has already sent. The switches restart the
 * history or change the page size.
 */
import { z } from 'zod';
import { accept } from '../../accept';
import { type Account, perAccount } from '../../account';
import { get, post } from '../../endpoint';
import type { StreamSource } from '../../streams';
import { recordSourcesOf, workspaceHeadOf, workspaceOf } from '../workspace';
import { ChangeLog } from './changeLog';

export const syncOf = perAccount((account) => ({
  log: new ChangeLog(recordSourcesOf(account), () => workspaceHeadOf(account)),
  pageSize: 500,
  /** How often the history was begun anew. The members of a shared account each have their own. */
  resets: 0,
}));

export const syncEndpoints = [
  get('/v1/sync', ({ account, query }) => {
    const { log, pageSize } = syncOf(account);
    return log.page(query.get('cursor') ?? '', pageSize);
  }),
  get('/v1/sync/events', ({ account, query, sandbox }) =>
    sandbox.streams.open(account.id, pagesAfter(account, query.get('cursor') ?? '')),
  ),
  get('/v1/workspace/events', ({ account, sandbox }) =>
    sandbox.streams.open(account.id, wholeWorkspaces(account)),
  ),
];

export const syncSwitches = [
  post('/sync/reset', ({ account }) => {
    const sync = syncOf(account);
    sync.log.reset();
    sync.resets += 1;
  }),
  post('/sync/page-size', ({ account, body }) => {
    const { size } = accept(z.object({ size: z.int().min(1) }), body, 'Name a size.');
    syncOf(account).pageSize = size;
  }),
];

/** The first run of pages ends with the head also when nothing is new: by it the app turns fresh. */
function pagesAfter(account: Account, cursor: string): StreamSource {
  const sync = syncOf(account);
  // The head this stream has sent last; undefined forces it out with the last page of the next
  // run.
  let sentHeadSeq: number | undefined;
  return (send) => {
    const now = sync.log.now();
    // Both must match: a changed head alone adds no entry to the log, so the cursor would not show
    // it.
    if (now.cursor === cursor && now.headSeq === sentHeadSeq) return;
    for (let more = true; more;) {
      const { head, headSeq, ...page } = sync.log.page(cursor, sync.pageSize);
      cursor = page.cursor;
      more = page.more === true;
      // After a reset the client starts from nothing, so it needs the head again even if that has
      // not changed.
      if (page.reset) sentHeadSeq = undefined;
      send('sync', headSeq === sentHeadSeq ? page : { ...page, head, headSeq });
      // Pages before the last have no head number, and must not wipe out the remembered one.
      sentHeadSeq = headSeq ?? sentHeadSeq;
    }
  };
}

function wholeWorkspaces(account: Account): StreamSource {
  let sent = '';
  let version = 0;
  return (send) => {
    const { cursor, headSeq } = syncOf(account).log.now();
    if (sent === `${cursor} ${headSeq}`) return;
    sent = `${cursor} ${headSeq}`;
    version += 1;
    send('workspace', { version, workspace: workspaceOf(account) });
  };
}
