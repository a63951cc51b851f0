/*
 * Publishes a made-up Android release for a sandbox and serves its download, with a fault if one
 * was asked for. The switch stores the release, and both routes read it on every request,
 * answering 404 until there is one. The bytes are the same repeated chunk for any version,
 * streamed piece by piece by `apk`.
 */
import { Hono } from 'hono';
import { createHash } from 'node:crypto';
import { setTimeout as sleep } from 'node:timers/promises';
import { z } from 'zod';
import { demoCertificate } from '@/platform/simulated/installation';
import { accept } from './accept';
import { post, type Service } from './endpoint';

const Release = z.object({
  versionCode: z.int().default(101),
  fault: z.enum(['slow', 'stalled', 'corrupt', 'no-header']).optional(),
});

/**
 * 24 chunks of 131,072 bytes make a file of 3,145,728 bytes.
 */
const chunk = Buffer.alloc(128 * 1024, 'zandle');
const chunkCount = 24;

const published = new WeakMap<Service, z.infer<typeof Release>>();

export const releaseSwitch = post('/release', ({ body, sandbox }) => {
  published.set(
    sandbox,
    accept(Release, body ?? {}, 'Name a version code and a fault, or neither.'),
  );
});

/** The web host's share: the newest APK, for anybody. */
export function releaseHost(sandbox: Service): Hono {
  return new Hono()
    .get('/download/android.apk', ({ req }) => {
      const release = published.get(sandbox);
      if (!release) return new Response(null, { status: 404 });
      // Taken over the intact bytes whatever the fault, so a corrupt download doesn't match it.
      const checksum = createHash('sha256')
        .update(Buffer.concat(Array(chunkCount).fill(chunk)))
        .digest('hex');
      if (req.header('If-None-Match') === `"${checksum}"`)
        return new Response(null, { status: 304 });
      const headers = {
        'X-Vuvov-Android-Version-Code': String(release.versionCode),
        'X-Vuvov-Android-Version': '1.1.0',
        'X-Vuvov-Android-Revision': 'a'.repeat(40),
        'X-Vuvov-Android-Certificate': demoCertificate,
        'X-Checksum-Sha256': checksum,
        'Content-Length': String(chunk.length * chunkCount),
        'Cache-Control': 'no-store',
        ...(release.fault !== 'no-header' && { 'Last-Modified': new Date().toUTCString() }),
      };
      return new Response(apk(release), { headers });
    })
    .get('/vizez-api/releases/android/:versionCode/:file', () => {
      const release = published.get(sandbox);
      return release ? new Response(apk(release)) : new Response(null, { status: 404 });
    });
}

function apk({ fault }: z.infer<typeof Release>): ReadableStream<Uint8Array> {
  let sent = 0;
  return new ReadableStream({
    async pull(stream) {
      if (sent === chunkCount) return stream.close();
      // Never settles, so after 12 of 24 chunks the stream neither ends nor fails: the client
      // waits with half the file.
      if (fault === 'stalled' && sent === chunkCount / 2) return new Promise(() => {});
      // Adds at least 24 × 250 ms, six seconds, to the whole. With `ref: false` a pending wait
      // doesn't keep the process alive.
      if (fault === 'slow') await sleep(250, undefined, { ref: false });
      sent += 1;
      // Zeros of the same length keep `Content-Length` true, so the size alone doesn't give the
      // damage away.
      stream.enqueue(fault === 'corrupt' ? Buffer.alloc(chunk.length) : chunk);
    },
  });
}
