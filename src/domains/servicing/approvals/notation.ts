import { inject, Injectable } from '@angular/core';
import { getDateString } from '#base/dates';
import type { Day } from '#base/days';
import { joined } from '#base/text';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Days are written in digits: "03/05/2024". Elsewhere it is "5 Mar 2024". */
    ifDateFormat?: boolean;
  }
}

/** How the market writes the amounts, days and times of an order. */
@Injectable({ providedIn: 'root' })
export class Notation {
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  readonly formatCurrencyHelper = this.utils.formatCurrencyHelper;
  readonly amountFormatter = this.utils.amountFormatter;

  /** "5 Mar 2024". Of a time, it is the day. */
  readonly showDay = (day: Day): string => this.show(day, 'D MMM YYYY');

  /** "5 Mar, 2:07 PM": what it is about lies within weeks. */
  readonly showMoment = (timestamp: string): string =>
    joined(', ', this.show(timestamp, 'D MMM'), getDateString(timestamp, 'h:mm a'));

  private show(time: string, inWords: string): string {
    const { ifDateFormat } = this.store.getGlobalConfig().functionsEligible;
    return getDateString(time, ifDateFormat ? 'MM/dd/yyyy' : inWords);
  }
}
