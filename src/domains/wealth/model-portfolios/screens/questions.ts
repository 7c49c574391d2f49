/*
 * Shows a fixed list of questions with their answers, and below it a way to ask somebody. Pairs of
 * text keys are turned into ready pairs of texts as soon as these load, so the template handles
 * only a title and a list.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { AskAboutFunds } from '#domains/wealth/fund-search/public';
import { QuestionList } from '../../shared/question-list';
import { loadTexts } from '../texts';

/**
 * The order here is the order on the page. Because of as const each key keeps its literal type, so
 * a key that the loaded texts lack fails at compile time in the lookup below.
 */
const questions = [
  ['Txt_LearnPortfolio_Question1', 'Txt_LearnPortfolio_Answer1'],
  ['Txt_LearnPortfolio_Question2', 'Txt_LearnPortfolio_Answer2'],
  ['Txt_LearnPortfolio_Question3', 'Txt_LearnPortfolio_Answer3'],
  ['Txt_LearnMAC_Question4', 'Txt_LearnMAC_Answer4'],
  ['Txt_LearnMAC_Question5', 'Txt_LearnMAC_Answer5'],
  ['Txt_LearnMAC_Question6', 'Txt_LearnMAC_Answer6'],
  ['Txt_LearnMAC_Question7', 'Txt_LearnMAC_Answer7'],
] as const;

/** What customers ask of model portfolios, with the way to somebody who answers. */
@Component({
  selector: 'about-portfolios',
  imports: [AskAboutFunds, AsyncPipe, controls, QuestionList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.title" />
        <main class="page-body">
          <question-list [questions]="texts.questions" />
          <ask-about-funds />
        </main>
      </zorv-page>
    }
  `,
})
export class PortfolioQuestions {
  protected readonly texts$ = loadTexts('eMFP_trade_105').pipe(
    map((texts) => ({
      title: texts.Hdr_Page,
      questions: questions.map(([question, answer]) => ({
        question: texts[question],
        answer: texts[answer],
      })),
    })),
  );
}
