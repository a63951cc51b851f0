/*
 * Lists the states to be pictured around accounts, API keys, linked calendars and meeting notes. A
 * scene either opens its path directly or begins at the default page and walks on by its steps.
 * Longer walks are built from shorter ones: business leads to members, which leads to the member
 * menu and the invitation, and recordingMeeting serves two scenes. A change to a shared step
 * therefore changes each picture built on it.
 */
import {
  createApiKey,
  openAccountSettings,
  openSwitcher,
  startMeetingNotes,
} from '../accountPages';
import { button } from '../locators';
import type { Scene, Stage } from '../scene';
import { look } from '../unhurriedHand';

const business = ({ page }: Stage) => openAccountSettings(page, 'Fox & Fern Studio');

async function members(stage: Stage) {
  await business(stage);
  await look(stage.page);
  // The button is found by how its name begins, so what follows the comma may vary. The wait for
  // "Roles" lets scenes that go on from here press at once.
  await button(stage.page, /^Members, /).click();
  await stage.page.getByText('Roles').waitFor();
}

async function recordingMeeting({ page }: Stage) {
  await startMeetingNotes(page);
  await page.getByText('Recording and taking notes').waitFor();
}

export const scenes: Scene[] = [
  { name: 'switcher', steps: ({ page }) => openSwitcher(page) },
  { name: 'settings', steps: business },
  {
    name: 'availability-menu',
    async steps(stage) {
      await business(stage);
      await button(stage.page, /^My availability/).click();
    },
  },
  { name: 'members', steps: members },
  {
    name: 'member-menu',
    async steps(stage) {
      await members(stage);
      await button(stage.page, /^Jonas Lindqvist/).click();
    },
  },
  {
    name: 'invite',
    async steps(stage) {
      await members(stage);
      await button(stage.page, 'Invite someone').click();
      // Only two letters are typed, so the picture shows the field while an entry is still
      // unfinished.
      await stage.page.getByLabel('Vuvov number or email').fill('sa');
    },
  },
  {
    name: 'new',
    path: '/accounts/new',
    steps: ({ page }) => page.getByRole('textbox', { name: 'Name' }).fill('Berg family'),
  },
  {
    name: 'my-card',
    path: '/me',
    steps: ({ page }) => button(page, 'Link Google sign-in').waitFor(),
  },
  {
    name: 'my-card-deletion',
    path: '/delete-account',
    // The word is typed but nothing is pressed after it, so the account is not deleted.
    steps: ({ page }) => page.getByRole('textbox').fill('DELETE'),
  },
  {
    name: 'api-keys-form',
    path: '/api-keys',
    steps: ({ page }) => button(page, 'Create API key').click(),
  },
  {
    name: 'api-keys-created',
    path: '/api-keys',
    steps: ({ page }) => createApiKey(page, 'Build agent'),
  },
  {
    name: 'api-keys-list',
    path: '/api-keys',
    async steps({ page }) {
      await createApiKey(page, 'Build agent');
      await look(page);
      // The new key is shown first, and "Done" has to be pressed before the menu of its entry in
      // the list can be opened.
      await button(page, 'Done').click();
      await look(page);
      await button(page, 'More options for Build agent').click();
    },
  },
  {
    name: 'google-accounts',
    async before({ sandbox }) {
      await sandbox.turn('/google/connect');
      // The connection is made first and then given its state. Both happen before the page opens,
      // so it finds them on its first load.
      await sandbox.turn('/google/status', { status: 'reconnect-needed', withheld: ['contacts'] });
    },
    path: '/google-accounts?googleResult=denied',
    steps: ({ page }) => page.getByText('Reconnect needed').waitFor(),
  },
  {
    name: 'google-calendars',
    before: ({ sandbox }) => sandbox.turn('/google/connect'),
    path: '/google-accounts',
    async steps({ page }) {
      await button(page, /^Calendars for/).click();
      await page.getByText('Holidays').waitFor();
    },
  },
  {
    name: 'meetings-form',
    path: '/meetings',
    steps: ({ page }) => button(page, 'Choose linked person').click(),
  },
  { name: 'meetings-active', path: '/meetings', steps: recordingMeeting },
  {
    name: 'meetings-notes',
    path: '/meetings',
    async steps(stage) {
      await recordingMeeting(stage);
      await look(stage.page);
      await button(stage.page, 'Stop notes').click();
      // The pattern is tied to the end of the name, so the saved notes are found whatever stands
      // before "Notes saved".
      await button(stage.page, /Notes saved$/).click();
      await stage.page.getByText('Meeting summary').waitFor();
    },
  },
];
