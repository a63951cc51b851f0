/*
 * Compares what autolinking and the installed packages contain with what the local Android modules
 * rely on, without running a build. The first test asks the autolinking command; the second reads
 * Kotlin sources under `node_modules`, so both need the packages installed.
 */
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const root = join(__dirname, '..');

type Linked = {
  packageName: string;
  projects?: { sourceDir: string; modules: { classifier: string }[]; packages: string[] }[];
};

test.each([
  ['earphones', 'com.morvanta.earphones.EarphonesModule'],
  ['http-client', 'com.morvanta.httpclient.HttpClientPackage'],
  ['opened-links', 'com.morvanta.openedlinks.OpenedLinksPackage'],
  ['sensitive-clipboard', 'com.morvanta.sensitiveclipboard.SensitiveClipboardModule'],
])('a build for Android registers %s by a class that it has', (name, className) => {
  // As Gradle asks.
  const cli = join(root, 'node_modules/expo/bin/autolinking');
  const args = [cli, 'resolve', '--platform', 'android', '--json'];
  const answer = execFileSync(process.execPath, args, { cwd: root, encoding: 'utf8' });
  const { modules } = JSON.parse(answer) as { modules: Linked[] };
  // A package that isn't found leaves `project` undefined, and reading its modules below then
  // throws, which fails the test.
  const [project] = modules.find(({ packageName }) => packageName === name)?.projects ?? [];

  const registered = [
    ...project!.modules.map(({ classifier }) => classifier),
    ...project!.packages,
  ];
  expect(registered).toEqual([className]);
  // `a.b.C` becomes `src/main/java/a/b/C.kt`, so the file has to lie where its package name says.
  const source = `src/main/java/${className.replaceAll('.', '/')}.kt`;
  expect(existsSync(join(project!.sourceDir, source))).toBe(true);
});

// Should a newer version no longer ask, a build would still succeed, and send commands twice.
test('the installed libraries ask for the client that http-client sets', () => {
  const source = (path: string) => readFileSync(join(root, 'node_modules', path), 'utf8');
  expect(source('expo/android/src/main/java/expo/modules/fetch/ExpoFetchModule.kt')).toContain(
    'OkHttpClientProvider.createClient(reactContext)',
  );
  const network = 'react-native/ReactAndroid/src/main/java/com/facebook/react/modules/network';
  // Only whitespace may stand between the brace and the `return`, so the factory has to be asked
  // first.
  expect(source(`${network}/OkHttpClientProvider.kt`)).toMatch(
    /createClient\(context: Context\).*\{\s+return factory\?\.createNewNetworkModuleClient\(\)/,
  );
});
