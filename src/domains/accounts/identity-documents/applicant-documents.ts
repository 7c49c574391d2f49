import { Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { DocumentProofType, HandOver } from './documents';

export interface ApplicantFile {
  readonly documentName: string;
  readonly documentBase64String: string;
}

/** What the files show. */
export interface Proof {
  readonly proofType: DocumentProofType;
  readonly documentIdType: string;
}

const group = 'FCOApplicationValidation';

/** The documents of people who don't bank here yet. */
@Injectable({ providedIn: 'root' })
export class ApplicantDocuments extends ApiBase {
  /** Sent again, they take the place of those that have arrived. */
  submit(
    { tradeAppnumber, controlFlowID: controlFlowId }: HandOver,
    proof: Proof,
    documents: readonly ApplicantFile[],
  ): Observable<ServiceReply | null> {
    const parameters = { uriParam: [tradeAppnumber] };
    return this.request<{ readonly documentReferenceNumbers: readonly string[] }>(
      group,
      'documentReferenceNumbers',
      { controlFlowId, documents },
      parameters,
    ).pipe(
      map(rsData),
      switchMap(({ documentReferenceNumbers }) =>
        this.request(
          group,
          'FCOIncomeUploadSubmit',
          { controlFlowId, ...proof, documentReferenceNumbers },
          parameters,
        ),
      ),
    );
  }

  /** The bank looks at the phone's profile, too. */
  callFraudSubmission({
    tradeAppnumber: applicationId,
    controlFlowID: controlFlowId,
  }: HandOver): Observable<ServiceReply | null> {
    return this.request('fraudSignals', 'submit', { applicationId, controlFlowId, step: 'DocumentSubmit' });
  }
}
