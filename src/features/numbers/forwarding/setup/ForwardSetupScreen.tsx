import { useState, type ReactNode } from 'react';
import { canMoveNumber, formatVizezNumber, isOwnLine } from '@/domain';
import { StatusText } from '@/features/settings-kit';
import { useInFront, useVizezState } from '@/workspace';
import { OnboardingScaffold } from '../../scaffold/OnboardingScaffold';
import { useOpenTransfer } from '../../transfers/useOpenTransfer';
import { BeforeYouStart } from '../before/BeforeYouStart';
import { AppForwarding } from '../codes/AppForwarding';
import { codesIntro } from '../codes/codeWording';
import { TurnItOn } from '../codes/TurnItOn';
import { wayOn } from '../codes/wayOn';
import { carrierWords } from '../formats';
import type { ForwardParams } from '../forwardingPages';
import { platform } from '../kit';
import { finishedSetup, type ForwardStage } from '../progress/setupProgress';
import { TestStage } from '../test-calls/TestStage';
import { WhatForwards } from '../what/WhatForwards';
import { phoneOf, type ForwardAccount } from './forwardAccount';
import { stageTitles } from './stageWording';
import { useForwardSetup, type ForwardSetup } from './useForwardSetup';

export type ForwardSetupScreenProps = ForwardParams & {
  /** Where the owner left off, when none is given. */
  stage?: ForwardStage;
  onNext(stage: ForwardStage, lineId: string, account: ForwardAccount, from: ForwardStage): void;
  onDone(): void;
  /** Drawn beside the page while there is no line, or no code that could forward to one. */
  noWayOn?: ReactNode;
};

/** One stage of forwarding a cell number to a line. Its host gives each stage a page. */
export function ForwardSetupScreen({
  stage,
  onNext,
  onDone,
  noWayOn,
  ...params
}: ForwardSetupScreenProps) {
  const setup = useForwardSetup(params);
  return (
    <>
      {(!setup.line || setup.carrier.appOnly || wayOn(setup).obstacle) && noWayOn}
      <StagePage setup={setup} stage={stage} onNext={onNext} onDone={onDone} />
    </>
  );
}

type StagePageProps = Pick<ForwardSetupScreenProps, 'stage' | 'onNext' | 'onDone'> & {
  setup: ForwardSetup;
};

function StagePage({ setup, stage, onNext, onDone }: StagePageProps) {
  const { number, line, carrier, progress } = setup;
  const { shown, toChoices } = useShownStage(stage, setup);
  const moved = useVizezState((vizez) => isOwnLine(phoneOf(vizez, setup.account).lines, number));
  // A save that ends after the owner has left must not open or close pages.
  const inFront = useInFront();
  const openTransfer = useOpenTransfer();
  const move = canMoveNumber(number) ? () => openTransfer(null) : undefined;

  function next(to: ForwardStage) {
    if (!line || !inFront()) return;
    setup.setStage(to);
    onNext(to, line.id, setup.account, shown);
  }

  function done() {
    if (!inFront()) return;
    setup.patch(finishedSetup);
    onDone();
  }

  if (moved) {
    return (
      <OnboardingScaffold
        compactHeading
        title={`${formatVizezNumber(number)} is on Zandle`}
        subtitle="Its calls come here without forwarding."
        primary={{ label: 'Done', onPress: done }}
      />
    );
  }
  if (carrier.appOnly) return <AppForwarding setup={setup} onDone={done} onMove={move} />;
  const page = {
    compactHeading: true,
    title: stageTitles[shown],
    secondary: toChoices && { label: 'Change what forwards', onPress: toChoices },
  };
  const { way = 'codes', obstacle } = wayOn(setup);
  // Nothing would have turned on what the test calls look for.
  const noWay = obstacle !== undefined;
  switch (shown) {
    case 'what':
      return (
        <OnboardingScaffold
          {...page}
          subtitle={carrier.name && `${formatVizezNumber(number)} · ${carrier.name}`}
          accessory={<StatusText notice={setup.saving.notice} />}
          primary={{
            label: 'Continue',
            loading: setup.saving.busy,
            disabled: !line || !setup.connected || noWay,
            onPress: async () => (await setup.saveWhat()) && next('before'),
          }}
        >
          <WhatForwards setup={setup} />
        </OnboardingScaffold>
      );
    case 'before':
      return (
        <OnboardingScaffold {...page} primary={{ label: 'Continue', onPress: () => next('codes') }}>
          <BeforeYouStart setup={setup} />
        </OnboardingScaffold>
      );
    case 'codes':
      return (
        <OnboardingScaffold
          {...page}
          subtitle={
            way === 'codes' && !noWay
              ? codesIntro({
                  platform,
                  scope: progress.scope,
                  cell: number,
                  carrier: carrierWords(carrier.name),
                })
              : undefined
          }
          primary={{ label: 'Continue', disabled: noWay, onPress: () => next('test') }}
        >
          <TurnItOn setup={setup} onMove={move} />
        </OnboardingScaffold>
      );
    case 'test':
      return <TestStage setup={setup} page={page} onDone={done} onMove={move} />;
  }
}

/** The stored stage moves on with the pages above, but back must find this page as it was left. */
function useShownStage(given: ForwardStage | undefined, setup: ForwardSetup) {
  const { progress, progressRead, setStage } = setup;
  const [resumed, setResumed] = useState<ForwardStage>();
  if (progressRead && !resumed) setResumed(progress.stage);
  const shown = given ?? resumed ?? progress.stage;
  return {
    shown,
    /** No page with the choices lies beneath one on which the owner goes on. */
    toChoices:
      given || shown === 'what'
        ? undefined
        : () => {
            setResumed('what');
            setStage('what');
          },
  };
}
