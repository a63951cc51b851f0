/*
 * Gathers what remains to be done after a call and switches between reading and editing the note.
 * The stored follow-up comes from the vizez state, while the caller's request is derived from the
 * call's intake at each render. Only `editing` is held here: it replaces the row and the Edit or
 * Add button with the draft form, whose `onClose` brings them back. The caller's request stays
 * visible throughout.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { callerRequestedFollowUp } from '@/domain';
import { callConnected, callHasEnded, type PresentedCall } from '@/presentation';
import { useVizezActions, useVizezShallow } from '@/workspace';
import { Section } from '../kit/Section';
import { TextAction } from '../kit/sheetActions';
import { Note } from '../kit/sheetTexts';
import { CallFollowUpRow } from './CallFollowUpRow';
import { FollowUpDraft } from './FollowUpDraft';
import { RequestedFollowUp } from './RequestedFollowUp';

/** What is left to do after a call: what the caller asked for, and the owner's own note. */
export function FollowUpSection({ call, canCall }: { call: PresentedCall; canCall: boolean }) {
  // The selector builds a new object each time it runs; comparing its three values shallowly
  // avoids a render when none of them has changed.
  const { followUp, country, connected } = useVizezShallow((vizez) => ({
    followUp: vizez.callFollowUps.find(({ callId }) => callId === call.id),
    country: vizez.lines.find(({ id }) => id === call.lineId)?.country,
    connected: vizez.connected,
  }));
  const { saveCallFollowUp } = useVizezActions();
  const [editing, setEditing] = useState(false);
  // A call that never connected has no section unless a follow-up is already stored for it, and a
  // call still going on has none in either case. The hooks stand above this return so that they
  // run at each render.
  if (!callHasEnded(call.status) || !(followUp || callConnected(call))) return null;

  // `country` is undefined when the call's line is no longer among the lines.
  const requested = callerRequestedFollowUp(call.intake, country);
  const verb = followUp ? 'Edit' : 'Add';
  // The row and the draft form save through the same action and are disabled together when the
  // connection is lost.
  const saving = { connected, onSave: saveCallFollowUp };
  return (
    <View role="region" aria-label="Call follow-up">
      <Section
        title="Follow-up"
        action={
          !editing && (
            <TextAction
              label={verb}
              accessibilityLabel={`${verb} follow-up`}
              disabled={!connected}
              onPress={() => setEditing(true)}
            />
          )
        }
      >
        {requested && (
          <RequestedFollowUp
            requested={requested}
            lineId={call.lineId}
            country={country}
            canCall={canCall}
          />
        )}
        {editing && (
          <FollowUpDraft
            {...saving}
            callId={call.id}
            followUp={followUp}
            onClose={() => setEditing(false)}
          />
        )}
        {!editing && followUp && (
          <CallFollowUpRow {...saving} followUp={followUp} divider={false} />
        )}
        {!editing && !followUp && !requested && (
          <Note>Keep the next step from this call here.</Note>
        )}
      </Section>
    </View>
  );
}
