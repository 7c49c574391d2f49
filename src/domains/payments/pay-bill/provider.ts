import { inject } from '@angular/core';
import { map } from 'rxjs';
import { today } from '#base/days';
import type { CallFailure } from '#core/calls/failure';
import { PaymentProvider } from '../shared/payment-provider';
import type { Destination, PaymentOrder, Source, Wish } from '../shared/payment';
import { refusalText, text } from './page-texts';
import { type PayableBill, PayBillService } from './pay-bill-service';
import { shownReference } from './payees';
import { refusalOf, refusalReason } from './refusals';

interface Bill extends Destination, Pick<PayableBill, 'recipient' | 'payerId'> {
  /** Its sources, as the bank has listed them. */
  readonly accounts: PayableBill['sources'];
}

/** The customer pays the bill of one of his payees. */
export class PayBillsFdm extends PaymentProvider<Bill> {
  private readonly bills = inject(PayBillService);
  protected readonly text = this.texts(text);
  private readonly refusals = this.texts(refusalText);
  protected readonly quoteFor = (wish: Wish) => this.bills.billPaymentRate(wish);

  protected readonly paymentOf = ({ destination, source, amounts, date, recurrence }: PaymentOrder<Bill>) => {
    const { recipient, accounts, currency } = destination;
    const account = accounts.find((one) => one.sourceAccountId === source.accountId);
    if (!account) throw new Error('He has chosen an account that is not on offer');
    return this.bills.payment({
      recipient,
      source: account,
      amount: amounts.sourceAmount,
      date: date ?? today(),
      note: '',
      terms: { currency, received: amounts.destinationAmount, quoteId: amounts.quoteId, recurrence },
    });
  };

  getBills() {
    // Only the screens know of fees, and of companies that take nothing but what they have asked for.
    if (this.appStore.getGlobalConfig().functionsEligible.billPaymentMPayFee) return 'screens' as const;
    return this.withLoader(this.getPayable()).pipe(map((bills) => this.offer(bills)));
  }

  protected getPayable() {
    return this.bills.getPayableBills().pipe(map((bills) => bills.map((bill) => this.destinationOf(bill))));
  }

  protected override isProposed({ accountId }: Source, { payerId }: Bill): boolean {
    return accountId === payerId;
  }

  protected override refusal(why: CallFailure) {
    const known = why.status === null ? undefined : refusalOf(why);
    if (!known) return super.refusal(why);
    return { key: 'refused', args: { reason: refusalReason(known, this.refusals) } } as const;
  }

  private destinationOf({ recipient, currency, sources, payerId }: PayableBill): Bill {
    return {
      recipient,
      payerId,
      accounts: sources,
      accountId: recipient.id,
      accountName: recipient.nickName,
      displayAccountNumber: shownReference(recipient.refNo1, this.appStore.getGlobalConfig()),
      currency,
      facts: [{ title: this.text.Lbl_Company, value: recipient.billingOrg }],
      sources: sources.map((one) => ({
        accountId: one.sourceAccountId,
        accountName: one.productName ?? '',
        displayAccountNumber: one.displaySourceAccountNumber,
        currency: one.sourceAccountCurrencyCode,
        availableBalance: one.availableBalance,
      })),
    };
  }
}
