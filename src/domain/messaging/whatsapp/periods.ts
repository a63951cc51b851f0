// Only a service runs this, never the app.

import { dayMs } from '../../base/days';

/** How long an admitted event is kept at most, and how long backups outlive what was erased. */
export const thirtyDaysMs = 30 * dayMs;
