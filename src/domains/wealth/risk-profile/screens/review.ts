/*
 * Shows the customer the rating that follows from his answers and saves it once he confirms. The
 * answers, the relationship and the old profile come from the state of the road. They are checked
 * first, and the bank is asked for a rating only if nothing in them is wrong; otherwise the page
 * offers the way to his finances. Confirming either opens a question about his age or sends the
 * update at once, and the outcome of the update decides whether he stays, goes on to the result or
 * leaves.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, EMPTY, tap } from 'rxjs';
import { showDay, today } from '#base/days';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { ageWarning, type FinancialError, financialError } from '../answers';
import { RiskRating } from '../parts/rating';
import { AnswersSummary } from '../parts/summary';
import type { PreprocessReply, Warning } from '../records';
import { inReview, marketRules, riskProfileRoad, steps } from '../road';
import { RiskProfileService } from '../risk-profile-service';
import { pageView, tapped, warningView } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { wayOut } from '../way-out';

/**
 * The keys do double duty. A warning whose code is listed here is left out of the notices on the
 * page, because it is put as a question when the customer confirms; the names themselves go only
 * to analytics. A code added here without a question for it would therefore show nowhere.
 */
const warningPages: Readonly<Record<string, string>> = {
  2: 'Age Threshold Disclaimer',
  3: 'Age Range Disclaimer',
};

