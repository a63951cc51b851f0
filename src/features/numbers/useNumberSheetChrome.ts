import { useWorkspace } from '@/workspace/WorkspaceProvider';

/** What the frame of the workspace's sheets has to know while the number search is in it. */
export function useNumberSheetChrome(title: string): {
  title: string;
  /** The search tells of its failures where they happened. */
  failureShownInPanel: boolean;
} {
  const { sheet } = useWorkspace();
  return { title, failureShownInPanel: sheet === 'number' };
}
