/*
 * Reads and changes what the bank holds on an investor's agreements, coverage and knowledge of
 * derivatives. The reads call the bank and map its reply. The updates return a plan instead: what
 * is given to the steps comes back as the body of the request, so anything that the bank has to
 * get must be put in there.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { isSet } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import * as read from './stock-readers';
import type { CoverageStatus, CustomerAgreement, DerivativeKnowledge, StockMarket } from './stock-records';

/** What an investor has agreed to, and what he knows. */
@Injectable({ providedIn: 'root' })
export class StockAgreementsApi extends ApiBase {
  private readonly steps = inject(Steps);

  retrieveCustomerAgreement(): Observable<CustomerAgreement> {
    return this.call('ebrokerage/retrieveCustomerAgreement').pipe(map(read.agreementIn));
  }

  /**
   * It can only agree, never withdraw: each market passed in gets a flag of true, and one that is
   * left out isn't mentioned to the bank. The flag for third parties goes along unchanged.
   */
  updateCustomerAgreement({
    stockMarkets,
    ...agreement
  }: {
    readonly thirdPartyAgreementFlag?: boolean;
    readonly stockMarkets: readonly StockMarket[];
  }): Plan {
    const marketAgreementDetails = stockMarkets.map((stockMarket) => ({
      stockMarket,
      marketAgreementFlag: true,
    }));
    return this.steps
      .given({ ...agreement, marketAgreementDetails })
      .request((body) => this.call('ebrokerage/updateCustomerAgreement', { body }), {
        whereToLook: 'settings',
      });
  }

  getCoverageStatus(): Observable<CoverageStatus> {
    return this.call('ebrokerage/getCoverageStatusReminderFlag', {
      body: { checkType: 'CHECK_COVERAGE_STATUS' },
    }).pipe(
      map((reply) => ({
        policyCoverageFlag: isSet(reply.policyCoverageFlag),
        preClearanceStockTradingFlag: isSet(reply.preClearanceStockTradingFlag),
      })),
    );
  }

  updateKnowledgeAndExperience(
    accountId: string,
    { sourceOfDerivative, products }: DerivativeKnowledge,
  ): Plan {
    // Naming a product claims both knowledge of it and experience with it. The account isn't part
    // of this body, it goes into the address of the call.
    const known = products.map((productClass) => ({
      productClass,
      knowledgeFlag: true,
      experienceFlag: true,
    }));
    return this.steps
      .given({ sourceOfDerivative, products: known })
      .request((body) => this.call('ebrokerage/updateKnowledgeAndExperience', { uri: [accountId], body }), {
        whereToLook: 'settings',
      });
  }
}
