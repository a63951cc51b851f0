/*
 * Fetches a picture with its headers through `objectAddress` and shows it from the address that
 * gives. An empty view of the same style holds its place meanwhile. A failed fetch and a failed
 * display both end in `onError`, but an aborted fetch doesn't.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Image, View } from 'react-native';
import { objectAddress } from './simulated/objectAddress';
import type { RemoteImageProps } from './remoteImage';

export type { RemoteImageProps } from './remoteImage';

export function RemoteImage({ uri, headers, fit, label, style, onError }: RemoteImageProps) {
  const [loaded, setLoaded] = useState<{ uri: string; address: string }>();
  const failed = useEffectEvent(() => onError?.());
  // Equal headers in a new record are no reason to fetch again.
  const headerText = JSON.stringify(headers ?? {});
  useEffect(() => {
    const shown = new AbortController();
    objectAddress(uri, JSON.parse(headerText), shown.signal).then(
      (address) => setLoaded({ uri, address }),
      () => !shown.signal.aborted && failed(),
    );
    return () => shown.abort();
  }, [uri, headerText]);

  // After a change of `uri`, `loaded` still holds the former picture, which mustn't show as the
  // new one.
  if (loaded?.uri !== uri) return <View style={style} />;
  return (
    <Image
      source={{ uri: loaded.address }}
      resizeMode={fit}
      accessibilityLabel={label}
      style={style}
      onError={onError}
    />
  );
}
