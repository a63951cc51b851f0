const phone = require('jest-expo/android/jest-preset.js');

const alias = { '^@/(.*)$': '<rootDir>/src/$1' };

// Packages that ship as ES modules alone, which Jest can't load as they are.
const modulesOnly =
  '@better-auth|better-auth|better-call|@better-fetch|@noble|jose|nanostores|rou3';

/** Rules run in plain Node, screens on the Android preset: `npx jest --selectProjects unit`. */
module.exports = {
  // The first test of a file also loads what it imports, which takes long on a busy machine.
  testTimeout: 20_000,
  projects: [
    {
      displayName: 'unit',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/{src,sandbox,scripts,bench}/**/*.test.ts'],
      moduleNameMapper: alias,
      moduleFileExtensions: ['ts', 'tsx', 'mjs', 'js', 'json', 'node'],
      transform: {
        '^.+\\.(tsx?|m?js)$': [
          '@swc/jest',
          { jsc: { target: 'es2022', parser: { syntax: 'typescript', tsx: false } } },
        ],
      },
      transformIgnorePatterns: [`/node_modules/(?!(${modulesOnly})/)`],
    },
    {
      displayName: 'screens',
      preset: 'jest-expo/android',
      resolver: 'react-native-worklets/jest/resolver',
      transform: { ...phone.transform, '\\.mjs$': phone.transform['\\.[jt]sx?$'] },
      transformIgnorePatterns: phone.transformIgnorePatterns.map((pattern) =>
        pattern.replace('(?!(', `(?!(${modulesOnly}|`),
      ),
      setupFiles: ['<rootDir>/jest.screens.js'],
      testMatch: ['<rootDir>/src/**/*.test.tsx'],
      // Screens are tested in a phone's window that the test can set.
      moduleNameMapper: {
        '^@/platform/display$': '<rootDir>/src/platform/display.web.ts',
        ...alias,
      },
    },
  ],
};
