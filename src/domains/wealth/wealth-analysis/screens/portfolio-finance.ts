/*
 * Shows what a customer has borrowed against his investments, one card for each credit facility,
 * and explains the figures in sheets. Whether he is premium is settled once at the start: others
 * get a message, and for them no facilities are asked for. Each facility gets its ring as it is
 * loaded, while figures, notices and account groups are worked out from it whenever the template
 * draws. Three sheets hold their own subject: an explained figure, a linked text, and a facility
 * whose accounts are listed or shown singly.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, first, map, of } from 'rxjs';
import { type Decimal, showPercent } from '#base/money';
import { fillIn, fillInName, hasValue } from '#base/text';
import { lookUp } from '#base/words';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import { ManagerContact } from '../parts/manager-contact';
import type { CreditFacility, FacilityAccount } from '../records';
import { clicks, views } from '../tags';
import { type FinanceTexts, loadFinanceTexts } from '../texts';
import { WealthAnalysisApi } from '../wealth-analysis-api';

/**
 * The texts that the methods below take as an argument. The template has already waited for them,
 * so the methods need no subscription of their own.
 */
type PageTexts = FinanceTexts['portfolioFinance_200'];

/**
 * What the help sheet needs, and no more, so that both a figure and the help for the whole page
 * can be opened in it.
 */
interface Explained {
  readonly label: string;
  /**
   * Rendered as markup, unlike the label, which is shown as plain text.
   */
  readonly help: string;
}

/**
 * Being an Explained as well, a figure can be handed to the help sheet just as it is.
 */
interface Figure extends Explained {
  /**
   * Already formatted for display, with its currency or percent sign where the formatter adds one,
   * so it is not meant for further calculation.
   */
  readonly value: string;
}

/** What is borrowed, and what is left. */
const withRing = (one: CreditFacility) => {
  const { outstandingLoanAmount: borrowed, availableAmount: left } = one;
  // Compared with undefined and not tested for truth, so that a zero still counts as known.
  // Borrowed 0 and left 500 make a ring; borrowed 300 with nothing known of the rest makes none,
  // since one slice alone would look like a loan that is used up.
  const isKnown = borrowed !== undefined && left !== undefined;
  return {
    ...one,
    ring: isKnown
      ? [
          { value: borrowed, color: 'series-1' },
          { value: left, color: 'series-2' },
        ]
      : undefined,
  };
};

