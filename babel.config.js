module.exports = (api) => ({
  presets: ['babel-preset-expo'],
  // Only the bundler knows what to make of it: see `metro.config.js`.
  plugins: api.caller((caller) => caller?.bundler === 'metro')
    ? ['./scripts/bundling/importEachName.js']
    : [],
});
