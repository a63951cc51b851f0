import { z } from 'zod';

/** The two letters of a country, as in "US". */
export const CountryCode = z.string().regex(/^[A-Z]{2}$/);
