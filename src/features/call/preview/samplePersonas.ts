/*
 * Holds the people a sample call can be with, and the helpers that write their transcripts and
 * intakes in short form. A persona is made from the current time and returns the call fields it
 * sets, along with what is known of the caller. A stage in the sample calls may spread those
 * fields over its own, so a field left out here falls back to the stage and then to the plain
 * sample.
 */
import { type CallerIntake, dayMs, type IntakeField, type TranscriptSegmentSchema } from '@/domain';
import type { ActiveCall } from '@/native';
import type { CallerBackground } from '../model/callerBackground';
import type { PersonaName } from './previewState';

export type Persona = {
  /**
   * Only what differs from the plain sample. A createdAt given here replaces the stage's own.
   */
  call: Partial<ActiveCall>;
  /** Why the assistant asks for the owner. */
  reason: string;
  /**
   * Passed to the view as the caller, apart from the call itself.
   */
  records: CallerBackground;
  contactDetail?: string;
  /**
   * Its name goes into the line of the view; a persona without one passes undefined.
   */
  account?: { id: string; name: string };
};

/**
 * The optional third entry becomes the turn's participant label.
 */
export type Said = [speaker: TranscriptSegmentSchema['speaker'], text: string, label?: string];

/** A turn every nine seconds, each six long. */
export function sampleTurns(said: readonly Said[], lastIsOpen = false): TranscriptSegmentSchema[] {
  // The third turn has place 2, so it starts at 18,000 ms and ends at 24,000. An open last turn
  // has no endedAtMs at all, rather than an undefined one.
  return said.map(([speaker, text, label], place) => ({
    id: `qa-turn-${place}`,
    speaker,
    text,
    startedAtMs: place * 9000,
    ...(!(lastIsOpen && place === said.length - 1) && { endedAtMs: place * 9000 + 6000 }),
    ...(label && { participantLabels: [label] }),
  }));
}

export function sampleIntake(said: Partial<Record<IntakeField, string>>): CallerIntake {
  // Wraps each text as { value }. Fields that weren't given stay absent from the intake.
  const fields = Object.entries(said).map(([field, value]) => [field, { value }]);
  return {
    source: 'caller',
    status: 'collecting',
    fields: Object.fromEntries(fields),
    updatedAt: 0,
  };
}

/**
 * Functions of the time, not fixed objects, so ages are counted from the moment a preview is
 * built. The Record type makes a persona name without an entry a type error.
 */
export const samplePersonas: Record<PersonaName, (now: number) => Persona> = {
  // Sets neither name nor start: the name is the plain sample's and the age is the stage's. It has
  // no intake either, so the joined stage supplies one.
  default: (now) => ({
    call: {
      transcriptSegments: sampleTurns([
        ['remote', 'Hi, it’s Nora. I’m calling about the proofs for the spring catalogue.'],
        ['assistant', 'Hello Nora. Is there something that has to be decided today?'],
        ['remote', 'The printer needs a yes on the cover by four, or we lose the slot.'],
        ['assistant', 'Understood. One moment, I’ll see if I can put you through.'],
      ]),
    },
    reason: 'Nora needs a yes on the cover before four.',
    records: {
      shownAccount: true,
      earlierCalls: 6,
      ringsToday: 2,
      note: { text: 'The proofs are in, call me about the cover', at: now - 2 * dayMs },
    },
    contactDetail: 'Halden Press',
  }),

  // Has its own name, start and intake, and so keeps all three through the request, listening and
  // joined stages.
  known: (now) => ({
    call: {
      name: 'Marcus Oyelaran',
      destination: '+14155550162',
      createdAt: now - 48_000,
      intake: sampleIntake({
        details: 'The tiles arrived in the wrong shade of green',
        requested_action: 'choose between keeping them and a week’s delay',
      }),
      transcriptSegments: sampleTurns([
        ['assistant', 'Hello Marcus. How can I help?'],
        ['remote', 'The tiles are here, but it’s the wrong green. My crew is waiting.'],
        ['assistant', 'Can they start on something else in the meantime?'],
        ['remote', 'For an hour, maybe. I need to know whether we keep them.'],
      ]),
    },
    reason: 'Marcus asks whether to keep the tiles.',
    records: { shownAccount: true, groups: ['Clients'], handled: true, earlierCalls: 12 },
    contactDetail: 'Oyelaran Builders',
  }),

  // The empty name is kept through the request stage and marks a caller without a name. What the
  // caller said is in the intake instead, and the joined stage keeps it.
  unknown: (now) => ({
    call: {
      name: '',
      destination: '+16175550139',
      createdAt: now - 64_000,
      stirShaken: { attestation: 'A', validated: true },
      intake: sampleIntake({
        caller_name: 'Iris Tan',
        organization: 'Bayside Couriers',
        details: 'A parcel needs a signature at the side door',
        deadline: 'The driver leaves in ten minutes',
      }),
      transcriptSegments: sampleTurns([
        ['assistant', 'Hello, who is calling, please?'],
        ['remote', 'Iris Tan, Bayside Couriers.'],
        ['assistant', 'Thank you, Iris. What is it about?'],
        ['remote', 'I have a parcel that needs a signature. I can wait ten minutes.'],
        ['assistant', 'I’ll see whether somebody can come down.'],
      ]),
    },
    reason: 'A courier is at the door and needs a signature.',
    records: { shownAccount: true, earlierCalls: 0 },
    account: { id: 'qa-account', name: 'Juniper Studio' },
  }),

  // The one persona with an outgoing call, made by the assistant for the owner. It started 42
  // minutes and 10 seconds ago, and being outgoing it is given no intake when joined. The
  // objective is two lines in one string.
  task: (now) => ({
    call: {
      name: 'Northline Rail',
      destination: '+442079460958',
      direction: 'outgoing',
      mode: 'delegate',
      createdAt: now - 2_530_000,
      objective: 'Move Friday’s ticket to Sunday\nAny train after noon will do.',
      transcriptSegments: sampleTurns([
        ['assistant', 'I’d like to move Friday’s ticket to Sunday afternoon.'],
        ['remote', 'That’s twelve pounds more. I need the card holder for that.', 'Agent'],
        ['assistant', 'Of course. Please hold on while I get them.'],
      ]),
    },
    reason: 'They need the card holder to pay the difference.',
    records: { shownAccount: true, earlierCalls: 2 },
  }),
};
