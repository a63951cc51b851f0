/*
 * Shows the name of the current account as Home's title, either as plain text or as a button.
 * Which of the two depends on the directory offering a choice. The button only sets the open flag
 * in `SwitcherState`; the sheet itself is drawn by `AccountSwitcher`, which has to lie around this
 * component for a press to have an effect.
 */
import { useContext, useState } from 'react';
import { View } from 'react-native';
import { useSharedWorkspaces } from '@/data';
import { Pressable } from '@/platform/pressable';
import { hasAccountChoice, homeHeading } from '@/presentation';
import { Enter, Glyph, T, useTokens } from '@/ui';
import { SwitcherState } from './AccountSwitcher';

/** The title of Home. It opens the switcher once there is another account to choose or to join. */
export function AccountHeading({ headerRole = true }: { headerRole?: boolean }) {
  const { colors, radius, ripple, touchTarget } = useTokens();
  const { directory, selected, hasChoice } = useSharedWorkspaces();
  const title = hasChoice ? selected.name : homeHeading(directory, selected);
  // Stays at the title of the first render, so that the heading doesn't animate as it appears. A
  // different title changes the key below, which mounts the text anew and animates it.
  const [firstTitle] = useState(title);
  const [open, setOpen] = useContext(SwitcherState);
  // At a start, the choice that there was the last time has yet to be read.
  const canChoose = hasAccountChoice(directory);
  const text = (
    <Enter key={title} animate={title !== firstTitle} style={{ flexShrink: 1 }}>
      <T
        variant="headlineMedium"
        emphasized
        numberOfLines={1}
        role={headerRole && !canChoose ? 'heading' : undefined}
      >
        {title}
      </T>
    </Enter>
  );
  // Only this plain form can have the heading role; in the other, the text sits inside a button.
  if (!canChoose) {
    return <View style={{ minHeight: touchTarget, justifyContent: 'center' }}>{text}</View>;
  }
  return (
    <Pressable
      role="button"
      aria-label={`${title}, switch account`}
      aria-expanded={open}
      accessibilityHint="Opens your accounts"
      onPress={() => setOpen(true)}
      android_ripple={{ color: ripple, foreground: true }}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        flexShrink: 1,
        maxWidth: '100%',
        minHeight: touchTarget,
        borderRadius: radius.tile,
        overflow: 'hidden',
      }}
    >
      {text}
      <Glyph
        name={open ? 'arrow_drop_up' : 'arrow_drop_down'}
        size={32}
        color={colors.labelSecondary}
      />
    </Pressable>
  );
}
