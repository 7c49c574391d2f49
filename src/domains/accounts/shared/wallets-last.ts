import type { Account } from '#core/stores/customer-profile';
import type { LumoraRules } from '#core/stores/global-config';

/** In lists, the accounts from which a debit card pays in foreign currencies come last, where the market has such. */
export function walletsLast({ functionsEligible }: LumoraRules) {
  const hasWallets = functionsEligible?.nomara?.enable === true;
  const place = ({ isGWAccount }: Account) => Number(hasWallets && isGWAccount === true);
  return (one: Account, other: Account): number => place(one) - place(other);
}
