import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';

export type RemoteImageProps = {
  uri: string;
  headers?: Record<string, string>;
  fit: 'cover' | 'contain';
  /** Left out where the view around it says what it shows. */
  label?: string;
  style?: StyleProp<ImageStyle>;
  onError?: () => void;
};

/** A picture that takes headers to load. It is kept in memory only, so it leaves with its account. */
export function RemoteImage({ uri, headers, fit, label, style, onError }: RemoteImageProps) {
  return (
    <Image
      source={{ uri, headers }}
      contentFit={fit}
      cachePolicy="memory"
      recyclingKey={uri}
      accessible={label !== undefined}
      accessibilityLabel={label}
      style={style}
      onError={onError}
    />
  );
}
