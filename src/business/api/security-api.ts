import { inject, Injectable } from '@angular/core';
import { filter, type Observable } from 'rxjs';
import { CommonService } from '#core/market/common-service';
import { StepUp } from '#core/step-up/step-up';
import { ApiBase } from './api-base';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** What customers do with their cards goes to the bank's newer fraud analysis. */
    isTransmitEnabledForApplePay: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    applepayDC?: { readonly isVqzrtTransmit?: boolean };
  }
}

/** What the customer is about to do, in the words of the fraud analysis. */
interface FraudEvent {
  readonly eventType: string;
  readonly userDefinedEventType: string;
}

/** How the bank makes sure of who asks, and of what for. */
@Injectable({ providedIn: 'root' })
export class SecurityApi extends ApiBase {
  private readonly stepUp = inject(StepUp);
  private readonly common = inject(CommonService);

  /** Answers once the customer has passed the step-up. Where he leaves it, it ends without a word. */
  performInterdiction(group: string, screen: string): Observable<boolean> {
    return this.stepUp.begin({ group, screen }).pipe(filter(Boolean));
  }

  /** Comes after the step-up and before the deed. */
  analyse(event: FraudEvent) {
    const { functionsEligible } = this.appStore.getGlobalConfig().getLumoraRules();
    const isTransmitted =
      functionsEligible?.applepayDC?.isVqzrtTransmit === true ||
      this.common.getFeatureRuleByKey('isTransmitEnabledForApplePay');
    return isTransmitted
      ? this.call('fraudAnalysis/transmit', { body: event })
      : this.call('fraudAnalysis/inquire', { body: { FraudAnalysisInquiryRequest: event } });
  }
}
