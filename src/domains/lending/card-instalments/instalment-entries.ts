import { inject, Injectable } from '@angular/core';
import type { Decimal } from '#base/money';
import type { CardTransaction } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { AnimationService } from '#core/routing/animation-service';
import { AutoNavigationService, type Place } from '#core/routing/auto-navigation-service';
import { AppStore } from '#core/stores/app-store';
import { steps } from './road';
import { instalmentRules } from './rules';
import { isTooLittle, leastTotal } from './selection';

/** How other features lead to instalments, and the way back. All is done on the current card. */
@Injectable({ providedIn: 'root' })
export class InstalmentEntries {
  private readonly store = inject(AppStore);
  private readonly trans = inject(TransService);
  private readonly animation = inject(AnimationService);
  private readonly navigation = inject(AutoNavigationService);
  private readonly rules = instalmentRules();

  /** The customer chooses among all purchases that can be converted. */
  choosePurchases(tab: 'transactions' | 'instalments'): void {
    this.open(steps.choosePurchases, { tab });
  }

  /** What the purchases of a plan have to come to, where this one is too small to be converted by itself. */
  leastFor({ transactionAmount: loanAmount, currencyCode }: CardTransaction): Decimal | undefined {
    return isTooLittle({ loanAmount, currencyCode }, this.rules) ? leastTotal(this.rules) : undefined;
  }

  /** One that is too small is the first of a selection. */
  convertTransaction(transaction: CardTransaction): void {
    this.store.addCustStore('eppTxnList', [transaction]);
    this.open(this.leastFor(transaction) ? steps.choosePurchases : steps.choosePlan, {
      tab: 'transactions',
      transactionId: transaction.transactionReferenceId,
    });
  }

  /** The latest one. */
  convertStatement(): void {
    this.open(steps.convertStatement, { tab: 'statements' });
  }

  /** Without a plan, he finds again what he has looked at before. */
  goBack(): void {
    this.navigation.goBack();
    this.animation.routingService('backward', '', '');
  }

  /** The address names the card, which a reload forgets. */
  private open(step: string, origin: Place): void {
    const cardId = this.trans.getCurrentCard()?.encodedCardNumber;
    this.navigation.leave(origin, false);
    this.store.addCustStore('isEppFromApp', true);
    this.store.addCustStore('CURRENT_CARD_ID', cardId);
    this.animation.routingService('forward', '', step, { queryParams: { cardId } });
  }
}
