/*
 * Gives the shared wavy bar a tertiary wave on a secondary container track.
 */
import { useTokens, WavyProgressBar } from '@/ui';

export function WavyProgress({ label }: { label: string }) {
  const { material } = useTokens();
  return (
    <WavyProgressBar
      label={label}
      color={material.tertiary}
      trackColor={material.secondaryContainer}
    />
  );
}
