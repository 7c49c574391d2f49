import { oncePerPage } from './once-per-page';

/**
 * What the bank has said last of its time, and when. Nobody reads it before a day is asked for, as the start has to do
 * without dates.
 */
export const bankTime = oncePerPage('bankTime', (): { told?: string; at: number } => ({ at: 0 }));

/** Most answers of its services have it. */
export function keepBankTime(told: string | undefined): void {
  if (told) Object.assign(bankTime, { told, at: Date.now() });
}
