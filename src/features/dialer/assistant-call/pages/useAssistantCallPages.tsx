/*
 * Runs the flow from the form to the placed call, and gives the host the body, the footer and a
 * way back to render. One piece of state says which page is up and whether it enters with an
 * animation. The start button is the same on both pages, so `start` decides by page and mode what
 * a press does.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { haptics } from '@/platform/haptics';
import { Enter } from '@/ui';
import { useAssistantCallActions } from '../task/assistantCallActions';
import { ComposePage } from './ComposePage';
import { PlanCheck } from './PlanCheck';
import { StartBar } from './StartBar';
import type { Dismiss } from './useDismissThen';

type Shown = { page: 'compose' | 'check'; animate: boolean };

const firstPage: Shown = { page: 'compose', animate: false };

type PagesHost = { dismiss: Dismiss; onBack?: () => void };

/** The two pages of an assistant call, for whichever sheet shows them. */
export function useAssistantCallPages({ dismiss, onBack }: PagesHost) {
  const actions = useAssistantCallActions();
  const [{ page, animate }, show] = useState(firstPage);
  const toCompose = () => show({ page: 'compose', animate: true });
  // From the check, Back leads to the form. From the form it is the host's own, which may be
  // undefined.
  const back = page === 'check' ? toCompose : onBack;

  // A mode with a brief goes from form to check to call, and one without is placed straight from
  // the form. Should the mode no longer need a brief while the check is up, the form returns. A
  // call not placed leaves the page as it is. If the owner has moved on meanwhile, just the notice
  // is set. Otherwise `finish` waits for the sheet to be gone, because it navigates.
  async function start() {
    const briefed = actions.needsBrief();
    if (page === 'check' && !briefed) return toCompose();
    Keyboard.dismiss();
    haptics.select();
    if (page === 'compose' && briefed) return show({ page: 'check', animate: true });
    const outcome = await actions.place();
    if (!outcome) return haptics.reject();
    haptics.confirm();
    if (outcome.left) return actions.tell(outcome);
    dismiss(() => actions.finish(outcome));
  }

  const Page = page === 'check' ? PlanCheck : ComposePage;
  return {
    actions,
    page,
    back,
    reset: () => show(firstPage),
    body: (
      <Enter key={page} animate={animate}>
        <Page actions={actions} onBack={back} onClose={() => dismiss()} />
      </Enter>
    ),
    footer: <StartBar onStart={start} />,
  };
}
