import { numberIn } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { type Day, monthOf, readDay } from '#base/days';
import { needed } from '#core/calls/reply';

/** What a card's points have been given for. */
export interface Redemption {
  readonly transactionReferenceId?: string;
  readonly transactionDate?: Day;
  readonly inventoryName: string;
  /** In one text, as the bank writes it. */
  readonly merchanNameAndAmount?: string;
  readonly transactionRewardPoints?: number;
}

export interface RedemptionPage {
  readonly redemptions: readonly Redemption[];
  /** Of the next page, if there is one. */
  readonly nextStartIndex?: string;
}

/** "DESC": the latest first. */
export type SortOrder = 'DESC' | 'ASC';

interface Further {
  /** Of a page after the first. */
  readonly nextStartIndex?: string;
  /** Leaves out what was before. */
  readonly startDate?: Day;
}

@Injectable({ providedIn: 'root' })
export class RedemptionHistoryService {
  private readonly bank = inject(BankService);

  /** Page by page: the bank sorts, because it alone has them all. */
  getRedemptions(
    cardId: string,
    sortOrder: SortOrder,
    { nextStartIndex, startDate }: Further = {},
  ): Observable<RedemptionPage> {
    const sent = { query: { nextStartIndex }, body: { cardId, sortOrder, startDate } };
    return this.bank.call('rewardsRedeem/redemptionHistory', sent).pipe(
      map(({ redemptions, nextStartIndex: next }): RedemptionPage => ({
        redemptions: Array.from(needed(redemptions), (one) => ({
          ...one,
          transactionDate: readDay(one.transactionDate),
          inventoryName: one.inventoryName ?? '',
          transactionRewardPoints: numberIn(one.transactionRewardPoints),
        })),
        nextStartIndex: next,
      })),
    );
  }
}

/** By months, in the order in which they come. */
export function byMonth(redemptions: readonly Redemption[]) {
  const months = new Map<Day, Redemption[]>();
  for (const one of redemptions) {
    const month = one.transactionDate ? monthOf(one.transactionDate) : '';
    months.set(month, [...(months.get(month) ?? []), one]);
  }
  return [...months].map(([month, entries]) => ({ month, entries }));
}
