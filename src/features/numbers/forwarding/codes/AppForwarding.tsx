import { movingUnavailable } from '@/domain';
import { StatusText } from '@/features/settings-kit';
import { T } from '@/ui';
import { OnboardingScaffold } from '../../scaffold/OnboardingScaffold';
import { carrierWords } from '../formats';
import { Card } from '../kit';
import { googleVoiceId } from '../setup/setupChoices';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { CarrierArea } from '../what/CarrierArea';
import { googleVoicePage, moveInstead } from './codeWording';

type AppForwardingProps = { setup: ForwardSetup; onDone: () => void; onMove?: () => void };

/** In place of all stages, for a carrier that has no codes. */
export function AppForwarding(props: AppForwardingProps) {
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
      primary={{
        label: 'Done',
        loading: setup.saving.busy,
        disabled: !setup.connected,
        onPress: async () => (await setup.saveWhat()) && onDone(),
      }}
    >
      <Card>
        {steps.map((step, index) => (
          <T key={step} color={index === 0 ? 'label' : 'labelSecondary'}>
            {step}
          </T>
        ))}
      </Card>
      <CarrierArea carrier={setup.carrier} />
      <StatusText error={setup.saving.error} />
    </OnboardingScaffold>
  );
}

function AppOnly({ setup, onDone, onMove }: AppForwardingProps) {
  const carrier = carrierWords(setup.carrier.name);
  return (
    <OnboardingScaffold
      compactHeading
      title={`${carrier} only forwards from its own app`}
      subtitle={
        onMove
          ? 'Move your number to Zandle instead, and its calls and texts come here.'
          : `${movingUnavailable(setup.number)}, so its calls stay with ${carrier}.`
      }
      primary={
        onMove ? { label: moveInstead, onPress: onMove } : { label: 'Done', onPress: onDone }
      }
    >
      <CarrierArea carrier={setup.carrier} />
    </OnboardingScaffold>
  );
}
