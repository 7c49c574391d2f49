/*
 * Asks for net worth, employment and currencies on one page, as far as the bank has these
 * questions. Input goes into a copy of the visit's questions that belongs to this screen, and only
 * `finish` writes it to the shared state, so going back drops it. On the first way through,
 * complete answers lead straight to the next page. When the customer comes from the review, the
 * bank evaluates the answers first and may have a warning, which he must accept before they are
 * kept.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { finalize } from 'rxjs';
import type { Decimal } from '#base/money';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { FieldError } from '#core/controls/field-error';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { formatArrToStr, type ProfilingAnswer, selectedIn } from '../../risk-profile/public';
import { ProfilingBubbleChart } from '../parts/bubble-chart';
import { answer, findAbout, isAnswered, type MoneyQuestion } from '../questions';
import type { Evaluation, Question } from '../records';
import { RiskProfileKRQService } from '../risk-profile-krq-service';
import { profilingRoad, stepAfter } from '../road';
import { views } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What the customer has, what he does, and in which currencies he invests. */
@Component({
  selector: 'talk-about-money',
  imports: [AsyncPipe, controls, FieldError, ProfilingBubbleChart],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="texts.Hdr_Money"
          [backLabel]="texts.Txt_Aria_Back"
          [leaveLabel]="texts.Txt_Aria_Close"
          [canLeave]="isInReview"
          (leave)="goToRecap()"
        />
        <main class="page-body" [attr.inert]="isEvaluating ? '' : null">
          <section class="card">
            @if (find('netWorth'); as netWorth) {
              <zorv-textbox
                valueType="amount"
                [labelText]="texts.Lbl_LiquidNetWorth"
                [currencySymbol]="netWorth.profilingAnswer[0]?.answerText ?? ''"
                [value]="typedNetWorth"
                [errorText]="isMissing(netWorth) ? texts.Txt_LNW_ErrorText : ''"
                (onChangeEmitter)="write($event)"
              />
              <small>{{ texts.Txt_LiquidNetWorth }}</small>
            }
            @if (find('employment'); as employment) {
              <zorv-custom-select
                [desc]="texts.Lbl_EmpStatus_EmploymentWM"
                [options]="statuses"
                [chosen]="selectedIn(employment.profilingAnswer)[0] ?? ''"
                [errorText]="isMissing(employment) ? texts.Err_EmpStatus : ''"
                (newValue)="chooseStatus($event)"
              />
            }
          </section>
          @if (find('currencies'); as currencies) {
            <section
              class="card"
              role="group"
              tabindex="-1"
              [attr.aria-label]="texts.Lbl_Currencies"
              [attr.aria-invalid]="isMissing(currencies) || null"
            >
              <button type="button" list-row (click)="isChoosing = true">
                <small>{{ texts.Lbl_Currencies }}</small>
                {{ chosenIn(currencies) || texts.Txt_NoCurrencies }}
              </button>
              <field-error [text]="isMissing(currencies) ? texts.Err_Currencies : ''" />
            </section>
            <zorv-bottomsheet [status]="isChoosing" (resetContent)="isChoosing = false">
              <h2>{{ texts.Hdr_Currencies }}</h2>
              <p>{{ texts.Txt_Currencies }}</p>
              <profiling-bubble-chart
                [label]="texts.Lbl_Currencies"
                [answers]="currencies.profilingAnswer"
                (choose)="turnCurrency($event)"
              />
              <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="isChoosing = false" />
            </zorv-bottomsheet>
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="isInReview ? texts.Btn_Done : texts.Txt_Aria_Next"
            [spinnerBtn]="isEvaluating"
            (onTapEmitter)="onProceedNext(texts)"
          />
        </div>
        <question-sheet
          isWarning
          [status]="isWarned"
          [title]="texts.Hdr_Warning"
          [text]="warning"
          [yesText]="texts.Btn_GoOn"
          [noText]="texts.Btn_Change"
          (yes)="finish()"
          (no)="isWarned = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-3);
    }

    section:focus {
      outline: none;
    }

    section > small {
      color: var(--ink-soft);
    }

    /* It stands right under its row, and begins where that does. */
    [list-row] + field-error:not(:empty) {
      margin: calc(-1 * var(--space-4)) calc(-1 * var(--space-4)) var(--space-3);
    }
  `,
})
export class TalkAboutMoney {
  private readonly service = inject(RiskProfileKRQService);
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * The state that all steps of the visit share. What is written into it is seen by the review and
   * the guards of the routes.
   */
  private readonly state = profilingRoad.state;
  protected readonly texts$ = loadTexts('risk_profile_questionnaire_300');
  /**
   * The mere presence of the parameter counts, not its value. It decides about the bank's
   * evaluation, the text of the button, whether the page can be left, and the way on.
   */
  protected readonly isInReview = inject(ActivatedRoute).snapshot.queryParamMap.has('review');
  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly selectedIn = selectedIn;
  /** Whoever goes back before he is done has changed nothing. */
  private questions = this.state.questions ?? [];
  /**
   * Worked out once and not after each keystroke, so the formatted amount is not written back into
   * the box while the customer types. It reads `questions`, and must therefore stand below it.
   */
  protected readonly typedNetWorth = this.shownNetWorth();
  /**
   * The options stay the same array while answers change. Which of them is chosen is read afresh
   * from the questions.
   */
  protected readonly statuses = (this.find('employment')?.profilingAnswer ?? []).map(
    ({ answerId, answerText }) => ({ value: answerId, label: answerText }),
  );
  protected isChoosing = false;
  protected isEvaluating = false;
  protected isWarned = false;
  protected warning = '';
  protected error = '';
  /**
   * False until the customer first tries to go on, so that an untouched page shows no errors.
   * After that, a message goes as soon as its question is answered.
   */
  private showsMissing = false;

  constructor() {
    inject(AnalyticsEngine).openPage(views['risk-profile-ques-krq']);
  }

  protected find(name: MoneyQuestion): Question | undefined {
    // Looks in the current copy at each call, since every change puts new question objects in
    // place of the old list.
    return findAbout(this.questions, name);
  }

  protected isMissing(question: Question): boolean {
    return this.showsMissing && !isAnswered(question);
  }

  protected chosenIn({ profilingAnswer }: Question): string {
    return formatArrToStr(profilingAnswer, selectedIn(profilingAnswer));
  }

  protected write(typed: string): void {
    const amount = this.utils.readTyped(typed);
    // The amount goes into `remarks`, and the currency beside it counts as chosen only for more
    // than zero. An amount of zero, or one that `Number` cannot read, leaves the question
    // unanswered and holds the page back.
    this.change('netWorth', () => Number(amount) > 0, amount);
  }

  protected chooseStatus(status: string): void {
    // One status at most: choosing another unmarks the one before.
    this.change('employment', ({ answerId }) => answerId === status);
  }

  protected turnCurrency(turned: ProfilingAnswer): void {
    // Turns the tapped currency and leaves the rest. With A chosen and B not, a tap on B keeps A,
    // as true differs from false, and chooses B, as false differs from true. A second tap on B
    // unmarks it again.
    this.change('currencies', (one) => one.selectedFlag !== (one.answerId === turned.answerId));
  }

  private change(name: MoneyQuestion, isChosen: (one: ProfilingAnswer) => boolean, remarks?: Decimal): void {
    // Makes a new list and leaves the one in the visit's state alone. If the bank has not asked
    // this question, no id matches and the answers stay as they are. Without `remarks`, the
    // question ends up with none.
    this.questions = answer(this.questions, this.find(name)?.questionId, isChosen, remarks);
  }

  protected onProceedNext(texts: Texts['risk_profile_questionnaire_300']): void {
    this.showsMissing = true;
    this.error = '';
    // Only this page's questions count here, because those of later pages may still be open. What
    // the bank has not asked is not in the list and holds nobody up.
    if (!this.questions.filter(({ page }) => page === 300).every(isAnswered)) return;
    if (this.isInReview) this.updatePreprocess(texts);
    else this.finish();
  }

  /** The bank may have something to say to what the customer has. */
  private updatePreprocess(texts: Texts['risk_profile_questionnaire_300']): void {
    // Makes the fields inert and shows the spinner, so the answers under evaluation can't be
    // changed on the page meanwhile.
    this.isEvaluating = true;
    this.service
      .apiRiskProfileUpdatePreprocess(this.state.entry?.relationshipId ?? '', this.questions)
      .pipe(
        finalize(() => (this.isEvaluating = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (evaluation) => this.take(evaluation),
        // On a failure nothing is kept and the customer stays on the page, with his input still
        // there. Going on once more clears the message and asks the bank again.
        error: (why: CallFailure) => (this.error = reasonIn(why, texts) ?? texts.Err_Evaluation),
      });
  }

  private take({ warningDetails: [first] }: Evaluation): void {
    // Only the first warning is looked at, and only code "1" stops the customer. With no warnings
    // `first` is undefined, and he goes on as with any other code.
    if (first?.code !== '1') return this.finish();
    this.warning = first.details;
    // Nothing is kept yet. Yes in the sheet leads to `finish`, while no just closes it and leaves
    // him with his input.
    this.isWarned = true;
  }

  /** The answer stays as it was. */
  protected goToRecap(): void {
    this.animation.routingService('backward', '', '');
  }

  protected finish(): void {
    this.isWarned = false;
    // The one place where this screen's copy reaches the visit, written before leaving so that the
    // next screen finds the new answers. `hasChanged` is set even if he went on without changing
    // anything.
    Object.assign(this.state, { questions: this.questions, hasChanged: true });
    if (this.isInReview) this.animation.routingService('backward', '', '');
    else this.animation.routingService('forward', '', stepAfter(300));
  }

  private shownNetWorth(): string {
    const amount = this.find('netWorth')?.remarks;
    // Only a missing amount leaves the box empty; a zero from the bank is formatted like other
    // amounts.
    return amount === undefined ? '' : this.utils.formatAmount(amount);
  }
}
