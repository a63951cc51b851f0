/*
 * Holds the glyphs that settings lists draw, with the fill of each, and decides which names a list
 * may use as an icon. Tiles look up the fill here, while listGlyph turns any name into one that
 * can be shown. A glyph has to be in the table to get past that check.
 */
import type { GlyphName } from '@/ui';

const filled = true;
const outlined = false;

/** The glyphs of settings pages, and whether each is drawn filled. */
export const settingsListIcons: Partial<Record<GlyphName, boolean>> = {
  account_circle: filled,
  add: outlined,
  admin_panel_settings: filled,
  arrow_drop_down: outlined,
  arrow_drop_up: outlined,
  auto_delete: filled,
  badge: filled,
  block: filled,
  call: filled,
  call_log: filled,
  call_made: outlined,
  call_received: outlined,
  chat: filled,
  check: outlined,
  chevron_right: outlined,
  close: outlined,
  content_copy: filled,
  delete: filled,
  do_not_disturb_on: filled,
  devices: filled,
  download: outlined,
  edit: filled,
  edit_note: outlined,
  error: filled,
  event: filled,
  family_restroom: outlined,
  fiber_manual_record: filled,
  flight: outlined,
  graphic_eq: outlined,
  group: filled,
  help: filled,
  home: filled,
  info: filled,
  key: filled,
  lock: filled,
  logout: outlined,
  mail: filled,
  mobile: filled,
  more_vert: outlined,
  notifications: filled,
  open_in_new: outlined,
  person: filled,
  person_add: outlined,
  person_check: filled,
  vizez_callback: filled,
  priority_high: outlined,
  public: outlined,
  quickreply: filled,
  radio_button_checked: outlined,
  radio_button_unchecked: outlined,
  record_voice_over: filled,
  repeat: outlined,
  schedule: filled,
  search: outlined,
  send: filled,
  settings: filled,
  share: filled,
  shield: filled,
  shopping_bag: filled,
  sim_card: filled,
  star: filled,
  storefront: filled,
  swap_horiz: outlined,
  task_alt: outlined,
  translate: outlined,
  verified_user: filled,
  volume_up: filled,
  work: filled,
};

/**
 * Glyphs that belong to controls: names that begin with arrow_drop or chevron, and four names
 * matched whole. Because of the end anchor, person_check passes although check doesn't.
 */
const controlsOnly = /^(?:arrow_drop|chevron)|^(?:check|close|more_vert|search)$/;

/**
 * It asks for the key and not the value, since an outlined glyph is stored as false and must pass
 * too.
 */
export function isSettingsListGlyph(name: string): name is GlyphName {
  return Object.hasOwn(settingsListIcons, name) && !controlsOnly.test(name);
}

/** A glyph named by another table, as a settings list can show it. */
export function listGlyph(name: string): GlyphName {
  // So "call" stays as it is, while "close" and an unknown name both become "settings".
  return isSettingsListGlyph(name) ? name : 'settings';
}
