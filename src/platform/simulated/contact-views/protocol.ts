/*
 * The data that the simulated contacts views take in, with one number source for their native
 * tags. A stamp carries the scope, activation epoch and accepted sequence. Row uploads and
 * controls both build on it.
 */
import type { StyleProp, ViewStyle } from 'react-native';

// What the app sends the native contacts views, as far as the simulated ones read it.

export type Stamp = {
  protocolVersion: number;
  scope: string;
  activationEpoch: string;
  acceptedSequence: number;
};

export type Row = {
  id: string;
  name: string;
  detail: string;
  searchText: string;
  favorite: boolean;
  groupIds?: string[];
  hasFollowUp?: boolean;
};

export type Filter = { id: string; label: string };

export type Search = { query: string; filter: string };

export type InputBinding = Search & { favoritesOnly: boolean; eventSequence: number };

export type Controls = Stamp & {
  controlsSequence: number;
  ready: boolean;
  importAvailable: boolean;
  importing: boolean;
  duplicateCount: number;
  legacyNames: readonly string[];
  filters: readonly Filter[];
  myCard: { name: string } | null;
  externalInputVisible: boolean;
  input?: InputBinding;
};

export type Colors = Record<'cell' | 'fillSecondary' | 'label' | 'tonal' | 'onTonal', number>;

export type Handler = (event: { nativeEvent: object }) => void;

export type Styled = { style?: StyleProp<ViewStyle> };

let lastTag = 0;

/**
 * The counter rises before it is returned, so the first tag is 1. It belongs to the module, so
 * views of different kinds never share a number.
 */
export const newNativeTag = () => (lastTag += 1);
