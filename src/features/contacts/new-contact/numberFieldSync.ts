import { editBetween, likeliestBase, type NumberEdit } from '@/presentation';

export type FieldText = { text: string; caret: number };

type Options = {
  opening: string;
  edit(change: NumberEdit): FieldText;
  /** How long the field must have been left alone before it is written to. */
  quietMs: number;
  /** Tells whether the field took it. */
  write(wanted: FieldText): Promise<boolean>;
};

const WRITE_RETRY_MS = 50;
const MOST_WRITE_RETRIES = 40;
/** How long a write may take to reach the field, and how many are remembered meanwhile. */
const RECENT_MS = 2000;
const MOST_RECENT = 8;

/**
 * Formats a number field while it is typed in. A keystroke and a write can cross on their way, so
 * each report is read as an edit of the text that the field most likely showed.
 */
export function createNumberFieldSync({ edit, quietMs, write, ...options }: Options) {
  let opening = options.opening || undefined;
  let wanted: FieldText = { text: '', caret: 0 };
  /** The last write that succeeded, or the last report. */
  let shown = '';
  /** What the field may show instead, where the owner typed during the last write. */
  let alternative: string | undefined;
  /** What it showed before the last write. */
  let stale: string | undefined;
  let changed = '';
  let written: { text: string; time: number }[] = [];
  let writing: string | undefined;
  let editedDuringWrite = false;
  let failures = 0;
  let stopped = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function flush(delayMs: number): void {
    clearTimeout(timer);
    if (stopped || writing !== undefined) return;
    if (shown === wanted.text && (alternative ?? shown) === shown) return;
    if (delayMs > 0) timer = setTimeout(flush, delayMs, 0);
    else void writeWanted();
  }

  async function writeWanted(): Promise<void> {
    const { text } = wanted;
    writing = text;
    written = [...written, { text, time: Date.now() }].slice(-MOST_RECENT);
    editedDuringWrite = false;
    const taken = await write(wanted);
    writing = undefined;
    if (!taken) {
      failures += 1;
      if (failures <= MOST_WRITE_RETRIES) flush(WRITE_RETRY_MS);
      return;
    }
    failures = 0;
    const isOpening = text === opening;
    if (isOpening) {
      opening = undefined;
      changed = text;
    }
    alternative = editedDuringWrite ? shown : undefined;
    // Once the opening number is there, nothing is typed into the empty field any more.
    stale = isOpening ? undefined : shown;
    shown = text;
    flush(quietMs);
  }

  /**
   * Long after a write the field shows it, though a phone reports no change for that. A whole number
   * put in its place would else pass for one typed into the field as it was before.
   */
  function forgetOldTexts(): void {
    written = written.filter(({ time }) => Date.now() - time < RECENT_MS);
    if (written.length > 0) return;
    stale = undefined;
    changed = shown;
  }

  /** The texts that a report may have grown from, each once, the likelier ones last. */
  function bases(reported: string): string[] {
    const known = [...written.map(({ text }) => text), writing, stale, alternative, changed, shown];
    const others = known.filter((text): text is string => text !== undefined && text !== reported);
    return others.filter((text, place) => others.lastIndexOf(text) === place);
  }

  function change(text: string, caret?: number): void {
    // The echo of a write is no edit. Read as one, it would be made on the number a second time.
    if (text === shown && alternative === undefined && writing === undefined) {
      changed = text;
      return;
    }
    forgetOldTexts();
    const candidates = bases(text);
    changed = text;
    const likeliest = candidates[likeliestBase(candidates, text)];
    if (likeliest === undefined) return;
    // A selection that is replaced resembles whichever old text is shortest, and deleting only that
    // much would leave digits behind.
    const previous = editBetween(likeliest, text).removed.length > 1 ? shown : likeliest;
    // Before the opening number has reached the field, the owner has typed into an empty one.
    const isMeant = opening === undefined || previous === writing;
    editedDuringWrite = true;
    shown = text;
    alternative = stale = opening = undefined;
    failures = 0;
    wanted = edit({ previous, text, caret, meant: isMeant ? wanted.text : undefined });
    flush(quietMs);
  }

  return {
    change,
    start(): void {
      stopped = false;
      if (opening !== undefined) wanted = { text: opening, caret: opening.length };
      flush(0);
    },
    settle: () => flush(0),
    stop(): void {
      stopped = true;
      clearTimeout(timer);
    },
  };
}
