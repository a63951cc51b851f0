import type { CallView } from '../model/callView';
import type { CallViewActions } from '../model/callViewActions';
import type { CallSurfaceState } from '../model/useCallSurface';
import type { CallLayout } from './callLayout';

/** What the surface hands to each of its sections. */
export type SurfaceProps = {
  view: CallView;
  actions: CallViewActions;
  ui: CallSurfaceState;
  layout: CallLayout;
};
