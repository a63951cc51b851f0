/*
 * Guides the owner through forwarding that is set in the carrier's own app, or offers moving the
 * number instead. Google Voice with a chosen line gets its own steps; all other cases share one
 * page whose words and buttons depend on wayOn and onMove. Where there is a way on, Done saves
 * through the setup before it leaves.
 */
import { movingUnavailable } from '@/domain';
import { StatusText } from '@/features/settings-kit';
import { T } from '@/ui';
import { OnboardingScaffold } from '../../scaffold/OnboardingScaffold';
import { carrierWords } from '../formats';
import { Card } from '../kit';
import { googleVoiceId } from '../setup/setupChoices';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { CarrierArea } from '../what/CarrierArea';
import { LineArea } from '../what/LineArea';
import { carrierAppPage, googleVoicePage, moveInstead } from './codeWording';
import { wayOn } from './wayOn';

type AppForwardingProps = { setup: ForwardSetup; onDone: () => void; onMove?: () => void };

/** In place of all stages, for a carrier that has no codes. */
export function AppForwarding(props: AppForwardingProps) {
  // The Google Voice steps name the line's number, so without a line even that carrier falls to
  // the general page.
  const { carrier, line } = props.setup;
  return carrier.id === googleVoiceId && line ? (
    <GoogleVoice {...props} line={line.number} />
  ) : (
    <AppOnly {...props} />
  );
}

function GoogleVoice({ setup, line, onDone }: AppForwardingProps & { line: string }) {
  const { title, steps } = googleVoicePage(line);
  return (
    <OnboardingScaffold
      compactHeading
      title={title}
      accessory={<StatusText notice={setup.saving.notice} />}
      primary={saveAndEnd(setup, onDone)}
    >
      <Steps steps={steps} />
      <CarrierArea carrier={setup.carrier} />
      <StatusText error={setup.saving.error} />
    </OnboardingScaffold>
  );
}

function AppOnly({ setup, onDone, onMove }: AppForwardingProps) {
  const { line, lines } = setup;
  const carrier = carrierWords(setup.carrier.name);
  // Without a way, the page isn't given the line's number, and Done leaves without saving. The
  // obstacle, if there is one, shows above the steps.
  const { way, obstacle } = wayOn(setup);
  const { title, steps } = carrierAppPage(carrier, way && line?.number);
  const end = way ? saveAndEnd(setup, onDone) : { label: 'Done', onPress: onDone };
  // Says why the calls stay with the carrier. It shows only where moving isn't offered, as the
  // subtitle prefers the offer to move.
  const stays = way
    ? undefined
    : `${movingUnavailable(setup.number)}, so its calls stay with ${carrier}.`;
  // Moving takes the main button when it is offered, and Done becomes the second one if there is
  // also a way on. With moving but no way, it is the only button; without moving, Done is the main
  // one.
  return (
    <OnboardingScaffold
      compactHeading
      title={title}
      subtitle={
        onMove ? 'Move your number to Zandle instead, and its calls and texts come here.' : stays
      }
      accessory={<StatusText notice={setup.saving.notice} />}
      primary={onMove ? { label: moveInstead, onPress: onMove } : end}
      secondary={onMove && way ? end : undefined}
    >
      <StatusText error={obstacle} />
      {line && lines.length > 1 && (
        <LineArea line={line} lines={lines} onChoose={setup.chooseLine} />
      )}
      {steps.length > 0 && <Steps steps={steps} />}
      <CarrierArea carrier={setup.carrier} />
      <StatusText error={setup.saving.error} />
    </OnboardingScaffold>
  );
}

/**
 * Offline the button is disabled, since its press has to save.
 */
const saveAndEnd = (setup: ForwardSetup, onDone: () => void) => ({
  label: 'Done',
  loading: setup.saving.busy,
  disabled: !setup.connected,
  // onDone runs only after a save that gave a truthy result. Otherwise the page stays, and the
  // setup's saving error shows at its foot.
  onPress: async () => (await setup.saveWhat()) && onDone(),
});

/**
 * The first step stands out in the stronger color. The text is the key, so no two steps may read
 * the same.
 */
function Steps({ steps }: { steps: readonly string[] }) {
  return (
    <Card>
      {steps.map((step, index) => (
        <T key={step} color={index === 0 ? 'label' : 'labelSecondary'}>
          {step}
        </T>
      ))}
    </Card>
  );
}
