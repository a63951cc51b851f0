import { appIdentity } from './appIdentity';

/** Tells the service where it has to send a browser back to. */
export const returnTarget: 'native' | 'native-development' | 'web' =
  appIdentity.appVariant === 'development' ? 'native-development' : 'native';

/** The address by which a browser comes back to one of the app's routes. */
export const returnAddress = (path: string): string => `${appIdentity.scheme}://${path}`;
