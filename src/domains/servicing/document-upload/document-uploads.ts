import { inject, Injectable } from '@angular/core';
import { map, catchError, of, switchMap } from 'rxjs';
import { type Day } from '#base/days';
import { listedOrNone, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** What the bank takes documents for. */
export interface Topic {
  readonly documentTypeId: string;
  readonly serviceRequestType: string;
}

/** By which paper customers prove who they are. */
export type Proof = 'nric-fin' | 'pass-upload';

interface SentDocuments {
  readonly referenceId: string;
  readonly documentTypeId: string;
  readonly sentOn?: Day;
  readonly documentCount?: number;
}

export interface Correspondence {
  readonly topics: readonly Topic[];
  /** The latest first. */
  readonly sent: readonly SentDocuments[];
  /** The customer has opened an account, and has not proved yet who he is. */
  readonly isProofDue?: boolean;
}

interface DocumentFile {
  readonly docId: string;
  readonly documentName: string;
  readonly documentBase64String: string;
}

export interface DocumentSubmission {
  readonly documentTypeId: string;
  readonly docIds: readonly string[];
  /** Of a topic: what the bank makes of it, and the accounts that it is about. */
  readonly serviceRequestType?: string;
  readonly accountIds?: readonly string[];
}

export interface Receipt {
  readonly referenceId?: string;
  /** Where each document has one of its own. */
  readonly documentReferenceIds?: readonly string[];
}

@Injectable({ providedIn: 'root' })
export class DocumentUploads extends ApiBase {
  private readonly steps = inject(Steps);

  /** Where the bank doesn't say what has come already, the customer can still send more. */
  getCorrespondence() {
    return this.getStanding().pipe(
      catchError(() => of(null)),
      switchMap((standing) =>
        this.getTopicRetrieval().pipe(
          map((topics): Correspondence => ({
            topics,
            sent: [],
            ...standing,
          })),
        ),
      ),
    );
  }

  private getTopicRetrieval() {
    return this.call('documentUpload/topicRetrieval').pipe(
      map((topics): readonly Topic[] =>
        listed('documentTypeId', topics).map(({ documentTypeId, serviceRequestType = '' }) => ({
          documentTypeId,
          serviceRequestType,
        })),
      ),
    );
  }

  getStanding() {
    return this.call('documentUpload/standing').pipe(
      map(({ sent, isProofDue }): Omit<Correspondence, 'topics'> => ({
        sent: listedOrNone('referenceId', sent).map(({ documentTypeId = '', documentCount, ...one }) => ({
          ...one,
          documentTypeId,
          documentCount: numberIn(documentCount),
        })),
        isProofDue,
      })),
    );
  }

  /** It belongs to nothing until it is submitted. */
  upload(file: DocumentFile) {
    return this.call('documentUpload/upload', { body: file });
  }

  submission(submission: DocumentSubmission, whereToLook: string): Plan<Receipt> {
    return this.steps.given(submission).request((body) => this.call('documentUpload/submit', { body }), {
      whereToLook: { text: whereToLook },
    });
  }
}
