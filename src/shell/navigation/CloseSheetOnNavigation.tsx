import { usePathname } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useWorkspaceActions, useWorkspaceSelector } from '@/workspace';

/** A sheet belongs to the screen it was opened on, and goes with it. */
export function CloseSheetOnNavigation() {
  const path = usePathname();
  const sheet = useWorkspaceSelector((workspace) => workspace.sheet);
  const { close } = useWorkspaceActions();
  const shownPath = useRef(path);
  const sheetPath = useRef<string>(null);

  useEffect(() => {
    if (!sheet) return;
    // The router moves a moment after it was asked to. A sheet that was opened in the same turn
    // belongs to the screen that comes.
    const settled = requestAnimationFrame(() => {
      sheetPath.current = shownPath.current;
    });
    return () => {
      cancelAnimationFrame(settled);
      sheetPath.current = null;
    };
  }, [sheet]);

  useEffect(() => {
    shownPath.current = path;
    if (sheetPath.current === null || sheetPath.current === path) return;
    sheetPath.current = null;
    close();
  }, [close, path]);

  return null;
}
