/*
 * Takes a fresh account from the sign-in to Home and on to a first call, three times over: for a
 * call from a contact, for a screened call with a text reply, and for the same way by keyboard.
 * The first two tests share setUp; the keyboard test goes through the setup by key presses and
 * shares only the stranger's call and text. The sandbox plays the other side, as it rings, moves
 * its clock, delivers texts and hangs up. The order counts: a call has to be up before it can be
 * joined, and the stranger has to text before a reply can be sent.
 */
import type { Locator, Page } from '@playwright/test';
import { home, homeRow } from './home';
import { callButton, callScreen } from './liveCall';
import { button, heading, shownText } from './locators';
import { field, offer } from './numbers';
import { claimNumber, goOn, newcomer, signUp, toChoice } from './onboarding';
import type { Stage } from './scene';
import { expect, test as base } from './test';

const account = newcomer;
/**
 * The locators below look for this number as (202) 555-0174, so both forms have to change
 * together.
 */
const stranger = '+12025550174';

/** Nothing goes wrong on these ways, so the console has nothing to say. */
const test = base.extend<{ quietConsole: void }>({
  quietConsole: [
    async ({ page }, use) => {
      // Collected during the whole test and compared only after its body, so a message fails the
      // test at the end and doesn't cut it short.
      const said: string[] = [];
      // Listens before the test body runs. The fixture is automatic, so no test has to ask for it.
      page.on('console', (message) => {
        if (!['error', 'warning'].includes(message.type())) return;
        said.push(`${message.text()} ${message.location().url}`);
      });
      await use();
      expect(said).toEqual([]);
    },
    { auto: true },
  ],
});

// Five minutes for each test, as sign-in, setup and a call all happen in one run.
test.describe.configure({ timeout: 300_000 });

const newNumber = (page: Page) => page.getByRole('radio', { name: /^Start with a new number/ });
const answerField = (page: Page) => page.getByLabel('Message for assistant to say');
/**
 * Matches only an entry of the assistant that holds the owner's words, so it shows that the
 * message was passed on and not just typed.
 */
const passedOn = (page: Page) =>
  callScreen(page).getByRole('group', { name: /^Assistant.*Go ahead with the pads/ });
const strangersRow = (page: Page) => homeRow(page, '(202) 555-0174');
const callCard = (page: Page) => button(page, /^Assistant took a message/);
const details = (page: Page) => page.getByRole('dialog', { name: '(202) 555-0174' });
const replyField = (page: Page) => page.getByRole('textbox', { name: 'Reply to (202) 555-0174' });
/**
 * The name has to end in Delivered, so a reply that is still on its way doesn't match.
 */
const delivered = (page: Page) => page.getByRole('group', { name: /Yes please, .*Delivered$/ });

/** Gives what ends the call. */
async function strangerAsksForOwner({ page, sandbox }: Stage) {
  const wish = { account, from: stranger, ask: true, hold: true };
  // The id stays in the closure, so hangUp ends this very call.
  const { id } = (await sandbox.turn('/calls/ring', wish)) as { id: string };
  // Join is looked for only once the sandbox's clock has moved eight seconds on, so whoever calls
  // this function gets a call that can be joined.
  await sandbox.turn('/clock', { ms: 8000 });
  await callButton(page, 'Join').waitFor();
  return async function hangUp() {
    await sandbox.turn('/calls/hang-up', { account, callId: id });
    // Without this wait the next click could meet the call screen in place of the page beneath it.
    await callScreen(page).waitFor({ state: 'hidden' });
  };
}

/** Somebody who has only called can't be texted. */
async function strangerTexts({ page, sandbox }: Stage) {
  // The notice is seen before the text comes in. Its absence afterwards then means that the text
  // took it away, not that it was never there.
  await shownText(page, /^They need to text you first/).waitFor();
  await sandbox.turn('/texts/receive', { account, from: stranger, text: 'Shall we fit them?' });
  await shownText(page, /^They need to text you first/).waitFor({ state: 'hidden' });
}

