import { BareButton, T, useTokens } from '@/ui';
import { setupType } from '../steps/setupType';

type TextActionProps = { label: string; spoken?: string; disabled?: boolean; onPress: () => void };

/** A button that is only its words, so that they line up with the text around them. */
export function TextAction({ label, spoken = label, disabled, onPress }: TextActionProps) {
  const { touchTarget } = useTokens();
  return (
    <BareButton
      label={spoken}
      disabled={disabled}
      disabledOpacity={1}
      hitSlop={8}
      onPress={onPress}
      style={{ minHeight: touchTarget, alignSelf: 'flex-start', justifyContent: 'center' }}
    >
      <T variant={setupType.action} color={disabled ? 'labelTertiary' : 'tintText'}>
        {label}
      </T>
    </BareButton>
  );
}
