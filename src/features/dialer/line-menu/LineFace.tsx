/*
 * Draws the inside of a line button. Without a line the mark is left out and the label stands
 * alone, in the button's content colour.
 */
import { ComposeLineMark } from '@/features/lines';
import { lineMark, type KnownLine } from '@/presentation';
import { T, useContentColor } from '@/ui';

/** A line's icon and a label, in a button. */
export function LineFace({ line, label }: { line: KnownLine | undefined; label: string }) {
  return (
    <>
      {line && <ComposeLineMark mark={lineMark(line)} />}
      <T variant="labelLarge" numberOfLines={1} style={{ flexShrink: 1, color: useContentColor() }}>
        {label}
      </T>
    </>
  );
}
