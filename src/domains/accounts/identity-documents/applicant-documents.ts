import { Injectable } from '@angular/core';
import { map, switchMap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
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

/** The documents of people who don't bank here yet. */
@Injectable({ providedIn: 'root' })
export class ApplicantDocuments extends ApiBase {
  /** Sent again, they take the place of those that have arrived. */
  submit(
    { tradeAppnumber, controlFlowID: controlFlowId, NTBFlow }: HandOver,
    proof: Proof,
    files: readonly ApplicantFile[],
  ) {
    const documents = files.map(({ documentName, documentBase64String }) => ({
      documentName,
      documentBase64String,
    }));
    const uri = [tradeAppnumber] as const;
    const ETBFlow = String(NTBFlow === 'false');
    return this.call('FCOApplicationValidation/documentReferenceNumbers', {
      uri,
      body: { controlFlowId, documents, ETBFlow },
    }).pipe(
      map((reply) => needed(reply.documentReferenceNumbers)),
      switchMap((documentReferenceNumbers) =>
        this.call('FCOApplicationValidation/FCOIncomeUploadSubmit', {
          uri,
          body: { controlFlowId, ...proof, documentReferenceNumbers },
        }),
      ),
    );
  }

  /** The bank looks at the phone's profile, too. */
  callFraudSubmission({ tradeAppnumber: applicationId, controlFlowID: controlFlowId }: HandOver) {
    const body = { applicationId, controlFlowId, step: 'DocumentSubmit' };
    return this.call('fraudSignals/submit', { body });
  }
}
