import { combineLatest, map, type Observable } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import type { Question } from './questions';
import content from './texts/cka.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('cka', content);

interface QuestionTexts {
  readonly question: string;
  readonly explanations: readonly string[];
  /** The label of what the customer adds to an answer, where the bank has none. */
  readonly remarks?: string;
  /** What the button says that leads on, where the page has a word of its own for it. */
  readonly done?: string;
}

/** What is asked on each page, for a component that is being made. */
export const loadQuestions = (): Observable<Readonly<Record<Question['page'], QuestionTexts>>> =>
  combineLatest([
    loadTexts('cka200Content'),
    loadTexts('cka230Content'),
    loadTexts('cka260Content'),
    loadTexts('cka300Content'),
    loadTexts('cka330Content'),
    loadTexts('cka360Content'),
  ]).pipe(
    map(([cka200, cka230, cka260, cka300, cka330, cka360]) => ({
      200: { question: cka200.Txt_HighestQualification, explanations: [] },
      230: { question: cka230.Txt_Subjects, explanations: [cka230.Txt_Subjects_Definition] },
      260: {
        question: cka260.Txt_Employment,
        explanations: [cka260.Txt_Employment_Definition],
        remarks: cka260.Txt_Remarks,
        done: cka260.Link_Done,
      },
      300: {
        question: cka300.Txt_DeclareCKA_InvProdExpTitle,
        explanations: [cka300.Txt_InvProdExp_Definition],
      },
      330: {
        question: cka330.Txt_Definition,
        explanations: [
          cka330.Txt_InvestmentExpDisclaimer1,
          cka330.Txt_InvestmentExpDisclaimer2,
          cka330.Txt_InvestmentExpDisclaimer3,
        ],
      },
      360: { question: cka360.Txt_Course, explanations: [cka360.Txt_Course_Definition] },
    })),
  );
