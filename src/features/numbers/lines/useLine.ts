/*
 * Gathers one line's facts, its state and its actions into a single object for a page to draw and
 * call. The line is read from the workspace store, either in the account that is shown or in the
 * personal one. Renaming and removing run through `change`, which marks the line busy and reports
 * the outcome by haptics and a snackbar. Removal is the longest path: it asks, notes any
 * forwarding that is left, checks the account again, releases the number and then leaves the page.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { plainError } from '@/domain';
import { confirmDestructive } from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { shareText } from '@/platform/share';
import { forwardingLeft, mayForwardTo } from '@/presentation';
import { copyText, showSnackbar } from '@/ui';
import {
  CHECKING_COMMAND,
  personalOf,
  releaseCommand,
  useCommandState,
  useInFront,
  useSettingSaveScope,
  useVizezActions,
  useVizezShallow,
  useWorkspaceActions,
} from '@/workspace';
import { openForwardOff } from '../forwarding/forwardingPages';
import { noteForwardedTo } from '../forwarding/progress/codesOfNumbers';
import { useForwardingHere } from '../forwarding/progress/useCurrentForwarding';
import {
  forwardsHere,
  lineAbilities,
  lineFacts,
  removeLineWarning,
  renamedLabel,
} from './lineFacts';

/**
 * Taken from the hook's own return value without undefined, for components that are drawn once the
 * line is known to exist.
 */
export type LineView = NonNullable<ReturnType<typeof useLine>>;

/** One line, active or released, with what can be done to it. Another account's line is none. */
export function useLine(id: string, scope: 'shown' | 'personal' = 'shown', accountId?: string) {
  // The selector builds a new object on each run, so it needs the shallow comparison: by identity
  // alone each run would look like a change.
  const { lines, active, released, selected } = useVizezShallow((shown) => {
    const vizez = scope === 'personal' ? personalOf(shown) : shown;
    // When `accountId` is given, the account in view must match as well as the id. After a switch
    // of accounts the line then counts as missing.
    const isMeant = (line: { id: string }) =>
      line.id === id && (accountId === undefined || accountId === vizez.account.id);
    return {
      lines: vizez.lines,
      active: vizez.lines.find(isMeant),
      released: vizez.historicalLines.find(isMeant),
      selected: vizez.selectedLineId === id,
    };
  });
  const { renameLine, releaseNumber } = useVizezActions(scope);
  const { chooseLine } = useWorkspaceActions();
  const shownAccount = useSettingSaveScope();
  const { busy, change } = useLineChange();
  const inFront = useInFront();

  // A release that this component didn't start also counts as busy, since its state is looked up
  // by command and not kept here. Once the line is no longer active there is no number left to
  // name.
  const removal = useCommandState(releaseCommand(id, active?.number ?? ''), scope);
  // Narrowed to the forwarding that leads to this line; the warning, the first button and the note
  // in `remove` all rest on this list.
  const forwarded = mayForwardTo(useForwardingHere(lines)).filter(({ lineId }) => lineId === id);

  const line = active ?? released;
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!line) return undefined;
  const facts = lineFacts(line, active !== undefined);

  return {
    ...facts,
    ...lineAbilities(active),
    selected,
    busy: busy || removal !== undefined,
    removalNews: removal === 'checking' ? CHECKING_COMMAND : undefined,
    canReceiveRedirects: Boolean(active?.voice && active.inbound),
    forwardsHere: forwardsHere(active),

    /** Whether the line has that name now. */
    async rename(typed: string): Promise<boolean> {
      if (!active) return false;
      // When `renamedLabel` gives nothing to save, no request is sent. The answer is then true if
      // the trimmed text is already the name, as with ' Work ' for a line called 'Work', and false
      // otherwise.
      const label = renamedLabel(typed, active.label);
      if (!label) return typed.trim() === active.label;
      return change(() => renameLine(id, label), {
        done: 'Line name saved.',
        failed: "Couldn't save the name. Try again in a moment.",
      });
    },
    async remove(): Promise<void> {
      if (!active) return;
      // Worked out before the question is asked, so that what the person was warned of is also
      // what gets noted after they agree.
      const left = forwardingLeft(forwarded);
      const confirmed = await confirmDestructive({
        title: 'Remove number?',
        detail: [removeLineWarning(active), left?.warning].filter(Boolean).join('\n\n'),
        action: 'Remove',
        first: left && {
          label: 'Turn off forwarding',
          onPress: () => openForwardOff({ number: left.first.number, lineId: id, account: scope }),
        },
      });
      if (!confirmed) return;
      // Awaited before the release, while the line and its number are still at hand. If it
      // rejects, the number isn't released.
      if (left) await noteForwardedTo(active, left.sources);
      // A call that was answered meanwhile may have shown its own account.
      if (scope === 'shown' && !shownAccount.isCurrent()) return;
      const removed = await change(() => releaseNumber(id, active.number), {
        done: 'Number removed.',
        failed: "Couldn't remove this number. Try again in a moment.",
      });
      // Goes back if the release succeeded, this page is still in front and there is a page behind
      // it. Without the second check, somebody who had moved on meanwhile would lose the page they
      // are on.
      if (removed && inFront() && router.canGoBack()) router.back();
    },
    choose() {
      if (!active || selected) return;
      haptics.select();
      chooseLine(id);
    },
    copy: () => void copyText(facts.number, { confirmation: 'Number copied' }),
    // A rejected share is dropped here, since otherwise it would surface as an unhandled
    // rejection.
    share: () => void shareText(facts.number).catch(() => {}),
    openRedirectedNumbers: () => router.push(`/lines/${encodeURIComponent(id)}/redirected-numbers`),
  };
}

/**
 * Runs one piece of work and turns its outcome into a boolean. Failures are shown and not
 * rethrown, so callers must look at the result before they go on.
 */
function useLineChange() {
  const [busy, setBusy] = useState(false);
  async function change(work: () => Promise<void>, words: { done: string; failed: string }) {
    setBusy(true);
    try {
      await work();
      haptics.confirm();
      showSnackbar({ message: words.done });
      return true;
    } catch (failure) {
      haptics.reject();
      showSnackbar({ message: plainError(failure, words.failed) });
      return false;
    } finally {
      // Runs after success and failure alike, so a failed change doesn't leave the line busy.
      setBusy(false);
    }
  }
  return { busy, change };
}
