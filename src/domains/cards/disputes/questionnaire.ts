/** The way through the questions about a disputed transaction. */
import { isSame } from '#base/same';
import { foremost, onlyOne } from '#base/told';

interface Asked {
  readonly questionId: string;
  readonly questionText: string;
  /** A hint that stands with the answer. */
  readonly additonalInfoText?: string;
  readonly answerMandatoryFlag: boolean;
  readonly defaultValue?: string;
}

/** One of the options, each with a way of its own. */
interface Choice extends Asked {
  readonly answerType: 'O';
  readonly options: readonly { readonly value: string; readonly nextQuestionId: string }[];
}

/** "D": a day; "U": documents. */
interface Entry extends Asked {
  readonly answerType: 'D' | 'U';
  readonly nextQuestionId: string;
}

/** An answer that leads to no question ends the way. */
export type Question = Choice | Entry;

export interface UploadedDocument {
  readonly documentId: string;
  readonly fileName: string;
  /** Kilobytes. */
  readonly size: number;
}

/** The value of an option, a day, or documents. Empty where nothing has been said. */
export type Answer = string | readonly UploadedDocument[];

export interface AnsweredQuestion {
  readonly data: Question;
  answer: Answer;
  /** A document is still on its way to the bank. */
  isUploading: boolean;
}

export const documentsIn = (answer: Answer): readonly UploadedDocument[] =>
  typeof answer === 'string' ? [] : answer;

/** Nothing: only an answer will tell. */
function nextAfter({ data, answer }: AnsweredQuestion): string | undefined {
  if (data.answerType === 'O') {
    const chosen = data.options.find(({ value }) => value === answer);
    // Who needn't answer goes on where every answer leads.
    const ways = data.answerMandatoryFlag ? [] : data.options.map(({ nextQuestionId }) => nextQuestionId);
    return chosen?.nextQuestionId ?? onlyOne([...new Set(ways)]);
  }
  return answer.length > 0 || !data.answerMandatoryFlag ? data.nextQuestionId : undefined;
}

/** Grows by one question with each answer. */
export class Questionnaire {
  /** In the order in which the answers have led to them. The last may still be open. */
  readonly answeredQuestionIdList: AnsweredQuestion[] = [];

  /** It begins with the first of them. */
  constructor(private readonly questions: readonly Question[]) {
    this.show(foremost(questions));
  }

  /**
   * Another choice can lead elsewhere: then all that came after it is forgotten, and asked without a default. A day or
   * documents that are put right lead on as before.
   */
  answer(question: AnsweredQuestion, response: Answer): void {
    if (isSame(question.answer, response)) return;
    const before = nextAfter(question);
    question.answer = response;
    const next = nextAfter(question);
    const list = this.answeredQuestionIdList;
    const leadsElsewhere = question.data.answerType === 'O' && next !== before;
    const abandoned = leadsElsewhere ? list.splice(list.indexOf(question) + 1) : [];
    this.show(this.find(next), abandoned.length > 0);
  }

  /** Every answer that the bank must have is there, and the last one leads nowhere. */
  checkForEnableSubmit(): boolean {
    const leads = this.answeredQuestionIdList.map((one) => (one.isUploading ? undefined : nextAfter(one)));
    return leads.length > 0 && !leads.includes(undefined) && !this.find(leads.at(-1));
  }

  private find(id: string | undefined): Question | undefined {
    return this.questions.find(({ questionId }) => questionId === id);
  }

  /** What has an answer already, or needs none, shows the next question, too. */
  private show(data: Question | undefined, reRender = false): void {
    if (!data || this.answeredQuestionIdList.some((one) => one.data === data)) return;
    const question = { data, answer: (!reRender && data.defaultValue) || '', isUploading: false };
    this.answeredQuestionIdList.push(question);
    this.show(this.find(nextAfter(question)), reRender);
  }
}
