import { useWorkspaceSelector } from '@/workspace';

/** What the frame of the workspace's sheets has to know while the number search is in it. */
export function useNumberSheetChrome(title: string): {
  title: string;
  /** The search tells of its failures where they happened. */
  failureShownInPanel: boolean;
} {
  const sheet = useWorkspaceSelector((workspace) => workspace.sheet);
  return { title, failureShownInPanel: sheet === 'number' };
}
