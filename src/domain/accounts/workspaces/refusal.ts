import { WorkspacePolicyError } from './workspacePolicyError';

export function refusal(
  reason: WorkspacePolicyError['reason'],
  message: string,
): WorkspacePolicyError {
  return new WorkspacePolicyError({ reason, message });
}

/** Whether a rule lets something through, where its reason for refusing doesn't matter. */
export function isAllowed(authorize: () => unknown): boolean {
  try {
    authorize();
    return true;
  } catch (error) {
    if (error instanceof WorkspacePolicyError) return false;
    throw error;
  }
}
