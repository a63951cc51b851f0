/*
 * Walks through finding, claiming and transferring numbers as chains of small steps. Factories
 * such as `press` and `see` turn a name or text into a step, and `numbers` runs a scene's steps
 * one after another on `/numbers`. Order carries meaning: a transfer goes through `check`, `sign`,
 * `submit` and then a carrier report, and a fault or refusal is arranged before the purchase it
 * should affect. Scenes for a single line open its page directly.
 */
import { button } from '../locators';
import {
  checkTransfer,
  offer,
  openSearch,
  pickDocument,
  saveCarrierDetails,
  searchField,
  star,
  submitTransfer,
} from '../numbers';
import type { Scene, Stage } from '../scene';
import { look } from '../unhurriedHand';

type Steps = (stage: Stage) => Promise<unknown>;

/**
 * Used both to check the transfer and to report on it, so the carrier's update reaches the
 * transfer the scene has just made.
 */
const number = '+14155550121';

/**
 * Awaits each step before starting the next and calls `look` after every one, the last included,
 * so steps need no pause between them.
 */
const numbers = (name: string, ...steps: Steps[]): Scene => ({
  name,
  path: '/numbers',
  async steps(stage) {
    for (const step of steps) {
      await step(stage);
      await look(stage.page);
    }
  },
});

const press =
  (name: string | RegExp): Steps =>
  ({ page }) =>
    button(page, name).click();
/**
 * Hidden matches are filtered out before `first`; the other way round, a hidden element that came
 * first would be waited on until the timeout.
 */
const see =
  (text: string | RegExp): Steps =>
  ({ page }) =>
    page.getByText(text).filter({ visible: true }).first().waitFor();
const type =
  (text: string): Steps =>
  ({ page }) =>
    searchField(page).fill(text);
const review =
  (words: string): Steps =>
  ({ page }) =>
    offer(page, words).first().click();

const search: Steps = ({ page }) => openSearch(page);
const starTwo: Steps = async ({ page }) => {
  await star(page, '510').click();
  await star(page, '718').click();
};
const check: Steps = ({ page }) => checkTransfer(page, number);
/**
 * Expects `check` to have run, as it begins with that page's Continue button. It ends with 'Review
 * transfer' on screen but not pressed, leaving the choice to the scene: `submit` goes on, while
 * 'transfer-confirm' presses the button and stops.
 */
const sign: Steps = async ({ page }) => {
  await button(page, 'Continue').click();
  await saveCarrierDetails(page);
  // `numbers` calls `look` only between whole steps, so this one makes its own call halfway
  // through.
  await look(page);
  await pickDocument(page, 'Upload signed authorization');
  await button(page, 'Review transfer').waitFor();
};

const submit: Steps = ({ page }) => submitTransfer(page);
/**
 * Sends the report through the sandbox, so the page has to pick up the change by itself. It needs
 * a submitted transfer, so it follows `submit`.
 */
const carrierReports =
  (report: object): Steps =>
  ({ sandbox }) =>
    sandbox.turn('/transfers', { number, ...report });

export const scenes: Scene[] = [
  numbers('list', see('Add a line')),
  numbers(
    'unconfirmed',
    search,
    ({ sandbox }) => sandbox.turn('/faults', { path: '/v1/numbers/purchase', status: 502 }),
    review('Oakland'),
    press('Make it mine'),
    see('Order status is unconfirmed.'),
  ),
  numbers(
    'refused',
    search,
    ({ sandbox }) => sandbox.turn('/carrier', { answer: 'refused' }),
    review('Oakland'),
    press('Make it mine'),
    see("Couldn't activate this number"),
  ),
  numbers('search', search, starTwo),
  numbers('search-countries', search, press(/United States/), see('Germany')),
  numbers('search-word', search, type('cook'), see('Spells COOK')),
  numbers('search-empty', search, type('New Atlantis'), see('No numbers near')),
  numbers('compare', search, starTwo, press('Compare'), see('Clear shortlist')),
  numbers(
    'claim',
    search,
    starTwo,
    type('77'),
    review('Ends in 77'),
    ({ page }) => page.getByRole('radio', { name: 'Work' }).click(),
    see('Quote valid'),
  ),
  numbers('claim-unorderable', search, review('Miami'), see('Pick another number')),
  { name: 'line', path: '/lines/line-maya', steps: see('Remove number') },
  { name: 'line-released', path: '/lines/line-old', steps: see('history kept') },
  { name: 'line-removal', path: '/lines/line-london', steps: press('Remove number') },
  numbers('transfer-check', press(/^Bring a number/), see('Number to bring')),
  numbers('transfer-number', check),
  numbers('transfer-details', check, press('Continue'), see('Your current carrier details')),
  numbers('transfer-documents', check, sign),
  numbers(
    'transfer-rejected',
    check,
    sign,
    submit,
    carrierReports({ status: 'exception', reasons: [{ code: 'PIN_MISMATCH', description: '' }] }),
    see('Mark update read'),
  ),
  numbers('transfer-confirm', check, sign, press('Review transfer'), see('Ready to request')),
  numbers('transfer-progress', check, sign, submit, ({ page }) =>
    button(page, 'Cancel transfer').scrollIntoViewIfNeeded(),
  ),
  numbers(
    'transfer-cancel',
    check,
    press('Continue'),
    press('Cancel transfer'),
    see('Keep transfer'),
  ),
  numbers(
    'transfer-done',
    check,
    sign,
    submit,
    carrierReports({ status: 'ported' }),
    see('Your number is on Zandle'),
  ),
];
