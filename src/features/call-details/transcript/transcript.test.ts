/*
 * Checks the plain functions behind the transcript, without rendering anything: how turns are
 * named and paged, what is said of a transcript or its absence, and how a draft of names becomes a
 * request. The cases are mostly tables, with small builders that fill in what a case doesn't care
 * about.
 */
import type { SyncedCall, TranscriptSegmentSchema as Segment } from '@/domain';
import { noon, record } from '@/presentation/records.fixture';
import { firstDraft, regenerationRequest, regenerationSpeakers } from './regenerationDraft';
import { firstPageLength } from './transcriptPages';
import { transcriptTurns } from './transcriptTurns';
import {
  missingTranscript,
  transcriptNotes,
  transcriptTitle,
  transcriptTranslationAvailable,
} from './transcriptWording';

/**
 * The id is the same for each segment unless a case sets it, so turns can't be told apart by id in
 * these tests.
 */
const segment = (fields: Partial<Segment>): Segment => ({
  id: 's',
  speaker: 'remote',
  text: 'Hi',
  ...fields,
});

/**
 * A call with revision 1, the lowest that counts as made again.
 */
const revised = (fields = {}) => ({
  transcriptRevision: { revision: 1, ...fields } as SyncedCall['transcriptRevision'],
});

describe('turns', () => {
  // "Elena" steps in only for a remote speaker without a label, or with just "Other person" where
  // labels aren't kept. A display name goes before her, and a number used as a label is spaced out
  // for reading.
  test.each<[Partial<Segment>, boolean, string]>([
    [{}, false, 'Elena'],
    [{ participantLabels: ['Other person'] }, false, 'Elena'],
    [{ participantLabels: ['Other person'] }, true, 'Other person'],
    [{ participantLabels: ['+442079460312'] }, false, '+44 20 7946 0312'],
    [{ speakerDisplayName: 'Dr. Ito' }, false, 'Dr. Ito'],
    [{ speaker: 'unknown' }, false, 'Speaker'],
    [{ speaker: 'owner' }, false, 'Owner'],
  ])('%j, with labels kept: %s, is %s', (fields, preserveRemoteParticipantLabels, label) => {
    const source = { text: '', segments: [segment(fields)], defaultRemoteLabel: 'Elena' };
    expect(transcriptTurns({ ...source, preserveRemoteParticipantLabels })).toMatchObject([
      { label },
    ]);
  });

  // The segment is rendered both with its display name and without, so the text may say "Dr. Ito"
  // or "Other person" and still be recognised. What stands before that becomes the earlier turn.
  // "Something else" holds neither, so it is left out.
  test.each([
    ['Old words\nDr. Ito: Hi', ['Old words', 'Hi']],
    ['Old words\nOther person: Hi', ['Old words', 'Hi']],
    ['Dr. Ito: Hi', ['Hi']],
    ['Something else', ['Hi']],
  ])('only text from before the segments makes an earlier turn: %j', (text, texts) => {
    const turns = transcriptTurns({ text, segments: [segment({ speakerDisplayName: 'Dr. Ito' })] });
    expect(turns.map((turn) => turn.text)).toEqual(texts);
  });

  // The limits are 30 turns and 4000 characters. Two turns of 2000 make exactly 4000, which still
  // fits, and the third goes over. A first turn of 4001 is over by itself, but one must show.
  test.each([
    [31, 10, 30],
    [5, 10, 5],
    [5, 2000, 2],
    [5, 4001, 1],
  ])('of %d turns of %d characters, %d show at first', (count, length, shown) => {
    const turns = Array.from({ length: count }, () => ({ text: 'x'.repeat(length) }));
    expect(firstPageLength(turns)).toBe(shown);
  });
});

