import { selectedState } from '@/platform/selectedState';
import type { ReactNode } from 'react';
import type { ColorRole } from '../theme/colorRoles';

export type RowToggle = {
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
  /** Whether the change takes effect at once, which other platforms' own switches tell. */
  appliesImmediately?: boolean;
};

export type RowKind = 'default' | 'inactive' | 'add' | 'destructive';

/** What a row's look and wording are decided from. */
export type RowModel = {
  title: string;
  detail?: string;
  value?: string;
  /** Replaces what a screen reader would say of the texts. */
  label?: string;
  variant?: 'add' | 'destructive';
  /** Stands for something no longer in force. */
  inactive?: boolean;
  /** Whose words the title is. */
  voice?: 'assistant';
  selected?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  chevron?: boolean;
  trailing?: ReactNode;
};

export const rowKind = ({ inactive, variant }: Pick<RowModel, 'inactive' | 'variant'>): RowKind =>
  inactive ? 'inactive' : (variant ?? 'default');

export const rowTitleRole = {
  default: 'label',
  inactive: 'labelSecondary',
  add: 'tintText',
  destructive: 'destructive',
} as const satisfies Record<RowKind, ColorRole>;

export const titleVoice = (
  { voice }: Pick<RowModel, 'voice'>,
  role: ColorRole,
): { role: ColorRole; fontStyle: 'italic' | 'normal' } =>
  voice === 'assistant'
    ? { role: 'assistant', fontStyle: 'italic' }
    : { role, fontStyle: 'normal' };

export const rowLabel = ({
  label,
  title,
  detail,
  value,
}: Pick<RowModel, 'label' | 'title' | 'detail' | 'value'>): string =>
  label ?? [title, detail, value].filter(Boolean).join(', ');

export const switchLabel = ({ label, title }: Pick<RowModel, 'label' | 'title'>): string =>
  label ?? title;

export const toggleDisabled = (
  row: Pick<RowModel, 'disabled'>,
  toggle: Pick<RowToggle, 'disabled'>,
): boolean => Boolean(row.disabled || toggle.disabled);

/** A row that can be pressed is one button; the texts of another are read one by one. */
export const rowAccessibility = (
  onPress: (() => void) | undefined,
  label: string,
  disabled = false,
  selected = false,
) =>
  onPress
    ? ({
        role: 'button',
        'aria-label': label,
        'aria-disabled': disabled,
        ...selectedState(selected),
      } as const)
    : { accessible: false, focusable: false };

export const showsChevron = (row: RowModel): boolean =>
  row.onPress != null && row.chevron !== false && ['default', 'inactive'].includes(rowKind(row));

export const showsCheck = ({
  selected,
  trailing,
}: Pick<RowModel, 'selected' | 'trailing'>): boolean => Boolean(selected) && trailing == null;
