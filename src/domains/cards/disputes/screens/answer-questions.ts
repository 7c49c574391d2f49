/*
 * Asks the customer about the transaction he has tapped and lets him go on once the answers
 * suffice. Transaction, questionnaire and any hindrance stand in the state of disputeRoad, which
 * the summary and error screens read after this one. With a transaction, the questions are fetched
 * once and each answer goes straight into the shared questionnaire. Without one nothing is loaded,
 * and the button leads to the transactions instead.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, map, NEVER, type Observable, of } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { type CallFailure, isRefusal } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { transactionsRoute } from '#domains/cards/transactions/public';
import { type Disputed, DisputeService } from '../dispute-service';
import { DisputeHelp } from '../parts/dispute-help';
import { DisputeQuestion } from '../parts/dispute-question';
import { DisputedTransaction } from '../parts/disputed-transaction';
import { Questionnaire } from '../questionnaire';
import { disputeRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** The customer says what is wrong with a transaction, one question after another. */
@Component({
  selector: 'dispute-questionnaire',
  imports: [AsyncPipe, controls, DisputedTransaction, DisputeHelp, DisputeQuestion],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="leave()" />
        <main class="page-body">
          @if (state.disputed && loading) {
            <disputed-transaction [transaction]="state.disputed.transaction" />
            @if (loading.value; as questionnaire) {
              <p>{{ texts.Txt_Intro }}</p>
              @for (question of questionnaire.answeredQuestionIdList; track question) {
                <dispute-question [question]="question" (answered)="questionnaire.answer(question, $event)" />
              }
            } @else {
              <loading-state [of]="loading" [failure]="texts.Err_Load" />
            }
          } @else {
            <h2>{{ texts.Hdr_NoTransaction }}</h2>
            <p>{{ texts.Txt_NoTransaction }}</p>
          }
          <dispute-help />
        </main>
        <div class="page-actions">
          @if (state.disputed) {
            <zorv-button
              [text]="texts.Btn_Continue"
              [disabled]="!loading?.value?.checkForEnableSubmit()"
              (onTapEmitter)="goOn()"
            />
          } @else {
            <zorv-button [text]="texts.Btn_Transactions" (onTapEmitter)="chooseTransaction()" />
          }
        </div>
      </zorv-page>
    }
  `,
})
export class DisputeQuestionnaireComponent {
  private readonly service = inject(DisputeService);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('disputeQuestionnaire500');
  protected readonly state = disputeRoad.state;
  /**
   * Must stand below the service, the animation and the state: begin reads the state at once, and
   * load needs the other two.
   */
  protected readonly loading = this.begin(this.state.disputed);

  /** Whoever has tapped a transaction is still busy with it. */
  protected leave(): void {
    if (this.state.disputed) this.animation.returnTo(this.state.begunAt);
    else this.wayBack.leave();
  }

  /**
   * Carries nothing along, since the summary reads the answers from the road. The button stays
   * disabled until checkForEnableSubmit agrees.
   */
  protected goOn(): void {
    this.animation.routingService('forward', '', steps.summary);
  }

  protected chooseTransaction(): void {
    this.animation.routingService('forward', '', transactionsRoute);
  }

  /**
   * Without a transaction there is no Loading and no call to the bank, and the template shows its
   * other branch.
   */
  private begin(disputed: Disputed | undefined): Loading<Questionnaire> | undefined {
    return disputed && new Loading(() => this.load(disputed));
  }

  /** Back from the summary, the customer finds his answers. */
  private load(disputed: Disputed): Observable<Questionnaire> {
    const { state } = this;
    // A new Questionnaire would begin at the first question again, so the one kept on the road is
    // handed out without another call.
    if (state.questionnaire) return of(state.questionnaire);
    return this.service.questions(disputed).pipe(
      map((questions) => (state.questionnaire = new Questionnaire(questions))),
      catchError((failure: CallFailure) => {
        // A refusal with a message, say "Too old", becomes the hindrance and leads to the error
        // screen. Any other failure, or a refusal with an empty message, gives '' and is thrown
        // on, so that the loading state can show Err_Load.
        state.hindrance = isRefusal(failure) ? failure.errorMsg : '';
        if (!state.hindrance) throw failure;
        // Takes the place of the questionnaire in the history, so that going back doesn't ask the
        // bank again only to be refused.
        this.animation.routingService('forward', '', steps.error, { replaceUrl: true });
        // Neither a value nor an end: the loading doesn't settle while the router changes the
        // screen.
        return NEVER;
      }),
    );
  }
}