describe('wording', () => {
  // Without a revision there are only live captions, a draft while the final transcript is
  // processing or has failed. With one, the title stays "Transcript" and the note speaks of the
  // update. An error of the call's own replaces the stock sentence. In the last row, finished
  // processing outweighs captions that failed.
  test.each<[Partial<SyncedCall>, string, RegExp, boolean]>([
    [{ postCallStatus: 'processing' }, 'Live captions (draft)', /^A final English/, false],
    [{ postCallStatus: 'processing', ...revised() }, 'Transcript', /remains visible/, false],
    [{ postCallStatus: 'failed' }, 'Live captions (draft)', /live captions are shown/, true],
    [{ postCallStatus: 'failed', ...revised() }, 'Transcript', /^The update failed/, true],
    [
      { postCallStatus: 'failed', postCallError: 'No audio.' },
      'Live captions (draft)',
      /^No audio/,
      true,
    ],
    [{ transcriptionStatus: 'failed' }, 'Live captions', /were interrupted/, true],
    [
      { transcriptionStatus: 'failed', postCallStatus: 'complete', transcriptTiming: 'untimed' },
      'Transcript',
      /^Turn timing/,
      false,
    ],
  ])('%j is titled %s', (fields, title, note, alert) => {
    expect(transcriptTitle(record(fields))).toBe(title);
    expect(transcriptNotes(record(fields))).toEqual([{ text: expect.stringMatching(note), alert }]);
  });

  // `making` is true for a failure as well as for work under way, which has `TranscriptSection`
  // show its heading in both cases.
  test.each<[Partial<SyncedCall>, string, boolean]>([
    [
      { postCallStatus: 'processing' },
      'Creating an English transcript from the full recording.',
      true,
    ],
    [{ postCallStatus: 'failed' }, "The transcript couldn't be made.", true],
    [{ capture: true }, 'No transcript was saved.', false],
    [{ capture: true, transcriptExpiresAt: noon }, 'Transcript expired', false],
    [{ capture: false }, 'Transcript saving was off for this call.', false],
  ])('%j has no transcript: %s', (fields, text, making) => {
    expect(missingTranscript(record(fields))).toMatchObject({ text, making });
  });

  // Case, spaces and region don't matter, but the language code has to match as a whole: "enm"
  // begins with "en" and is still offered. So is a call whose language is unknown.
  test('only English is not offered for translation', () => {
    const offered = ['en-US', ' EN ', 'eng', 'en_GB', 'es-MX', 'enm', undefined].filter(
      (detectedLanguage) => transcriptTranslationAvailable(record(revised({ detectedLanguage }))),
    );
    expect(offered).toEqual(['es-MX', 'enm', undefined]);
  });
});

describe('regeneration', () => {
  // Voice "a" speaks twice, the second time without a display name, so "First guess" gives way to
  // the contact's name while "a" keeps its first place. The assistant's segment has no `speakerId`
  // and makes no speaker.
  const call = record({
    ownerDisplayName: ' Maya Lindqvist',
    transcriptSegments: [
      segment({ speakerId: 'a', speakerDisplayName: 'First guess' }),
      segment({ speakerId: 'b', speaker: 'owner' }),
      segment({ speaker: 'assistant' }),
      segment({ speakerId: 'a' }),
    ],
    ...revised({
      context: 'Prints',
      speakerLabels: [{ speakerId: 'b', names: ['Maya', 'Jonas'] }],
    }),
  });
  const speakers = regenerationSpeakers(call, 'Elena');

  // Voice "b" is titled "Maya", the owner's first name, but its two saved names are what the draft
  // starts with.
  test('each voice starts with its saved names, else with its latest title', () => {
    expect(speakers.map(({ title }) => title)).toEqual(['Elena', 'Maya']);
    expect(regenerationRequest(firstDraft(call, speakers), speakers)).toEqual({
      context: 'Prints',
      speakerLabels: [
        { speakerId: 'a', names: ['Elena'] },
        { speakerId: 'b', names: ['Maya', 'Jonas'] },
      ],
    });
  });

  // Lines are trimmed and blank ones dropped, also the one that splitting "\r\n" leaves behind.
  // Five names, none at all, or one of 81 characters give no request, rather than a shortened one.
  test.each([
    [' A \n\n B\r\nC\nD\n', ['A', 'B', 'C', 'D']],
    ['A\nB\nC\nD\nE', undefined],
    [' \n', undefined],
    ['x'.repeat(81), undefined],
  ])('the names %j are sent as %j', (text, names) => {
    // The blank context must be left out altogether: `toStrictEqual` would fail on a `context` key
    // that is there but undefined.
    const draft = { names: new Map([['a', text]]), context: '  ' };
    expect(regenerationRequest(draft, speakers.slice(0, 1))).toStrictEqual(
      names && { speakerLabels: [{ speakerId: 'a', names }] },
    );
  });
});
