/*
 * Tests the simulated phone and the controls that rest on it, mostly on one demonstration page
 * where a button runs a service and the result is read from the outcome text. Mouse gestures start
 * at measured points, and touches go through finger. Between gestures onPhone reads the phone or
 * acts as the system, setPhone changes switches of the phone in the running page, and presetPhone
 * sets them before a load.
 */
import type { Locator, Page } from '@playwright/test';
import { finger } from './finger';
import { button } from './locators';
import { onPhone, presetPhone, setPhone } from './phone';
import { expect, test } from './test';

/**
 * The outcome element is shared by the services, so an expected text that already stands there
 * would pass at once, before the new press has done anything.
 */
async function outcomeOf(page: Page, service: string, expected: string) {
  await button(page, service).click();
  await expect(page.getByTestId('outcome')).toHaveText(expected);
}

/**
 * Mouse moves take window coordinates and do not scroll by themselves, so the element is brought
 * into view before it is measured. The point is stale once the page scrolls or the element moves.
 */
async function middleOf(element: Locator) {
  await element.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await element.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

async function dragByMouse(page: Page, { x, y }: { x: number; y: number }, dx: number, dy: number) {
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x + dx, y + dy, { steps: 5 });
  await page.mouse.up();
}

test('the system is asked, notes it, and can refuse', async ({ page }) => {
  await presetPhone(page, { manufacturer: 'Acme', promptAnswer: 'block' });
  await page.goto('/kit/phone');
  // A visit to the system is given no end, so the app stays behind it until the test calls
  // foreground().
  await setPhone(page, { visitMs: Infinity });
  for (const service of [
    'Share',
    'Address',
    'Announce',
    'Haptic',
    'Call settings',
    'App settings',
  ]) {
    await outcomeOf(page, service, 'done');
  }
  await expect(page.getByText('The system, in front of the app')).toBeVisible();
  await onPhone(page, (phone) => phone.foreground());
  // Without the exact match this would also find the longer text, "The system, in front of the
  // app", and could not tell the two states apart.
  await expect(page.getByText('The system', { exact: true })).toBeVisible();
  // The five lists are joined in the order written here, not in the order of the presses. Six
  // entries from six presses also show that no service noted anything twice; the last two both
  // come from systemPages.
  expect(
    await onPhone(page, ({ shared, opened, announced, haptics, systemPages }) =>
      [shared, opened, announced, haptics, systemPages].flat(),
    ),
  ).toEqual([
    '+1 202 555 0143',
    'https://zandle.example/help',
    'Call ended',
    'longPress',
    'android.telecom.action.SHOW_CALL_SETTINGS',
    'android.settings.APPLICATION_DETAILS_SETTINGS',
  ]);
  await outcomeOf(page, 'Maker', '"Acme"');
  await outcomeOf(page, 'Copy and paste', '"0143"');
  await setPhone(page, { failing: ['shareText'] });
  await outcomeOf(page, 'Share', 'Error: The phone could not do that.');

  await outcomeOf(page, 'Microphone', '{"granted":false,"canAskAgain":false}');
  const deviceId = await onPhone(page, (phone) => phone.deviceId);
  // The reload puts the presets in place again, and they name neither the microphone nor the
  // device. That both still read as before shows that the phone keeps them across loads.
  await page.reload();
  await outcomeOf(page, 'Network', '"WIFI"');
  expect(await onPhone(page, (phone) => [phone.microphone, phone.deviceId])).toEqual([
    'blocked',
    deviceId,
  ]);
  await page.context().setOffline(true);
  await outcomeOf(page, 'Network', '"NONE"');
  await outcomeOf(page, 'Packaged file', '"iVBORw0KGgo"');
});

test('an alert is answered by a button, and dismissed as by its cancel button', async ({
  page,
}) => {
  await page.goto('/kit/phone');
  const alert = page.getByRole('alertdialog', { name: 'Sign out of Zandle?' });
  for (const dismiss of [
    () => page.keyboard.press('Escape'),
    () => page.mouse.click(5, 5),
    () => onPhone(page, (phone) => phone.pressBack()),
  ]) {
    // Each round first signs out, which turns the outcome to "left". Otherwise the "stayed" of the
    // round before would let a dismissal pass that did nothing.
    await button(page, 'Alert').click();
    await alert.getByRole('button', { name: 'Sign out' }).click();
    await expect(page.getByTestId('outcome')).toHaveText('"left"');
    await button(page, 'Alert').click();
    await expect(alert).toHaveAccessibleDescription('You can sign in again at any time.');
    await dismiss();
    await expect(page.getByTestId('outcome')).toHaveText('"stayed"');
    await expect(alert).toBeHidden();
  }
});

test('the back button reaches a modal', async ({ page }) => {
  await page.goto('/kit/overlays');
  await button(page, 'Actions').click();
  await expect(page.getByText('Ann Lee')).toBeVisible();
  // The answer tells whether anything took the press: true while the sheet is open, false once
  // nothing is left to close.
  expect(await onPhone(page, (phone) => phone.pressBack())).toBe(true);
  await expect(page.getByText('Ann Lee')).toBeHidden();
  expect(await onPhone(page, (phone) => phone.pressBack())).toBe(false);
});

