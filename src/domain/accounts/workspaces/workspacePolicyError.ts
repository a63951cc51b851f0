import { taggedError } from '../../base/taggedError';

/** The one refusal of the rules of shared accounts; the message is a whole sentence for people. */
export class WorkspacePolicyError extends taggedError('WorkspacePolicyError')<{
  reason: 'invalid' | 'forbidden' | 'unavailable' | 'conflict' | 'last_owner';
  message: string;
}> {}
