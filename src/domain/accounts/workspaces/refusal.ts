import { WorkspacePolicyError } from './workspacePolicyError';

export function refusal(
  reason: WorkspacePolicyError['reason'],
  message: string,
): WorkspacePolicyError {
  return new WorkspacePolicyError({ reason, message });
}
