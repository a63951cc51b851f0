import { useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';
import { useLatestHandler } from '@/state';
import { useWorkspaceActions } from './workspaceStore';

/** Keeps the sentence of a page's last failure, as `useState` would, for as long as it can be seen. */
export function usePageError() {
  const [error, setError] = useState<string>();
  return [error, useErrorReport(setError)] as const;
}

/**
 * For a page that keeps its errors elsewhere, or has them shown there already. A refusal may come after the owner has left the page
 * or gone on to another: it is then the workspace's notice, which every screen shows.
 */
export function useErrorReport(
  show: (error?: string) => void = () => {},
): (error?: string) => void {
  const { setNotice } = useWorkspaceActions();
  const inFront = useInFront();
  return useLatestHandler((error?: string) => {
    if (error && !inFront()) setNotice(error);
    else show(error);
  });
}

/** A test for work that goes on after a wait: it holds while the owner is on the calling page. */
export function useInFront(): () => boolean {
  const inFront = useRef(false);
  useFocusEffect(
    useCallback(() => {
      inFront.current = true;
      return () => void (inFront.current = false);
    }, []),
  );
  return useCallback(() => inFront.current, []);
}
