import { z } from 'zod';

export const Id = z.string().min(1);

export const Count = z.int().nonnegative();

/** Where a state lives: on one device, or with the service. */
export const Scope = z.enum(['local', 'cloud']);