/** The rating that follows from the answers. It holds once the customer has confirmed it. */
@Component({
  selector: 'review-profile',
  imports: [AsyncPipe, controls, AnswersSummary, RiskRating],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="hasExpired ? texts.Hdr_RiskProfile_RecapExpiredHeader : texts.Hdr_RiskProfile_RecapHeader"
          (back)="goBack()"
        />
        <main class="page-body">
          @if (hasExpired) {
            <p class="expired">
              {{ texts.Txt_RiskProfile_ExpiredOn }}
              <span>{{ showDay(state.profile?.expiryDate, 'DD MMMM YYYY') }}</span>
            </p>
          }
          @if (state.relationship?.accountNames; as names) {
            <h2>{{ names }}</h2>
          }
          @if (rated.value; as rated) {
            <risk-rating [rating]="rated.riskRating" [expiryDate]="rated.expiryDate" />
            @for (warning of otherWarnings(rated); track warning.code) {
              <notice-box kind="warn" [text]="warning.details" />
            }
          } @else if (!wrong && !rated.hasFailed) {
            <loading-state [of]="rated" [failure]="texts.Err_Load" />
          }
          <h2>{{ texts.Hdr_Answers }}</h2>
          <answers-summary [isFixed]="state.update.isBusy" (change)="edit($event)" />
          @if (rated.value) {
            <p>{{ texts.Txt_RiskProfile_RecapDisclaimer1 }} {{ texts.Txt_RiskProfile_RecapDisclaimer2 }}</p>
            <p>
              <span [markup]="texts.Txt_TncRead_Text | safeMarkup: 'content'"></span>&ngsp;
              <button
                type="button"
                class="link"
                [markup]="texts.Link_TncHere | safeMarkup: 'content'"
                (click)="areTermsShown = true"
              ></button>
            </p>
          }
        </main>
        <div class="page-actions">
          <notice-box kind="warn" [text]="(wrong && (errors$ | async)?.[wrong]) || ''" />
          <notice-box kind="bad" [text]="error" />
          @if (rated.hasFailed) {
            <loading-state [of]="rated" [failure]="texts.Err_Load" />
          } @else if (wrong) {
            <zorv-button [text]="texts.Btn_Finances" (onTapEmitter)="edit(finances)" />
          } @else {
            <zorv-button
              [text]="texts.Btn_Confirm"
              [disabled]="!rated.value"
              [spinnerBtn]="state.update.isBusy"
              (onTapEmitter)="handleIRPAgeThresholdDisclaimer(texts)"
            />
          }
          <button
            type="button"
            class="button button-quiet"
            [disabled]="state.update.isBusy"
            (click)="leave()"
          >
            {{ texts.Btn_Cancel }}
          </button>
        </div>
        <question-sheet
          isWarning
          [status]="warning !== undefined"
          [title]="texts.Hdr_Age"
          [text]="warning?.details ?? ''"
          [yesText]="texts.Btn_Proceed"
          [noText]="texts.Btn_Back"
          (yes)="answerWarning(true, texts)"
          (no)="answerWarning(false, texts)"
        />
        <zorv-bottomsheet [status]="areTermsShown" (resetContent)="areTermsShown = false">
          <h2>{{ texts.Hdr_Terms }}</h2>
          @for (line of texts.Txt_Terms; track line) {
            <p>{{ line }}</p>
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    .page-body > h2 {
      font-size: var(--text-m);
    }

    .link {
      display: inline;
      min-height: 0;
    }

    .expired {
      color: var(--bad);
    }

    .expired > span {
      text-transform: uppercase;
    }
  `,
})
export class ReviewProfile {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly service = inject(RiskProfileService);
  /** His old profile stays as it is. */
  protected readonly leave = wayOut();
  protected readonly texts$ = loadTexts('riskProfile600Content');
  protected readonly state = riskProfileRoad.state;
  protected readonly errors$ = loadTexts('riskProfile300Content');
  protected readonly finances = steps.finances;
  protected readonly showDay = showDay;
  /**
   * A missing expiry date counts as today, and today is not before today, so a customer without a
   * profile does not see the expired header. A profile that runs out today still holds; one that
   * ran out yesterday has expired.
   */
  protected readonly hasExpired = (this.state.profile?.expiryDate ?? today()) < today();
  /** Who goes back from half a change hears here what is still missing, and so does he whom the bank asks for more. */
  protected wrong: FinancialError | undefined =
    this.state.profile && financialError(this.state.answers, this.state.profile, marketRules());
  /** Asked anew at each visit: an answer may have changed. */
  protected readonly rated = new Loading(() => {
    // Read when the rating is asked for, not when the page is made, so that a later request sees
    // the answers as they are then. Without a relationship, or with something wrong, the bank is
    // not called and no rating arrives, which keeps Confirm from being used.
    const { relationship, answers } = this.state;
    return relationship && !this.wrong
      ? this.service.apiRiskProfileUpdatePreprocess(relationship, answers).pipe(
          tap((rated) => (this.state.rated = rated)),
          catchError((failure: CallFailure) => {
            // Only this failure is treated as one the customer can mend himself. It becomes the
            // reason in wrong, which swaps Confirm for the button to his finances, and the stream
            // ends without a rating and without an error. Any other failure is thrown on, so that
            // Loading gets to know of it.
            if (failure.customCode !== 'liquidNetWorthCannotBeZeroOrBlank') throw failure;
            this.wrong = 'Err_LiquidNetWorth';
            return EMPTY;
          }),
        )
      : EMPTY;
  });
  protected warning?: Warning;
  protected areTermsShown = false;
  protected error = '';

  constructor() {
    this.analytics.openPage(pageView('Review'));
  }

  /** Those that need no answer. */
  protected otherWarnings({ warningDetails }: PreprocessReply): readonly Warning[] {
    return warningDetails.filter(({ code }) => !(code in warningPages));
  }

  /** Not while the bank is about to say whether the new profile holds. */
  protected goBack(): void {
    if (!this.state.update.isBusy) this.animation.routingService('backward', '', '');
  }

  protected edit(step: string): void {
    this.animation.routingService('forward', '', step, inReview);
  }

  protected handleIRPAgeThresholdDisclaimer(texts: Texts['riskProfile600Content']): void {
    // Setting the warning is what opens the sheet; the update then waits for answerWarning.
    // Without such a warning the update goes out directly.
    this.warning = this.rated.value && ageWarning(this.rated.value);
    if (this.warning)
      this.analytics.triggerSiteCatalyst('PAGELOAD', warningView(warningPages[this.warning.code] ?? ''));
    else this.riskProfileUpdate(texts);
  }

  protected answerWarning(isYes: boolean, texts: Texts['riskProfile600Content']): void {
    // Read before the warning is cleared below, since the page name hangs on its code. Clearing it
    // closes the sheet, whatever the answer; only a yes sends the update.
    const page = warningPages[this.warning?.code ?? ''] ?? '';
    this.analytics.triggerSiteCatalyst('ACTION', ...tapped(page, isYes ? 'Proceed' : 'Cancel'));
    this.warning = undefined;
    if (isYes) this.riskProfileUpdate(texts);
  }

  private riskProfileUpdate(texts: Texts['riskProfile600Content']): void {
    const { value } = this.rated;
    if (!value) return;
    this.error = '';
    this.state.update
      .send(this.service.riskProfileUpdate(value, texts.Txt_WhereToLook))
      .subscribe((outcome) => {
        if (outcome.kind === 'refused') {
          this.error = reasonIn(outcome.why, texts) ?? texts.Err_Update;
          // After this refusal the rating is asked for anew, and the customer confirms what comes
          // back. After others the rating stays, and he can try again with it.
          if (outcome.why.customCode === 'NO_OPEN_ORDER') this.rated.again();
        }
        if (outcome.kind === 'done') {
          this.service.irpSuccessfullyDone = true;
          // The result takes the place of this page in the history, so that going back does not
          // lead to a profile already confirmed.
          this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
        }
        // Whether the bank has saved it is not known, so he is not invited to send it again, but
        // leaves as he would with Cancel.
        if (outcome.kind === 'unknown') this.leave();
      });
  }
}
