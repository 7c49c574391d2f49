import { inject, Injectable } from '@angular/core';
import { Lasts } from '#core/session/lasts';
import { ChosenInvestor } from './chosen-investor';
import type { Half } from './investment-methods';

/** There the customer sees what has become of an order. The phone's own home would forget for which account. */
export const placedFundOrders = 'fund-orders/orders';

interface Ordered extends Partial<Readonly<Record<Half, { readonly accountId: string }>>> {
  readonly relationshipId?: string;
}

/** What the customer has ordered of funds last: the list of his orders begins with it. */
@Injectable({ providedIn: 'root' })
export class LastFundOrder {
  private readonly investor = inject(ChosenInvestor);
  /** Savings plans have a list of their own. */
  @Lasts('session') isPlan = false;

  note({ once, monthly, relationshipId }: Ordered): void {
    this.isPlan = !once && monthly !== undefined;
    this.investor.choose({ relationshipId, accountId: (once ?? monthly)?.accountId });
  }
}
