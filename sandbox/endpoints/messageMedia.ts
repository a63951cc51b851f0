/*
 * Serves the files that came with a message, to the account and, through the wrapper, to members
 * of a shared workspace.
 */
import { refused } from '@/domain/calls/liveError';
import { get } from '../endpoint';
import { attachedFile } from '../media/attachments';
import { fileAnswer } from '../media/fileAnswer';
import { alsoForMembers } from './workspaces/alsoForMembers';

export const messageMediaEndpoints = [
  alsoForMembers(
    'message',
    get('/v1/messages/:id/media/:index', ({ account, params, headers }) => {
      // An index that is no number becomes NaN, and a file that is not found is a 404.
      const found = attachedFile(account, params.id ?? '', Number(params.index));
      if (!found) throw refused(404, 'This attachment is no longer available.');
      return fileAnswer(found.file, found.type, headers);
    }),
  ),
];
