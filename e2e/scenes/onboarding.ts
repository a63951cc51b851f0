/*
 * Takes a newcomer through onboarding and stops at a different point in each scene. `setup` starts
 * at the root with no person, signs up, and leaves the rest to shared helpers that move on to the
 * choice, offer, move or number picker. Sandbox and phone changes are made before the step that
 * would notice them. The two `question` scenes skip sign-up and withdraw an earlier consent
 * instead.
 */
import { look } from '../unhurriedHand';
import { button, heading, shownText } from '../locators';
import { field, offer } from '../numbers';
import {
  claimNumber,
  goOn,
  newcomer,
  passCalling,
  signUp,
  toChoice,
  toMove,
  toOffer,
  toPicker,
} from '../onboarding';
import { setPhone } from '../phone';
import type { Scene, Stage } from '../scene';

/**
 * Sign-up happens inside the scene, so every step passed in can rely on the `newcomer` account
 * existing.
 */
const setup = (name: string, steps: (stage: Stage) => Promise<unknown>): Scene => ({
  name,
  person: null,
  path: '/',
  async steps(stage) {
    await signUp(stage);
    await steps(stage);
  },
});

/**
 * Claims a number on the way, so anything that should change the claim's outcome has to be set
 * before this is called.
 */
async function toCalling({ page }: Stage) {
  await toPicker(page);
  await claimNumber(page);
  await heading(page, 'Make calls ring here').waitFor();
}

/**
 * `withdrawn` is a sandbox path, called in `before` so that the question is already due when the
 * page opens.
 */
const question = (name: string, withdrawn: string, title: string): Scene => ({
  name,
  before: ({ sandbox }) => sandbox.turn(withdrawn),
  steps: ({ page }) => heading(page, title).waitFor(),
});

export const scenes: Scene[] = [
  setup('verified', ({ page }) => button(page, 'Change carrier').waitFor()),
  setup('carriers', ({ page }) => button(page, 'Change carrier').click()),
  setup('code', async ({ page }) => {
    // Nobody replaces the number within the first seconds of seeing it.
    await page.waitForTimeout(3000);
    await field(page, 'Cell number').fill('4155550121');
    await button(page, 'Text me a code').click();
    await page.getByLabel('One-time code').waitFor();
  }),
  setup('choose', ({ page }) => toChoice(page)),
  setup('offer', async ({ page, sandbox }) => {
    // Must precede `toOffer`, since it changes which numbers are near this account and so what is
    // offered.
    await sandbox.turn('/numbers/near', { account: newcomer, area: 'other' });
    await toOffer(page);
    await button(page, 'Change number').waitFor();
  }),
  setup('move', ({ page }) => toMove(page)),
  setup('pick', async ({ page }) => {
    await toPicker(page);
    await offer(page, '').first().waitFor();
  }),
  setup('claim', async ({ page }) => {
    await toPicker(page);
    await offer(page, 'Oakland').first().click();
    await button(page, 'Make it mine').waitFor();
  }),
  setup('calling', async (stage) => {
    // Denies full-screen calls before the calling page is reached, so the page is drawn with that
    // permission missing.
    await setPhone(stage.page, { fullScreenCalls: false });
    await toCalling(stage);
  }),
  setup('assistant', async ({ page }) => {
    await toPicker(page);
    await goOn(page, 'Not now', 'Meet your assistant');
  }),
  setup('keep-audio', async ({ page }) => {
    await toPicker(page);
    await goOn(page, 'Not now', 'Meet your assistant');
    await button(page, /^Keep audio/).click();
  }),
  setup('ready', async ({ page }) => {
    await toOffer(page);
    await shownText(page, 'Change number').waitFor();
    await look(page);
    await goOn(page, 'Continue', 'What forwards');
    await goOn(page, 'Continue', 'Before you start');
    // Jumps straight to the last page in place of finishing the forwarding stages, having clicked
    // only as far as 'Before you start'.
    await page.goto('/onboarding/ready');
    await heading(page, 'Your Zandle line is ready').waitFor();
  }),
  setup('refused', async (stage) => {
    // The refusal is arranged before the claim inside `toCalling`, yet it is shown only after the
    // calling and assistant pages have been passed.
    await stage.sandbox.turn('/carrier', { account: newcomer, answer: 'refused' });
    await toCalling(stage);
    await passCalling(stage.page);
    await goOn(stage.page, 'Continue', "We couldn't activate your number");
  }),
  question('recording', '/recording-notice/withdraw', 'Call recording'),
  question('terms', '/terms/withdraw', 'Before you use ZerozoZadir'),
];
