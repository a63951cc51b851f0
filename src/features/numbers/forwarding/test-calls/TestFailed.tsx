/*
 * Draws the page after a failed test call. `failedPage` decides the wording and which parts there
 * are, from the failure, the setup and the results so far; the components here only lay them out
 * and connect the buttons. A part that it leaves out, or an empty list of fixes, takes its whole
 * block away.
 */
import { View } from 'react-native';
import { Button } from '@/ui';
import { phoneFeatureAction } from '../before/beforeWording';
import { moveInstead } from '../codes/codeWording';
import { DialButton } from '../codes/DialButton';
import {
  Card,
  CodeWell,
  look,
  OptionalText,
  platform,
  Row,
  RowGlyph,
  RowText,
  Section,
  TextLink,
  WarnBanner,
} from '../kit';
import { openVizezSettings, pixel } from '../phoneHandOffs';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { failedPage, type FixCopy } from './failedPage';
import type { FailedTest, Fix } from './testDiagnosis';
import type { ForwardTests } from './useForwardTests';

type TestFailedProps = {
  setup: ForwardSetup;
  tests: ForwardTests;
  failure: FailedTest;
  /** Left out for a number that can't be moved. */
  onMove?: () => void;
};

export function TestFailed({ setup, tests, failure, onMove }: TestFailedProps) {
  // Before there is a line its number is passed as empty, and without a plan there are no cards,
  // so the page can be drawn in either case.
  const { banner, rows, code, move } = failedPage({
    ...failure,
    platform,
    pixel,
    cell: setup.number,
    line: setup.line?.number ?? '',
    carrier: setup.carrier.name,
    voicemail: setup.carrier.voicemail,
    scope: setup.progress.scope,
    results: tests.results,
    cards: setup.plan?.cards ?? [],
  });
  return (
    <View style={{ gap: 16 }}>
      <WarnBanner {...banner} />
      {rows.length > 0 && (
        <Section title="Try these, then test again">
          <Card>
            {rows.map((row) => (
              <FixRow key={row.fix} {...row} />
            ))}
          </Card>
        </Section>
      )}
      {code && <CodeAgain {...code} onDial={() => void setup.dial(code.code)} />}
      {move && onMove && <MoveInstead onMove={onMove} />}
    </View>
  );
}

/**
 * Only 'vizez-feature' gets the button that opens the settings. Any other fix is drawn with the
 * Wi-Fi glyph and text alone.
 */
function FixRow({ fix, title, detail }: FixCopy & { fix: Fix }) {
  const phoneFeature = fix === 'vizez-feature';
  return (
    <Row style={{ alignItems: 'flex-start' }}>
      <RowGlyph name={phoneFeature ? 'call' : 'wifi_off'} />
      <View style={{ flex: 1, gap: 4 }}>
        <RowText title={title} detail={detail} />
        {phoneFeature && (
          <Row>
            <Button secondary size="xs" label={phoneFeatureAction} onPress={openVizezSettings} />
          </Row>
        )}
      </View>
    </Row>
  );
}

type CodeAgainProps = { code: string; title: string; onDial: () => void };

/**
 * The parent takes the shown code and the dialed one from the same object, so they can't differ.
 * It dials with the default 'on', so the code is noted as one that turns forwarding on.
 */
function CodeAgain({ code, title, onDial }: CodeAgainProps) {
  return (
    <Card>
      <Row>
        <RowGlyph name="dialpad" />
        <RowText variant={look.cardTitle} title={title} />
      </Row>
      <CodeWell small code={code} />
      <Row style={{ justifyContent: 'flex-end' }}>
        <DialButton onPress={onDial} />
      </Row>
    </Card>
  );
}

/**
 * Drawn only when `failedPage` offers the move and the parent can carry it out.
 */
function MoveInstead({ onMove }: { onMove: () => void }) {
  return (
    <Row style={{ flexWrap: 'wrap', columnGap: 8, rowGap: 0, paddingHorizontal: look.inset }}>
      <OptionalText text="Not on your plan?" />
      <TextLink label={moveInstead} onPress={onMove} />
    </Row>
  );
}
