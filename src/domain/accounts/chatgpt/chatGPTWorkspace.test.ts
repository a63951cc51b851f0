/*
 * Runs one shared workspace through the three steps in the order they depend on each other: access
 * is resolved from an identity and its link, the workspace is projected for the link's key, and
 * the result is narrowed by the scopes. The fixtures hold one call per rule, so a change to them
 * can empty a test of its meaning. The last table checks the text pattern by itself.
 */
import { exampleCall } from '../../calls/callRecord.fixture';
import { incoming } from '../../messaging/messageRecord.fixture';
import { resolveChatGPTAccess } from './chatGPTAccess';
import { projectChatGPTWorkspace, scopeChatGPTWorkspace } from './chatGPTWorkspace';
import { looksSensitive } from './sensitiveText';

const link = {
  subject: 'maya',
  keyId: 'key',
  scopes: ['calls:write', 'messages:read', 'messages:write'],
} as const;
const join = {
  id: 'join',
  actor: 'owner',
  name: 'Maya',
  reason: 'They want you.',
  createdAt: 0,
  until: 10,
  status: 'offered',
};
const own = {
  ...exampleCall({
    id: 'own',
    direction: 'outgoing',
    mode: 'delegate',
    status: 'in-progress',
    createdByApiKey: 'key',
    transcript: 'The code is 481516.',
  }),
  assistance: { callId: 'own', revision: 1, phase: 'inviting', requests: [join] },
};
/**
 * The null entry is skipped without an error, and the call `other` gets through the projection but
 * is lost when the scopes are applied.
 */
const workspace = {
  ownerAccountId: 'maya',
  lines: [],
  calls: [own, null, exampleCall({ id: 'other' })],
  messages: [incoming({ id: 'code', text: 'Your PIN' }), incoming({ id: 'plain', text: 'Hi' })],
};

test('a link that may only place calls sees its own, with codes withheld', () => {
  const { keyId, scopes } = resolveChatGPTAccess(
    { subject: 'maya', scopes: ['calls:write', 'calls:read'] },
    [link],
  );
  // The join is open until 10, so at 9 it still shows as `needsYou`; the same projection at 10
  // drops it, because the end must lie after now.
  const whole = projectChatGPTWorkspace(workspace, keyId, 9);
  expect(whole.messages.map(({ id }) => id)).toEqual(['plain']);
  const seen = scopeChatGPTWorkspace(whole, scopes);
  expect(seen).toMatchObject({
    calls: [
      {
        id: 'own',
        transcript: '[Sensitive text withheld. Open Zandle to review.]',
        needsYou: { requestId: 'join' },
      },
    ],
    messages: [],
  });
  expect(JSON.stringify(seen)).not.toMatch(/"key"|assistance/);
  expect(projectChatGPTWorkspace(workspace, keyId, 10).calls[0]).not.toHaveProperty('needsYou');
});

test('writing texts alone is no access, and one bad call refuses the whole workspace', () => {
  expect(() =>
    resolveChatGPTAccess({ subject: 'maya', scopes: ['messages:write'] }, [link]),
  ).toThrow('history access was not granted');
  expect(() =>
    projectChatGPTWorkspace({ ...workspace, calls: [{ ...own, status: 'queued' }] }, 'key'),
  ).toThrow('Zandle returned an invalid call.');
});

// The last row stays clear on three counts: eleven digits in a row exceed the eight allowed, and
// neither "cybersecurity" nor "pins" holds a listed word between word boundaries.
test.each([
  ['One-time code', true],
  ['Call 555-123-4567', true],
  ['Call +15551234567 about cybersecurity pins', false],
])('"%s" is sensitive: %s', (text, expected) => expect(looksSensitive(text)).toBe(expected));
