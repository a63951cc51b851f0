import { addressBook } from '@/domain/contacts/identity/people/addressBook.fixture';
import { deriveContactIdentity } from '@/domain/contacts/identity/people/deriveContactIdentity';
import type { ContactIdentityState } from '@/domain/contacts/identity/records/identityState';
import type { Measure } from './measure';

const few = addressBook(5_000);
const many = addressBook(10_000);
const colleagues = addressBook(300, 300);

/** As read from storage: with nothing known of it. */
function people(state: ContactIdentityState) {
  const { sources, anchors } = state;
  const lists = { sourceAliases: [], assertions: [], separations: [], selfDecisions: [] };
  return deriveContactIdentity(
    { ...state, sources: [...sources], anchors: [...anchors], ...lists },
    true,
  );
}

/** The least that listing all pairs takes: every pair stands among the candidates and the questions. */
function writePairs({ sources }: ContactIdentityState) {
  const candidates = [];
  const review = [];
  for (const [index, left] of sources.entries()) {
    for (let other = index + 1; other < sources.length; other += 1) {
      const right = sources[other]!;
      const pair = {
        leftId: left.id,
        rightId: right.id,
        leftRevision: left.revision,
        rightRevision: right.revision,
        evidence: ['vizez'],
        tier: 'weak',
      };
      candidates.push(pair);
      review.push(pair);
    }
  }
  return { candidates, review };
}

const known = deriveContactIdentity(many, true).state;
let changes = 0;

function renameOne() {
  changes += 1;
  const place = (changes * 37) % known.sources.length;
  const renamed = known.sources[place]!;
  const data = { ...renamed.data, displayName: `Renamed ${changes}` };
  const sources = known.sources.with(place, { ...renamed, revision: 2, data });
  return deriveContactIdentity({ ...known, revision: 2, sources }, true);
}

function repeat(times: number, work: () => unknown) {
  for (let time = 0; time < times; time += 1) work();
}

export const measures: Measure[] = [
  {
    // Twice as often on the smaller side, so that both leave the same to clean up: at most 2.5 times
    // as long for twice the contacts.
    name: 'people of 10,000 contacts beside those of 5,000 twice',
    run: () => repeat(4, () => people(many)),
    baseline: () => repeat(8, () => people(few)),
    atMost: 2.5 / 2,
  },
  {
    name: 'people of 300 contacts who share an office number beside writing their pairs',
    run: () => repeat(8, () => people(colleagues)),
    baseline: () => repeat(8, () => writePairs(colleagues)),
    atMost: 3,
  },
  {
    name: 'one renamed contact among 10,000 beside all of them',
    run: renameOne,
    baseline: () => people(many),
    atMost: 0.1,
  },
];
