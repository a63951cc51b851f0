import { useEffect, useState } from 'react';

/** Whether something has been so for a while, without a break. */
export function useLasted(holds: boolean, ms: number): boolean {
  const [lasted, setLasted] = useState(false);
  if (lasted && !holds) setLasted(false);
  useEffect(() => {
    if (!holds) return;
    const timer = setTimeout(() => setLasted(true), ms);
    return () => clearTimeout(timer);
  }, [holds, ms]);
  return holds && lasted;
}
