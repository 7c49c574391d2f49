/*
 * Shows one question with its answer, rows that act on it, and up to two lists of other questions.
 * The parent gives the question and the whole list; everything else is derived from these two and
 * from whether the customer is signed on. Nothing is drawn before the texts have loaded.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { LoginService } from '#core/sign-on/login-service';
import { oftenAsked, type Question } from '../faq';
import { loadTexts } from '../texts';
import { QuestionLinks } from './question-links';

/** Who asks these can lock his card at once and report it there, or dispute what somebody else has paid. */
const aboutLostCards = 'lost-cards';

/** A question with its answer, and others that may lead further. */
@Component({
  selector: 'faq-answer',
  imports: [AsyncPipe, controls, QuestionLinks],
  template: `
    @if (texts$ | async; as texts) {
      <article class="card">
        <h2 [markup]="SelectedQuestion.label | zorvCommonSuperscript"></h2>
        <div [markup]="SelectedQuestion.answer | zorvCommonSuperscript: 'content'"></div>
      </article>
      <div class="card">
        @if (isAboutHisCard) {
          <button type="button" list-row (click)="lockCard()">{{ texts.Lnk_Lock }}</button>
          @if (canDispute) {
            <button type="button" list-row (click)="dispute()">{{ texts.Lnk_Dispute }}</button>
          }
        }
        <button type="button" list-row (click)="getInTouch()">{{ texts.Txt_HelpSupport_GetInTouch }}</button>
      </div>
      @for (list of lists; track list.title) {
        @if (list.questions.length) {
          <card-section [title]="texts[list.title]"
            ><question-links [questions]="list.questions"
          /></card-section>
        }
      }
    }
  `,
  styles: `
    :host,
    article,
    article > div {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class FaqAnswer {
  private readonly app = inject(AppService);
  private readonly animation = inject(AnimationService);
  /**
   * Read once as the component is made: a later sign-on does not bring the card rows until it is
   * made again.
   */
  private readonly isCustomer = inject(LoginService).isLoggedIn;
  readonly canDispute = inject(CommonService).getFeatureRuleByKey('isCreditCardTxnDisputeEnabled');
  readonly texts$ = loadTexts('SearchFAQ255');

  @Input({ required: true }) SelectedQuestion!: Question;
  @Input({ required: true }) QuestionsList!: readonly Question[];

  /**
   * A visitor never sees the card rows, not even on this topic, and the row for disputes also
   * needs the market's rule.
   */
  get isAboutHisCard(): boolean {
    return this.isCustomer && this.SelectedQuestion.SubGrpId === aboutLostCards;
  }

  lockCard(): void {
    this.app.navigateWithDeeplink('LUMORA_CARDLOCK');
  }

  dispute(): void {
    this.animation.routingService('forward', '', '../postlogin/disputes/questionnaire_500');
  }

  getInTouch(): void {
    this.animation.routingService('forward', '', '../help/get-in-touch-100');
  }

  /**
   * The template reads this at each change detection and gets new arrays; tracking by the fixed
   * titles keeps the sections in place.
   */
  get lists() {
    const { QId, GrpId } = this.SelectedQuestion;
    // Taken out first, so that neither list offers the question that is already open.
    const others = this.QuestionsList.filter((question) => question.QId !== QId);
    // `GrpId` parts the others, so no question stands in both lists. The group is filtered out
    // before `oftenAsked` takes three: for a question of group A and others of A, B, C, B, D, the
    // first list gets A and the second B, C, B. `as const` keeps the titles literal, so they can
    // serve as keys of `texts`.
    return [
      { title: 'Hdr_SameTopic', questions: others.filter((question) => question.GrpId === GrpId) },
      {
        title: 'Hdr_OftenAsked',
        questions: oftenAsked(others.filter((question) => question.GrpId !== GrpId)),
      },
    ] as const;
  }
}
