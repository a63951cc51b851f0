/*
 * Lists the forwarding scopes as one radio group and hands the pick to setup.setScope. The choice
 * itself lives in setup.progress, so no row keeps state of its own. Titles and details come from
 * scopeOptions, and the carrier then decides whether the "Recommended" badge may stay.
 */
import { View } from 'react-native';
import { forwardingWay } from '@/domain';
import { Glyph, SegmentedRow, T, useTokens, type SegmentedRowProps } from '@/ui';
import { look, OptionalText, platform, Row } from '../kit';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { scopeOptions, type ScopeOption } from './whatWording';

export function ScopeChoice({ setup }: { setup: ForwardSetup }) {
  const { plan, line, carrier, progress } = setup;
  // Until there is a plan, an unreachable phone counts as covered, so the longer detail is shown.
  const options = scopeOptions(platform, plan?.unreachable ?? true);
  // What the carrier can't do is no recommendation.
  const missable =
    !line ||
    !plan ||
    forwardingWay({ carrierId: carrier.id, destination: line.number, scope: 'missed' });
  // The badge needs both the option's own flag and missable. With no line or no plan, missable is
  // true and the badge stays; with both, forwardingWay has to find a way for 'missed'. While
  // saving.notice is set, no row can be pressed.
  return (
    <View role="radiogroup" style={{ gap: look.stack }}>
      {options.map((option, index) => (
        <MaterialScopeRow
          key={option.value}
          option={{ ...option, recommended: option.recommended && Boolean(missable) }}
          checked={option.value === progress.scope}
          first={index === 0}
          last={index === options.length - 1}
          disabled={setup.saving.notice !== undefined}
          onPress={() => setup.setScope(option.value)}
        />
      ))}
    </View>
  );
}

type ScopeRowProps = Pick<SegmentedRowProps, 'first' | 'last' | 'disabled' | 'onPress'> & {
  option: ScopeOption;
  checked: boolean;
};

/**
 * The rest props carry the position, disabled state and press handler straight to SegmentedRow.
 * The spoken label is built from title and detail, so the badge is not part of it.
 */
function MaterialScopeRow({ option, checked, ...row }: ScopeRowProps) {
  const { colors } = useTokens();
  const { title, detail, recommended } = option;
  return (
    <SegmentedRow {...row} role="radio" aria-label={`${title}. ${detail}`} aria-checked={checked}>
      <Glyph
        name={checked ? 'radio_button_checked' : 'radio_button_unchecked'}
        size={22}
        color={checked ? colors.tintText : colors.labelSecondary}
      />
      <View style={{ flex: 1, gap: 2 }}>
        <Row style={{ flexWrap: 'wrap', columnGap: 8, rowGap: 2 }}>
          <T variant={look.rowTitle}>{title}</T>
          {recommended && (
            <View
              style={{
                paddingHorizontal: 8,
                paddingVertical: 2,
                borderRadius: 999,
                backgroundColor: colors.fillSecondary,
              }}
            >
              <T variant="caption1" weight="600">
                Recommended
              </T>
            </View>
          )}
        </Row>
        <OptionalText text={detail} variant={look.rowDetail} />
      </View>
    </SegmentedRow>
  );
}
