import { useEffect, useState } from 'react';
import { View, type ViewProps } from 'react-native';

const MASKED = 'ph-no-capture';

/**
 * For a view that draws a face, a number or words by itself. A session's recording covers texts and
 * images, and has a plain block in place of this view. No screen reader stops at it.
 */
export const unrecorded = {
  accessibilityLabel: MASKED,
  importantForAccessibility: 'no',
  collapsable: false,
} as const;

/** More than a large screen takes to be built and to move, less than a recording's next picture. */
const MOVE_MS = 1500;

/**
 * For what holds screens that come and go; `front` names the one on top. A recording covers words
 * where the layout has them: not where a moving screen draws them, nor those of one that leaves, which
 * is drawn until it is gone. So nothing is recorded from the frame on that brings another screen.
 */
export function UnrecordedInMotion({ front, ...view }: ViewProps & { front: string | undefined }) {
  const [shown, setShown] = useState({ front, moving: false });
  if (shown.front !== front) setShown({ front, moving: true });
  useEffect(() => {
    if (!shown.moving) return undefined;
    const end = setTimeout(() => setShown({ ...shown, moving: false }), MOVE_MS);
    return () => clearTimeout(end);
  }, [shown]);
  // Android takes an empty label for none; one left out would stay.
  return <View {...view} {...unrecorded} accessibilityLabel={shown.moving ? MASKED : ''} />;
}
