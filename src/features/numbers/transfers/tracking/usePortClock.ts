import { useEffect, useState } from 'react';

/** The time, renewed each minute: a transfer becomes late without any news of it. */
export function usePortClock(): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 60_000);
    return () => clearInterval(timer);
  }, []);
  return now;
}
