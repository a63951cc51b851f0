import { z } from 'zod';
import { channelReadPaths, channelUpdateResponse } from '@/domain/messaging/channelSchema';
import { accept } from './accept';
import { post, type Service } from './endpoint';

const holding = new WeakSet<Service>();

export const channelUpdateSwitch = post('/channel-update', ({ body, sandbox }) => {
  const { required } = accept(
    z.object({ required: z.boolean() }),
    body,
    'Say whether one is required.',
  );
  if (required) holding.add(sandbox);
  else holding.delete(sandbox);
  sandbox.streams.cut();
});

/** The answer to a read of channel records while the service holds some that the app is too old for. */
export function channelUpdateAnswer(
  sandbox: Service,
  method: string,
  path: string,
): Response | undefined {
  const read = path.replace(/^\/v1\/workspaces\/[^/]+\/vizez/, '/v1');
  const refused = holding.has(sandbox) && method === 'GET' && channelReadPaths.includes(read);
  return refused ? Response.json(channelUpdateResponse, { status: 426 }) : undefined;
}
