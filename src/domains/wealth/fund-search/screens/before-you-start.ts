/*
 * Introduces the fund search with a message, some notes, general documents and two ways onward:
 * the questions and the choice of a relationship. The wording comes from one set of texts, and the
 * page stays empty until it has arrived. The notes begin folded, and isWhole switches between the
 * short and the full list. Both ways onward run through open, whereas the header's back button
 * leaves through WayBack.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { GeneralPapers } from '../parts/general-papers';
import { questionsStep, relationshipStep } from '../road';
import { tellPage } from '../tags';
import { loadTexts, papersIn } from '../texts';

/**
 * Passed to papersIn together with the loaded texts, which gives the documents that general-papers
 * lists.
 */
const papers = ['MFIntro_Text6', 'MFIntro_Text7', 'MFIntro_Text8', 'MFIntro_Text9'];

/** What the customer should know before he looks for funds. */
@Component({
  selector: 'before-you-start',
  imports: [AsyncPipe, controls, GeneralPapers],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="search" />
            <h2>{{ texts.Hdr_Intro }}</h2>
            <p>{{ texts.Txt_Intro }}</p>
          </div>
          <div class="card">
            <ul>
              @for (note of isWhole ? texts.Notes : texts.Notes.slice(0, 2); track note) {
                <li>{{ note }}</li>
              }
            </ul>
            <button type="button" class="link" [attr.aria-expanded]="isWhole" (click)="isWhole = !isWhole">
              {{ isWhole ? texts.Txt_LearnMore_Hide : texts.Txt_LearnMore_ShowAll }}
            </button>
          </div>
          <general-papers [papers]="papersIn(texts, papers)" />
          <div class="card">
            <button type="button" list-row icon="help" (click)="open(questionsStep)">
              {{ texts.Btn_Questions }}
            </button>
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Start" (onTapEmitter)="open(relationshipStep)" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    ul {
      display: grid;
      gap: var(--space-3);
      padding-inline-start: var(--space-4);
      list-style: disc;
    }
  `,
})
export class BeforeYouStart {
  private readonly animation = inject(AnimationService);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('FundSearchBeforeWeStartComponent');
  /**
   * Templates reach members of the class but not imports or constants of the module, so the steps,
   * the papers and papersIn are repeated as fields.
   */
  protected readonly questionsStep = questionsStep;
  protected readonly relationshipStep = relationshipStep;
  protected readonly papers = papers;
  protected readonly papersIn = papersIn;
  /**
   * While false, the template cuts the notes to the first two; with two or fewer, both states show
   * the same notes.
   */
  protected isWhole = false;

  constructor() {
    tellPage(inject(AnalyticsEngine), false, 'intro');
  }

  protected open(step: string): void {
    this.animation.routingService('forward', '', step);
  }
}
