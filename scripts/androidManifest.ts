// Run by `npm test -- android`: what the manifest of a phone build asks for and claims.
import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';

type Tag = { $: Record<string, string> };
type Filter = Partial<Tag> & { action: Tag[]; data?: Tag[] };
type Manifest = {
  'uses-permission': Tag[];
  application: [Tag & { activity: [{ 'intent-filter': Filter[] }] }];
};

// The plugins run as in a prebuild, but in memory.
const config = execFileSync('npx', ['expo', 'config', '--type', 'introspect', '--json']);
const manifest: Manifest = JSON.parse(String(config))._internal.modResults.android.manifest
  .manifest;
const [application] = manifest.application;

const shortName = ({ $ }: Tag) => $['android:name']!.split('.').at(-1);
const address = ({ $ }: Tag) => `${$['android:scheme']}:${$['android:pathPrefix'] ?? ''}`;

assert.deepEqual(
  {
    permissions: manifest['uses-permission']
      .filter(({ $ }) => $['tools:node'] !== 'remove')
      .map(shortName)
      .sort(),
    predictiveBack: application.$['android:enableOnBackInvokedCallback'],
    links: application.activity[0]['intent-filter'].map(({ $, action, data = [] }) =>
      [
        ...action.map(shortName),
        ...data.map(address),
        ...($?.['android:autoVerify'] ? ['verified'] : []),
      ].join(' '),
    ),
    backups: [
      application.$['android:fullBackupContent'],
      application.$['android:dataExtractionRules'],
    ],
  },
  {
    permissions: ['INTERNET', 'MODIFY_AUDIO_SETTINGS', 'RECORD_AUDIO', 'VIBRATE'],
    predictiveBack: 'false',
    // No DIAL: emergency numbers are handed to the system's dialer, and must not come back.
    links: [
      'MAIN',
      'VIEW vizez-app:',
      'VIEW https:/call/ https:/contact/ https:/inbox/ verified',
      'VIEW tel:',
    ],
    // These rules keep the credentials and the databases out.
    backups: ['@xml/secure_store_backup_rules', '@xml/secure_store_data_extraction_rules'],
  },
);
