import { useEffect, useRef, useState, type RefObject } from 'react';

/** What moves a sheet; each promise settles once that movement is over. */
export type SheetHandle = { hide: () => Promise<void>; expand: () => Promise<void> };

/** Whether a sheet has to be on screen: while it is shown, and until it has hidden itself. */
export function useSheetExit(shown: boolean, sheet: RefObject<SheetHandle | null>): boolean {
  const [mounted, setMounted] = useState(shown);
  if (shown && !mounted) setMounted(true);
  const hiding = useRef(false);
  useEffect(() => {
    if (shown) {
      if (hiding.current) void sheet.current?.expand();
      hiding.current = false;
      return;
    }
    if (!mounted) return;
    let current = true;
    hiding.current = true;
    void Promise.resolve(sheet.current?.hide()).then(() => {
      if (!current) return;
      hiding.current = false;
      setMounted(false);
    });
    return () => {
      current = false;
    };
  }, [mounted, sheet, shown]);
  return mounted;
}
