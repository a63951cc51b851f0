/*
 * Turns lists of controls and audio routes into strings, so that comparing two strings tells
 * whether their listed fields differ.
 */
import type { AudioRoutePresentation } from '@/presentation';
import type { LiveControl } from '../model/liveControls';

/** Changes exactly when something that the grid shows does. */
export function controlsKey(controls: readonly LiveControl[]): string {
  // Control characters separate the fields, since ordinary punctuation may occur in a label.
  // Absent fields join as empty text and keep their place.
  return controls
    .map(({ id, label, active, disabled, route, accessibilityLabel, accessibilityHint }) =>
      [id, label, +active, +disabled, route, accessibilityLabel, accessibilityHint].join('\u0001'),
    )
    .join('\u0002');
}

/**
 * Missing audio gives the same empty key as no groups.
 */
export function routesKey(audio: Pick<AudioRoutePresentation, 'groups'> | undefined): string {
  return (audio?.groups ?? [])
    .map(({ title, options }) =>
      [
        title,
        ...options.map(({ id, name, icon, selected }) =>
          [id, name, icon, +selected].join('\u0001'),
        ),
      ].join('\u0002'),
    )
    .join('\u0003');
}
