export const serviceAddress: string | undefined = undefined;

/** The sandbox serves the app and its API from one place. */
export const browserOrigin: string | undefined = location.origin;
