import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { type Assessment, CkaService } from '../cka-service';
import { GivenAnswer } from '../parts/given-answer';
import { askedIn } from '../questions';
import { ckaRoad, steps } from '../road';
import { tellNext } from '../tags';
import { loadTexts } from '../texts';

/** The assessment that the bank has, and until when. */
@Component({
  selector: 'cka-update-intro',
  imports: [AsyncPipe, controls, GivenAnswer],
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
                  {{
                    fillIn(assessment.profileExpired ? texts.Txt_Expired : texts.Txt_ExpiryDate, {
                      date: showDay(date, 'DD MMMM YYYY'),
                    })
                  }}
                </h2>
                @if (!assessment.profileExpired) {
                  <p>{{ assessment.assessmentResultDescription }}</p>
                } @else if (!isFull(assessment)) {
                  <p>{{ texts.Txt_CKAUpdateNow }}</p>
                }
              </section>
              <details class="card">
                <summary list-row>{{ texts.summaryTxt }}</summary>
                @for (question of askedIn(assessment.questionaire); track question.page) {
                  <div list-row><given-answer [question]="question" /></div>
                }
              </details>
            }
            <notice-box kind="warn" [text]="assessment.dailyUpdateLimitExceed ? texts.Txt_DailyLimit : ''" />
            <notice-box
              kind="warn"
              [text]="assessment.monthlyUpdateLimitExceed ? texts.Txt_MonthlyLimit : ''"
            />
            @if (!isFull(assessment)) {
              <p>
                {{
                  assessment.expiryDate ? texts.Lbl_CKAIntroduction_UpdateTxt : texts.Lbl_CKAIntroduction_Txt
                }}
                {{ texts.Lbl_UpdateCKA_RequiredTime }}
              </p>
              @if (assessment.expiryDate) {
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
              [text]="assessment.expiryDate ? texts.Btn_Update : texts.Btn_Start"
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
  protected readonly askedIn = askedIn;
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected readonly loading = new Loading(() => this.service.getCustomerKnowledgeAssessmentInquiry());

  protected isFull({ dailyUpdateLimitExceed, monthlyUpdateLimitExceed }: Assessment): boolean {
    return dailyUpdateLimitExceed || monthlyUpdateLimitExceed;
  }

  protected begin({ questionaire, expiryDate }: Assessment): void {
    const [first] = questionaire;
    if (!first) return;
    Object.assign(ckaRoad.state, { questions: questionaire, isFirst: !expiryDate });
    tellNext(this.analytics, 'declareCka130Next');
    this.animation.routingService('forward', '', steps.question + first.page);
  }
}
