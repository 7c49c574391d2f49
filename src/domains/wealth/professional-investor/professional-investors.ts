import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Reply } from '#bank/calls';
import { isSet } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Receipt } from '#domains/servicing/document-upload/public';

export interface InvestorStatus {
  /** What has come of the documents that he has sent last. "APPROVED": he is a professional investor. */
  readonly documentReviewStatusCode?: string;
  /** He may become one, as far as the bank knows. */
  readonly enableProfessionalInvestorFlowFlag: boolean | undefined;
}

/** Whoever may not become one has no flag. Only where the list is missing, nobody knows. */
function statusIn({ customerAccreditedDetails }: Reply<'irpknepi/piInquiry'>): InvestorStatus {
  const [told] = needed(customerAccreditedDetails);
  return {
    documentReviewStatusCode: told?.documentReviewStatusCode,
    enableProfessionalInvestorFlowFlag: isSet(told?.enableProfessionalInvestorFlowFlag),
  };
}

@Injectable({ providedIn: 'root' })
export class ProfessionalInvestors extends ApiBase {
  private readonly steps = inject(Steps);

  piInquiry(): Observable<InvestorStatus> {
    return this.call('irpknepi/piInquiry').pipe(map(statusIn));
  }

  /** The documents have reached the bank one by one. */
  declaration(docIds: readonly string[], text: string): Plan<Receipt> {
    return this.steps
      .given({ professionalInvestorFlag: true, docIds })
      .request(
        (body) =>
          this.call('irpknepi/piStatusUpdate', { body }).pipe(
            map(({ documentReferenceIds }) => ({ documentReferenceIds })),
          ),
        { whereToLook: { text } },
      );
  }

  /** Back to the protection of ordinary investors. */
  withdrawal(text: string): Plan {
    return this.steps
      .given({ professionalInvestorFlag: false })
      .request((body) => this.call('irpknepi/piStatusUpdate', { body }), {
        whereToLook: { text },
      });
  }
}
