const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

/**
 * The record library brings its messages in fifty languages, which nobody here reads: refusals are
 * the domain's own sentences. Left out, they neither weigh on the bundle nor run at every start.
 */
const isLanguageList = (context, name) =>
  name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/');

config.resolver.resolveRequest = (context, name, platform) => {
  // Every build for a phone comes by here. Without the address it would die at its first launch.
  if (platform === 'android' && !process.env.VIZEZ_API_URL?.trim()) {
    throw new Error('Set VIZEZ_API_URL to the address of the service to build for a phone.');
  }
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

// These settings are written into the code, so what was made with other values can't be reused.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);

module.exports = config;
