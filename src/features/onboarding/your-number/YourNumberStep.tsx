/*
 * Asks for the owner's cell, has it verified, finds its carrier and then leads on to the choice of
 * a path. The form's phase decides which parts appear and whether the main button sends a code,
 * checks one again, retries the first read or saves. The carrier answers are kept here because the
 * question can come before the verification, in a different component from the lookup.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { vizezAuthenticationContract } from '@/domain';
import { OnboardingScaffold, type OnboardingAction } from '@/features/numbers';
import { T } from '@/ui';
import { codeWaitNotice } from '@/workspace';
import { setupType } from '../steps/setupType';
import { StepError } from '../steps/StepError';
import { stepPath } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';
import { useStartWithNew } from '../steps/useStartWithNew';
import { uncheckedNumber } from './adoption';
import { carrierChips } from './carrierAnswer';
import { CarrierAsk } from './CarrierAsk';
import { CellCarrierLookup } from './CellCarrierLookup';
import { CellCodeEntry } from './CellCodeEntry';
import { CellNumberField } from './CellNumberField';
import { useYourNumber, type YourNumber } from './useYourNumber';

const { otpLength } = vizezAuthenticationContract;

export function YourNumberStep() {
  const { remember } = useOnboardingStep('your-number');
  const startWithNew = useStartWithNew();
  const form = useYourNumber();
  const { phase, typed } = form;
  // What is said during entry stays in early and is handed to the lookup. Continue depends on
  // carrier alone, which only the lookup sets.
  const [early, setEarly] = useState('');
  const [carrier, setCarrier] = useState<string>();

  function proceed() {
    Keyboard.dismiss();
    // Runs only after the cell is saved, so a failed save neither records the choices nor leaves
    // the page.
    void form.save((cell) => {
      remember({ cell, carrier, path: undefined });
      router.push(stepPath('choose'));
    });
  }

  function later() {
    Keyboard.dismiss();
    // Clears the cell and the carrier, so that no half-given number is carried into the later
    // steps.
    remember({ cell: undefined, carrier: undefined, path: 'new' });
    startWithNew();
  }

  // The lookup's key is the verified number: another cell gets a fresh lookup, without the old
  // one's overdue or early-taken state.
  return (
    <OnboardingScaffold
      compactHeading
      title="What number do people call you on?"
      subtitle="We forward calls from it, recognize you when you call your Zandle line from it, and pick your carrier’s steps."
      primary={primaryAction(form, { proceed, hasCarrier: carrier !== undefined })}
      secondary={{ label: 'I’ll do this later', onPress: later }}
    >
      <CellNumberField form={form} />
      <CellCodeEntry form={form} />
      {form.codeWait > 0 && (
        <T variant={setupType.detail} color="labelSecondary" tabular>
          {codeWaitNotice(form.codeWait)}
        </T>
      )}
      {phase.kind === 'verified' && (
        <CellCarrierLookup
          key={phase.proof.number}
          cell={phase.proof.number}
          early={early}
          onCarrier={setCarrier}
        />
      )}
      {phase.kind === 'entry' && typed && (
        <CarrierAsk chips={carrierChips(typed)} value={early} onChange={setEarly} />
      )}
      <StepError text={phase.kind === 'unread' ? uncheckedNumber : form.error} />
    </OnboardingScaffold>
  );
}

/**
 * The order counts: a lost connection goes before every phase. Loading, and a code that is still
 * being typed, fall through to the last action, where Continue is disabled.
 */
function primaryAction(
  form: YourNumber,
  { proceed, hasCarrier }: { proceed: () => void; hasCarrier: boolean },
): OnboardingAction {
  const { phase, busy } = form;
  if (!form.connected) return { label: 'Reconnect to continue', disabled: true, onPress: () => {} };
  if (phase.kind === 'unread') return { label: 'Try again', onPress: form.retry };
  if (phase.kind === 'entry') {
    return {
      label: form.adoptable ? 'Continue' : 'Text me a code',
      loading: busy === 'sending',
      disabled: !form.sendable || form.codeWait > 0,
      onPress: () => void form.send(),
    };
  }
  // A code that could not be checked still stands in its boxes, with nothing left to type.
  if (phase.kind === 'code' && form.error && form.code.length === otpLength) {
    return { label: 'Continue', onPress: () => void form.verify(form.code) };
  }
  // A verified number isn't enough; Continue also waits for a carrier.
  return {
    label: 'Continue',
    loading: busy === 'saving' || busy === 'verifying',
    disabled: phase.kind !== 'verified' || !hasCarrier,
    onPress: proceed,
  };
}