test('files are picked and shown', async ({ page }) => {
  await page.goto('/kit/phone');
  // The listener is in place before the press that opens the chooser, and serves one chooser only.
  page.once('filechooser', (chooser) =>
    chooser.setFiles({
      name: 'bill.pdf',
      mimeType: 'application/pdf',
      buffer: Buffer.from([0, 255]),
    }),
  );
  // The outcome holds the name, the size and the content in base64: the two bytes 0 and 255 become
  // "AP8=". As 255 cannot occur in UTF-8, content handled as text would not come out the same.
  await outcomeOf(page, 'Pick a file', '["bill.pdf",2,"AP8="]');
  // Waiting starts before the press, as a download that began earlier would be missed. It is
  // awaited only after the outcome is read.
  const download = page.waitForEvent('download');
  await outcomeOf(page, 'Show a file', 'true');
  expect((await download).suggestedFilename()).toBe('form.pdf');
  await setPhone(page, { pdfReader: false });
  await outcomeOf(page, 'Show a file', 'false');
});

test('a picture is fetched with its headers, and tells when it is refused', async ({ page }) => {
  // The picture is asked for while the page loads, so the wait has to begin before goto.
  const request = page.waitForRequest(/\?private/);
  await page.goto('/kit/phone');
  expect((await request).headers()['x-vizez-cookie']).toBe('session=kit');
  await expect(page.getByAltText('Portrait')).toHaveJSProperty('complete', true);
  // A route changes only requests made after it is set, so the page is loaded again to have the
  // picture refused.
  await page.route(/\?private/, (route) => route.fulfill({ status: 401 }));
  await page.reload();
  await expect(page.getByText('A picture that could not be loaded')).toBeVisible();
});

test('a sound loads, seeks and plays to its end; noise fails', async ({ page }) => {
  await page.goto('/kit/phone');
  const status = page.getByTestId('sound');
  await button(page, 'Load noise').click();
  await expect(status).toHaveText('The sound could not be played.');
  await button(page, 'Load').click();
  await expect(status).toHaveText('Resting at 0 of 3');
  // Going to 2 of 3 tests the seek and also leaves only the last third to play before "Finished".
  await button(page, 'Skip').click();
  await expect(status).toHaveText('Resting at 2 of 3');
  await button(page, 'Play').click();
  await expect(status).toHaveText('Playing at 2 of 3');
  await expect(status).toHaveText('Finished');
});

test('a key knows how the mouse and the keyboard pressed it', async ({ page }) => {
  await page.goto('/kit/phone');
  const [key, said] = [button(page, 'Key'), page.getByTestId('key')];
  await key.click();
  await expect(said).toHaveText('Tapped');
  // The delay lies between press and release, so the key is down for 600 ms, long enough to count
  // as held and not tapped.
  await key.click({ delay: 600 });
  await expect(said).toHaveText('Held');
  await dragByMouse(page, await middleOf(key), 20, 0);
  await expect(said).toHaveText('Slid off');
  await key.press('Enter');
  await expect(said).toHaveText('Activated');
});

test('the wheel drags a list, and only a pull at its top refreshes', async ({ page }) => {
  await page.goto('/kit/phone');
  const list = page.getByTestId('dragged-list');
  const refreshing = page.getByRole('progressbar', { name: 'Refreshing' });
  const middle = await middleOf(list);
  // A pull of 40 is too short to refresh and one of 160 is enough. The first is checked by a plain
  // count, which looks once and does not wait for a bar to appear.
  await dragByMouse(page, middle, 0, 40);
  expect(await refreshing.count()).toBe(0);
  await dragByMouse(page, middle, 0, 160);
  await expect(refreshing).toBeVisible();
  await expect(refreshing).toBeHidden();

  // The wheel acts on what lies under the mouse, so the mouse goes over the list first. Scrolled
  // down by 200, the list is no longer at its top, and the same pull of 160 that refreshed before
  // must now do nothing.
  await page.mouse.move(middle.x, middle.y);
  await page.mouse.wheel(0, 200);
  await expect(page.getByTestId('drags')).toHaveText('drag, let go');
  await dragByMouse(page, middle, 0, 160);
  expect(await refreshing.count()).toBe(0);
});

test.describe('by finger', () => {
  test.use({ hasTouch: true });

  test('a key is held, a list pulled, dragged and flung', async ({ page }) => {
    await page.goto('/kit/phone');
    await finger(page, await middleOf(button(page, 'Key')), 0, 900);
    await expect(page.getByTestId('key')).toHaveText('Held');

    const middle = await middleOf(page.getByTestId('dragged-list'));
    // The pull is laid around the middle of the list: from 90 above it, 180 further down, to 90
    // below it.
    await finger(page, { ...middle, y: middle.y - 90 }, 180);
    await expect(page.getByRole('progressbar', { name: 'Refreshing' })).toBeVisible();
    await finger(page, middle, -80, 400);
    await expect(page.getByTestId('drags')).toHaveText('drag, let go');
    // Whether a swipe is fast enough depends on how busy the machine is.
    await expect(async () => {
      // The short limit of 2000 ms ends a failed try early, so that toPass can swipe again.
      await finger(page, middle, -80);
      await expect(page.getByTestId('drags')).toHaveText('drag, fling, rest', { timeout: 2000 });
    }).toPass();
  });
});

