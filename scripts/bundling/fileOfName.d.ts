/**
 * Types the CommonJS search for TypeScript callers; `resolve` must answer synchronously.
 */
export function fileOfName(
  file: string,
  name: string,
  resolve: (from: string, path: string) => string,
): string;
