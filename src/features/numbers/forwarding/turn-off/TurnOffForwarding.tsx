/*
 * Shows the page that takes forwarding back for one number. The route turns its text parameters
 * into props, and the page loads the setup, hands it to the tests, and lets offPage turn the
 * carrier's plan into cards. The cards follow the order in which they are used: codes first, then
 * the check, then the codes to fall back on. Dialing goes through the setup, the check through the
 * tests.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { forwardingTurnOff } from '@/domain';
import { ReadableWidth } from '@/features/settings-kit';
import { useRouteTexts } from '@/platform/routeTexts';
import { SheetHeader, T, useTokens } from '@/ui';
import { CodesAwaited } from '../codes/CodesAwaited';
import { leavePages, type ForwardParams } from '../forwardingPages';
import { look, platform } from '../kit';
import { callsSentTo, heardOn } from '../progress/codesInPlace';
import { useForwardSetup } from '../setup/useForwardSetup';
import { useForwardTests } from '../test-calls/useForwardTests';
import { AppSteps, CodeStep, ConfirmStep } from './offStepCards';
import { offIntro, offPage } from './offWording';

/**
 * The key remounts the page for another number or line, so no state of the previous one carries
 * over. An account text other than 'personal' counts as none.
 */
export function ForwardOffRoute() {
  const {
    number = '',
    lineId,
    account,
  } = useRouteTexts<Partial<Record<keyof ForwardParams, string>>>();
  return (
    <TurnOffForwarding
      key={`${lineId}:${number}`}
      number={number}
      lineId={lineId}
      account={account === 'personal' ? account : undefined}
      onClose={() => leavePages(1)}
    />
  );
}

/** The codes that take forwarding back, and a call that checks it. */
export function TurnOffForwarding({ onClose, ...params }: ForwardParams & { onClose: () => void }) {
  const { colors, space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const setup = useForwardSetup(params);
  const tests = useForwardTests(setup);
  const { codesInPlace } = setup;
  // Undefined until the codes in place are known; the wording below then uses the setup's line.
  const sentTo = codesInPlace && callsSentTo(codesInPlace);
  const { id: carrierId, name, verizon, appOnly, voicemail } = setup.carrier;
  // What was chosen may not have been dialed. Where nothing tells, every call may be forwarded.
  const scope = codesInPlace?.everyCall === null ? setup.progress.scope : 'every';
  // Indexes are zero-based and run on across the cards: with two steps these take 0 and 1, the
  // check takes 2 and the fallback 3, shown as 1 to 4.
  const { steps, fallback, appText, confirmIndex } = offPage({
    platform,
    carrier: name,
    carrierId,
    appOnly,
    verizon,
    scope,
    plan: forwardingTurnOff({ carrierId, scope, voicemail }),
    line: sentTo?.number ?? setup.line?.number ?? setup.number,
  });
  const dial = (code: string) => void setup.dial(code, 'off');
  // An unknown carrier gets only the notice that its codes are awaited. A known one shows no cards
  // until codesInPlace has arrived, because the scope and the choice of check depend on it.
  return (
    <View style={{ flex: 1, backgroundColor: colors.groupedBackground }}>
      <ReadableWidth>
        <SheetHeader title="Turn off forwarding" onClose={onClose} />
        <ScrollView
          nestedScrollEnabled
          contentContainerStyle={{
            gap: space.md,
            paddingHorizontal: space.lg,
            paddingBottom: bottom + space.xxl,
          }}
        >
          <T color="labelSecondary" style={{ padding: look.inset }}>
            {offIntro}
          </T>
          {!setup.carrier.known && <CodesAwaited carrier={setup.carrier} />}
          {setup.carrier.known && codesInPlace && (
            <>
              {appText && <AppSteps text={appText} />}
              {steps.map((step, index) => (
                <CodeStep key={step.id} step={step} index={index} verizon={verizon} onDial={dial} />
              ))}
              <ConfirmStep
                setup={setup}
                tests={tests}
                index={confirmIndex}
                unheard={!heardOn(codesInPlace, setup.line?.id)}
              />
              {fallback && (
                <CodeStep
                  step={fallback}
                  index={confirmIndex + 1}
                  verizon={verizon}
                  onDial={dial}
                />
              )}
            </>
          )}
        </ScrollView>
      </ReadableWidth>
    </View>
  );
}
