import { inject } from '@angular/core';
import { PaymentProvider } from '../shared/payment-provider';
import type { PaymentOrder, Wish } from '../shared/payment';
import { type LoanAccounts, LoanPayments } from './loans';
import { text } from './texts';

const tag = ['pay loans', 'pay loans'] as const;

/** The customer pays a loan of his from one of his accounts. */
export class PayLoanFdm extends PaymentProvider {
  private readonly payments = inject(LoanPayments);
  protected readonly text = this.texts(text);
  protected readonly quoteFor = (wish: Wish) => this.payments.fxratePayLoandetails(wish);
  protected readonly paymentOf = (order: PaymentOrder) => this.payments.payment(order);

  goToPay2loan() {
    return this.load(this.payments.getLoanAccounts(), {
      ok: (accounts) => this.offer(this.loansIn(accounts)),
    });
  }

  siteCatalystInfoBaseProfileInit = () => this.tag(tag);

  getSiteCatalystP2lConfirmation = () =>
    this.tag(['pay loans:confirmation', tag[1]], this.road.need('paid'), 'immediate');

  private loansIn({ destinationSourceAcctCombinations: loans, sourceAccounts }: LoanAccounts) {
    const accounts = sourceAccounts.map(({ sourceAccountCurrencyCode: currency, ...account }) => ({
      ...account,
      currency,
    }));
    return loans.map(({ destinationAccountCurrencyCode, outstandingBalance, sourceAccountIds, ...loan }) => ({
      ...loan,
      currency: destinationAccountCurrencyCode,
      owed: outstandingBalance,
      isCapped: true,
      facts: [
        {
          title: this.text.Lbl_StillOwed,
          value: this.money(destinationAccountCurrencyCode, outstandingBalance),
        },
      ],
      sources: accounts.filter(({ accountId }) => sourceAccountIds.includes(accountId)),
    }));
  }
}
