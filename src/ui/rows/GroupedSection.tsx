import type { ReactNode } from 'react';
import { View } from 'react-native';
import { T } from '../text';
import { useTokens } from '../theme';
import { OptionalText } from './OptionalText';

export type GroupedSectionProps = {
  title?: string;
  footer?: string;
  /** What went wrong. It takes the footer's place, and comes into view. */
  error?: string;
  children?: ReactNode;
};

/** A group of rows between a title and a footer. The rows themselves say which is first and last. */
export function GroupedSection({ title, footer, error, children }: GroupedSectionProps) {
  const { colors, space, type } = useTokens();
  return (
    <View>
      {title && (
        <T
          variant="titleSmall"
          weight="600"
          color="tintText"
          role="heading"
          style={{ marginHorizontal: space.lg, marginBottom: space.sm }}
        >
          {title}
        </T>
      )}
      <View style={{ gap: 2 }}>{children}</View>
      <OptionalText
        text={error ?? footer}
        role={error ? 'alert' : undefined}
        style={[
          type.bodyMedium,
          {
            color: colors[error ? 'destructive' : 'labelSecondary'],
            marginHorizontal: space.lg,
            marginTop: space.sm,
          },
        ]}
      />
    </View>
  );
}
