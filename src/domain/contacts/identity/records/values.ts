import { z } from 'zod';

export const Id = z.string().min(1);

export const Count = z.int().nonnegative();

/** Where a state lives: on one device, or with the service. */
export const Scope = z.enum(['local', 'cloud']);

export const DevicePlatform = z.enum(['ios', 'android', 'macos']);
export type DevicePlatform = z.infer<typeof DevicePlatform>;

/** What two sources have in common. */
export const Evidence = z.enum(['vizez', 'email', 'name']);
export type Evidence = z.infer<typeof Evidence>;

/** The owner's word on whether a source describes them. */
export const SelfValue = z.enum(['me', 'not-me']);
export type SelfValue = z.infer<typeof SelfValue>;
