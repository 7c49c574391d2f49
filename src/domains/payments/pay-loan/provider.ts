/*
 * Supplies the shared payment flow with what is particular to loans: which can be paid, how a rate
 * is quoted and how the payment is made. The bank's calls are left to the loan service, and this
 * class shapes its answers for the pages. It also names the analytics tags and spells out account
 * numbers for screen readers.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { PaymentProvider } from '../shared/payment-provider';
import type { PaymentOrder, Source, Wish } from '../shared/payment';
import { LoanPayments } from './loans';
import type { LoanAccounts } from './readers';
import { spokenText, text } from './texts';

const tag = ['pay loans', 'pay loans'] as const;

/** The customer pays a loan of his from one of his accounts. */
export class PayLoanFdm extends PaymentProvider {
  private readonly payments = inject(LoanPayments);
  protected readonly text = this.texts(text);
  private readonly spokenText = this.texts(spokenText);
  protected readonly quoteFor = (wish: Wish) => this.payments.fxratePayLoandetails(wish);
  protected readonly paymentOf = (order: PaymentOrder) => this.payments.payment(order);

  goToPay2loan() {
    return this.load(this.getPayable(), { ok: (loans) => this.offer(loans) });
  }

  protected getPayable() {
    return this.payments.getLoanAccounts().pipe(map((accounts) => this.loansIn(accounts)));
  }

  /**
   * An arrow function keeps its object when it is handed over without being called.
   */
  siteCatalystInfoBaseProfileInit = () => this.tag(tag);

  /**
   * Needs the finished payment on the road, so it belongs to the page that follows one.
   */
  getSiteCatalystP2lConfirmation = () =>
    this.tag(['pay loans:confirmation', tag[1]], this.road.need('paid'), 'immediate');

  /** Some markets have a word for what hides the digits. */
  protected override formatAriaAccount(account: Source): string {
    // With '*' as the symbol and 'star' as the mark, '*12,34' becomes 'star 12,34', then 'star
    // 1234' and at last 'star 1 2 3 4 ', so digits are read one by one. Without either text the
    // shared wording is used.
    const { Txt_P2LAria_MaskedSymbol: symbol, Lbl_P2LAria_Mark: mark } = this.spokenText;
    if (!mark || !symbol) return super.formatAriaAccount(account);
    const marked = account.displayAccountNumber.replaceAll(symbol, `${mark} `);
    return marked.replaceAll(',', '').replace(/\d/g, '$& ');
  }

  /**
   * Keeps each loan with its paying accounts and adds what the pages show. A loan whose debt isn't
   * known gets no facts, rather than a line without an amount.
   */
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
