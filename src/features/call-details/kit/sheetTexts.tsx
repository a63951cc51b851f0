import { View } from 'react-native';
import { spokenAs, StandingAlert, T, useTokens, type ThemedTextProps } from '@/ui';
import { sheetType } from './sheetType';

/** Main text, which can be selected. */
export function BodyText(text: ThemedTextProps) {
  return <T variant={sheetType.body} selectable {...text} />;
}

/** `alert`: why something that the owner has just done failed. The sheet scrolls to it. */
export function Note({ alert = false, ...text }: ThemedTextProps & { alert?: boolean }) {
  return (
    <T
      variant={sheetType.text}
      color={alert ? 'destructive' : 'labelSecondary'}
      role={alert ? 'alert' : undefined}
      {...text}
    />
  );
}

/** What is to be known of the call itself. `alert`: it is a warning. */
export function CallNote({ alert = false, ...text }: ThemedTextProps & { alert?: boolean }) {
  if (!alert) return <Note {...text} />;
  return <StandingAlert variant={sheetType.text} color="destructive" {...text} />;
}

/** A value beneath its label. */
export function Detail({
  label,
  quiet,
  children,
}: {
  label: string;
  quiet?: boolean;
  children: string;
}) {
  return (
    <View {...spokenAs(`${label}: ${children}`)} style={{ gap: useTokens().space.xxs }}>
      <Note>{label}</Note>
      <BodyText color={quiet ? 'labelSecondary' : 'label'}>{children}</BodyText>
    </View>
  );
}
