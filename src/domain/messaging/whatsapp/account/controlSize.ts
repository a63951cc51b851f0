// Only a service runs this, never the app.

import { utf8ToBytes } from '@noble/hashes/utils.js';
import { refuse } from './accountError';

export const whatsAppControlMaximumBytes = 1_048_576;

export function validateWhatsAppControlSize(value: unknown): void {
  if (utf8ToBytes(JSON.stringify(value) ?? '').length > whatsAppControlMaximumBytes)
    refuse('capacity');
}
