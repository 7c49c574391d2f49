import { inject, Injectable } from '@angular/core';
import { getDateString } from '#base/dates';
import type { Day } from '#base/days';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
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
  private readonly common = inject(CommonService);
  readonly formatCurrencyHelper = this.utils.formatCurrencyHelper;
  readonly amountFormatter = this.utils.amountFormatter;

  /** "5 Mar 2024". Of a time, it is the day. */
  readonly showDay = (day: Day | undefined): string => this.show(day, 'D MMM YYYY');

  /** "03/05/2024" in every market: when an order was placed, and what its day was once it is decided. */
  readonly showOrderDay = (day: string | undefined): string => getDateString(day, 'MM/dd/yyyy');

  /** "05 MAR, 02:07 PM", until when or since when: it lies within weeks. */
  readonly showMoment = (timestamp: string | undefined): string =>
    this.show(timestamp, 'DD MMM', ', hh:mm a').toUpperCase();

  /** Since when an order has its status. Chinese has no abbreviated months to put in capitals. */
  readonly showStatusTime = (timestamp: string | undefined): string =>
    this.common.getCurrentLocale().startsWith('zh')
      ? this.show(timestamp, 'DD MMM', ', hh:mm a')
      : this.showMoment(timestamp);

  /** "05 Mar, 02:07 pm": when the order was prepared. */
  readonly showOrderTime = (timestamp: string | undefined): string =>
    this.show(timestamp, 'DD MMM', ', ') + getDateString(timestamp, 'hh:mm a').toLowerCase();

  private show(time: string | undefined, inWords: string, rest = ''): string {
    const { ifDateFormat } = this.store.getGlobalConfig().functionsEligible;
    return getDateString(time, (ifDateFormat ? 'MM/dd/yyyy' : inWords) + rest);
  }
}
