import { appleTeamId, webHost } from '../base/serviceHosts';

/** Links on this host and under these prefixes open the app. */
export const appLinkHost = webHost;
export const appLinkPrefixes = ['/call/', '/contact/', '/inbox/'] as const;
export const iosAppLinkId = `${appleTeamId}.com.morvanta.phoneapp`;

/** The document in which the host names the iOS app. */
export function appleAppSiteAssociation() {
  return {
    applinks: {
      details: [
        {
          appIDs: [iosAppLinkId],
          components: appLinkPrefixes.map((prefix) => ({ '/': `${prefix}*` })),
        },
      ],
    },
  };
}

/** The document in which the host names the Android app, by the certificates it is signed with. */
export function androidAssetLinks(packageName: string, fingerprints: readonly string[]) {
  return [
    {
      relation: ['delegate_permission/common.handle_all_urls'],
      target: {
        namespace: 'android_app',
        package_name: packageName,
        sha256_cert_fingerprints: fingerprints.map(normalizedFingerprint),
      },
    },
  ];
}

function normalizedFingerprint(fingerprint: string): string {
  return fingerprint
    .replaceAll(':', '')
    .toUpperCase()
    .replace(/..(?=.)/g, '$&:');
}
