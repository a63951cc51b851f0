/*
 * Shows filter chips, segmented buttons and toggles, both live and disabled. Controls that share a
 * piece of state move together: a new role picked in the live segmented buttons also moves the
 * disabled copy, so a fixed control can be seen with different values. The last two toggles have
 * constant values instead, one on and one off.
 */
import { useState } from 'react';
import { CaptureToggle, Filters } from '@/ui';
import { column } from '../column';
import { Example, KitPage } from '../KitPage';

/**
 * Value and label are the same text here, so the state below holds the visible label itself.
 */
const callKinds = ['All', 'Missed', 'Voicemail', 'Assistant', 'Needs you'].map((label) => ({
  value: label,
  label,
}));

const roles = [
  { value: 'member', label: 'Member' },
  { value: 'admin', label: 'Admin' },
];

const answers = [
  { value: 'everyone', label: 'Everyone' },
  { value: 'unknown', label: 'Unknown callers' },
  { value: 'nobody', label: 'Nobody' },
];

export default function Choices() {
  // Each starting choice has to equal the `value` of an option, not its label: 'unknown' selects
  // the entry labelled 'Unknown callers', while 'Unknown callers' would match none.
  const [kind, setKind] = useState('Missed');
  const [role, setRole] = useState('member');
  const [answer, setAnswer] = useState('unknown');
  const [records, setRecords] = useState(true);
  const [transcribes, setTranscribes] = useState(false);
  return (
    <KitPage title="Choices">
      <Example title="Filter chips" style={column}>
        <Filters label="Calls" value={kind} onChange={setKind} options={callKinds} />
        <Filters
          label="Calls, fixed"
          value={kind}
          onChange={setKind}
          options={callKinds}
          disabled
        />
      </Example>
      <Example title="Segmented buttons" style={column}>
        <Filters variant="segmented" label="Role" value={role} onChange={setRole} options={roles} />
        <Filters
          variant="segmented"
          label="Answers"
          value={answer}
          onChange={setAnswer}
          options={answers}
        />
        <Filters
          variant="segmented"
          label="Role, fixed"
          value={role}
          onChange={setRole}
          options={roles}
          disabled
        />
      </Example>
      <Example title="Toggles" style={column}>
        <CaptureToggle label="Record the call" value={records} onChange={setRecords} />
        <CaptureToggle label="Write a transcript" value={transcribes} onChange={setTranscribes} />
        <CaptureToggle label="On, and fixed" value onChange={setRecords} disabled />
        <CaptureToggle label="Off, and fixed" value={false} onChange={setRecords} disabled />
      </Example>
    </KitPage>
  );
}
