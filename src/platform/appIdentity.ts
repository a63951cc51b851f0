import { buildSettings } from './buildSettings';
import { vizezAppIdentity, vizezAppVariant } from './appVariants';

/** The running build's variant. An invalid setting stops the app here, at its start. */
export const appVariant = vizezAppVariant(buildSettings.vizezAppVariant);

export const appIdentity = { appVariant, ...vizezAppIdentity(appVariant) };
