import {
  createContext,
  useContext,
  useLayoutEffect,
  useState,
  type PropsWithChildren,
} from 'react';

const FallbackShown = createContext(false);
const ReportFallback = createContext<(shown: boolean) => void>(() => {});

/** Tells the screens of a section whether its native contacts list has given way to the app's. */
export function NativeDirectoryFallbackProvider({ children }: PropsWithChildren) {
  const [shown, report] = useState(false);
  return (
    <ReportFallback value={report}>
      <FallbackShown value={shown}>{children}</FallbackShown>
    </ReportFallback>
  );
}

export const useNativeDirectoryFallback = (): boolean => useContext(FallbackShown);

export function useReportFallback(shown: boolean): void {
  const report = useContext(ReportFallback);
  useLayoutEffect(() => {
    report(shown);
    return () => report(false);
  }, [report, shown]);
}
