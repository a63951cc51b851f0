import { useImperativeHandle, useLayoutEffect, useRef, type ComponentPropsWithRef } from 'react';
import { StyleSheet, Text as PlainText, type TextLayoutEvent } from 'react-native';

type TextProps = ComponentPropsWithRef<typeof PlainText>;

/** A browser neither shrinks a line that is too long nor tells into which lines it broke a text. */
export function Text({ adjustsFontSizeToFit, minimumFontScale, onTextLayout, ...text }: TextProps) {
  if (adjustsFontSizeToFit) return <FittedLine {...text} minimumFontScale={minimumFontScale} />;
  return onTextLayout ? (
    <MeasuredText {...text} onTextLayout={onTextLayout} />
  ) : (
    <PlainText {...text} />
  );
}

function FittedLine({ minimumFontScale = 0, ...text }: TextProps) {
  const { fontSize = 14 } = StyleSheet.flatten(text.style) ?? {};
  return (
    <WatchedText
      {...text}
      onLaidOut={(line) => shrink(line, fontSize, fontSize * minimumFontScale)}
    />
  );
}

function MeasuredText({ onTextLayout, ...text }: TextProps) {
  const told = useRef('');
  const measure = (element: HTMLElement) => {
    const lines = linesOf(element).slice(0, text.numberOfLines || undefined);
    if (lines.length === 0 || told.current === JSON.stringify(lines)) return;
    told.current = JSON.stringify(lines);
    onTextLayout?.({ nativeEvent: { lines } } as TextLayoutEvent);
  };
  return <WatchedText {...text} onLaidOut={measure} />;
}

function WatchedText({
  onLaidOut,
  ref,
  ...text
}: TextProps & { onLaidOut(text: HTMLElement): void }) {
  const own = useRef<PlainText>(null);
  useImperativeHandle(ref, () => own.current!, []);
  useLayoutEffect(() => {
    const element = own.current as unknown as HTMLElement;
    const tell = () => onLaidOut(element);
    tell();
    // The width changes with the window, and the letters once their typeface is there.
    const observer = new ResizeObserver(tell);
    observer.observe(element);
    document.fonts.addEventListener('loadingdone', tell);
    return () => {
      observer.disconnect();
      document.fonts.removeEventListener('loadingdone', tell);
    };
  });
  return <PlainText {...text} ref={own} />;
}

/** The size of each line. The pieces of a line come one after another. */
function linesOf(element: HTMLElement): { width: number; height: number }[] {
  const range = document.createRange();
  range.selectNodeContents(element);
  const lines: { left: number; right: number; top: number; bottom: number }[] = [];
  for (const { left, right, top, bottom } of range.getClientRects()) {
    const last = lines.at(-1);
    if (last && (top + bottom) / 2 < last.bottom) last.right = Math.max(last.right, right);
    else lines.push({ left, right, top, bottom });
  }
  return lines.map((line) => ({
    width: Math.round(line.right - line.left),
    height: Math.round(line.bottom - line.top),
  }));
}

function shrink(line: HTMLElement, largest: number, smallest: number): void {
  let size = largest;
  line.style.fontSize = `${size}px`;
  // By its letters: the scroll width is rounded, and a line that is too long by less is cut off too.
  const letters = document.createRange();
  letters.selectNodeContents(line);
  const tooLong = () =>
    letters.getBoundingClientRect().width > line.getBoundingClientRect().width + 0.01;
  while (tooLong() && size > smallest) {
    size = Math.max(smallest, size - 1);
    line.style.fontSize = `${size}px`;
  }
}
