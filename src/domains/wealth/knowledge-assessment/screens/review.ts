/*
 * Lists the questions that are asked with their answers, gets the bank's evaluation of them, and
 * sends the customer's declaration. The evaluation is asked for only if no question is open, and
 * is kept in the road's state so that coming back doesn't need a second call. Pressing a question
 * starts a change, which ends here again with new answers. The declaration needs both the
 * evaluation and the customer's tick, and its outcome decides whether he stays, sees the result or
 * goes back to the overview.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { type Observable, of, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { CkaService, type Evaluation } from '../cka-service';
import { GivenAnswer } from '../parts/given-answer';
import { LeaveAssessment } from '../parts/leave-assessment';
import { areAnswered, askedIn, type Question } from '../questions';
import { ckaRoad, steps } from '../road';
import { tellTap, tellPage } from '../tags';
import { loadQuestions, loadTexts, type Texts } from '../texts';

/** All answers together, what the bank makes of them, and the customer's declaration that they are true. */
@Component({
  selector: 'cka-review',
  imports: [AsyncPipe, controls, GivenAnswer, LeaveAssessment],
  template: `
    @let words = words$ | async;
    @if (words && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <div class="card">
            @for (question of asked; track question.page) {
              <button type="button" list-row [disabled]="declaration.isBusy" (click)="change(question)">
                <given-answer
                  [question]="question"
                  [text]="
                    question.page === '230' ? texts.Txt_QualificationSubjQns : words[question.page].question
                  "
                  [none]="texts.Txt_NotApplicable"
                  [missing]="texts.Err_NotSelected"
                />
              </button>
            }
          </div>
          @if (evaluation?.value; as result) {
            <notice-box [title]="texts.Hdr_Result" [text]="result.assessmentResultDescription" />
            <p>{{ texts.Txt_CKARecap_Disclaimer1 }}</p>
            <button type="button" class="link" (click)="areTermsOpen = true">
              {{ texts.Link_CKARecap_TnC }}
            </button>
            <zorv-checkbox
              [checkBoxInputs]="agreement"
              [itemName]="texts.Txt_Declaration"
              (checkboxResult)="isTrue = $event.checked"
            />
          } @else if (evaluation) {
            <loading-state [of]="evaluation" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!isTrue || !evaluation?.value"
            [spinnerBtn]="declaration.isBusy"
            (onTapEmitter)="confirm(texts)"
          />
          <leave-assessment [disabled]="declaration.isBusy" />
        </div>
        <zorv-bottomsheet [status]="areTermsOpen" (resetContent)="areTermsOpen = false">
          <h2>{{ texts.Link_CKARecap_TnC }}</h2>
          @for (term of texts.Txt_Terms; track term) {
            <p>{{ term }}</p>
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
})
export class CkaReviewComponent {
  private readonly service = inject(CkaService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly state = ckaRoad.state;
  protected readonly texts$ = loadTexts('cka600Content');
  protected readonly words$ = loadQuestions();
  /**
   * Belongs to the visit and not to this screen. While it is busy, the questions and the way out
   * are locked, and the asks guard reads from the same object whether it is spent.
   */
  protected readonly declaration = this.state.declaration;
  /**
   * Leaves out questions that the answers no longer lead to, though their old answers may still be
   * in the state.
   */
  protected readonly asked = askedIn(this.state.questions);
  /** Nothing as long as a question is open. */
  protected readonly evaluation = areAnswered(this.state.questions)
    ? new Loading<Evaluation>(() => this.evaluate())
    : undefined;
  protected readonly agreement = {};
  /**
   * Starts as false each time the screen is made, so after a change of answers he has to declare
   * again that they are true.
   */
  protected isTrue = false;
  protected areTermsOpen = false;
  protected error = '';

  constructor() {
    // A set reviewed tells the question screens that a change is under way. Here that change is
    // over, saved or undone, so it is cleared until the customer presses a question again.
    this.state.reviewed = undefined;
    tellPage(this.analytics, 'declareCka600');
  }

  /** Who has changed an answer brings the bank's word along. */
  private evaluate(): Observable<Evaluation> {
    // Takes the kept evaluation if there is one, for instance from a change that the question
    // screen had judged. Otherwise it asks the bank and keeps the answer. A failed call keeps
    // nothing, so the next try asks again.
    const { questions, evaluation } = this.state;
    if (evaluation) return of(evaluation);
    return this.service
      .apiCustomerKnowledgeAssessmentPreprocess(questions)
      .pipe(tap((found) => (this.state.evaluation = found)));
  }

  protected change({ page }: Question): void {
    // Keeps the answers as he saw them, before the question screen opens and reads them. Holding
    // on to the same list is enough, because choose and remark build new questions and leave these
    // as they are.
    this.state.reviewed = this.state.questions;
    this.animation.routingService('forward', '', steps.question + page);
  }

  protected confirm(texts: Texts['cka600Content']): void {
    // Checks the same as the disabled button does, and gives the code below an evaluation that is
    // certainly there.
    const value = this.evaluation?.value;
    if (!value || !this.isTrue) return;
    this.error = '';
    // The result shows it.
    this.state.evaluation = value;
    tellTap(this.analytics, 'declareCka600Next');
    // The three outcomes part here. Refused keeps him on this screen with a message, done leads on
    // to the result, and unknown leads back to the overview.
    this.declaration.send(this.service.declaration(value, texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        // No status means that no answer came from the bank. Then the evaluation is kept for
        // another try.
        const isOffline = outcome.why.status === null;
        this.error = isOffline ? texts.Err_Offline : texts.Err_Refused;
        // The bank may know it no longer: whoever comes again gets a new one.
        if (!isOffline) this.state.evaluation = undefined;
      }
      // The result takes the place of the review in the history, so that going back from it
      // doesn't open the declared answers again.
      if (outcome.kind === 'done')
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      // There he sees which answers the bank has.
      if (outcome.kind === 'unknown') this.animation.returnTo(steps.overview);
    });
  }
}
