const { readFileSync } = require('node:fs');
const { request } = require('node:http');
const { getDefaultConfig } = require('expo/metro-config');
const { fileOfName } = require('./scripts/bundling/fileOfName');

const config = getDefaultConfig(__dirname);

/**
 * The record library brings its messages in fifty languages, which nobody here reads: refusals are
 * the domain's own sentences. Left out, they neither weigh on the bundle nor run at every start.
 */
const isLanguageList = (context, name) =>
  name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/');

/**
 * The code enters a folder by its index, the bundle goes past it: '@/domain#clamp' is the file that
 * has `clamp`. So no index runs at the start, and rules that only the service runs are left out.
 */
function resolveName(context, request, platform) {
  const [path, name] = request.split('#');
  const resolve = (originModulePath, wanted) =>
    context.resolveRequest({ ...context, originModulePath }, wanted, platform).filePath;
  const filePath = fileOfName(resolve(context.originModulePath, path), name, resolve);
  return { type: 'sourceFile', filePath };
}

config.resolver.resolveRequest = (context, name, platform) => {
  // Every build for a phone comes by here. Without the address it would die at its first launch.
  if (platform === 'android' && !process.env.VIZEZ_API_URL?.trim()) {
    throw new Error('Set VIZEZ_API_URL to the address of the service to build for a phone.');
  }
  if (name.startsWith('@/') && name.includes('#')) return resolveName(context, name, platform);
  return isLanguageList(context, name)
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);
};

/**
 * A module runs when one of its names is first used, not when it is imported: a start pays only for
 * its first screen. What must run at the start is imported without names, as in `index.ts`.
 */
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

/** Passes what the app asks of its service on to a running sandbox: see `scripts/dev.mjs`. */
const passOn = (sandbox) => (pages) => (asked, answer, next) => {
  if (!/^\/(vizez-api|sandbox|download|\.well-known)\//.test(asked.url)) {
    return pages(asked, answer, next);
  }
  const { url, method, headers } = asked;
  const passed = request(new URL(url, sandbox), { method, headers }, (given) => {
    answer.writeHead(given.statusCode, given.headers);
    given.pipe(answer);
  });
  passed.on('error', () => answer.destroy());
  answer.on('close', () => passed.destroy());
  return asked.pipe(passed);
};
const { ZANDLE_SANDBOX } = process.env;
if (ZANDLE_SANDBOX) config.server.enhanceMiddleware = passOn(ZANDLE_SANDBOX);

// Both end up in the code, so what was made with other settings or another plugin can't be reused.
config.cacheVersion = JSON.stringify([
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
  readFileSync(require.resolve('./scripts/bundling/importEachName'), 'utf8'),
]);

module.exports = config;
