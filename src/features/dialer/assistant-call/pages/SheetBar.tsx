/*
 * Draws the bar on top of a page: an optional way back, the title, whatever the page adds, and a
 * close button.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { IconButton, T, useTokens } from '@/ui';

/**
 * A missing `onBack` means there is nowhere to go back to. The bar then leaves the button out and
 * insets the title by 12 in its place.
 */
export type PageExits = { onBack?: () => void; onClose(): void };

type SheetBarProps = PageExits & { title: string; children?: ReactNode };

export function SheetBar({ title, onBack, onClose, children }: SheetBarProps) {
  const { touchTarget } = useTokens();
  return (
    <View style={{ minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: 4 }}>
      {onBack && <IconButton label="Back" icon="chevron-back" onPress={onBack} />}
      <T
        variant="titleLarge"
        role="heading"
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.6}
        style={{ flex: 1, marginStart: onBack ? 0 : 12 }}
      >
        {title}
      </T>
      {children}
      <IconButton label="Close" icon="close" onPress={onClose} />
    </View>
  );
}
