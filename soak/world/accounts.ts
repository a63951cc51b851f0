import { people } from '../../sandbox/people';
import type { Phone } from './app';

export const maya = people[0];

/** One of Maya's accounts in the demo, with a line and two people who may be texted from it. */
export type Place = { id: string; lineId: string; peers: string[] };

export const personal: Place = {
  id: maya.id,
  lineId: 'line-maya',
  peers: ['+12025550119', '+12025550164'],
};

export const family: Place = {
  id: 'workspace:family',
  lineId: 'line-home',
  peers: ['+12025550136', '+12025550112'],
};

export const places = [personal, family];

export const placeShown = ({ accounts }: Phone) =>
  accounts.selectedId === family.id ? family : personal;

/** The phone shows this account, as the service has told it since the app started. */
export function showsFresh(phone: Phone | undefined, place: Place): phone is Phone {
  if (!phone || placeShown(phone) !== place) return false;
  const { connected, loading, dataProvenance, lines } = phone.vizez;
  const fresh = connected && !loading && dataProvenance === 'network';
  return fresh && lines.some(({ id }) => id === place.lineId);
}
