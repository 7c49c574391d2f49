import { inject } from '@angular/core';
import { PaymentProvider } from '../shared/payment-provider';
import type { PaymentOrder, Wish } from '../shared/payment';
import { LoanPayments } from './loans';
import type { LoanAccounts } from './readers';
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

  private loansIn({ loans }: LoanAccounts) {
    return loans.map((loan) => ({
      ...loan,
      isCapped: true,
      facts: loan.owed
        ? [{ title: this.text.Lbl_StillOwed, value: this.money(loan.currency, loan.owed) }]
        : [],
    }));
  }
}