test('a text tells its lines again when the window changes', async ({ page }) => {
  await page.goto('/kit/phone');
  await expect(page.getByText('Lines of text: 2')).toBeVisible();
  await page.setViewportSize({ width: 1000, height: 800 });
  await expect(page.getByText('Lines of text: 1')).toBeVisible();
});

test('a sheet of the stack rests over the page, and gives the focus back', async ({ page }) => {
  // The size is fixed because the places below are in pixels: the sheet first rests at 450, half
  // of the height of 900.
  await page.setViewportSize({ width: 412, height: 900 });
  await page.goto('/kit/phone');
  const opener = button(page, 'Open a sheet of the stack');
  const sheet = page.getByRole('dialog');
  const restsAt = (top: number) =>
    expect.poll(async () => (await sheet.boundingBox())?.y).toBe(top);
  for (const close of [
    async () => {
      // Both drags begin 10 below the top edge of the sheet, at 460 while it rests at 450 and at
      // 10 once it rests at 0. So the second depends on the first having come to rest.
      await dragByMouse(page, { x: 200, y: 460 }, 0, -300);
      await restsAt(0);
      await dragByMouse(page, { x: 200, y: 10 }, 0, 800);
    },
    () => page.mouse.click(200, 100),
    () => onPhone(page, (phone) => phone.pressBack()),
  ]) {
    await opener.click();
    await restsAt(450);
    await expect(page.getByText('What the phone offers')).toBeVisible();
    await close();
    await expect(sheet).toBeHidden();
    await expect(opener).toBeFocused();
  }
});

test('a dock, a conversation and a field rise with the keyboard', async ({ page }) => {
  await page.setViewportSize({ width: 412, height: 900 });
  await page.goto('/kit/phone-keyboard');
  const bottomOf = async (element: Locator) => {
    const { y, height } = (await element.boundingBox())!;
    return Math.round(y + height);
  };
  const [text, field] = [page.getByText('Text 40'), page.getByLabel('Field 40')];
  // Focusing may scroll as well, so the text's resting place is measured only after both steps.
  await text.scrollIntoViewIfNeeded();
  await field.focus();
  const resting = await bottomOf(text);

  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
  // bottomOf measures once without retrying, so the page must first report the new height. With
  // 900 in all and a keyboard of 300, the dock ends at 600 and the field 16 above that, at 584.
  await expect(page.getByText('Lifted by 300')).toBeVisible();
  expect(await bottomOf(page.getByTestId('dock'))).toBe(600);
  expect(await bottomOf(text)).toBe(resting - 300);
  expect(await bottomOf(field)).toBe(600 - 16);

  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 0 }));
  await expect(page.getByText('Lifted by 0')).toBeVisible();
  expect(await bottomOf(text)).toBe(resting);
});

test('the app’s timers stand still while it is away, and run once when it is back', async ({
  page,
}) => {
  await page.goto('/kit/phone');
  // The array lives in the page and this is a handle to it: the callbacks push into it there, and
  // jsonValue() returns a copy of what it holds at that moment.
  const ran = await page.evaluateHandle<string[]>('[]');
  await onPhone(page, (phone) => phone.background());
  await ran.evaluate((order) => {
    const notes = (name: string) => () => void order.push(name);
    // push returns the new length, which is never 0, so the interval clears itself at its first
    // tick. Its 10 ms pass many times during the wait, yet one tick is expected.
    const ticks = setInterval(() => order.push('tick') && clearInterval(ticks), 10);
    setTimeout(notes('late'), 60);
    setTimeout(notes('soon'), 30);
    clearTimeout(setTimeout(notes('cleared'), 30));
    // This one is due after 30 ms but is cleared only after 300, while the app is still away. It
    // must not run when the app returns.
    const cleared = setTimeout(notes('cleared when overdue'), 30);
    requestAnimationFrame(notes('frame'));
    void fetch(location.href).then(notes('answer'));
    AbortSignal.timeout(30).onabort = notes('deadline');
    Object.assign(window, { clearOverdue: () => clearTimeout(cleared) });
  });
  await page.waitForTimeout(300);
  expect(await ran.jsonValue()).toEqual(['answer']);
  await page.evaluate('clearOverdue()');
  await onPhone(page, (phone) => phone.foreground());
  // Six entries are awaited: the answer, the tick, three timers and the frame. The frame is then
  // left out, as its place among the others is not fixed, and the rest must follow in the order
  // they were due: 10, 30, 30, 60.
  await expect.poll(async () => (await ran.jsonValue()).toSorted()).toHaveLength(6);
  const order = (await ran.jsonValue()).filter((name) => name !== 'frame');
  expect(order).toEqual(['answer', 'tick', 'soon', 'deadline', 'late']);
});
