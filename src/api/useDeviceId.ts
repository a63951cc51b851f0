import { useEffect, useState } from 'react';
import { getDeviceId } from './deviceIdentity';

/** This installation's id, once it is known. */
export function useDeviceId(): string | undefined {
  const [deviceId, setDeviceId] = useState<string>();
  useEffect(() => {
    getDeviceId().then(setDeviceId, () => {});
  }, []);
  return deviceId;
}
