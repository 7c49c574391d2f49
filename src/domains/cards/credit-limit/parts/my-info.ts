/*
 * Shows the customer what the bank has read of him: his identity number, his employer, his latest
 * contribution and his income by year. Both lists are formatted and sorted once at the start, and
 * the template only cuts pieces from them. The first contribution stands on the card, and a button
 * opens a sheet with a table of the earlier ones. Nothing can be changed here; what is lacking is
 * asked for in `LimitForm`.
 */
import { Component, inject, Input, type OnInit } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { needsEmployer } from '../form';
import { type Applicant, formatSortContributions, formatSortNOA, type IncomeRow } from '../income';
import { LvqPCLIService } from '../lvq-pcli-service';
import type { Content } from '../texts';
import { IncomeDetails } from './income-details';

/** More would be no help on a phone. */
const shownMonths = 15;

/** What the bank has read of the customer, for him to check. */
@Component({
  selector: 'my-info',
  imports: [controls, IncomeDetails],
  template: `
    <card-section [title]="texts.Hdr_CLIBkPermanentCreditLimitIncreaseMyInfo">
      <zorv-label-value
        [labelValue]="texts.Txt_CLIBkPermanentCreditLimitIncreaseNRICFIN"
        [contentValue]="applicant.identificationDetails.idNumber"
      />
      @if (!needsEmployer(applicant)) {
        <zorv-label-value
          [labelValue]="texts.Txt_CLIBkPermanentCreditLimitIncreaseEmpBizName"
          [contentValue]="applicant.employerName ?? ''"
        />
      }
      @if (contributions[0]; as latest) {
        <zorv-label-value
          [labelValue]="texts.Txt_CLIBkPermanentCreditLimitIncreaseContribution"
          [contentValue]="latest.slice(1, 3).join(', ')"
        />
        <button type="button" class="link" (click)="showsMonths = true">
          {{ texts.Txt_CLIBkPermanentCreditLimitIncreaseViewPrevMonths }}
        </button>
      }
    </card-section>
    @if (incomes.length) {
      <income-details
        [rows]="incomes"
        [label]="texts.Txt_CLIBkPermanentCreditLimitIncreaseIncomeBreakdown"
        [yearText]="texts.Txt_CLIBkPermanentCreditLimitIncreaseAssessment"
      />
    }

    <zorv-bottomsheet [status]="showsMonths" (resetContent)="showsMonths = false">
      <h2>{{ texts.Hdr_CLIBkPermanentCreditLimitIncreasePrevMonths }}</h2>
      <!-- Keys scroll what has the focus. -->
      <table tabindex="0">
        <thead>
          <tr>
            @for (title of texts.Lbl_CLIBkPermanentCreditLimitIncreaseContributions; track title) {
              <th scope="col">{{ title }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (row of contributions.slice(0, shownMonths); track $index) {
            <tr>
              @for (cell of row; track $index) {
                <td>{{ cell }}</td>
              }
            </tr>
          }
        </tbody>
      </table>
    </zorv-bottomsheet>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    table {
      border-collapse: collapse;
      font-size: var(--text-s);
      font-variant-numeric: tabular-nums;
    }

    :is(th, td) {
      padding: var(--space-3) var(--space-2) var(--space-3) 0;
      border-bottom: var(--hairline) solid var(--line);
      text-align: start;
      vertical-align: top;
    }

    :is(th, td):nth-child(3) {
      text-align: end;
    }

    :is(th, td):last-child {
      padding-right: 0;
    }
  `,
})
export class MyInfo implements OnInit {
  private readonly utils = inject(AppUtils);
  private readonly rules = inject(LvqPCLIService).rules;

  @Input({ required: true }) texts!: Content['lvq-pcli-200'];
  /**
   * The identity number and the employer are read from it at each drawing, but the two lists only
   * in `ngOnInit`. Another applicant therefore needs a new component.
   */
  @Input({ required: true }) applicant!: Applicant;

  /**
   * Used with a `!` in the template: the name is shown exactly where the form doesn't ask for it.
   */
  protected readonly needsEmployer = needsEmployer;
  /**
   * A limit on rows, not on dates: of 20 contributions the table shows the first 15, and of 4 all
   * 4.
   */
  protected readonly shownMonths = shownMonths;
  /**
   * Set by the button and cleared when the sheet reports that it has closed. Without contributions
   * there is no button, and so no way to open an empty table.
   */
  protected showsMonths = false;
  /**
   * While this is empty the whole income card is left out.
   */
  protected incomes: readonly IncomeRow[] = [];
  /**
   * Rows of finished cells, whose order has to match the column titles in the texts. The card
   * takes the second and third cell of the first row, so a row of a, b, c, d gives "b, c" there.
   * The third column is aligned to the end.
   */
  protected contributions: readonly (readonly string[])[] = [];

  /**
   * The work is done here and not in the constructor, since the required inputs are set only by
   * now.
   */
  ngOnInit(): void {
    const { utils, applicant, texts } = this;
    const labels = texts.Lbl_CLIBkPermanentCreditLimitIncreaseIncomes;
    // The amounts are formatted in the local currency, not in that of the card.
    this.incomes = formatSortNOA(labels, applicant.noticesOfAssessment, utils.getLocalCurrency(), utils);
    // The order matters beyond the table: the template takes the first row for the latest
    // contribution.
    this.contributions = formatSortContributions(applicant.cpfContributions, utils, this.rules);
  }
}
