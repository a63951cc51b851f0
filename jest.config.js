const phone = require('jest-expo/android/jest-preset.js');

const alias = { '^@/(.*)$': '<rootDir>/src/$1' };

// Packages that ship as ES modules alone, which Jest can't load as they are.
const modulesOnly =
  '@better-auth|better-auth|better-call|@better-fetch|@noble|jose|nanostores|rou3';

const compiled = (parser) => [
  '@swc/jest',
  {
    jsc: {
      target: 'es2022',
      parser: { syntax: 'typescript', ...parser },
      transform: { react: { runtime: 'automatic' } },
    },
  },
];

/** Rules and state run in plain Node, screens on the Android preset: `npx jest --selectProjects unit`. */
module.exports = {
  // The first test of a file also loads what it imports, which takes long on a busy machine.
  testTimeout: 60_000,
  projects: [
    {
      displayName: 'unit',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/{src,modules,sandbox,scripts,bench,soak}/**/*.test.ts'],
      // The app runs here as in the browser: over the simulated phone, with its storage in memory.
      moduleFileExtensions: ['web.ts', 'web.tsx', 'ts', 'tsx', 'mjs', 'js', 'json', 'node'],
      moduleNameMapper: {
        '^@/ui(/stacks)?$': '<rootDir>/jest/node/ui.ts',
        ...alias,
        // Node has no browser's workers: the database runs beside the tests.
        '/workerConnection$': '<rootDir>/src/platform/simulated/database/keptConnection.ts',
        '^react-native-safe-area-context$': '<rootDir>/jest/node/expo.ts',
        '^react-native$': 'react-native-web',
        '^expo(-[a-z-]+)?$': '<rootDir>/jest/node/expo.ts',
      },
      setupFiles: ['<rootDir>/jest/node/language.ts', '<rootDir>/jest/node/setup.ts'],
      transform: { '\\.tsx$': compiled({ tsx: true }), '\\.(ts|m?js)$': compiled({ tsx: false }) },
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
      setupFiles: ['<rootDir>/jest/screens.js'],
      setupFilesAfterEnv: ['<rootDir>/jest/drawnViews.js'],
      testMatch: ['<rootDir>/src/**/*.test.tsx'],
      // Screens are tested in a phone's window that the test can set.
      moduleNameMapper: {
        '^@/platform/display$': '<rootDir>/src/platform/display.web.ts',
        ...alias,
      },
    },
  ],
};
