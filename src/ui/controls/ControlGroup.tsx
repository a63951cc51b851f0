import { StyleSheet, View } from 'react-native';
import { MaterialAction, type MaterialActionProps } from './MaterialAction';
import { withOnePrimary } from './withOnePrimary';

export type ControlGroupAction = Omit<MaterialActionProps, 'fill' | 'weighted'> & { key: string };

export type ControlGroupProps = {
  actions: readonly ControlGroupAction[];
  /** One above the other, sharing a row equally, or side by side as wide as their labels. */
  layout?: 'stack' | 'fill' | 'hug';
  /** Centres buttons that hug, on each line that they take. */
  centred?: boolean;
};

/** Buttons that belong together, at most one of them primary. */
export function ControlGroup({ actions, layout = 'fill', centred }: ControlGroupProps) {
  return (
    <View style={[styles.group, styles[layout], centred && { justifyContent: 'center' }]}>
      {withOnePrimary(actions).map(({ key, ...action }) => (
        <MaterialAction
          key={key}
          {...action}
          fill={layout === 'stack'}
          weighted={layout === 'fill'}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { minHeight: 48, gap: 8 },
  stack: { width: '100%', justifyContent: 'center' },
  fill: { width: '100%', flexDirection: 'row', alignItems: 'center' },
  hug: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', maxWidth: '100%' },
});
