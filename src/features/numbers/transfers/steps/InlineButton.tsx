import { View } from 'react-native';
import { actionMetrics, Button, type ButtonProps } from '@/ui';

/** A quiet button whose label lines up with the texts around it. */
export function InlineButton(button: Pick<ButtonProps, 'label' | 'onPress' | 'disabled'>) {
  return (
    <View style={{ marginHorizontal: -actionMetrics.s.padding }}>
      <Button quiet {...button} />
    </View>
  );
}
