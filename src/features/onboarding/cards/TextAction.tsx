import { Pressable } from '@/platform/pressable';
import { T, useTokens } from '@/ui';
import { setupType } from '../steps/setupType';

type TextActionProps = { label: string; spoken?: string; disabled?: boolean; onPress: () => void };

/** A button that is only its words, so that they line up with the text around them. */
export function TextAction({ label, spoken = label, disabled, onPress }: TextActionProps) {
  const { touchTarget } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label={spoken}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => ({
        minHeight: touchTarget,
        alignSelf: 'flex-start',
        justifyContent: 'center',
        opacity: pressed ? 0.6 : 1,
      })}
    >
      <T variant={setupType.action} color={disabled ? 'labelTertiary' : 'tintText'}>
        {label}
      </T>
    </Pressable>
  );
}
