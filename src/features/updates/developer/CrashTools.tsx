/*
 * Forces a JavaScript or native crash in two steps: one button arms a kind, and the confirmation
 * that appears calls `forceCrash`. This asks for developer access, then for a device without a
 * call, and only then crashes. A refusal comes back as text under the confirmation.
 */
import { useState } from 'react';
import { failureMessage } from '@/domain';
import { Button, T } from '@/ui';
import { noCallOnDevice } from '../callSafety';
import { crashNative, requireDeveloperAccess } from './developerAccess';

type CrashKind = 'JavaScript' | 'native';

async function forceCrash(kind: CrashKind): Promise<void> {
  await requireDeveloperAccess();
  // Also refuses when the voice state can't be read, since `noCallOnDevice` then answers false.
  if (!(await noCallOnDevice()))
    throw new Error('End your current call before forcing a test crash.');
  if (kind === 'native') return crashNative();
  // From a timer, so that nothing of the app catches it.
  setTimeout(() => {
    throw new Error('ZerozoZadir developer JavaScript test crash');
  });
}

export function CrashTools() {
  // Null hides the confirmation. Pressing the other test button while it is open changes the kind
  // it will force.
  const [armed, arm] = useState<CrashKind | null>(null);
  return (
    <>
      <T variant="bodyMedium" color="labelSecondary">
        A test crash interrupts this app. End calls and finish other work first.
      </T>
      <Button fill secondary label="Test JavaScript crash" onPress={() => arm('JavaScript')} />
      <Button fill secondary label="Test native crash" onPress={() => arm('native')} />
      {armed && <CrashConfirmation kind={armed} onCancel={() => arm(null)} />}
    </>
  );
}

function CrashConfirmation({ kind, onCancel }: { kind: CrashKind; onCancel: () => void }) {
  const [problem, setProblem] = useState('');
  // Success becomes an empty string, which clears the problem of an earlier try. For the
  // JavaScript kind it means only that the timer was set.
  const force = () =>
    forceCrash(kind)
      .then(
        () => '',
        (failure) => failureMessage(failure, 'Test crash unavailable.'),
      )
      .then(setProblem);
  return (
    <>
      <T variant="titleSmall">{`Force the ${kind} test crash now?`}</T>
      <Button fill destructive label="Force test crash" onPress={force} />
      <Button fill quiet label="Cancel test crash" onPress={onCancel} />
      {problem ? (
        <T variant="bodyMedium" color="destructive" role="alert">
          {problem}
        </T>
      ) : null}
    </>
  );
}
