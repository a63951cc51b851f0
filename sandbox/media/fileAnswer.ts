/** Answers with a file, or with the part of it that a `Range` header asks for: players seek by it. */
export function fileAnswer(file: Buffer<ArrayBuffer>, type: string, asked: Headers): Response {
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes' };
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(asked.get('Range') ?? '') ?? [];
  if (!first && !last) return new Response(file, { headers });

  const size = file.length;
  const start = first ? Number(first) : Math.max(0, size - Number(last));
  const end = first && last ? Math.min(Number(last), size - 1) : size - 1;
  if (start > end) {
    return new Response(null, { status: 416, headers: { 'Content-Range': `bytes */${size}` } });
  }
  return new Response(file.subarray(start, end + 1), {
    status: 206,
    headers: { ...headers, 'Content-Range': `bytes ${start}-${end}/${size}` },
  });
}
