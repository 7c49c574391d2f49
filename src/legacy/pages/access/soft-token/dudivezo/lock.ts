/** The unlock code of the DudiVezo, and the limit on wrong ones. */
import { local } from '#base/storage';
import { KT } from '#legacy/record/record';
import { keepUnlockCode, readUnlockCode } from '../phone';

/** The count is the token's: neither a sign-off nor a reload gives anybody new tries. */
const countKey = 'maxAttemptCount';
const usualLimit = 3;

const wrongCodes = () => Number(local.getItem(countKey));

/** Past the limit no code is right and no PIN is made, until the bank has allowed a new code or the token has gone. */
export const isLocked = (): boolean => wrongCodes() > (KT.getUnlockCodeMaxAttempts() ?? usualLimit);

export async function tryUnlockCode(code: string): Promise<'right' | 'wrong' | 'locked'> {
  const kept = await readUnlockCode().catch(() => '');
  if (isLocked()) return 'locked';
  // Where the phone gives none out, no code is right; nor is it the customer's fault.
  if (!kept) return 'wrong';
  if (code === kept) {
    local.removeItem(countKey);
    return 'right';
  }
  local.setItem(countKey, String(wrongCodes() + 1));
  return isLocked() ? 'locked' : 'wrong';
}

/** Only once the bank has agreed. Empty: the token has gone. */
export function replaceUnlockCode(code: string): void {
  keepUnlockCode(code);
  local.removeItem(countKey);
}
