import { inject, Injectable } from '@angular/core';
import { from, map, type Observable, switchMap } from 'rxjs';
import { bytesToBase64 } from '#base/crypto/base64';
import type { Day } from '#base/days';
import type { CardTransaction } from '#business/cards/records';
import { AppController } from '#core/calls/app-controller';
import type { CallFailure } from '#core/calls/failure';
import { readBy, rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type AnsweredQuestion, documentsIn, type Question, type UploadedDocument } from './questionnaire';

/** What is disputed, and the card that has paid it. */
export interface Disputed {
  readonly cardId: string;
  readonly transaction: CardTransaction;
}

export interface DisputeReceipt {
  readonly disputeReferenceId?: string;
}

export interface DisputeRecord extends Pick<
  CardTransaction,
  'transactionDescription' | 'transactionAmount' | 'currencyCode'
> {
  readonly disputeReferenceId: string;
  readonly openedOn: Day;
  readonly status: 'OPEN' | 'INFORMATION_REQUIRED' | 'CLOSED';
}

/** To these there is nothing that the customer can do here. */
const hindrances = ['ALREADY_DISPUTED', 'NOT_DISPUTABLE'] as const;
export type Hindrance = (typeof hindrances)[number];

export const hindranceIn = ({ customCode }: CallFailure): Hindrance | undefined =>
  hindrances.find((code) => code === customCode);

/** The bank's side of disputed card transactions. */
@Injectable({ providedIn: 'root' })
export class DisputeService {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  /** The latest first. */
  disputes(): Observable<readonly DisputeRecord[]> {
    return this.bank
      .post<ServiceReply<{ readonly disputes?: readonly DisputeRecord[] }>>('disputes', 'list')
      .pipe(
        readBy(({ disputes = [] }) => disputes),
        map(rsData),
      );
  }

  /** The first of them begins the questionnaire. */
  questions(disputed: Disputed): Observable<readonly Question[]> {
    return this.bank
      .post<ServiceReply<{ readonly questions: readonly Question[] }>>(
        'disputes',
        'questions',
        idsOf(disputed),
      )
      .pipe(map((reply) => rsData(reply).questions));
  }

  /** It belongs to no dispute until one is submitted with it. */
  upload(file: File): Observable<UploadedDocument> {
    return from(file.arrayBuffer()).pipe(
      switchMap((content) =>
        this.bank.post<ServiceReply<Pick<UploadedDocument, 'documentId'>>>('disputes', 'uploadDocument', {
          documentName: file.name,
          documentBase64String: bytesToBase64(new Uint8Array(content)),
        }),
      ),
      map((reply) => ({ ...rsData(reply), fileName: file.name, size: kilobytes(file) })),
    );
  }

  submission(
    disputed: Disputed,
    answered: readonly AnsweredQuestion[],
    whereToLook: string,
  ): Plan<DisputeReceipt> {
    const answers = answered.map(({ data: { questionId }, answer }) => ({
      questionId,
      answer: typeof answer === 'string' ? answer : '',
      documentIds: documentsIn(answer).map(({ documentId }) => documentId),
    }));
    return this.steps
      .given({ ...idsOf(disputed), answers })
      .request((dispute) => this.bank.post<ServiceReply<DisputeReceipt>>('disputes', 'submit', dispute), {
        whereToLook: { text: whereToLook },
      });
  }
}

const idsOf = ({ cardId, transaction: { transactionReferenceId } }: Disputed) => ({
  cardId,
  transactionReferenceId,
});

const kilobytes = ({ size }: File): number => Math.ceil(size / 1024);
