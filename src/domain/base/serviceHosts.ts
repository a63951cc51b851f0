/**
 * The hosts the service is reached under, fixed when the app or the service is built. The bundler
 * puts the value in the place of each `process.env.…`, so every name must be written out whole.
 */

/** Serves the policy pages and the links that open the app. */
export const webHost = process.env.EXPO_PUBLIC_VIZEZ_WEB_HOST || 'zandle.example';
export const apiHost = process.env.EXPO_PUBLIC_VIZEZ_API_HOST || 'api.zandle.example';
/** Serves the app in a browser. */
export const webAppHost = process.env.EXPO_PUBLIC_VIZEZ_WEB_APP_HOST || 'app.zandle.example';
/** The maker's own site, where an account's deletion can be asked for without the app. */
export const makerHost = process.env.EXPO_PUBLIC_VIZEZ_MAKER_HOST || 'vuvov.example';

export const supportAddress = process.env.EXPO_PUBLIC_VIZEZ_SUPPORT_ADDRESS || `support@${webHost}`;

/** Apple's name for the maker of the iOS app, which app links on the web host open. */
export const appleTeamId = process.env.EXPO_PUBLIC_VIZEZ_APPLE_TEAM_ID || 'TEAMID0000';
