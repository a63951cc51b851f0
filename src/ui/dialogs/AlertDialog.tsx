/*
 * Draws a modal window over a scrim: the title, text and children scroll together, and the row of
 * buttons stays beneath them. The caller owns its visibility. The system's back and a tap on the
 * `DismissArea` only call `onDismiss`, and nothing here calls it after an action, so an `onPress`
 * that should end the dialog has to see to that itself.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { AboveKeyboard } from '@/platform/keyboard';
import { Modal } from '@/platform/modal';
import { ActionLabel, DismissArea, MaterialButton } from '../controls';
import { T } from '../text';
import { useTokens } from '../theme';

export type DialogAction = {
  /**
   * Also the button's React key, so two actions of one dialog must not share a label.
   */
  label: string;
  onPress: () => void;
  /**
   * Draws the label in the error colour and hands it to the button as `onceSeen`, which stays
   * undefined for other actions.
   */
  destructive?: boolean;
  disabled?: boolean;
};

export type AlertDialogProps = {
  title: string;
  text?: string;
  /** From the start to the end: the one that confirms comes last. */
  actions: readonly DialogAction[];
  /** The system's back, or a tap beside it. */
  onDismiss: () => void;
  /** Stands beneath the text. */
  children?: ReactNode;
};

/** Material's alert dialog. It shows for as long as it is drawn. */
export function AlertDialog({ title, text, actions, onDismiss, children }: AlertDialogProps) {
  const { colors, material, radius } = useTokens();
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      aria-label={title}
      onRequestClose={onDismiss}
    >
      <AboveKeyboard style={[styles.window, { backgroundColor: colors.scrim }]}>
        <DismissArea onPress={onDismiss} />
        <View
          style={[
            styles.dialog,
            { borderRadius: radius.sheet, backgroundColor: material.surfaceContainerHigh },
          ]}
        >
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
            <T variant="headlineSmall" role="heading">
              {title}
            </T>
            {text ? (
              <T variant="bodyMedium" style={{ color: material.onSurfaceVariant }}>
                {text}
              </T>
            ) : null}
            {children}
          </ScrollView>
          <View style={styles.actions}>
            {actions.map(({ label, destructive, ...button }) => (
              <MaterialButton
                key={label}
                {...button}
                onceSeen={destructive ? label : undefined}
                colors={{ content: destructive ? material.error : material.primary }}
                minHeight={40}
                style={styles.action}
              >
                <ActionLabel label={label} size="s" />
              </MaterialButton>
            ))}
          </View>
        </View>
      </AboveKeyboard>
    </Modal>
  );
}

/**
 * The width is 85% of the window, held between 280 and 560: a window of 400 gives 340, one of 800
 * gives 560. `maxHeight` makes long content scroll instead of pushing the buttons out.
 */
const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dialog: { width: '85%', minWidth: 280, maxWidth: 560, maxHeight: '85%', overflow: 'hidden' },
  content: { padding: 24, gap: 16 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 8,
    paddingHorizontal: 24,
    paddingBottom: 24,
  },
  action: { paddingHorizontal: 12, maxWidth: '100%' },
});
