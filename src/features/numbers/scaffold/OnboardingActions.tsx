import { View } from 'react-native';
import { MaterialAction, useTokens } from '@/ui';

export type OnboardingAction = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  loading?: boolean;
  /** Its press costs something, which the label says or these words: see `Pressable`. */
  onceSeen?: boolean | string;
};

export type OnboardingActionsProps = { primary?: OnboardingAction; secondary?: OnboardingAction };

/** The way on at the end of the row, the other way at its start. Too wide for one row, both stand at the end. */
export function OnboardingActions({ primary, secondary }: OnboardingActionsProps) {
  const { space } = useTokens();
  if (!primary && !secondary) return null;
  return (
    <View
      style={{
        flexDirection: 'row',
        flexWrap: 'wrap',
        justifyContent: primary ? 'flex-end' : 'flex-start',
        gap: space.sm,
        pointerEvents: 'box-none',
      }}
    >
      {secondary && <MaterialAction {...secondary} size="m" tone="text" />}
      {primary && (
        <View
          style={{
            flexGrow: 1,
            alignItems: 'flex-end',
            maxWidth: '100%',
            pointerEvents: 'box-none',
          }}
        >
          <MaterialAction {...primary} size="m" />
        </View>
      )}
    </View>
  );
}
