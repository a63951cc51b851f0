export * from './callRouting';
export * from './devicePresence';
export * from './forwardedRing';
export * from './incomingRing';
export * from './invitationTiers';
export * from './transitionCallRouting';
