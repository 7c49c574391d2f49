import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Reply } from '#bank/calls';
import { unlessDone } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { isSet, needed, readBy, rsData, type ServiceReply } from '#core/calls/reply';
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

  piInquiry(): Observable<ServiceReply<InvestorStatus> | null> {
    return this.call('irpknepi/piInquiry').pipe(readBy(statusIn));
  }

  /** How his documents stand, after a no. Nothing: the bank has none of his. */
  private reviewStatus() {
    return this.call('irpknepi/piInquiry').pipe(
      map(rsData),
      map(({ customerAccreditedDetails: told }) => needed(told)[0]?.documentReviewStatusCode),
    );
  }

  /** The documents have reached the bank one by one. */
  declaration(docIds: readonly string[], text: string): Plan<Receipt> {
    const mayBeTaken = this.reviewStatus().pipe(map((now) => now !== undefined && now !== 'REJECTED'));
    return this.steps.given({ professionalInvestorFlag: true, docIds }).request(
      (body) =>
        this.call('irpknepi/piStatusUpdate', { body }).pipe(
          unlessDone(mayBeTaken),
          readBy(({ documentReferenceIds }) => ({ documentReferenceIds })),
        ),
      { whereToLook: { text } },
    );
  }

  /** Back to the protection of ordinary investors. */
  withdrawal(text: string): Plan {
    const mayBeWithdrawn = this.reviewStatus().pipe(map((now) => now !== 'APPROVED'));
    return this.steps
      .given({ professionalInvestorFlag: false })
      .request((body) => this.call('irpknepi/piStatusUpdate', { body }).pipe(unlessDone(mayBeWithdrawn)), {
        whereToLook: { text },
      });
  }
}
