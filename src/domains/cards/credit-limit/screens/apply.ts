/*
 * Takes the application for a higher limit on one screen and holds the customer there until the
 * bank answers. begin loads the account and options, or moves on at once if an application is
 * already in. The customer may fetch his details through MyInfo, which readMyInfo turns into an
 * applicant, or type everything into entries. submit sends both through the shared submission,
 * whose state also decides whether the form or the timer is shown. The step that follows comes
 * from the status the service holds after the reply.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { settings } from '#base/settings';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { increase, isHandedIn, start, type Step, stepAfter } from '../application';
import { LimitIncreaseEntry } from '../entry';
import { type Entries, formOf, isComplete } from '../form';
import type { Applicant } from '../income';
import { type Basis, LvqPCLIService } from '../lvq-pcli-service';
import { LimitForm } from '../parts/limit-form';
import { MyInfo } from '../parts/my-info';
import { SubmissionTimer } from '../parts/submission-timer';
import { tellPage } from '../tags';
import { type Content, loadTexts } from '../texts';

type Texts = Content['lvq-pcli-200'];

/** Milliseconds for which the customer sees that all steps are behind him. */
const lastLook = 500;

/** The application itself, and the wait for the bank's word on it. */
@Component({
  selector: 'apply-for-limit',
  imports: [AsyncPipe, controls, LimitForm, MyInfo, SubmissionTimer],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        @if (isUnderWay) {
          <submission-timer
            [total]="total"
            [hasReply]="submission.isDone"
            [title]="texts.Hdr_CLIBkPermanentCreditLimitIncreaseTimer"
            [text]="texts.Txt_CLIBkPermanentCreditLimitIncreaseTimer"
            [steps]="texts.Txt_CLIBkPermanentCreditLimitIncreaseTimerSteps"
          />
        } @else {
          <page-header [title]="texts.Hdr_CLIBkPermanentCreditLimitIncrease" (back)="goBack()" />
          <main class="page-body">
            @if (basis; as basis) {
              <p>{{ presentLimit(texts.Txt_CLIBkPermanentCreditLimitIncreasePresentLimit) }}</p>
              @if (applicant) {
                <my-info [texts]="texts" [applicant]="applicant" />
                <div class="notice">
                  {{ texts.Txt_CLIBkPermanentCreditLimitIncreaseUpToDate1 }}
                  <button type="button" class="link" (click)="applicant = undefined">
                    {{ texts.Txt_CLIBkPermanentCreditLimitIncreaseUpToDate2 }}
                  </button>
                </div>
              } @else if (isAskingMyInfo) {
                <p class="field-box shimmer"></p>
              } @else if (entry.canAskMyInfo) {
                <div class="notice">
                  {{ texts.Txt_CLIBkPermanentCreditLimitIncreaseMyInfo1 }}
                  <button
                    type="button"
                    class="link"
                    (click)="useMyInfo(texts.Txt_CLIBKPermanentCreditLimitIncreaseMyInfoNativeTitle)"
                  >
                    {{ texts.Txt_CLIBkPermanentCreditLimitIncreaseMyInfo2 }}
                  </button>
                </div>
                <notice-box
                  kind="warn"
                  [text]="hasMyInfoFailed ? texts.Txt_CLIBkPermanentCreditLimitIncreaseMyInfoFailed : ''"
                />
              }
              <limit-form
                [texts]="texts"
                [account]="basis.account"
                [options]="basis.options"
                [applicant]="applicant"
                [entries]="entries"
              />
              <notice-box kind="bad" [text]="refusal(texts)" />
            } @else if (failure) {
              <notice-box
                kind="bad"
                [text]="reasonIn(failure) ?? texts.Err_CLIBkPermanentCreditLimitIncreaseNoApplication"
              />
            } @else {
              @for (line of [1, 2, 3, 4]; track line) {
                <p class="field-box shimmer"></p>
              }
            }
          </main>
          <div class="page-actions">
            @if (failure) {
              <zorv-button
                [text]="texts.Btn_CLIBkPermanentCreditLimitIncreaseTryAgain"
                (onTapEmitter)="begin()"
              />
            } @else {
              <zorv-button
                [text]="texts.Txt_CLIBkPermanentCreditLimitIncreaseSubmit"
                [disabled]="!isComplete"
                (onTapEmitter)="submit(texts.Txt_CLIBkPermanentCreditLimitIncreaseWhereToLook)"
              />
            }
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    .notice > .link {
      display: block;
      text-decoration: underline;
    }
  `,
})
export class Apply {
  readonly service = inject(LvqPCLIService);
  readonly entry = inject(LimitIncreaseEntry);
  private readonly utils = inject(AppUtils);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Read once, when the screen is created, so the card must be in the store before the route is
   * opened. ChooseCard does that in choose.
   */
  private readonly cardId = inject(AppStore).getCustStore('pcliCardId') ?? '';
  readonly texts$ = loadTexts('lvq-pcli-200');

  /**
   * The call timeout is in milliseconds and the timer counts seconds: 60000 gives 60.
   */
  readonly total = settings.services.callTimeout / 1000;
  /**
   * One object for the life of the screen. It is handed to LimitForm and read again by isComplete,
   * submit and goBack, so it must not be swapped for another.
   */
  readonly entries: Entries = { wantsAmount: false, passportNo: '', employerName: '' };
  /**
   * Decides what the page shows: the form once it is set, the failure notice if there is one
   * instead, and placeholders while neither is there.
   */
  basis?: Basis;
  /** Why there is no form to be had. */
  failure?: unknown;
  /**
   * Made a member so that the template can call it.
   */
  readonly reasonIn = reasonIn;
  /** Without one, the customer fills in everything himself. */
  applicant?: Applicant;
  hasMyInfoFailed = false;
  /**
   * Puts a placeholder where the MyInfo offer stands, so it can't be tapped again while the first
   * request runs.
   */
  isAskingMyInfo = false;

  constructor() {
    this.begin();
  }

  /**
   * Looked up in the shared state on each read, so the screen follows whichever submission is
   * there now.
   */
  get submission() {
    return increase.state.submission;
  }

  /**
   * isSpent keeps the timer in view after the call is over, for the short time until goTo leaves
   * the screen. With isBusy alone the form would come back for that moment.
   */
  get isUnderWay(): boolean {
    return this.submission.isBusy || this.submission.isSpent;
  }

  get isComplete(): boolean {
    const { basis, entries, applicant } = this;
    return (
      basis !== undefined && isComplete(entries, applicant, basis.account.creditLimitAmount, basis.options)
    );
  }

  /**
   * Runs at the start and again from the try-again button. Clearing failure first brings back the
   * placeholders and the submit button.
   */
  begin(): void {
    const { service, cardId } = this;
    this.failure = undefined;
    service
      .begin(cardId)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // The consent is taken before the check for an earlier application, so it is used up even
        // if the customer is sent on. basis is set only after that check, which keeps the form
        // from showing on the way to another page.
        next: ({ status, ...basis }) => {
          const consent = service.takeConsent();
          increase.state.account = basis.account;
          // He has applied before, and comes to see what has become of it.
          if (isHandedIn(status)) return this.goTo(stepAfter(status, false));
          this.basis = basis;
          tellPage(this.analytics, 'Application');
          this.readMyInfo(consent);
        },
        // Leaves basis unset, so the page shows the reason and the button to try again in place of
        // the form.
        error: (why: unknown) => (this.failure = why),
      });
  }

  presentLimit(text: string): string {
    const { accountName = '', currencyCode, creditLimitAmount } = this.basis?.account ?? {};
    const amount = this.utils.formatCurrencyHelper(currencyCode, creditLimitAmount);
    return fillIn(text, { account: accountName, amount });
  }

  /**
   * An empty string when nothing was refused, the bank's own reason when reasonIn finds one, and
   * the general text otherwise.
   */
  refusal(texts: Texts): string {
    const { refusal } = this.submission;
    return refusal ? (reasonIn(refusal) ?? texts.Err_CLIBkPermanentCreditLimitIncreaseRefused) : '';
  }

  /**
   * The old failure notice is cleared before a new attempt. When the customer returns, the consent
   * is taken from the service and readMyInfo settles both flags; without a consent it just takes
   * the placeholder away.
   */
  useMyInfo(title: string): void {
    this.isAskingMyInfo = true;
    this.hasMyInfoFailed = false;
    this.entry
      .goPcliMyInfo(title)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.readMyInfo(this.service.takeConsent()));
  }

  /**
   * The applicant goes along with the entries, so formOf can draw on both. entries and applicant
   * are read at the tap; the outcome is handled for as long as the screen lives.
   */
  submit(whereToLook: string): void {
    const { service, submission, entries, applicant } = this;
    submission
      .send(service.submission(formOf(entries, applicant), whereToLook))
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((outcome) => {
        // It isn't known whether the application has arrived, so the customer is led back to the
        // start, and replaceUrl keeps the form out of his history.
        if (outcome.kind === 'unknown')
          this.animation.routingService('backward', '', start, { replaceUrl: true });
        // A refusal needs nothing more here, because the template reads it from submission through
        // refusal.
        if (outcome.kind !== 'done') return;
        // hold must run before the step is chosen, since stepAfter needs the status it returns.
        const step = stepAfter(service.hold(outcome.reply), applicant !== undefined);
        // The extra delay applies only with an applicant and step 700. A successPageDelay of 2000
        // then gives 2500 milliseconds with lastLook; in other cases the wait is 500.
        const delay = applicant && step === '700' ? (service.rules.successPageDelay ?? 0) : 0;
        increase.scope.after(lastLook + delay, () => this.goTo(step));
      });
  }

  goBack(): void {
    // A drop-off is told only once the form was there to leave. The amount may still be undefined
    // at that point.
    if (this.basis) this.service.pcliDropOff(this.entries.amount);
    this.animation.routingService('backward', '', '');
  }

  /** Where the customer has given his consent, here or before he came. */
  private readMyInfo(code: string | undefined): void {
    // Undefined means that no consent was given, so nothing is asked and the placeholder goes.
    this.isAskingMyInfo = code !== undefined;
    if (!code) return;
    this.service
      .getApplicant(code)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((applicant) => {
        // An empty answer isn't an error in the stream: it leaves applicant undefined, so the
        // customer fills in the form himself and sees the notice that MyInfo failed.
        this.isAskingMyInfo = false;
        this.applicant = applicant ?? undefined;
        this.hasMyInfoFailed = !applicant;
      });
  }

  /**
   * Step 300 leads to lvq-pcli/pcli-300. Replacing the URL means that going back doesn't return to
   * a form that has been sent.
   */
  private goTo(step: Step): void {
    this.animation.routingService('forward', '', `lvq-pcli/pcli-${step}`, { replaceUrl: true });
  }
}
