/*
 * Draws a link as a label with an icon after it, and takes its press from externalLinkBehavior,
 * which shows an alert with the address when opening fails.
 */
import { Pressable } from '@/platform/pressable';
import { Icon, T, useTokens } from '@/ui';
import { externalLinkBehavior } from './externalPages';

type PolicyLinkProps = { label: string; url: string; hint?: string };

/** A line that leads out of the app. */
export function PolicyLink({ label, url, hint = 'Opens in your browser' }: PolicyLinkProps) {
  // The touch target is a minimum height, so a label that wraps makes the line taller instead of
  // being cut off.
  const { colors, space, touchTarget } = useTokens();
  return (
    <Pressable
      role="link"
      aria-label={label}
      accessibilityHint={hint}
      {...externalLinkBehavior(url)}
      style={({ pressed }) => ({
        minHeight: touchTarget,
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.sm,
        opacity: pressed ? 0.6 : 1,
      })}
    >
      <T variant="labelLarge" color="tintText" style={{ flexShrink: 1 }}>
        {label}
      </T>
      <Icon name="open-outline" size={18} color={colors.tint} />
    </Pressable>
  );
}
