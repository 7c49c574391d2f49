/*
 * Shows the questions about funds and, below them, the way to ask somebody, as a page of its own.
 * The page draws nothing until its texts have arrived, but its view is told to analytics as soon
 * as it is created.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AskAboutFunds } from '../parts/ask-about-funds';
import { FundQuestions } from '../parts/fund-questions';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

/** What customers ask of funds, with the way to somebody who answers. */
@Component({
  selector: 'learn-more',
  imports: [AskAboutFunds, AsyncPipe, controls, FundQuestions],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <fund-questions />
          <ask-about-funds />
        </main>
      </zorv-page>
    }
  `,
})
export class LearnMore {
  protected readonly texts$ = loadTexts('FundSearchMutualFundComponent');

  constructor() {
    // inject() works here because a constructor runs in an injection context. The false stands for
    // the standard search, where FindFunds passes isKrq.
    tellPage(inject(AnalyticsEngine), false, 'questions');
  }
}
