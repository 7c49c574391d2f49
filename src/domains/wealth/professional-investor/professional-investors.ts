import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Receipt } from '#domains/servicing/document-upload/public';

export interface AccreditedDetails {
  /** What has come of the documents that he has sent last. "APPROVED": he is a professional investor. */
  readonly documentReviewStatusCode?: 'PENDING' | 'REJECTED' | 'APPROVED';
  readonly referenceId?: string;
  /** He may become one, as far as the bank knows. */
  readonly enableProfessionalInvestorFlowFlag: boolean;
}

export interface InvestorStatus {
  readonly customerAccreditedDetails: readonly [AccreditedDetails];
  /** What a professional investor has, at least. */
  readonly requiredAmount: Decimal;
  readonly currencyCode: string;
}

const group = 'irpknepi';

@Injectable({ providedIn: 'root' })
export class ProfessionalInvestors extends ApiBase {
  private readonly steps = inject(Steps);

  piInquiry(): Observable<ServiceReply<InvestorStatus> | null> {
    return this.request(group, 'piInquiry');
  }

  /** The documents have reached the bank one by one. */
  declaration(docIds: readonly string[], text: string): Plan<Receipt> {
    return this.steps
      .given({ docIds, acknowledgedFlag: true })
      .request((given) => this.request<Receipt>(group, 'piDeclaration', given), {
        whereToLook: { text },
      });
  }

  /** Back to the protection of ordinary investors. */
  withdrawal(text: string): Plan {
    return this.steps.given().request(() => this.request(group, 'piWithdrawal'), { whereToLook: { text } });
  }
}
