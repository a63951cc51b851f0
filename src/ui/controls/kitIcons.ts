/*
 * Ties each key to the glyph it draws and, for some, asks for the filled form. `satisfies` checks
 * every name against `GlyphName` yet keeps the literal keys, so `KitIcon` is a union of exactly
 * these keys and not just `string`.
 */
import type { GlyphName } from '../glyphs';

/** The glyphs that buttons and menus take, and which of them are drawn filled. */
export const kitIcons = {
  person: { name: 'person', filled: true },
  check: { name: 'check' },
  arrow_drop_down: { name: 'arrow_drop_down' },
  call: { name: 'call', filled: true },
  chat: { name: 'chat' },
  graphic_eq: { name: 'graphic_eq' },
  add: { name: 'add' },
  edit: { name: 'edit' },
  share: { name: 'share', filled: true },
  send: { name: 'send' },
  arrow_upward: { name: 'arrow_upward' },
  person_add: { name: 'person_add' },
  content_copy: { name: 'content_copy', filled: true },
  open_in_new: { name: 'open_in_new' },
  star: { name: 'star', filled: true },
} satisfies Record<string, { name: GlyphName; filled?: boolean }>;

export type KitIcon = keyof typeof kitIcons;