/** What the customer has borrowed against his investments, and how much more he could. */
@Component({
  selector: 'portfolio-finance',
  imports: [AsyncPipe, controls, DoughnutChart, ManagerContact],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (!isPremium) {
            <div class="page-message">
              <line-icon class="picture" name="cash" />
              <h2 [markup]="texts.Err_NonVelgravePF_Title | safeMarkup"></h2>
              <p [markup]="texts.Err_NonVelgravePF_Text | safeMarkup"></p>
            </div>
          } @else if (facilities.value; as all) {
            @for (one of all; track $index) {
              <section class="card">
                <div class="figure">
                  <h2>{{ one.relationshipTitle || texts.Hdr_Page }}</h2>
                  <button
                    type="button"
                    class="icon-button"
                    [attr.aria-label]="texts.Txt_PortfolioFinance_helpTitle"
                    (click)="help.open(helpIn(texts))"
                  >
                    <line-icon name="help" />
                  </button>
                </div>
                <lumora-uiux-v2-doughnut-chart
                  [elementsList]="one.ring"
                  [contents]="[
                    texts.Txt_PortfolioFinance_AvailableCredit,
                    utils.formatCurrencyHelper(one.currencyCode, one.availableAmount),
                  ]"
                  [defaultCutOutPercent]="80"
                  [doughnutChartAria]="{ ariaHidden: true }"
                />
                <div>
                  @for (figure of figuresOf(one, texts); track figure.label) {
                    <div class="figure">
                      <zorv-label-value [labelValue]="figure.label" [contentValue]="figure.value" />
                      <button
                        type="button"
                        class="icon-button"
                        [attr.aria-label]="fillInName(texts.Txt_Explain, { name: figure.label })"
                        (click)="help.open(figure)"
                      >
                        <line-icon name="info" />
                      </button>
                    </div>
                  }
                </div>
                <button type="button" class="link" (click)="openLinkBS('DEFINITION')">
                  {{ texts.Link_PortfolioFinance_Definition }}
                </button>
              </section>
              <notice-box kind="bad" [text]="noticeIn(one, texts)" />
              @if (one.accounts.length) {
                <div class="card">
                  <button type="button" list-row icon="account" (click)="showAccounts(one)">
                    {{ texts.Btn_Accounts }}
                  </button>
                </div>
              }
            } @empty {
              <div class="page-message">
                <line-icon class="picture" name="cash" />
                <h2 [markup]="texts.Err_VelgravePF_Title | safeMarkup"></h2>
                <p [markup]="texts.Err_VelgravePF_Text | safeMarkup"></p>
              </div>
            }
          } @else {
            <loading-state
              [of]="facilities"
              [failure]="texts.Err_LoadPortfolioFinance_Text | safeMarkup"
              [retry]="texts.Link_LoadPortfolioFinance_Retry"
            />
          }
          <div class="card">
            <button
              type="button"
              list-row
              icon="document"
              (click)="openPDF('Prodbrochure', texts.ProdBroChure_DocURL)"
            >
              {{ texts.Btn_Brochure }}
            </button>
            <button
              type="button"
              list-row
              icon="offer"
              (click)="openPDF('Pfmarketing', texts.PFMarketing_DocURL)"
            >
              {{ texts.Btn_Marketing }}
            </button>
            <button type="button" list-row icon="warning" (click)="openLinkBS('DISCLAIMER')">
              {{ texts.Txt_PFDisclaimer_Title }}
            </button>
          </div>
          <manager-contact />
        </main>
        <zorv-bottomsheet [status]="help.isOpen" (resetContent)="help.close()">
          @if (help.about; as figure) {
            <h2>{{ figure.label }}</h2>
            <p [markup]="figure.help | safeMarkup"></p>
          }
        </zorv-bottomsheet>
        <zorv-bottomsheet [status]="linkSheet.isOpen" (resetContent)="linkSheet.close()">
          @if (linkSheet.about === 'DEFINITION') {
            <h2>{{ texts.Txt_PFDefinition_Title }}</h2>
            <div [markup]="texts.Txt_PFDefinition_Text | safeMarkup"></div>
          } @else {
            <h2>{{ texts.Txt_PFDisclaimer_Title }}</h2>
            <div [markup]="texts.Txt_PFDisclaimer_Text | safeMarkup"></div>
          }
        </zorv-bottomsheet>
        @if (accountTexts$ | async; as names) {
          <zorv-bottomsheet [status]="facilitySheet.isOpen" (resetContent)="facilitySheet.close()">
            @if (account; as one) {
              <h2>{{ getActualNameing(one.accountType, names) }} {{ one.accountNumber }}</h2>
              <div class="card">
                <zorv-label-value
                  [labelValue]="texts.Lbl_Amount"
                  [contentValue]="utils.formatCurrencyHelper(one.currencyCode, one.amount)"
                />
                @if (one.cva) {
                  <zorv-label-value
                    [labelValue]="names.Txt_CreditLimitDetail_CSV"
                    [contentValue]="utils.formatCurrencyHelper(one.currencyCode, one.cva)"
                  />
                }
              </div>
            } @else {
              <h2>{{ texts.Btn_Accounts }}</h2>
              @for (group of groupsOf(facilitySheet.about, texts); track group.label) {
                <div class="card">
                  <zorv-label-value [labelValue]="group.label" [contentValue]="group.value" />
                  @for (one of group.accounts; track $index) {
                    <button type="button" list-row (click)="account = one">
                      {{ getActualNameing(one.accountType, names) }} {{ one.accountNumber }}
                      @if (one.cva) {
                        <small>
                          {{ names.Txt_CreditLimitDetail_CSV }}
                          {{ utils.formatCurrencyHelper(one.currencyCode, one.cva) }}
                        </small>
                      }
                      <span end>{{ utils.formatCurrencyHelper(one.currencyCode, one.amount) }}</span>
                    </button>
                  }
                </div>
              }
            }
          </zorv-bottomsheet>
        }
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    .figure > h2 {
      flex: 1;
      font-size: var(--text-m);
    }

    .figure {
      display: flex;
      align-items: center;
    }

    .figure > zorv-label-value {
      flex: 1;
      min-width: 0;
    }

    .link {
      justify-self: start;
    }

    span {
      margin-inline-start: auto;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class PortfolioFinance {
  private readonly api = inject(WealthAnalysisApi);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  /**
   * Its format is also handed to showPercent below, so that percentages follow the same formatter
   * everywhere on the page.
   */
  protected readonly utils = inject(AppUtils);
  /**
   * The whole page waits for these, the message for customers who are not premium included.
   */
  protected readonly texts$ = loadFinanceTexts('portfolioFinance_200');
  /**
   * Emits only once both sets have arrived, and the accounts sheet is not in the page before that.
   * They are merged into one object, in which the securities' text wins where both have the same
   * key.
   */
  protected readonly accountTexts$ = combineLatest([
    loadFinanceTexts('portfolioFinance_300'),
    loadFinanceTexts('portfolioFinance_350'),
  ]).pipe(map(([loans, securities]) => ({ ...loans, ...securities })));
  protected readonly fillInName = fillInName;
  /** Only these customers can borrow against their investments. */
  protected readonly isPremium =
    inject(AppStore).getCustomerProfile()?.accountSummary?.brandingType === 'Velgrave';
  /**
   * Shared by the help button in the heading and the info button beside each figure.
   */
  protected readonly help = new SheetOn<Explained>();
  /**
   * The template tests for DEFINITION alone and shows the disclaimer for everything else, so a
   * third kind would need a branch of its own there.
   */
  protected readonly linkSheet = new SheetOn<'DEFINITION' | 'DISCLAIMER'>();
  /**
   * Says which facility is open. Whether the sheet lists its accounts or shows a single one
   * depends on the account field below, so the two have to be set together.
   */
  protected readonly facilitySheet = new SheetOn<CreditFacility>();
  /** The one of its accounts at which he looks closer. */
  protected account?: FacilityAccount;
  /** A ring is made once, because each new one is drawn anew. */
  protected readonly facilities = new Loading(() =>
    this.isPremium ? this.api.getCreditFacilities().pipe(map((all) => all.map(withRing))) : of([]),
  );

  /**
   * Premium customers are reported at once. For the others the view carries the message that they
   * see, so it has to wait for the texts, and taking only the first emission keeps it to one
   * report.
   */
  constructor() {
    if (this.isPremium) this.analytics.openPage(views.finance);
    else
      this.texts$
        .pipe(first())
        .subscribe(({ Err_NonVelgravePF_Text: cust_error }) =>
          this.analytics.openPage(views.finance, { cust_error }),
        );
  }

  /**
   * Builds the rows in a fixed order and then drops those without a value, so a facility of which
   * the bank tells little gets a shorter list. The test is made on the formatted text, not on the
   * amount. The labels are the keys of the list in the template and have to differ from each
   * other.
   */
  protected figuresOf(one: CreditFacility, texts: PageTexts): readonly Figure[] {
    // Ties the five amounts to the facility's own currency. The percentage has none and goes
    // through showPercent instead. The accounts in the sheet are shown in their own currencies,
    // which may be others.
    const show = (amount?: Decimal) => this.utils.formatCurrencyHelper(one.currencyCode, amount);
    return [
      {
        label: texts.Txt_PortfolioFinance_AvailableCredit,
        help: texts.Txt_PortfolioFinance_AvailablelCredit_tooltip,
        value: show(one.availableAmount),
      },
      {
        label: texts.Lbl_ApprovedFacility,
        help: texts.Txt_PortfolioFinance_ApprovedfacilityLimit_tooltip,
        value: show(one.approvedFacilityAmount),
      },
      {
        label: texts.Lbl_CreditLimit,
        help: texts.Txt_protfolioFinance_CreditLimit_tooltip,
        value: show(one.creditLimitAmount),
      },
      {
        label: texts.Lbl_OutstandingLoan,
        help: texts.Txt_PortfolioFinance_OutstandingLoan_Tooltip,
        value: show(one.outstandingLoanAmount),
      },
      {
        label: texts.Lbl_MarginErosion,
        help: texts.Txt_PortfolioFinance_MarginErosion_Tooltip,
        value: show(one.marginErosionAmount),
      },
      {
        label: texts.Lbl_MarginErosionPercent,
        help: texts.Txt_PortfolioFinance_MarginErosionPercent_Tooltip,
        value: showPercent(one.marginErosionPercentage, this.utils.format),
      },
    ].filter(({ value }) => hasValue(value));
  }

  /**
   * Takes the merged texts because the names are spread over both sets.
   */
  protected getActualNameing(
    code: string,
    texts: FinanceTexts['portfolioFinance_300'] & FinanceTexts['portfolioFinance_350'],
  ): string {
    // The keys are the account types as they come in the records. A new type needs an entry here,
    // and a place in groupsOf if it is a loan.
    const names = {
      DTL: texts.Txt_DTLDetail_Title,
      TD: texts.Txt_TDDetail_Title,
      SBC: texts.Txt_SBDetail_Title,
      MF: texts.Txt_MFDetail_Title,
      FIS: texts.Txt_FISDetail_Title,
      OD: texts.Txt_ODAccount_Title,
    };
    // The code goes in twice, as the key and as the word to show where there is no name for it, so
    // the heading of an account is not left without a type.
    return lookUp(names, code, code);
  }

  /**
   * Gives the page's general help the shape of an explained figure, so that it opens in the same
   * sheet.
   */
  protected helpIn(texts: PageTexts): Explained {
    return { label: texts.Txt_PortfolioFinance_helpTitle, help: texts.Txt_PortfolioFiannce_helpdesc };
  }

  /**
   * Reports two things before the sheet opens: the tap on the link, and then a page load, because
   * the sheet counts as a view of its own though the address stays the same.
   */
  protected openLinkBS(kind: 'DEFINITION' | 'DISCLAIMER'): void {
    const isDefinition = kind === 'DEFINITION';
    // The name for analytics is worded apart from the kind: DISCLAIMER is reported as
    // "Disclaimers".
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      ...clicks.financeLink(isDefinition ? 'Definition' : 'Disclaimers'),
    );
    this.analytics.triggerSiteCatalyst('PAGELOAD', isDefinition ? views.definition : views.disclaimer);
    this.linkSheet.open(kind);
  }

  /** A single one shows at once. */
  protected showAccounts(facility: CreditFacility): void {
    // With one account, others is empty and first is that account. With two, others holds one and
    // the list is shown. With none, first is undefined, which leads to the list as well.
    const [first, ...others] = facility.accounts;
    // Set at each opening, also to undefined, or else an account picked earlier would show in
    // place of the list, perhaps one of another facility.
    this.account = others.length === 0 ? first : undefined;
    this.facilitySheet.open(facility);
  }

  /** What the securities are good for, and what of it is borrowed: each with the accounts behind it. */
  protected groupsOf(facility: CreditFacility | undefined, texts: PageTexts) {
    // The sheet has no facility before it is first opened. The defaults then give no accounts, so
    // both groups fall away and the result is an empty list.
    const { accounts = [], currencyCode = '', creditLimitAmount, outstandingLoanAmount } = facility ?? {};
    // These two types are the loan's own accounts. Any other type, even an unknown one, is counted
    // among the securities, so no account gets lost between the groups.
    const isLoan = ({ accountType }: FacilityAccount) => ['DTL', 'OD'].includes(accountType);
    // The accounts MF, TD and DTL give MF and TD under the credit limit and DTL under the loan.
    // The value of a group is the facility's own figure and not a sum of the accounts below it,
    // which may be in different currencies. A group without accounts is dropped together with its
    // value.
    return [
      {
        label: texts.Lbl_CreditLimit,
        value: this.utils.formatCurrencyHelper(currencyCode, creditLimitAmount),
        accounts: accounts.filter((one) => !isLoan(one)),
      },
      {
        label: texts.Lbl_OutstandingLoan,
        value: this.utils.formatCurrencyHelper(currencyCode, outstandingLoanAmount),
        accounts: accounts.filter(isLoan),
      },
    ].filter((group) => group.accounts.length > 0);
  }

  /**
   * Gives the warning that the securities no longer cover the loan, or an empty text where there
   * is nothing to warn of.
   */
  protected noticeIn({ marginErosionPercentage }: CreditFacility, texts: PageTexts): string {
    // A missing percentage becomes NaN and a zero becomes 0, and both end here. With 12.5 the
    // notice is made.
    if (!Number(marginErosionPercentage)) return '';
    // Formatted just as in figuresOf, so the notice and the row of the same facility show the same
    // percentage.
    const percent = showPercent(marginErosionPercentage, this.utils.format);
    return fillIn(texts.Txt_MarginErosion, { percent });
  }

  /**
   * The name is used only for analytics; what opens depends on the address alone.
   */
  protected openPDF(name: string, address: string): void {
    // Without an address nothing opens, and so no tap is reported either.
    if (!address) return;
    // Reported before the browser takes over, while the app is still in front.
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.financeLink(name));
    this.common.openInBrowser(address);
  }
}
