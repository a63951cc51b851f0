/*
 * Shows the current system alert as a modal HTML dialog and passes the user's choice back. Each
 * change of the watched alert removes the old element and builds a new one if there is an alert.
 * Buttons, a click beside the alert and Escape all end in the same answer function, which changes
 * the watched value and so takes the dialog away.
 */
import type { SystemAlert } from '../alert';
import { countsAsPress, fingerDown } from '../secondTap';
import type { Dialogs } from './dialogs';
import { simulatedDisplay } from './display';

const looks = `
  .system-alert { width: min(100vw - 48px, 400px); padding: 0; border: 0; border-radius: 28px;
    background: light-dark(#e7e8ee, #282a2f); color: light-dark(#191c20, #e2e2e9);
    font-family: Roboto, system-ui, sans-serif; }
  .system-alert::backdrop { background: #00000052; }
  .system-alert > div { padding: 24px 24px 16px; outline: 0; overflow-wrap: anywhere; }
  .system-alert h2 { margin: 0; font-size: 1.5em; line-height: 1.33; font-weight: 400; }
  .system-alert p { margin: 16px 0 0; font-size: 0.875em; line-height: 1.43; white-space: pre-line;
    color: light-dark(#43474e, #c4c6cf); }
  .system-alert p + div, .system-alert h2 + div { display: flex; flex-wrap: wrap;
    justify-content: flex-end; gap: 0 8px; margin: 20px -8px 0 0; }
  .system-alert button { min-width: 48px; min-height: 48px; padding: 0 12px; border: 0;
    border-radius: 24px; background: none; color: light-dark(#3d5f90, #a6c8ff); cursor: pointer;
    font: inherit; font-size: 0.875em; font-weight: 500; }
  .system-alert button:hover { background: color-mix(in srgb, currentColor 8%, transparent); }
`;

/** Draws the system's alerts over the page, in the system's looks rather than the app's. */
export function drawDialogs({ dialog, answerDialog }: Dialogs): void {
  document.head.append(element('style', { textContent: looks }));
  let shown: HTMLDialogElement | undefined;
  dialog.subscribe((alert) => {
    // Runs for every change, also from one alert straight to the next, so two never stand on the
    // page together.
    shown?.close();
    shown?.remove();
    shown = alert ? document.body.appendChild(dialogOf(alert, answerDialog)) : undefined;
    shown?.showModal();
  });
}

/**
 * A button reports only its text. If two share a text, the first of them is the one that gets
 * pressed.
 */
function dialogOf({ title, message, buttons }: SystemAlert, answer: Dialogs['answerDialog']) {
  // This box takes the focus when the dialog opens. Otherwise the first button would have it, and
  // an Enter still on its way could press it.
  const content = element(
    'div',
    { tabIndex: -1, autofocus: true },
    element('h2', { textContent: title }),
    ...(message ? [element('p', { id: 'system-alert-message', textContent: message })] : []),
    element(
      'div',
      {},
      ...buttons.map(({ text }) =>
        element('button', { textContent: text, onclick: () => answer(text) }),
      ),
    ),
  );
  const dialog = element(
    'dialog',
    { className: 'system-alert', role: 'alertdialog', ariaLabel: title },
    content,
  );
  if (message) dialog.setAttribute('aria-describedby', 'system-alert-message');
  const { scheme, fontScale } = simulatedDisplay.get();
  // The sizes in the style sheet are in em and grow with this one: a font scale of 1.5 gives 24px,
  // and a heading of 36px. Both settings are read once, so an open alert keeps them.
  Object.assign(dialog.style, { colorScheme: scheme, fontSize: `${16 * fontScale}px` });

  // Hands the press on in the shape of a React Native touch event, so that `countsAsPress` can
  // judge the click that follows.
  dialog.onpointerdown = ({ timeStamp: timestamp, pageX, pageY }) =>
    fingerDown({ nativeEvent: { timestamp, pageX, pageY } });
  // The second tap of the double tap that opened it answers nothing. A keyboard's click has no taps.
  const ignoreSecondTap = (event: MouseEvent) => {
    if (event.detail > 0 && !countsAsPress()) event.stopImmediatePropagation();
  };
  // Capturing lets this run before the buttons' own handlers and before the dialog's `onclick`;
  // stopped here, the click reaches neither.
  dialog.addEventListener('click', ignoreSecondTap, { capture: true });
  dialog.onclick = (event) => {
    // The content fills the dialog, which has no padding or border, so only a click on the
    // backdrop has the dialog itself as its target. Without a text the answer is the cancel
    // button, if there is one.
    if (event.target === dialog) answer();
  };
  // The app's modals close when Escape comes up again, which one beneath the alert mustn't hear.
  dialog.onkeydown = (event) => {
    // Keeps the browser from closing the dialog by itself, which would leave the watched alert
    // set.
    if (event.key === 'Escape') event.preventDefault();
  };
  dialog.onkeyup = (event) => {
    event.stopPropagation();
    if (event.key === 'Escape') answer();
  };
  return dialog;
}

/**
 * Properties are assigned, not set as attributes, so handlers and `textContent` work, and a text
 * is never read as HTML.
 */
function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
  ...children: Node[]
) {
  const made = Object.assign(document.createElement(tag), properties);
  made.append(...children);
  return made;
}
