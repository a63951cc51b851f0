/*
 * Measures how much of a contact directory is built again when one call or one contact changes.
 * `openDirectory` runs records through summaries into a store and keeps all three, so its later
 * changes can reuse what the first publication built. Two measures time such changes against
 * opening a new directory, and the figures count rebuilt objects by identity. The import of
 * `plainNode` has to stay first, since it redirects `require` for the modules loaded after it.
 */
import './plainNode';
import { fallbackSections, type RowCache } from '@/features/contacts/list/fallbackSections';
import {
  call,
  contact,
  daysBefore,
  publication,
  summaryInputs,
} from '@/workspace/directory/directory.fixture';
import { createContactDirectoryDerivations } from '@/workspace/directory/rows/directoryDerivations';
import { createWorkspacePresentation } from '@/workspace/directory/store/workspacePresentation';
import { createContactSummaries } from '@/workspace/directory/summaries/contactSummaries';
import type { Figure, Measure } from './measure';

// 10,000 contacts, and 5,000 calls with 2,000 of them.
const contacts = Array.from({ length: 10_000 }, (_, place) => contact(place));
/**
 * 7 shares no factor with 2,000, so the calls reach each of the 2,000 contacts two or three times.
 * Two calls share a day, from 1 day back to 2,500.
 */
const calls = Array.from({ length: 5000 }, (_, index) =>
  call(`call-${index}`, (index * 7) % 2000, { createdAt: daysBefore(1 + (index >> 1)) }),
);

/** From the phone's records to the rows that a list is handed. */
function openDirectory() {
  const summarize = createContactSummaries();
  const store = createWorkspacePresentation();
  const offered = publication({ directoryDerivations: createContactDirectoryDerivations() });
  let inputs = summaryInputs({ contacts, calls });
  let changes = 0;

  // Changes add up: `inputs` keeps them for the next publication, and whatever isn't named in
  // `changed` stays the same object.
  function publish(changed: Partial<typeof inputs> = {}) {
    inputs = { ...inputs, ...changed };
    const summaries = summarize(inputs);
    store.accept({ ...offered, contacts: inputs.contacts, summaries });
    return { summaries, rows: store.directory.getSnapshot().rows };
  }
  return {
    first: publish(),
    changeCall() {
      changes += 1;
      const changed = { ...calls[changes]!, createdAt: daysBefore(0) };
      // `with` copies the list but keeps the other calls' identity, on which reuse depends.
      return publish({ calls: inputs.calls.with(changes, changed) });
    },
    renameContact() {
      changes += 1;
      const renamed = contact(changes, { name: `Renamed ${changes}` });
      return publish({ contacts: inputs.contacts.with(changes, renamed) });
    },
  };
}

/**
 * Kept open over all rounds, so a run pays for one change and not for the first publication.
 */
const open = openDirectory();

export const measures: Measure[] = [
  {
    name: 'one changed call among 10,000 contacts, against building the directory',
    run: open.changeCall,
    baseline: openDirectory,
    atMost: 0.2,
  },
  {
    name: 'one renamed contact among 10,000, against building the directory',
    run: open.renameContact,
    baseline: openDirectory,
    atMost: 0.7,
  },
];

function rebuiltByOneCall() {
  const { first, changeCall } = openDirectory();
  const { summaries, rows } = changeCall();
  const cache: RowCache = new WeakMap();
  const [before, after] = [first.rows, rows].map((shown) => {
    const byId = new Map(shown.map((row) => [row.id, row]));
    return fallbackSections(contacts, byId, [], 'all', cache).flatMap(({ data }) => data);
  });
  // Rows are compared place by place, so one that only moved would count as well.
  return {
    'rows of the list': after!.filter((row, place) => row !== before![place]).length,
    summaries: [...summaries].filter(([id, summary]) => summary !== first.summaries.get(id)).length,
    rows: rows.filter((row, place) => row !== first.rows[place]).length,
  };
}

export const figures: Figure[] = (['summaries', 'rows', 'rows of the list'] as const).map(
  (unit) => ({
    name: 'rebuilt by one changed call',
    unit,
    take: async () => rebuiltByOneCall()[unit],
    atMost: 1,
  }),
);
