import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { tellsOnlyWhy } from '@/domain';
import { joinPresent } from '@/presentation';
import { useLatestHandler } from '@/state';
import { onceOnline, onOfflineOver } from './onceOnline';
import { useWorkspaceActions } from './workspaceStore';

/** Keeps the sentence of a page's last failure, as `useState` would, for as long as it can be seen. */
export function usePageError() {
  const [error, setError] = useState<string>();
  useEffect(() => onOfflineOver(() => setError((kept) => onceOnline(kept) || undefined)), []);
  return [error, useErrorReport(setError)] as const;
}

/**
 * For a page that keeps its errors elsewhere, or has them shown there already. A refusal may come
 * after the owner has left the page or gone on to another: it is then the workspace's notice, which
 * every screen shows. `whatFailed` is a sentence that goes before an error which tells only why. No
 * error takes the last one back.
 */
export function useErrorReport(
  show: (error?: string) => void = () => {},
): (error?: string, whatFailed?: string) => void {
  const { setNotice } = useWorkspaceActions();
  const inFront = useInFront();
  const toldLate = useRef<string>(undefined);
  return useLatestHandler((error?: string, whatFailed?: string) => {
    // One that ended in "You're offline" has lost that end once the phone was online again.
    setNotice((notice) => (notice && toldLate.current?.startsWith(notice) ? null : notice));
    if (!error || inFront()) return show(error);
    toldLate.current = joinPresent([tellsOnlyWhy(error) && whatFailed, error], ' ');
    setNotice(toldLate.current);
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
