import { failureStatus } from '@/api';

/** The account is not, or no longer, the user's. */
export function workspaceAccessDenied(error: unknown): boolean {
  const status = failureStatus(error);
  return status === 403 || status === 404;
}