/** From the sign-in to Home, with all that calls need allowed. */
async function setUp({ page, sandbox }: Stage) {
  await page.goto('/');
  await signUp({ page, sandbox });
  await toChoice(page);
  await newNumber(page).click();
  await goOn(page, 'Continue', 'Pick your number');
  await claimNumber(page);
  await button(page, 'Allow').click();
  await goOn(page, 'Continue', 'Meet your assistant');
  // The name comes back in the call's details, where the assistant says that it is Robin’s.
  await field(page, 'Name callers hear').fill('Robin');
  await goOn(page, 'Continue', 'You’re set up');
  await button(page, 'Start using Zandle').click();
  await goOn(page, 'Agree and continue', 'No conversations yet');
}

test('a friend from the phone’s address book rings once the numbers are shared', async ({
  page,
  sandbox,
}) => {
  await setUp({ page, sandbox });
  // Three seconds keep the sharing under way long enough to see that it can't be declined
  // meanwhile.
  await sandbox.turn('/faults', { path: '/v1/contacts/screening', delayMs: 3000 });
  await button(page, 'Share numbers').click();
  await expect(button(page, "Not now, don't share contacts")).toBeDisabled();
  // The call must not ring before the sharing is through, or the caller might not be known by name
  // yet.
  await button(page, 'Share numbers').waitFor({ state: 'hidden' });
  await sandbox.turn('/calls/ring', { account, from: '+14155550111', hold: true });
  await callButton(page, 'Answer call').click();
  // The call brings only a number, so the name has to come from the address book.
  await expect(callScreen(page)).toContainText('Ben Carter');
});

test('a new owner goes from the sign-in to a screened call and a reply', async ({
  page,
  sandbox,
}) => {
  await setUp({ page, sandbox });

  const hangUp = await strangerAsksForOwner({ page, sandbox });
  await callButton(page, 'Reply').click();
  await answerField(page).fill('Go ahead with the pads.');
  await callButton(page, 'Send to assistant').click();
  await passedOn(page).waitFor();
  await hangUp();

  await strangersRow(page).click();
  await callCard(page).click();
  await details(page)
    .getByRole('group', { name: /this is Robin’s assistant/ })
    .waitFor();
  // Closes the details, so that the conversation with its notice and its reply field can be used
  // again.
  await page.goBack();
  await strangerTexts({ page, sandbox });
  await replyField(page).fill('Yes please');
  await button(page, 'Send reply').click();
  await delivered(page).waitFor();
});

/** What is wrong with the place of the focus. A field shows its caret in place of a ring. */
function focusFault(): string | undefined {
  // Runs inside the page through evaluate, so it can use nothing of this file outside its own
  // body.
  const focused = document.activeElement;
  // Focus on the body or on the frame of a dialog is no stop with a ring of its own, so it passes,
  // as does no focus at all.
  if (!focused?.matches('a, button, input, textarea, [role]:not([role=dialog])')) return undefined;
  const name = focused.ariaLabel ?? focused.textContent;
  // Looks at the ancestors too, as it is usually a whole layer that is hidden and not the control
  // itself.
  if (focused.closest('[aria-hidden=true]')) return `${name} is covered`;
  // Only an outline counts as a ring. A button Send with outline-style none gives "Send has no
  // ring", while a text field with the same style passes.
  const ringless = getComputedStyle(focused).outlineStyle === 'none';
  return ringless && !focused.matches('input, textarea') ? `${name} has no ring` : undefined;
}

/**
 * Checks the focus after each press, so a walk to some control also tests the stops on the way.
 */
async function tab(page: Page) {
  await page.keyboard.press('Tab');
  expect(await page.evaluate(focusFault)).toBeUndefined();
}

/**
 * Goes forward from wherever the focus is, for at most 60 presses. The control has to be enabled
 * first, because Tab passes over disabled ones.
 */
async function tabTo(control: Locator) {
  await expect(control).toBeEnabled({ timeout: 30_000 });
  for (let stops = 0; stops < 60; stops++) {
    // Asked before the press, or a control that has the focus already would be left behind.
    if (await control.evaluate((element) => element === document.activeElement)) return;
    await tab(control.page());
  }
  // Ends the search with the name of the control, where a loop without a bound would run into the
  // test's timeout and say nothing.
  throw new Error(`Tab doesn't reach ${control}.`);
}

