/*
 * Lays a photo over whatever is drawn beneath it, invisible until it has loaded. AvatarPhoto only
 * chooses a key for the source, so that another source mounts a new PhotoLayer that starts at
 * loading. The layer becomes opaque once the image reports that it has loaded; a plain image that
 * fails removes the layer, and what lies beneath stays in view. The cookie goes through
 * CookieImage, which clips the photo with an SVG path.
 */
import { useState } from 'react';
import {
  Image,
  StyleSheet,
  View,
  type ImageRequireSource,
  type ImageURISource,
} from 'react-native';
import Animated from 'react-native-reanimated';
import Svg, { ClipPath, Defs, Image as SvgImage, Path } from 'react-native-svg';
import { unrecorded } from '@/platform/unrecorded';
import { useReducedMotion } from '../theme';
import { shapeOutlines } from './shapes';

/** An image packaged with the app, or one at an address. */
export type PhotoSource = ImageRequireSource | ImageURISource;

export type AvatarPhotoProps = { source: PhotoSource; size: number; cookie: boolean };

const FADE_MS = 180;

/** A photo that fades in over the initials; each source begins anew. */
export function AvatarPhoto(props: AvatarPhotoProps) {
  const { source } = props;
  // A packaged image is a number and can be the key itself. An address comes as an object, which
  // may be a new one at each render, so its JSON text is compared: equal contents keep the loaded
  // photo and don't fade again.
  return (
    <PhotoLayer key={typeof source === 'number' ? source : JSON.stringify(source)} {...props} />
  );
}

function PhotoLayer({ source, size, cookie }: AvatarPhotoProps) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const reducedMotion = useReducedMotion();
  // Has to stay below the hooks, which must run in the same order at every render.
  if (state === 'failed') return null;
  const show = () => setState('shown');
  // The image must be mounted to load at all, so it is hidden by opacity rather than left out.
  // With reduced motion there is no transition and it appears at once.
  return (
    <Animated.View
      style={[
        styles.layer,
        { width: size, height: size, opacity: state === 'shown' ? 1 : 0 },
        !reducedMotion && { transitionProperty: 'opacity', transitionDuration: FADE_MS },
      ]}
    >
      {cookie ? (
        <CookieImage source={source} size={size} onLoad={show} />
      ) : (
        <Image
          source={source}
          onLoad={show}
          onError={() => setState('failed')}
          style={{ width: size, height: size, borderRadius: size / 2 }}
        />
      )}
    </Animated.View>
  );
}

/** A photo cut to the cookie. */
export function CookieImage({
  source,
  size,
  onLoad,
}: {
  source: PhotoSource;
  size: number;
  onLoad: () => void;
}) {
  // A browser's image that loads before it stands on the page tells nobody.
  const [placed, setPlaced] = useState(false);
  // The outer view has its full size from the start, so it gets a layout before the image exists
  // and nothing moves when it comes. The outline is drawn in a box of 100 units, and "slice" fills
  // that box by cropping the photo's longer side.
  return (
    <View {...unrecorded} onLayout={() => setPlaced(true)} style={{ width: size, height: size }}>
      {placed && (
        <Svg width={size} height={size} viewBox="0 0 100 100">
          <Defs>
            <ClipPath id="avatar-cookie">
              <Path d={shapeOutlines.cookie9} />
            </ClipPath>
          </Defs>
          <SvgImage
            href={source}
            onLoad={onLoad}
            width={100}
            height={100}
            preserveAspectRatio="xMidYMid slice"
            clipPath="url(#avatar-cookie)"
          />
        </Svg>
      )}
    </View>
  );
}

/**
 * Without pointerEvents 'none' the layer would take the presses meant for what lies beneath it.
 */
const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
});
