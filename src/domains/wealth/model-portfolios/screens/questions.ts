import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AskAboutFunds } from '#domains/wealth/fund-search/public';
import { QuestionList } from '../../shared/question-list';
import { loadTexts } from '../texts';

/** What customers ask of model portfolios, with the way to somebody who answers. */
@Component({
  selector: 'about-portfolios',
  imports: [AskAboutFunds, AsyncPipe, controls, QuestionList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <question-list [questions]="texts.Questions" />
          <ask-about-funds />
        </main>
      </zorv-page>
    }
  `,
})
export class PortfolioQuestions {
  protected readonly texts$ = loadTexts('eMFP_trade_105');
}
