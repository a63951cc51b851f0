/*
 * Shows the jobs to do before forwarding is set up, as one card for each row that beforeRows picks
 * for this phone, carrier and line. Ticks live in the setup's progress and are changed through
 * setup.patch, either by tapping the circle or by a contact that was saved. The voicemail row
 * reads carrier.voicemail instead, so it turns to its ticked form once that number is there.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button, type GlyphName } from '@/ui';
import {
  Card,
  CheckCircle,
  Footnote,
  look,
  OptionalText,
  platform,
  Row,
  RowGlyph,
  RowText,
} from '../kit';
import {
  callSettingsPath,
  handOffCode,
  openVizezSettings,
  pixel,
  saveLineContact,
} from '../phoneHandOffs';
import { markChecked, toggleChecked } from '../progress/setupProgress';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { beforeRows, voicemailQuery, type BeforeRow } from './beforeWording';
import { VoicemailEntry } from './VoicemailEntry';

const rowGlyphs: Record<BeforeRow['id'], GlyphName> = {
  'vizez-feature': 'call',
  contact: 'person_add',
  voicemail: 'voicemail',
};

/** What would keep calls from forwarding, and what is needed to turn forwarding off again. */
export function BeforeYouStart({ setup }: { setup: ForwardSetup }) {
  const { line, carrier } = setup;
  if (!line) return null;
  const { voicemail } = carrier;
  // Its code, too, depends on the carrier.
  const verizon = carrier.verizon || !carrier.known;
  // A carrier that isn't known is passed as Verizon, so the voicemail row, whose code might not
  // work there, is left out until the carrier is chosen.
  const rows = beforeRows({ platform, pixel, verizon, voicemail, line: line.number });
  return (
    <View style={{ gap: 8 }}>
      <View style={{ gap: look.stack }}>
        {rows.map((row) => (
          <TileRow key={row.id} row={row} setup={setup} line={line.number} />
        ))}
      </View>
      {rows.some(({ check }) => check === 'toggle') && (
        <Footnote text="Tap the circle when you’ve done it." />
      )}
    </View>
  );
}

type RowProps = { row: BeforeRow; setup: ForwardSetup; line: string };

function TileRow(props: RowProps) {
  const { row, setup } = props;
  // Patches from the progress handed in, not from the one this render saw, so a tick made
  // meanwhile isn't lost.
  const toggle = () => setup.patch((progress) => toggleChecked(progress, row.id));
  return (
    <Card>
      <Row style={{ alignItems: 'flex-start' }}>
        <RowGlyph name={rowGlyphs[row.id]} />
        <View style={{ flex: 1, gap: 4 }}>
          <RowText title={row.title} detail={row.detail} />
          <RowControls {...props} />
        </View>
        {row.check !== 'none' && (
          <CheckCircle
            checked={row.check === 'done' || setup.progress.checked.includes(row.id)}
            label={row.title}
            onPress={row.check === 'toggle' ? toggle : undefined}
          />
        )}
      </Row>
    </Card>
  );
}

function RowControls({ row: { id, action }, setup, line }: RowProps) {
  // Stays above the early return, since hooks must run in the same order when a row loses its
  // action.
  const [pathShown, setPathShown] = useState(false);
  if (!action) return null;
  const act = {
    'vizez-feature': async () => setPathShown((await openVizezSettings()) !== 'settings'),
    async contact() {
      // Ticks the row only when the contact was saved; a save that was given up leaves the circle
      // as it was.
      if (await saveLineContact(line)) setup.patch((progress) => markChecked(progress, id));
    },
    voicemail: () => handOffCode(voicemailQuery),
  };
  // The voicemail field goes with its button: a saved number's row has no action, so neither
  // shows.
  return (
    <>
      <Row>
        <Button secondary size="xs" label={action} onPress={act[id]} />
      </Row>
      {pathShown && <OptionalText text={callSettingsPath} />}
      {id === 'voicemail' && <VoicemailEntry setup={setup} />}
    </>
  );
}
