/*
 * Holds what the money-puller providers share: the service, the road with its state, the texts,
 * the choice of the customer's own account and the wording of refusals. getSourceAccounts loads
 * the accounts and proposes one; the field, the options and the available amount then read it from
 * the road, and chooseAccount changes it there. Refusals pass through refuse, which words them by
 * parseErrorMsgVal.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { showDay, today } from '#base/days';
import { fillIn, spokenAccountNumber } from '#base/text';
import { proposed } from '#base/told';
import type { CallFailure } from '#core/calls/failure';
import { pageView } from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { parseErrorMsgVal } from './errors';
import { MpDataService } from './mp-data-service';
import type { SourceAccount } from './records';
import { MoneyPullerRoad } from './road';
import { text } from './texts';

/** What getting money and approving a request have in common: the account here, and what is said of failures. */
export abstract class MoneyPullerProvider extends LumoraProviderBase {
  protected readonly api = inject(MpDataService);
  protected readonly road = inject(MoneyPullerRoad);
  protected readonly text = {
    bank: this.texts(text.bank),
    amount: this.texts(text.amount),
    recap: this.texts(text.recap),
    result: this.texts(text.result),
    manage: this.texts(text.manage),
    error: this.texts(text.error),
  };
  protected readonly money = this.appUtils.formatCurrencyHelper;

  /**
   * Pages check this on entry before they show result, which needs "done" to be there.
   */
  isDone = () => this.road.has('done');
  result = () => this.road.need('done');

  /**
   * While there is no account, chosen is undefined rather than a text.
   */
  accountField = () => this.road.live(({ account }) => ({ chosen: account && nameOf(account) }));

  accountOptions = () =>
    this.road.state.accounts?.map((one) => ({
      title: one.name,
      note: one.acctNumber,
      spokenNote: spokenAccountNumber(one.acctNumber),
      value: this.money(one.currencyCode, one.balance),
      isChosen: one.id === this.road.state.account?.id,
      payload: one,
    }));

  chooseAccount({ payload: account }: Tap<SourceAccount>): void {
    this.road.set({ account });
  }

  /**
   * Gives no line until an account is there; afterwards it follows the chosen one.
   */
  availableAmount = () =>
    this.road.live(
      ({ account }) =>
        account &&
        fillIn(this.text.amount.Lbl_MoneyPuller_200_AvailableAmount, {
          amount: this.money(account.currencyCode, account.balance),
        }),
    );

  errorTag = () =>
    pageView('MobileApp|R47 Core|Payments&Transfer|Money Puller|Error', {
      cust_error: this.road.state.error,
    });

  /** The first one serves until the customer chooses another. */
  protected getSourceAccounts() {
    return this.withLoader(this.api.getSourceAccountList()).pipe(
      map((accounts) => {
        // Returns before anything is stored, so an empty list leaves the road as it was.
        if (accounts.length === 0) return 'NO_ACCOUNT' as const;
        const { account } = this.road.state;
        // Compared by id, since a fresh load brings new objects: an earlier choice is found again
        // among them.
        this.road.set({ accounts, account: proposed(accounts, ({ id }) => id === account?.id) });
        return 'ACCOUNTS' as const;
      }),
    );
  }

  protected accountLine(title: string): Line {
    return { title, value: nameOf(this.road.need('account')) };
  }

  /**
   * A function, so the day is worked out when the line is asked for and not when the provider is
   * made.
   */
  protected dateLine = (): Line => ({
    title: this.text.recap.Txt_MoneyPuller_600_Date,
    value: `${this.text.recap.Btn_MoneyPuller_600_Today}, ${showDay(today())}`,
  });

  protected refuse(why: CallFailure) {
    const reason = this.reasonFor(why);
    // Stored before the key is returned, because the error page it leads to reads it through
    // errorTag. The reason also goes along as an argument.
    this.road.set({ error: reason });
    return { key: 'refused', args: { reason } } as const;
  }

  protected reasonFor(why: CallFailure): string {
    return parseErrorMsgVal(why, this.text.error);
  }
}

/**
 * Name and number together, as in "Savings 123", so that accounts of the same name can be told
 * apart.
 */
export const nameOf = ({ name, acctNumber }: SourceAccount): string => `${name} ${acctNumber}`;
