import { Glyph, LoadingShape, useTokens } from '@/ui';

/** At the end of a tile whose action is under way. */
export const Working = () => <LoadingShape size={28} color={useTokens().colors.tint} />;

/** At the end of a tile that leads out of the app. */
export const LeadsOut = () => (
  <Glyph name="open_in_new" size={20} color={useTokens().colors.labelSecondary} />
);
