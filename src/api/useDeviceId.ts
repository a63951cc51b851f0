import { useEffect, useState } from 'react';
import { getDeviceId } from './deviceIdentity';

/** This installation's id, once it is known. The phone object tells the owner when it can't be read. */
export function useDeviceId(onFailure: (error: unknown) => void = ignored): string | undefined {
  const [deviceId, setDeviceId] = useState<string>();
  useEffect(() => {
    getDeviceId().then(setDeviceId, onFailure);
  }, [onFailure]);
  return deviceId;
}

const ignored = () => {};
