import { T, type ThemedTextProps } from '@/ui';

export const Title = (text: ThemedTextProps) => <T variant="title2" role="heading" {...text} />;

export const Headline = (text: ThemedTextProps) => <T variant="headline" {...text} />;

export const Secondary = (text: ThemedTextProps) => (
  <T variant="subheadline" color="labelSecondary" {...text} />
);

export const Footnote = (text: ThemedTextProps) => (
  <T variant="footnote" color="labelSecondary" {...text} />
);

export function KeepService() {
  return (
    <Secondary>
      Keep your current carrier plan active until the transfer is complete. Your carrier will
      confirm when service moves.
    </Secondary>
  );
}
