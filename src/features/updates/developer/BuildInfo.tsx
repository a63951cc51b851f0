/*
 * Lists the identifiers of the running build and its telemetry session as rows that copy their
 * value when pressed. Runtime and update ID are read on each render, the version and build number
 * arrive later from a promise, and the telemetry IDs are a snapshot that stays until the refresh
 * button takes a new one.
 */
import { useEffect, useState } from 'react';
import { appVariant } from '@/platform/appIdentity';
import { buildSettings } from '@/platform/buildSettings';
import { overTheAir } from '@/platform/overTheAir';
import { Pressable } from '@/platform/pressable';
import { telemetryContext } from '@/telemetry';
import { Button, copyText, T, useTokens } from '@/ui';
import { type DeveloperAccess, developerAccess } from './developerAccess';

export function BuildInfo() {
  // Passed uncalled, so that React uses it only for the initial state.
  const [telemetry, setTelemetry] = useState(telemetryContext);
  const { runtimeVersion, updateId } = overTheAir.running();
  return (
    <>
      <BuildValue />
      <CopyValue label="Source commit" value={buildSettings.sourceCommit} />
      <CopyValue label="Runtime" value={runtimeVersion} />
      <CopyValue label="Update ID" value={updateId} />
      <CopyValue label="PostHog session ID" value={telemetry?.sessionId} />
      <CopyValue label="PostHog distinct ID" value={telemetry?.distinctId} />
      <Button
        fill
        secondary
        label="Refresh diagnostic IDs"
        onPress={() => setTelemetry(telemetryContext())}
      />
    </>
  );
}

function BuildValue() {
  // Until access is known, the row reads `unknown (?)` followed by the variant.
  const [access, setAccess] = useState<DeveloperAccess>();
  // `void` makes the effect return undefined; React would take a returned promise for a cleanup
  // function.
  useEffect(() => void developerAccess().then(setAccess), []);
  return (
    <CopyValue
      label="Build"
      value={`${access?.version ?? 'unknown'} (${access?.build ?? '?'}) · ${appVariant}`}
    />
  );
}

/**
 * A missing or empty value shows as Unavailable and disables the row, so that word is never copied
 * as if it were an ID.
 */
function CopyValue({ label, value }: { label: string; value?: string | null }) {
  const { touchTarget } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label={`Copy ${label}`}
      disabled={!value}
      onPress={() => value && void copyText(value, { confirmation: `${label} copied` })}
      style={{ minHeight: touchTarget, justifyContent: 'center' }}
    >
      <T variant="labelMedium" color="labelSecondary">
        {label}
      </T>
      <T variant="bodyMedium" selectable>
        {value || 'Unavailable'}
      </T>
    </Pressable>
  );
}
