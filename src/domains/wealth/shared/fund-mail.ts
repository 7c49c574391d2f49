import { inject, Injectable } from '@angular/core';
import { MessagesApi } from '#business/api/messages-api';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { FundRow } from './fund-records';

/** Nothing can be sent to one that is masked. */
const canBeWrittenTo = (address: string): boolean =>
  /^[^\s@.*•]+(\.[^\s@.*•]+)*@([^\s@.*•]+\.)+[^\s@.*•]{2,}$/.test(address);

/** The bank sends the documents of funds by e-mail. */
@Injectable({ providedIn: 'root' })
export class FundMail {
  private readonly common = inject(CommonService);
  private readonly messages = inject(MessagesApi);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);

  /**
   * The address that the customer has typed, or nothing if it is none. Whoever leaves it empty, or types his own as the
   * bank shows it, gets the documents at that one, if the bank has any.
   */
  addressIn(typed: string): string | undefined {
    const address = typed.trim();
    const known = this.store.getCustomerProfile()?.maskedEmailId;
    if (known && ['', known].includes(address)) return '';
    return canBeWrittenTo(address) ? address : undefined;
  }

  /**
   * @param emailAddress Without one, the bank takes the one that it knows.
   * @param text says where to look when nobody knows whether they have been sent.
   */
  plan(funds: readonly Pick<FundRow, 'fundCode' | 'fundName'>[], emailAddress: string, text: string): Plan {
    const alert = {
      messageCode: 'MUTUAL_FUND_EMAIL_ALERT',
      notes: this.notesOf(funds),
      emailAddress: emailAddress || undefined,
    };
    return this.steps
      .given(alert)
      .request((given) => this.messages.notifyAlert(given), { whereToLook: { text } });
  }

  /** The funds are numbered, from 1. */
  private notesOf(funds: readonly Pick<FundRow, 'fundCode' | 'fundName'>[]) {
    return [
      { name: 'LOCALE', value: this.common.getCurrentLocale().toLowerCase() },
      { name: 'COUNTRY_CODE', value: `${this.common.countryCode}G` },
      ...funds.flatMap(({ fundCode, fundName }, place) => [
        { name: `FUND_CODE${place + 1}`, value: fundCode },
        { name: `FUND_NAME${place + 1}`, value: fundName },
      ]),
    ];
  }
}
