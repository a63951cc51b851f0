import { useLayoutEffect, useRef, type ComponentProps } from 'react';
import { StyleSheet, Text as PlainText } from 'react-native';

type TextProps = ComponentProps<typeof PlainText>;

/** A browser doesn't shrink a line that is too long, as a phone does where it is asked to. */
export function Text({ adjustsFontSizeToFit, minimumFontScale, ...text }: TextProps) {
  if (!adjustsFontSizeToFit) return <PlainText {...text} />;
  return <FittedLine {...text} minimumFontScale={minimumFontScale} />;
}

function FittedLine({ minimumFontScale = 0, ...text }: TextProps) {
  const { fontSize = 14 } = StyleSheet.flatten(text.style) ?? {};
  const line = useRef<PlainText>(null);
  useLayoutEffect(() => {
    const element = line.current as unknown as HTMLElement;
    const fit = () => shrink(element, fontSize, fontSize * minimumFontScale);
    fit();
    // The width changes with the window, and the letters once their typeface is there.
    const observer = new ResizeObserver(fit);
    observer.observe(element);
    document.fonts.addEventListener('loadingdone', fit);
    return () => {
      observer.disconnect();
      document.fonts.removeEventListener('loadingdone', fit);
    };
  });
  return <PlainText {...text} ref={line} />;
}

function shrink(line: HTMLElement, largest: number, smallest: number): void {
  let size = largest;
  line.style.fontSize = `${size}px`;
  while (line.scrollWidth > line.clientWidth && size > smallest) {
    size = Math.max(smallest, size - 1);
    line.style.fontSize = `${size}px`;
  }
}
