import { inject, Injectable } from '@angular/core';
import { type Day, showDay } from '#base/days';
import { CommonService } from './common-service';

declare module './rule-service' {
  interface FeatureRules {
    /** Days are written by their numbers, with this sign between them. So spelt. */
    suppressDateConversion: boolean;
    dateSeperator: string;
  }
}

/** Days as the market writes them. Apart from `AppUtils`, since the first screens show none. */
@Injectable({ providedIn: 'root' })
export class MarketDays {
  private readonly common = inject(CommonService);

  readonly showDay = (day: Day | undefined): string => {
    const separator = this.common.getFeatureRuleByKey('dateSeperator') || '/';
    const isPlain = this.common.getFeatureRuleByKey('suppressDateConversion');
    return isPlain ? showDay(day, ['DD', 'MM', 'YYYY'].join(separator)) : showDay(day);
  };
}
