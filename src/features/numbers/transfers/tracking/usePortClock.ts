import { useEffect, useState } from 'react';
import { serviceNow } from '@/platform/serviceClock';

/** The service's time, renewed each minute: a transfer becomes late without any news of it. */
export function usePortClock(): number {
  const [now, setNow] = useState(serviceNow);
  useEffect(() => {
    const timer = setInterval(() => setNow(serviceNow()), 60_000);
    return () => clearInterval(timer);
  }, []);
  return now;
}
