/*
 * Photographs the app's scenes in several looks and gathers the pictures on one HTML page. Up to
 * three workers share one browser and one queue of scenes, and each has a sandbox of its own,
 * since a scene restarts it. A scene is opened and played once; the same page is then resized and
 * redrawn for each look, and the shots are joined into one PNG. A failure while a scene is played
 * becomes a remark and a failing exit code, and the other scenes go on.
 */
import { type Browser, chromium, type Page } from '@playwright/test';
import { mkdirSync, writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { accessibilityFindings } from '../e2e/accessibility';
import type { Scene } from '../e2e/scene';
import { type RunningSandbox, startSandbox } from '../e2e/sandboxProcess';
import { signedInState } from '../e2e/signedInPage';
import { lookBeforePressingAgain } from '../e2e/unhurriedHand';
import type { simulatedDisplay } from '../src/platform/simulated/display';
import { allScenes } from './sceneList';

const folder = process.env.ZANDLE_PICTURES ?? 'pictures';
const phone = { width: 412, height: 915 };
const AT_ONCE = 3;
const SETTLE_MS = 500;

const looks = [
  { name: 'light', scheme: 'light', fontScale: 1, window: phone },
  { name: 'dark', scheme: 'dark', fontScale: 1, window: phone },
  { name: 'large', scheme: 'light', fontScale: 1.5, window: phone },
  { name: 'small', scheme: 'light', fontScale: 1, window: { width: 360, height: 640 } },
  { name: 'tablet', scheme: 'dark', fontScale: 1, window: { width: 1100, height: 915 } },
  // The last one: it makes the keyboard lower.
  { name: 'turned', scheme: 'light', fontScale: 1, window: { width: 915, height: 412 } },
] as const;

type Studio = { browser: Browser; sandbox: RunningSandbox };
type Look = (typeof looks)[number];

/**
 * `npm run pictures`: one picture for each scene, with its looks side by side. Words keep the scenes
 * whose name holds one of them, `-- --looks light,large` some of the looks.
 */
async function takePictures() {
  const { values, positionals: words } = parseArgs({
    options: { looks: { type: 'string' } },
    allowPositionals: true,
  });
  // Without `--looks` the optional chain gives undefined, and `?? true` keeps them all.
  const wanted = looks.filter(({ name }) => values.looks?.split(',').includes(name) ?? true);
  const scenes = await allScenes(words);
  mkdirSync(folder, { recursive: true });
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
  const waiting = [...scenes];
  const work = async () => {
    const sandbox = await startSandbox();
    try {
      // The workers empty one array together. Taking a scene needs no await, so no two get the
      // same one.
      for (let scene = waiting.shift(); scene; scene = waiting.shift()) {
        const remarks = await picture({ browser, sandbox }, scene, wanted);
        console.log([`${folder}/${fileOf(scene)}`, ...remarks].join('\n    '));
      }
    } finally {
      sandbox.stop();
    }
  };
  await Promise.all(Array.from({ length: Math.min(AT_ONCE, scenes.length) }, work)).finally(() =>
    browser.close(),
  );
  writeFileSync(`${folder}/index.html`, contactSheet(scenes));
  console.log(`${scenes.length} scenes: ${folder}/index.html`);
}

/** Plays a scene on a fresh demo and saves it. Gives what went wrong, and what axe-core found. */
async function picture(
  { browser, sandbox }: Studio,
  scene: Scene,
  wanted: Look[],
): Promise<Set<string>> {
  const { person = 'maya', path = '/inbox' } = scene;
  const remarks = new Set<string>();
  const fail = ({ message }: Error) => {
    process.exitCode = 1;
    remarks.add(`✗ ${message}`);
  };
  // The sandbox may have served earlier scenes, so it starts over before anyone signs in.
  await sandbox.turn('/restart');
  const page = await browser.newPage({
    viewport: phone,
    hasTouch: true,
    locale: 'en-US',
    baseURL: sandbox.url,
    storageState: person ? await signedInState(sandbox, person) : undefined,
  });
  try {
    lookBeforePressingAgain(page);
    page.setDefaultTimeout(20_000);
    page.on('pageerror', fail);
    await scene.before?.({ page, sandbox });
    // Listens before the page is opened, or a quick response would be missed. The empty catch
    // keeps a timeout from becoming an unhandled rejection when the scene has steps, as that
    // branch does not wait for it.
    const synced = person && page.waitForResponse('**/v1/sync*').catch(() => {});
    await page.goto(path);
    await page.waitForFunction(() => document.body.innerText);
    if (scene.steps) {
      // A scene that breaks off is pictured where it stands.
      await scene.steps({ page, sandbox }).catch(fail);
    } else {
      await synced;
      await page.waitForTimeout(2 * SETTLE_MS);
    }
    const shots: Buffer[] = [];
    for (const look of wanted) {
      await showAs(page, look);
      shots.push(await page.screenshot());
      // Accessibility is looked at in the two plain looks only. The same finding from both is told
      // once, as the remarks are a set.
      if (look.name !== 'light' && look.name !== 'dark') continue;
      for (const finding of await accessibilityFindings(page)) remarks.add(finding);
    }
    await saveSideBySide(browser, shots, `${folder}/${fileOf(scene)}`);
  } catch (error) {
    fail(error as Error);
  } finally {
    await page.close();
  }
  return remarks;
}

async function showAs(page: Page, { scheme, fontScale, window }: Look) {
  type Simulated = { zandlePhone: { display: typeof simulatedDisplay } };
  await page.setViewportSize(window);
  await page.evaluate(
    (look) => {
      const { display } = (globalThis as unknown as Simulated).zandlePhone;
      // The capped height is written back, so it can only shrink from look to look: a keyboard of
      // 300 stays 300 in a window 915 high, becomes 206 in one of 412, and would stay 206 in any
      // later look.
      const keyboardHeight = Math.min(display.get().keyboardHeight, innerHeight / 2);
      display.set({ ...look, keyboardHeight });
    },
    { scheme, fontScale },
  );
  await page.waitForTimeout(SETTLE_MS);
}

async function saveSideBySide(browser: Browser, shots: Buffer[], path: string) {
  const sheet = await browser.newPage();
  const images = shots.map(
    (shot) => `<img src="data:image/png;base64,${shot.toString('base64')}">`,
  );
  await sheet.setContent(
    `<main style="display:flex;align-items:start;gap:8px;width:max-content;background:#888">${images.join('')}</main>`,
  );
  // The element is as wide as its content, so its screenshot holds all the shots even where they
  // reach beyond the window.
  await sheet.locator('main').screenshot({ path });
  await sheet.close();
}

/**
 * "route: /settings" becomes `route-settings.png`; for "route: /" the dash left at the end goes
 * too, which gives `route.png`.
 */
const fileOf = ({ name }: Scene) =>
  `${name
    .toLowerCase()
    .replace(/[^a-z\d]+/g, '-')
    .replace(/-$/, '')}.png`;

function contactSheet(scenes: Scene[]): string {
  return `<!doctype html><meta charset="utf-8"><title>Zandle, every scene</title>
<style>body{font:14px system-ui}img{max-width:100%}</style>
${scenes.map((scene) => `<h2>${scene.name}</h2><img loading="lazy" src="${fileOf(scene)}">`).join('\n')}`;
}

void takePictures();
