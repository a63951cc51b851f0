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

module.exports = config;
