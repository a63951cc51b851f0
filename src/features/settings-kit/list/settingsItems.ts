import type { ReactNode } from 'react';
import type { ColorRole, GlyphName } from '@/ui';
import type { SettingSaveOptions } from '../saves/settingSaveRules';

export type SettingsSection = {
  id: string;
  title?: string;
  footer?: string;
  /** What went wrong. It stands below the rest, and comes into view. */
  error?: string;
  /** Before a section without a title; 16 unless given. */
  gapBefore?: number;
  items: readonly SettingsItem[];
};

/** Its `id` is unique in the whole page. */
export type SettingsItem = NavItem | ToggleItem | ChoiceItem | InfoItem | ContentItem | CustomItem;

export type TileLook = {
  title: string;
  detail?: string;
  glyph?: GlyphName;
  tone?: ColorRole;
  /** In place of the glyph's circle. */
  leading?: ReactNode;
  /** In place of what the kind puts at the end. It is pressed as part of the tile. */
  trailing?: ReactNode;
  /** A control of its own at the end, beside what is pressed. */
  trailingButton?: ReactNode;
  disabled?: boolean;
  /** Stands for something no longer in force. */
  inactive?: boolean;
  /** Grey blocks, while the real tile loads. */
  placeholder?: boolean;
  destructive?: boolean;
  /** It does something, rather than open a page. */
  action?: boolean;
  /** Whose words the title is. */
  voice?: 'assistant';
};

type ListTile<Kind> = TileLook & { id: string; kind: Kind };
type Saved = Pick<SettingSaveOptions, 'retry'>;

export type NavItem = ListTile<'nav'> & {
  onPress: () => void;
  /** It is there to be tapped again and again. */
  repeatedly?: boolean;
  value?: string;
  /** Makes it one choice of several. */
  selected?: boolean;
};

export type ToggleItem = ListTile<'toggle'> &
  Saved & { value: boolean; onChange: (value: boolean) => unknown };

export type ChoiceOption = {
  id: string;
  label: string;
  detail?: string;
  dot?: ColorRole;
  disabled?: boolean;
};

export type ChoiceItem = ListTile<'choice'> &
  Saved & {
    options: readonly ChoiceOption[];
    selected: string;
    // A method, so that a page may take the ids of its own options alone.
    onSelect(id: string): unknown;
    value?: string;
    quiet?: boolean;
  };

export type InfoItem = ListTile<'info'> & { value?: string };

export type ContentItem = Pick<TileLook, 'glyph' | 'tone'> & {
  id: string;
  kind: 'tile';
  content: ReactNode;
};

export type CustomItem = { id: string; kind: 'custom'; content: ReactNode };

/** Whether a tile opens or closes its section, which rounds its outer corners. */
export type Place = { first: boolean; last: boolean };
