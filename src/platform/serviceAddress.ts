import { buildSettings } from './buildSettings';

/** The service API's configured address, unchecked; absent when the build names none. */
export const serviceAddress: string | undefined = buildSettings.vizezApiUrl;

/** Where the page came from, on a browser. */
export const browserOrigin: string | undefined = undefined;
