/*
 * Loads the assessment that the bank has, shows it with its expiry date and limits, and starts a
 * new visit from it. Until the assessment is there, the loading state stands in its place. An
 * assessment without earlier answers gets the introduction and no recap; one that has reached a
 * limit is shown without a button. On begin, the questions go from the loaded assessment into the
 * road's state, from where the later screens read them.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { type Assessment, CkaService } from '../cka-service';
import { AssessmentRecap } from '../parts/assessment-recap';
import { askedIn } from '../questions';
import { ckaRoad, steps } from '../road';
import { tellTap } from '../tags';
import { loadTexts } from '../texts';

/** The assessment that the bank has, and until when. */
@Component({
  selector: 'cka-update-intro',
  imports: [AssessmentRecap, AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let assessment = loading.value;
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (assessment) {
            @if (assessment.expiryDate; as date) {
              <section class="card">
                <h2>
                  {{ assessment.profileExpired ? texts.Txt_Expired : texts.Txt_ExpiryDate }}
                  {{ showDay(date, 'DD MMMM YYYY') }}
                </h2>
                @if (assessment.profileExpired && !isFull(assessment)) {
                  <p>{{ texts.Txt_CKAUpdateNow }}</p>
                }
              </section>
            }
            @if (!assessment.isFirst) {
              <assessment-recap [questions]="assessment.questions" />
            }
            <notice-box kind="warn" [text]="assessment.dailyUpdateLimitExceed ? texts.Txt_DailyLimit : ''" />
            <notice-box
              kind="warn"
              [text]="assessment.monthlyUpdateLimitExceed ? texts.Txt_MonthlyLimit : ''"
            />
            @if (!isFull(assessment)) {
              <p>
                {{ assessment.isFirst ? texts.Lbl_CKAIntroduction_Txt : texts.Lbl_CKAIntroduction_UpdateTxt }}
                {{ texts.Lbl_UpdateCKA_RequiredTime }}
              </p>
              @if (!assessment.isFirst) {
                <notice-box [text]="texts.Txt_UpdateCKA_Disclaimer" />
              }
            }
          } @else {
            <loading-state [of]="loading" [failure]="texts.Err_Load" />
          }
        </main>
        @if (assessment && !isFull(assessment)) {
          <div class="page-actions">
            <zorv-button
              [text]="assessment.isFirst ? texts.Btn_Start : texts.Btn_Update"
              (onTapEmitter)="begin(assessment)"
            />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class CkaUpdateIntroComponent {
  private readonly service = inject(CkaService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('cka130Content');
  protected readonly showDay = showDay;
  /**
   * Keeps the assessment and the progress of the call together: the template shows the content
   * once value is there, and hands the whole object to loading-state before that.
   */
  protected readonly loading = new Loading(() => this.service.getCustomerKnowledgeAssessmentInquiry());

  /**
   * Either limit is enough. It takes away the button, the introduction and the call to update now,
   * while the date, the recap and the warnings stay.
   */
  protected isFull({ dailyUpdateLimitExceed, monthlyUpdateLimitExceed }: Assessment): boolean {
    return dailyUpdateLimitExceed || monthlyUpdateLimitExceed;
  }

  /** Who has answered before goes by his answers, and changes what is no longer true. */
  protected begin({ questions, isFirst }: Assessment): void {
    // The first question that is asked, not simply the first in the list: one that depends on
    // earlier answers is passed over.
    const [first] = askedIn(questions);
    // Without a question there is nowhere to lead to, so it stops before anything is kept or
    // counted.
    if (!first) return;
    // Comes before the routing, because the guards and screens that follow read the questions from
    // this state. Only these two fields are set; the visit's declaration stays the one that the
    // road made.
    Object.assign(ckaRoad.state, { questions, isFirst });
    tellTap(this.analytics, 'declareCka130Next');
    // A first assessment whose first question is on page 200 goes to cka/cka-questionnaire-200.
    // Whoever has answers sees the notice first and then the review, where he changes single ones.
    this.animation.routingService('forward', '', isFirst ? steps.question + first.page : steps.beforeReview);
  }
}
