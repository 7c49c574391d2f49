import { inject, Injectable } from '@angular/core';
import { perVisit } from '#base/session';
import { ChosenInvestor } from './chosen-investor';
import type { Half } from './investment-methods';

/** There the customer sees what has become of an order. */
export const placedFundOrders = 'fund-orders/orders';

interface Ordered extends Partial<Readonly<Record<Half, { readonly accountId: string }>>> {
  readonly relationshipId?: string;
}

/** What the customer has ordered of funds last: the list of his orders begins with it. */
@Injectable({ providedIn: 'root' })
export class LastFundOrder {
  private readonly investor = inject(ChosenInvestor);
  private readonly last = perVisit(() => ({ isPlan: false }));

  /** Savings plans have a list of their own, with which only he begins who comes to see what he has just ordered. */
  takeIsPlan(): boolean {
    const { isPlan } = this.last();
    this.last().isPlan = false;
    return isPlan;
  }

  /** For whoever leaves the list of his plans, and comes back to it. */
  beginWithPlans(): void {
    this.last().isPlan = true;
  }

  note({ once, monthly, relationshipId }: Ordered): void {
    this.last().isPlan = !once && monthly !== undefined;
    this.investor.choose({ relationshipId, accountId: (once ?? monthly)?.accountId });
  }
}
