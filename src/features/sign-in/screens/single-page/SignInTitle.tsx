// No screen places the sign-in on one page: it is asked step by step.

import { View } from 'react-native';
import { Icon, T, useTheme, useTokens, type IconName } from '@/ui';
import { WelcomeVersion } from '../kit';

/**
 * The icon is drawn only inside Brand, so a title without `welcome` shows its text alone.
 */
type SignInTitleProps = {
  icon: IconName;
  title: string;
  summary: string;
  footnote?: string;
  /** Adds the product's name and version. */
  welcome?: boolean;
};

/**
 * `welcome` changes three things at once: the brand row comes first, the wider `space.xxl` parts
 * it from the words, and the version stands under the summary. The heading role stays on the title
 * in both forms.
 */
export function SignInTitle({ icon, title, summary, footnote, welcome = false }: SignInTitleProps) {
  const { space } = useTokens();
  return (
    <View style={{ gap: welcome ? space.xxl : space.sm }}>
      {welcome && <Brand icon={icon} />}
      <View style={{ gap: space.sm }}>
        <T variant="title1" role="heading">
          {title}
        </T>
        <T color="labelSecondary">{summary}</T>
        {welcome && <WelcomeVersion />}
        {footnote && (
          <T variant="subheadline" color="labelSecondary">
            {footnote}
          </T>
        )}
      </View>
    </View>
  );
}

/**
 * The 24-point icon sits centred in a 44-point tile, which leaves 10 on each side. The tile is no
 * accessibility element of its own, so the name beside it has to be real text.
 */
function Brand({ icon }: { icon: IconName }) {
  const { colors, space } = useTokens();
  const { onAccent } = useTheme().c;
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.md }}>
      <View
        accessible={false}
        style={{
          width: 44,
          height: 44,
          alignItems: 'center',
          justifyContent: 'center',
          borderRadius: 14,
          backgroundColor: colors.tint,
        }}
      >
        <Icon name={icon} size={24} color={onAccent} />
      </View>
      <T variant="headline">Zandle</T>
    </View>
  );
}
