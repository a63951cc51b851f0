import { androidAssetLinks, appleAppSiteAssociation } from '@/domain/accounts/appLinks';
import { vizezAppIdentity, vizezAppVariant } from '@/platform/appVariants';

const { androidPackage } = vizezAppIdentity(vizezAppVariant(process.env.VIZEZ_APP_VARIANT));
const certificates = process.env.VIZEZ_ANDROID_CERTIFICATES?.split(',') ?? [];

/** By these documents phones learn that links to this host open the app. */
export const appLinkDocuments = {
  '/.well-known/apple-app-site-association': appleAppSiteAssociation(),
  '/.well-known/assetlinks.json': androidAssetLinks(androidPackage, certificates),
};
