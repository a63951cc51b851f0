import { requireNativeView } from 'expo';
import type { ComponentType } from 'react';
import { nativeModule, type NativeModuleName } from './nativeModules';

/** What a native view declares: the properties it takes, its events, and what can be called on it. */
export type NativeViewConfig = Record<'properties' | 'events' | 'functions', readonly string[]>;

/** A module's default view has no name of its own. */
export type NativeViewName = { module: NativeModuleName; view?: string };

/** The record of a native view's event, which is not trusted to be what it should be. */
export type NativeViewEvent = { nativeEvent: unknown };

type StandIn = { config: NativeViewConfig; View: unknown };

type Registry = {
  getViewConfig?(
    module: string,
    view?: string,
  ): {
    validAttributes: object;
    directEventTypes: Record<string, { registrationName: string }>;
  } | null;
};

const standIns = new Map<string, StandIn>();

const keyOf = ({ module, view }: NativeViewName) => (view ? `${module}_${view}` : module);

/** Puts a simulated view where the phone would have its own. */
export function registerStandInView(name: NativeViewName, standIn: StandIn): void {
  standIns.set(keyOf(name), standIn);
}

/** Null for a view that this build doesn't have. */
export function nativeViewConfig(name: NativeViewName): NativeViewConfig | null {
  const standIn = standIns.get(keyOf(name));
  if (standIn) return standIn.config;
  const module = nativeModule<{ ViewPrototypes?: Record<string, object> }>(name.module);
  const registry = (globalThis as { expo?: Registry }).expo;
  const config = module && registry?.getViewConfig?.(name.module, name.view);
  if (!config) return null;
  return {
    properties: Object.keys(config.validAttributes),
    events: Object.values(config.directEventTypes).map((event) => event.registrationName),
    functions: Object.keys(module.ViewPrototypes?.[keyOf(name)] ?? {}),
  };
}

/** Ask for its configuration first: a view that is missing fails only when it is drawn. */
export function nativeView<Props>(name: NativeViewName): ComponentType<Props> {
  const standIn = standIns.get(keyOf(name))?.View as ComponentType<Props> | undefined;
  return standIn ?? requireNativeView<Props>(name.module, name.view);
}

export function declaresAll(config: NativeViewConfig | null, needed: Partial<NativeViewConfig>) {
  const kinds = ['properties', 'events', 'functions'] as const;
  return (
    config !== null &&
    kinds.every((kind) => (needed[kind] ?? []).every((name) => config[kind].includes(name)))
  );
}
