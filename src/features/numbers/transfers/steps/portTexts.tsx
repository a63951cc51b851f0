import { T, type ThemedTextProps } from '@/ui';

/** Not in the type of the sheet's own title, which stands right above it. */
export const Title = (text: ThemedTextProps) => (
  <T variant="headlineSmall" role="heading" style={{ marginTop: 8 }} {...text} />
);

export const Headline = (text: ThemedTextProps) => <T variant="headline" {...text} />;

export const Secondary = (text: ThemedTextProps) => (
  <T variant="subheadline" color="labelSecondary" {...text} />
);

export function KeepService() {
  return (
    <Secondary>
      Keep your current carrier plan active until the transfer is complete. Your carrier will
      confirm when service moves.
    </Secondary>
  );
}
