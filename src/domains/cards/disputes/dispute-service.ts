/*
 * Wraps the bank's dispute calls and turns their replies into the shapes that the questionnaire
 * works with. Questions are fetched for one card transaction, documents are uploaded one at a
 * time, and the submission joins the transaction's ids with the answers and the ids of those
 * documents.
 */
import { type Having, isYes, listedOrNone } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { from, map, type Observable, switchMap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { bytesToBase64 } from '#base/crypto/base64';
import { readDay } from '#base/days';
import type { CardTransaction } from '#business/cards/records';
import { listed, needed } from '#core/calls/reply';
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

export type DisputeRecord = EntryOf<Reply<'disputes/list'>['disputes']>;

/** The bank's side of disputed card transactions. */
@Injectable({ providedIn: 'root' })
export class DisputeService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  /** The latest first. */
  disputes(): Observable<readonly DisputeRecord[]> {
    return this.bank.call('disputes/list').pipe(map((reply) => needed(reply.disputes)));
  }

  /** The first of them begins the questionnaire. */
  questions(disputed: Disputed): Observable<readonly Question[]> {
    return this.bank
      .call('disputes/questions', { body: idsOf(disputed) })
      .pipe(map((reply) => listed('questionId', reply.questions).map(questionIn)));
  }

  /** It belongs to no dispute until one is submitted with it. */
  upload(file: File): Observable<UploadedDocument> {
    // The file is read whole into memory before the call, and goes out as base64, which is about a
    // third longer: every 3 bytes become 4 characters.
    return from(file.arrayBuffer()).pipe(
      switchMap((content) =>
        this.bank.call('disputes/uploadDocument', {
          body: {
            documentName: file.name,
            documentBase64String: bytesToBase64(new Uint8Array(content)),
          },
        }),
      ),
      map((reply) => ({
        documentId: needed(reply.documentId),
        fileName: file.name,
        size: kilobytes(file),
      })),
    );
  }

  submission(
    disputed: Disputed,
    answered: readonly AnsweredQuestion[],
    whereToLook: string,
  ): Plan<DisputeReceipt> {
    // A choice or a day travels as text in answer, for example 'late'. For documents, answer stays
    // empty and only their ids are sent; names and sizes serve the screen alone.
    const answers = answered.map(({ data: { questionId }, answer }) => ({
      questionId,
      answer: typeof answer === 'string' ? answer : '',
      documentIds: documentsIn(answer).map(({ documentId }) => documentId),
    }));
    return this.steps
      .given({ ...idsOf(disputed), answers })
      .request((body) => this.bank.call('disputes/submit', { body }), {
        whereToLook: { text: whereToLook },
      });
  }
}

type Asked = Having<'questionId', EntryOf<Reply<'disputes/questions'>['questions']>>;

/** "D" asks for a day. Any other question has options to choose from, or else wants documents. */
function questionIn({ options, nextQuestionId = '', answerType, ...asked }: Asked): Question {
  const { questionText = '' } = asked;
  const question = { ...asked, questionText, answerMandatoryFlag: isYes(asked.answerMandatoryFlag) };
  // Decided before the options are looked at, so a question for a day stays one even when options
  // come with it.
  if (answerType === 'D')
    return { ...question, answerType: 'D', nextQuestionId, defaultValue: readDay(asked.defaultValue) };
  // The option is spread last, so its own nextQuestionId wins and the empty default stands in only
  // where the key is absent. An option that leads nowhere is thus always marked the same way.
  const choices = listedOrNone('value', options).map((option) => ({ nextQuestionId: '', ...option }));
  return choices.length > 0
    ? { ...question, answerType: 'O', options: choices }
    : { ...question, answerType: 'U', nextQuestionId, defaultValue: undefined };
}

const idsOf = ({ cardId, transaction: { transactionReferenceId } }: Disputed) => ({
  cardId,
  transactionReferenceId,
});

/**
 * Rounds up, so 1 byte counts as 1 kilobyte and 1025 bytes as 2; only an empty file gives 0.
 */
const kilobytes = ({ size }: File): number => Math.ceil(size / 1024);
