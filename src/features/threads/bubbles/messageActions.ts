/*
 * Turns the segments of a message into what can be done with them: copying the text or its first
 * number, opening an address, dialling a number. The actions are plain labels with a value or a
 * function, so the caller decides how to show them and when to run them.
 */
import { writeClipboard } from '@/platform/clipboard';
import { openAddress } from '@/platform/links';
import { stampDay, stampTime } from '@/presentation';
import { showSnackbar } from '@/ui';
import type { TextSegment } from './textSegments';

export type CopyAction = { label: string; detail?: string; copy: string };

export type MessageAction = { label: string; run(): void };

/**
 * It has no g flag, so exec keeps no position from one address to the next.
 */
const webScheme = /^https?:\/\//i;

export function messageCopyActions(text: string, segments: readonly TextSegment[]): CopyAction[] {
  if (!text) return [];
  const phone = segments.find((segment) => segment.kind === 'vizez');
  const copyText = { label: 'Copy text', copy: text };
  if (!phone) return [copyText];
  return [copyText, { label: 'Copy number', detail: phone.text, copy: phone.number }];
}

export function copyToClipboard(text: string): void {
  // A failed copy is swallowed, so the caller isn't told of it.
  writeClipboard(text, false).catch(() => {});
}

/** What a press on a segment does. A number is a link only where it can be dialled. */
export function linkAction(
  segment: TextSegment,
  onDial?: (number: string) => void,
): MessageAction | undefined {
  if (segment.kind === 'url') {
    const [host] = segment.url.replace(webScheme, '').split(/[/?#]/, 1);
    return { label: `Open ${host}`, run: () => openWebAddress(segment.url) };
  }
  if (segment.kind === 'text' || !onDial) return undefined;
  return { label: `Call ${segment.text}`, run: () => onDial(segment.number) };
}

/** Android finds no browser for "Www.…" or for "HTTP://…", as keyboards write a sentence's start. */
function openWebAddress(url: string): void {
  // Only the scheme is put in lower case, since the case of a path can matter.
  const scheme = webScheme.exec(url)?.[0].toLowerCase() ?? 'https://';
  openAddress(scheme + url.replace(webScheme, '')).catch(() =>
    showSnackbar({ message: 'Could not open this link.' }),
  );
}

export function messageMenuTitle(createdAt: number | undefined, now?: number): string {
  if (createdAt === undefined) return 'Message';
  return `${stampDay(createdAt, now)} ${stampTime(createdAt)}`;
}
