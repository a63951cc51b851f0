import { T, useContentColor, type TypeStyleName } from '@/ui';

/** One line in the colour of the button that it stands in. */
export function ButtonText({ variant, children }: { variant: TypeStyleName; children: string }) {
  return (
    <T variant={variant} numberOfLines={1} style={{ color: useContentColor(), flexShrink: 1 }}>
      {children}
    </T>
  );
}
