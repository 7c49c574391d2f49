import { Injectable } from '@angular/core';
import { Lasts } from '#core/session/lasts';
import type { Ending } from '#core/step-up/steps';
import type { Half } from './investment-methods';

/** The fund accounts of an order: one for what happens at once, one for its savings plan. */
export type OrderAccounts = Partial<Readonly<Record<Half, string>>>;

export const isPlanAlone = ({ once, monthly }: OrderAccounts = {}): boolean => !once && Boolean(monthly);

/** There the customer sees whether it was placed. The phone's own home would forget for which account. */
export const placedFundOrders = 'fund-orders/orders';

/** Names an order's accounts in the address of the list in which the customer looks for it. */
export const ordersBeside = ({ once: accountId, monthly: planAccountId }: OrderAccounts) => ({
  accountId,
  planAccountId,
});
export const accountsIn = (address: Pick<URLSearchParams, 'get'>): OrderAccounts => ({
  once: address.get('accountId') ?? undefined,
  monthly: address.get('planAccountId') ?? undefined,
});

/** The order of which nobody knows whether it was placed: the list of orders begins with its account. */
@Injectable({ providedIn: 'root' })
export class LostFundOrder {
  /** Until the customer looks at another one. */
  @Lasts('session') accounts?: OrderAccounts = undefined;

  /** How the plan of such an order ends. */
  endingFor(accounts: OrderAccounts): Pick<Ending<unknown>, 'whereToLook' | 'leaveWord'> {
    return { whereToLook: 'fundOrders', leaveWord: () => (this.accounts = accounts) };
  }
}