/**
 * Enter works on buttons and links. Other controls need their own key, such as Space for a switch
 * or an arrow in a radio group.
 */
async function press(control: Locator, key = 'Enter') {
  await tabTo(control);
  await control.page().keyboard.press(key);
}

/**
 * The keys go to whatever has the focus, so the field has to be reached first, which fill wouldn't
 * need.
 */
async function type(into: Locator, text: string) {
  await tabTo(into);
  await into.page().keyboard.type(text);
}

/** Opens something over the page, tabs all the way round in it, and leaves it by Escape. */
async function visit(opener: Locator, opened: Locator) {
  const page = opener.page();
  await press(opener);
  // Being visible isn't enough: the focus has to have moved into what was opened.
  await expect(opened.and(page.locator(':focus-within'))).toBeVisible({ timeout: 30_000 });
  // Twenty presses go round more than once where there are fewer stops. Should the focus slip out
  // to a page that is hidden beneath, focusFault reports it as covered.
  for (let stops = 0; stops < 20; stops++) await tab(page);
  // Puts the focus on a button inside, so that Escape is pressed from within.
  await tabTo(opened.getByRole('button').first());
  await page.keyboard.press('Escape');
  await opened.waitFor({ state: 'hidden' });
  // The focus has to return to the opener, and the keyboard test counts on that when it presses
  // Enter right after a visit.
  await expect(opener).toBeFocused();
}

test('the same way is open to the keyboard alone', async ({ page, sandbox }) => {
  const { keyboard } = page;
  // Waits for the next heading, so that the tabbing that follows starts in the new step and not in
  // the one being left.
  async function pressOn(label: string, next: string) {
    await press(button(page, label));
    await heading(page, next).waitFor();
  }
  await page.goto('/');
  await press(button(page, 'Use mobile number'));
  await type(page.getByLabel('Vuvov number'), newcomer);
  await keyboard.press('Enter');
  await page.getByLabel('One-time code').waitFor();
  await type(page.getByLabel('One-time code'), await sandbox.code(newcomer));
  await pressOn('Continue', 'How should Zandle work with your number?');
  // Tab stops once for the whole radio group, here at the checked option. ArrowUp moves from there
  // to the new number, and Space checks it in case the arrow moved only the focus.
  await press(page.getByRole('radio', { name: /^Keep it/ }), 'ArrowUp');
  await keyboard.press('Space');
  await expect(newNumber(page)).toBeChecked();
  await pressOn('Continue', 'Pick your number');
  await press(offer(page, 'Oakland'));
  await press(button(page, 'Make it mine'));
  await press(button(page, 'Allow'), 'Space');
  await pressOn('Continue', 'Meet your assistant');
  const recording = page.getByRole('switch', { name: 'Record calls' });
  await press(recording, 'Space');
  await expect(recording).toBeChecked();
  await pressOn('Continue', 'You’re set up');
  await press(button(page, 'Start using Zandle'));
  await pressOn('Agree and continue', 'No conversations yet');

  await visit(button(page, 'Keypad'), page.getByRole('dialog'));
  // Home is already showing, so pressing it again opens the search with the focus in its field.
  await press(home(page));
  const search = page.getByRole('textbox', { name: 'Search conversations' });
  await expect(search).toBeFocused();
  // Leaves the field first, to show that Escape closes the search from another control too.
  await tabTo(button(page, 'Close search'));
  await keyboard.press('Escape');
  await search.waitFor({ state: 'hidden' });

  const hangUp = await strangerAsksForOwner({ page, sandbox });
  await press(callButton(page, 'Reply'));
  await type(answerField(page), 'Go ahead with the pads.');
  await keyboard.press('Enter');
  await passedOn(page).waitFor();
  await hangUp();

  await press(strangersRow(page));
  await visit(callCard(page), details(page));
  // The visit left the focus on the card, so Enter opens the details again without a Tab.
  await keyboard.press('Enter');
  // This time the handle closes the details, where the visit used Escape.
  await press(button(page, 'Drag handle'));
  await details(page).waitFor({ state: 'hidden' });
  await strangerTexts({ page, sandbox });
  await type(replyField(page), 'Yes please');
  await press(button(page, 'Send reply'));
  await delivered(page).waitFor();
});
