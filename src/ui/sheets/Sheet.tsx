import type { ReactNode } from 'react';
import { View, type Role } from 'react-native';
import { T } from '../text';
import { useTokens } from '../theme';
import { MaterialSheet } from './MaterialSheet';
import { SheetChoiceScope } from './SheetChoiceScope';
import { useRetained } from './useRetained';

export type SheetProps = {
  /** The sheet is shown while it has one. */
  title?: string;
  onClose: () => void;
  /** The sheet has left the screen. */
  onHidden?: () => void;
  role: Role;
  children?: ReactNode;
};

/** A bottom sheet with a title and rows beneath it. */
export function Sheet({ title, onClose, onHidden, role, children }: SheetProps) {
  const { radius, space } = useTokens();
  const shown = Boolean(title);
  const drawn = useRetained(shown, { title, children });
  return (
    <MaterialSheet
      shown={shown}
      onClose={onClose}
      onHidden={onHidden}
      role="group"
      label={drawn.title ?? ''}
    >
      <T
        variant="titleLarge"
        role="heading"
        style={{ paddingHorizontal: space.lg, paddingBottom: space.lg }}
      >
        {drawn.title}
      </T>
      <SheetChoiceScope title={title}>
        {/* A menu may hold nothing but its items, so the heading stays outside. */}
        <View
          role={role}
          aria-label={drawn.title}
          style={{ gap: 2, borderRadius: radius.segmentOuter, overflow: 'hidden' }}
        >
          {drawn.children}
        </View>
      </SheetChoiceScope>
    </MaterialSheet>
  );
}
