/*
 * Checks both sides of app links: which URLs `ownerAlertTarget` turns into a target, and what the
 * host publishes for the two platforms. The URLs are built from `appLinkHost`, so a new host needs
 * no change here.
 */
import { androidAssetLinks, appleAppSiteAssociation, appLinkHost } from './appLinks';
import { ownerAlertTarget } from './ownerAlertTarget';

const home = `https://${appLinkHost}`;
const conversation = `${home}/inbox/conversation`;

// A link must match in full: another scheme, port, user, query or fragment gives null. A
// conversation needs its plus sign encoded as "%2b" and a `lineId` as its one parameter.
test.each([
  [`${home}/call/a-1`, { kind: 'call', id: 'a-1' }],
  [`${home}/inbox/transfer/transfer`, { kind: 'transfer', id: 'transfer' }],
  [
    `${conversation}/%2b12025550101?lineId=home`,
    { kind: 'conversation', number: '+12025550101', lineId: 'home' },
  ],
  [`${conversation}/721?lineId=home`, { kind: 'conversation', number: '721', lineId: 'home' }],
  [`${conversation}/+12025550101?lineId=home`, null],
  [`${conversation}/12?lineId=home`, null],
  [`${conversation}/721`, null],
  [`${conversation}/721?lineId=home&x=1`, null],
  [`${home}/inbox/transfer/short-1`, null],
  [`${home}/call/a-1/`, null],
  [`${home}/call/${'a'.repeat(101)}`, null],
  [`${home}/call/a-1?x=1`, null],
  [`${home}/call/a-1#x`, null],
  [`${home}:8443/call/a-1`, null],
  [`https://maya@${appLinkHost}/call/a-1`, null],
  [`http://${appLinkHost}/call/a-1`, null],
  ['https://other.example/call/a-1', null],
  ['call/a-1', null],
])('%s opens %j', (link, target) => {
  expect(ownerAlertTarget(link)).toEqual(target);
});

test('the host names both apps', () => {
  expect(appleAppSiteAssociation().applinks.details[0]?.components).toEqual([
    { '/': '/call/*' },
    { '/': '/contact/*' },
    { '/': '/inbox/*' },
  ]);
  // Colons are removed and set anew after every pair that has something behind it, so "ABC"
  // becomes "AB:C" and no colon ends the text.
  const [statement] = androidAssetLinks('app', ['ab:cd:ef', 'ABCDEF', 'ABC']);
  expect(statement?.target.sha256_cert_fingerprints).toEqual(['AB:CD:EF', 'AB:CD:EF', 'AB:C']);
});
