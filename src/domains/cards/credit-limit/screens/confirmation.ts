/*
 * Shows the customer how an application for a higher credit limit ended, with the facts and
 * incomes the bank holds on it. The fields read the shared `increase.state` once, while the screen
 * is built, so what is shown rests on that one reading. Once the texts have come, the template
 * asks `factsOf` and `incomesOf` for its rows. Whether documents are lacking decides the way on:
 * to the upload, or out through the service.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { type ApplicationStatus, increase, lacksDocuments } from '../application';
import { formatSortNOA, type IncomeRow } from '../income';
import { LvqPCLIService } from '../lvq-pcli-service';
import { IncomeDetails } from '../parts/income-details';
import { tellPage } from '../tags';
import { type Content, loadTexts } from '../texts';

type Texts = Content['lvq-pcli-700'];

/** The application as the bank has it. */
@Component({
  selector: 'limit-confirmation',
  imports: [AsyncPipe, controls, IncomeDetails],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="
              status.applicationStatus === 'APPROVED'
                ? texts.Hdr_CLIBkPermanentCreditLimitIncreaseApproved
                : texts.Hdr_CLIBkPermanentCreditLimitIncreaseReceived
            "
            [text]="texts[documentsStatus]"
          />
          <div class="card">
            @for (fact of factsOf(texts); track fact.label) {
              <zorv-label-value [labelValue]="fact.label" [contentValue]="fact.value" />
            }
          </div>
          @let incomes = incomesOf(texts);
          @if (incomes.length) {
            <income-details
              [rows]="incomes"
              [label]="texts.Txt_CLIBkPermanentCreditLimitIncreaseIncomeBreakdown"
              [yearText]="texts.Txt_CLIBkPermanentCreditLimitIncreaseAssessment"
            />
          }
        </main>
        <div class="page-actions">
          @if (lacksDocuments) {
            <zorv-button
              [text]="texts.Btn_CLIBkPermanentCreditLimitIncreaseUpload"
              (onTapEmitter)="showDocuments()"
            />
            <button type="button" class="button button-quiet" (click)="service.leave()">
              {{ texts.Btn_CLIBkPermanentCreditLimitIncreaseLater }}
            </button>
          } @else {
            <zorv-button
              [text]="texts.Btn_CLIBkPermanentCreditLimitIncreaseDone"
              (onTapEmitter)="service.leave()"
            />
          }
        </div>
      </zorv-page>
    }
  `,
})
export class Confirmation {
  /**
   * Open to the template, whose buttons call `leave` on it.
   */
  readonly service = inject(LvqPCLIService);
  private readonly utils = inject(AppUtils);
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('lvq-pcli-700');
  // The road ends before the screen goes.
  readonly status = increase.state.status as ApplicationStatus;
  /**
   * Fields are set from top to bottom, so `status` has to stand above this one. The first currency
   * named wins: the application's, then the account's, then the market's own.
   */
  private readonly currency =
    this.status.currencyCode ?? increase.state.account?.currencyCode ?? this.utils.getLocalCurrency();
  /**
   * On the right stands the imported function, elsewhere `this.lacksDocuments` is its result. It
   * is worked out once, so text and buttons agree for as long as the screen shows.
   */
  readonly lacksDocuments = lacksDocuments(this.status);

  constructor() {
    tellPage(inject(AnalyticsEngine), 'Confirmation');
    // Now: the customer may leave by the phone's back button.
    this.service.customerProfileRefresh();
  }

  /**
   * Gives the key of a text, which the template looks up in `texts`. Uploaded documents come
   * first: with `documentsUploaded` set, the answer is the same even where `lacksDocuments` is
   * true.
   */
  get documentsStatus() {
    if (this.status.documentsUploaded) return 'Txt_CLIBkPermanentCreditLimitIncreaseDocsUploaded';
    return this.lacksDocuments
      ? 'Txt_CLIBkPermanentCreditLimitIncreaseDocsRequired'
      : 'Txt_CLIBkPermanentCreditLimitIncreaseNoDocs';
  }

  /**
   * With `replaceUrl` the upload takes this screen's place in the history, so that going back from
   * there does not end here.
   */
  showDocuments(): void {
    this.animation.routingService('forward', '', 'lvq-pcli/pcli-300', { replaceUrl: true });
  }

  /**
   * Pairs each label with its value and drops the pairs without one, so a status with only
   * `applicationId` and `employerName` gives two rows. A label missing from the texts becomes an
   * empty one and its row stays. The template tracks rows by label, so labels should differ.
   */
  factsOf(texts: Texts): readonly { readonly label: string; readonly value: string }[] {
    const { status, currency } = this;
    // A missing amount stays as it is and skips the formatting, and so its row is dropped below.
    const { requestedCreditLimitAmount: limit } = status;
    return [
      [texts.Txt_CLIBkPermanentCreditLimitIncreaseRefNo, status.applicationId],
      [
        status.applicationStatus === 'APPROVED'
          ? texts.Txt_CLIBkPermanentCreditLimitIncreaseNewCreditLimit
          : texts.Txt_CLIBkPermanentCreditLimitIncreasePossibleCreditLimit,
        limit && this.utils.formatCurrencyHelper(currency, limit),
      ],
      [texts.Txt_CLIBkPermanentCreditLimitIncreaseNRICFIN, status.nricFin],
      [texts.Txt_CLIBkPermanentCreditLimitIncreasePassportNo, status.passportNo],
      [texts.Txt_CLIBkPermanentCreditLimitIncreaseEmpCoyName, status.employerName],
      [texts.Txt_CLIBkPermanentCreditLimitIncreaseNatureOfBiz, status.natureOfBiz],
      [texts.Txt_CLIBkPermanentCreditLimitIncreaseOccupation, status.occupation],
    ].flatMap(([label = '', value]) => (value ? [{ label, value }] : []));
  }

  /**
   * Runs again whenever the template is checked, so it must stay free of side effects. A status
   * without assessments counts as an empty list, and an empty result leaves out the whole
   * breakdown.
   */
  incomesOf(texts: Texts): readonly IncomeRow[] {
    const labels = texts.Lbl_CLIBkPermanentCreditLimitIncreaseIncomes;
    return formatSortNOA(labels, this.status.noticesOfAssessment ?? [], this.currency, this.utils);
  }
}
