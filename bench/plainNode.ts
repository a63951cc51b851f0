import Module from 'node:module';
import { resolve } from 'node:path';

export { avatarIdentity } from '@/ui/avatars/avatarIdentity';
export { glyphs } from '@/ui/glyphs/glyphs';

// expo-constants: plain Node has no build's settings.
// oxlint-disable-next-line import/no-default-export -- as the package has it
export default {};

// To be imported first by a benchmark of code whose neighbours draw or talk to the phone.
const standIns: Record<string, string> = {
  'react-native': 'react-native-web',
  '@/ui': __filename,
  'expo-constants': __filename,
  '@/telemetry': resolve('src/telemetry/qaTraces.ts'),
  // Loaded but never called, so any module will do.
  '@/native': __filename,
};

// Node 20 has no public way to redirect `require`.
const loader = Module as unknown as { _resolveFilename(name: string, ...rest: unknown[]): string };
const resolveFilename = loader._resolveFilename.bind(loader);
loader._resolveFilename = (name, ...rest) => resolveFilename(standIns[name] ?? name, ...rest);
