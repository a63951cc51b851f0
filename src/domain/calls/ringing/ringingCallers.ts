import type { CallRoutingSettings } from '../callRoutingSettings';
import { type IncomingRoutingContext, routeWithOrWithoutAssistant } from '../incomingCallRoute';

export type RingingSettings = {
  routing: CallRoutingSettings;
  doNotDisturb: boolean;
  /** Busy or away, as it is in effect. */
  ownerAway: boolean;
};

/** "through" are only the callers of groups that ring whatever the owner's state. */
export type RingingCallers = 'everyone' | 'known' | 'through';

/** Whose calls can ring somebody by the account's settings, at once or after screening. */
export function ringingCallers(settings: RingingSettings): RingingCallers {
  if (!canRing('known', settings)) return 'through';
  return canRing('unknown', settings) ? 'everyone' : 'known';
}

function canRing(
  contact: IncomingRoutingContext['contact'],
  { routing, doNotDisturb, ownerAway }: RingingSettings,
): boolean {
  const context: IncomingRoutingContext = {
    ...routing,
    contact,
    ownerAway,
    doNotDisturb: doNotDisturb ? 'active' : 'inactive',
    availability: 'available',
    stage: 'incoming',
  };
  const route = routeWithOrWithoutAssistant(context);
  const screened = route.action === 'maravel_answer' && route.reason === 'triage';
  const after = { stage: 'triage_completed', reasonAssessment: 'routine' } as const;
  const last = screened ? routeWithOrWithoutAssistant({ ...context, ...after }) : route;
  return last.action === 'ring_owner';
}
