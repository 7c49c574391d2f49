import { inject, Injectable } from '@angular/core';
import { isPositive } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { foremost } from '#base/told';
import { AppStore } from '#core/stores/app-store';
import { accountBy } from '#core/stores/customer-profile';
import { ChosenInvestor } from '../shared/chosen-investor';
import type { BrokerageAccount } from '../shared/stock-records';
import type { StockDraft, StockOrderForm } from './order';
import type { Texts } from './texts';

/** Which account holds the shares of an order, on screens and pages alike. */
@Injectable({ providedIn: 'root' })
export class StockHolders {
  private readonly investor = inject(ChosenInvestor);
  private readonly store = inject(AppStore);

  /**
   * The order begins with the account whose shares he has tapped, or with one of theirs at whose investments he looks. Who
   * sells needs one that has some.
   */
  first(
    { accounts, sellable }: StockOrderForm,
    { side }: Pick<StockDraft, 'side'>,
    tappedId: unknown,
  ): BrokerageAccount | undefined {
    const able = accounts.filter(({ accountId }) => side === 'BUY' || isPositive(sellable[accountId]));
    return (
      accounts.find(({ accountId }) => accountId === tappedId) ??
      foremost(this.investor.theirsAmong(able, (account) => account))
    );
  }

  /** Once it is placed. Where the order had to take another account than theirs, he goes on with theirs. */
  goOnWith(account: BrokerageAccount | undefined): void {
    if (account && this.investor.mayOwn(account)) this.investor.choose(account);
  }

  /** Where none of theirs will do, he reads why, and whose account the order takes in its place. */
  whyOthers({ account, side }: Pick<StockDraft, 'account' | 'side'>, words: Texts['accounts']): string {
    if (!account || this.investor.mayOwn(account)) return '';
    const isJoint = accountBy(this.store.getCustomerProfile(), account.accountId)?.relationshipType === 'JOT';
    return fillIn(words.Txt_Others[side], {
      theirs: this.investor.accountName,
      account: accountLabel(account),
      whose: isJoint ? words.Txt_HeldTogether : words.Txt_HeldAlone,
    });
  }
}
