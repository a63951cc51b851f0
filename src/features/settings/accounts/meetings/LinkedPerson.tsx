/*
 * Lets the user pick whom meeting notes are saved with, or nobody. The chosen target belongs to
 * the parent and comes back through `onChoose`; only the open state and the search text are kept
 * here. People are built from the meetings data, narrowed by the search text, and offered as one
 * radio group headed by the row for no person.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import type { MeetingTarget } from '@/domain';
import { joinPresent } from '@/presentation';
import {
  Glyph,
  GroupedRow,
  GroupedSection,
  OutlinedTextField,
  RadioButton,
  SegmentedRow,
  T,
  useTokens,
} from '@/ui';
import { useCellNumber } from '@/workspace';
import {
  choiceOfTarget,
  type MeetingChoice,
  meetingChoices,
  meetingPeople,
} from './meetingChoices';
import type { Meetings } from './useMeetings';

/**
 * Fills both the closed row when no chosen person is found and the first row of the search, so the
 * two read alike.
 */
const nobody = { name: 'No person', detail: 'Save in Meeting notes only' };

type Choosing = {
  target: MeetingTarget | undefined;
  onChoose: (target: MeetingTarget | undefined) => void;
};

/** Whom the notes are saved with, and the search for somebody else. */
export function LinkedPerson({ meetings, target, onChoose }: Choosing & { meetings: Meetings }) {
  const { colors } = useTokens();
  const { vizez, excludedCellNumbers } = meetings;
  // The user's own cell joins the excluded numbers below, so it isn't offered as a person. It may
  // be undefined, which `meetingPeople` drops.
  const cell = useCellNumber().candidate?.number;
  const [open, setOpen] = useState(false);
  const [query, setQuery] = useState('');
  // Building the people walks all calls, texts and contacts, so it waits until the search is open
  // or a target needs its name.
  const needed = open || target !== undefined;
  const people = useMemo(
    () => (needed ? meetingPeople(vizez, [...(excludedCellNumbers ?? []), cell]) : []),
    [needed, vizez, excludedCellNumbers, cell],
  );
  // Looked up among all the people, not the filtered choices, so the chosen name stays while the
  // search text hides that person's row.
  const chosen = target && choiceOfTarget(people, target);
  const { name, detail } = chosen ?? nobody;
  return (
    <>
      <GroupedSection title="Link a person (optional)">
        <GroupedRow
          first
          last
          title={name}
          detail={detail}
          label="Choose linked person"
          trailing={
            <Glyph
              name={open ? 'arrow_drop_up' : 'arrow_drop_down'}
              color={colors.labelSecondary}
            />
          }
          onPress={() => setOpen(!open)}
        />
      </GroupedSection>
      {open && (
        <PersonSearch
          query={query}
          setQuery={setQuery}
          choices={meetingChoices(people, query)}
          chosenName={chosen?.name}
          target={target}
          onChoose={(next) => {
            // The parent gets the target first, then the search closes. `query` lives in this
            // component rather than in the search, so opening it again shows the same text and
            // results.
            onChoose(next);
            setOpen(false);
          }}
        />
      )}
    </>
  );
}

type PersonSearchProps = Choosing & {
  query: string;
  setQuery: (query: string) => void;
  choices: readonly MeetingChoice[];
  chosenName?: string;
};

/**
 * Holds no state: text, choices and target all come from `LinkedPerson`, and a press on any row
 * reports its target, or undefined for no person.
 */
function PersonSearch({ query, setQuery, choices, chosenName, ...choosing }: PersonSearchProps) {
  const { colors, space } = useTokens();
  // A row is marked only when line and peer both equal the target's. The same peer on another line
  // leaves the row unmarked, and without a target only the row for no person is marked.
  const { target, onChoose } = choosing;
  const note = { marginHorizontal: space.lg, marginVertical: space.sm };
  // One recent choice is enough to pick the heading: without a search text `meetingChoices`
  // returns either recent people alone or contacts alone. With a search text the heading is
  // replaced, as results can mix both.
  const listed = choices.some(({ recent }) => recent) ? 'Recent people' : 'People';
  return (
    <GroupedSection title="Save notes with">
      <T variant="subheadline" color="labelSecondary" style={{ marginHorizontal: space.lg }}>
        {target
          ? `Also saved with ${chosenName ?? 'the selected person'}.`
          : 'Choose a person, or keep these notes in Meeting notes only.'}
      </T>
      <OutlinedTextField
        aria-label="Find a person or conversation"
        placeholder="Search people or numbers"
        autoCorrect={false}
        value={query}
        onChangeText={setQuery}
        style={{ marginVertical: space.sm }}
        trailing={
          <View style={{ paddingHorizontal: space.md }}>
            <Glyph name="search" color={colors.labelSecondary} />
          </View>
        }
      />
      <View role="radiogroup" aria-label="Save notes with" style={{ gap: 2 }}>
        <ChoiceRow
          {...nobody}
          document
          first
          last
          selected={!target}
          onPress={() => onChoose(undefined)}
        />
        <T variant="caption1" color="labelSecondary" style={note}>
          {query.trim() ? 'Search results' : listed}
        </T>
        {choices.map(({ name, detail, target: offered }, index) => (
          <ChoiceRow
            key={offered.peer}
            name={name}
            detail={detail}
            first={index === 0}
            last={index === choices.length - 1}
            selected={offered.lineId === target?.lineId && offered.peer === target.peer}
            onPress={() => onChoose(offered)}
          />
        ))}
        {choices.length === 0 && (
          <T variant="subheadline" color="labelSecondary" style={note}>
            {query
              ? 'No people found. Try a name or phone number.'
              : 'Search your synced contacts, or choose No person.'}
          </T>
        )}
      </View>
    </GroupedSection>
  );
}

type ChoiceRowProps = Pick<MeetingChoice, 'name' | 'detail'> & {
  document?: boolean;
  first: boolean;
  last: boolean;
  selected: boolean;
  onPress: () => void;
};

/**
 * The whole row is the radio, so it carries the role, the checked state and a label joined from
 * name and detail. `row` holds what is left, `first`, `last` and `onPress`, and goes to the
 * segment as it is.
 */
function ChoiceRow({ name, detail, document, selected, ...row }: ChoiceRowProps) {
  const { colors } = useTokens();
  return (
    <SegmentedRow
      {...row}
      role="radio"
      aria-checked={selected}
      aria-label={joinPresent([name, detail])}
    >
      {document && <Glyph name="description" color={colors.labelSecondary} />}
      <View style={{ flex: 1, minWidth: 0 }}>
        <T>{name}</T>
        {detail ? (
          <T variant="bodyMedium" color="labelSecondary">
            {detail}
          </T>
        ) : null}
      </View>
      <RadioButton selected={selected} />
    </SegmentedRow>
  );
}
