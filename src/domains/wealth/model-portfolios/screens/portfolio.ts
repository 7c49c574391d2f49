/*
 * Lets a customer look at the portfolio in portfolioRoad.state, compare it with less risky ones,
 * take one of those, change or reset it, and start an order. The template reads that shared state
 * directly. Whoever swaps the whole portfolio calls takePortfolio first and begin() after it,
 * which loads the details again and goes back to the first view and tab. Two fields decide what is
 * seen: showsLowerRisk picks the view, and tab picks the panel inside the recommended one. Both
 * requests are dropped when the component is destroyed, and their flags, asked and isStarting,
 * drive the spinners.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, type ObservedValueOf } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { FundFacts } from '#domains/wealth/fund-detail/public';
import { AskAboutFunds } from '#domains/wealth/fund-search/public';
import { seriesColour } from '#lumora/primitives/core/series';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import type { FundRecord } from '../../shared/fund-records';
import { QuestionList } from '../../shared/question-list';
import { FundExchange } from '../fund-exchange';
import { ChangePortfolio } from '../parts/change-portfolio';
import { PortfolioDocuments } from '../parts/portfolio-documents';
import { PortfolioRing } from '../parts/portfolio-ring';
import { Swiped } from '../parts/swiped';
import { MfpApiService } from '../mfp-api-service';
import { asOneFund, circleIn, returnIn, spokenFund } from '../portfolio';
import { PortfolioOrders } from '../portfolio-orders';
import type { PortfolioFund } from '../records';
import { isCustomised, keepForPages, kindOf, portfolioRoad, steps, takePortfolio } from '../road';
import { portfolioTags } from '../tags';
import { loadPortfolioTexts, loadTexts, namesOfKinds } from '../texts';

/**
 * Derived from what the loader emits, so a change to the texts there reaches the methods below
 * without a second list to keep.
 */
type PageTexts = ObservedValueOf<ReturnType<typeof loadPortfolioTexts>>;

/**
 * The order counts twice: it is the order of the tab buttons, and turnTab steps through it by
 * index. A name added here also needs an entry in the tag names of tabswitch, and without a branch
 * in the template it would show the exposure cards.
 */
const tabs = ['funds', 'exposure', 'documents'] as const;
type Tab = (typeof tabs)[number];

/** The portfolio that the bank recommends, others with less risk, and what the customer makes of it. */
@Component({
  selector: 'recommended-portfolio',
  imports: [
    AskAboutFunds,
    AsyncPipe,
    ChangePortfolio,
    controls,
    FundFacts,
    PortfolioDocuments,
    PortfolioRing,
    QuestionList,
    Swiped,
    TabList,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="titleIn(texts)" [backLabel]="texts.Txt_Aria_Back" />
        <main class="page-body" (swiped)="turnView($event)">
          <p class="note">{{ state.relationship?.relationshipTitle }}</p>
          @if (hasAlternatives) {
            <lumora-uiux-tab-list class="equal">
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="!showsLowerRisk"
                (click)="showLowerRisk(false)"
              >
                {{ texts.Txt_Portfolio_Recommend }}
              </button>
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="showsLowerRisk"
                (click)="showLowerRisk(true)"
              >
                {{ state.isKrq ? texts.Txt_Portfolio_Lowerisk : texts.Lbl_AltPortfolio_ViewAltPortfolio }}
              </button>
            </lumora-uiux-tab-list>
          }
          @if (showsLowerRisk) {
            <p>{{ texts.Txt_Portfolio_Lowerisk_Text }}</p>
            <button type="button" class="link" (click)="openHelpCondtion()">
              {{ texts.Txt_HelpSupport_Header }}
            </button>
            <notice-box kind="bad" [text]="hasFailed ? texts.Err_Alternative : ''" />
            @for (rating of state.alternatives; track rating) {
              @let circle = circleIn(rating, texts);
              <section class="card">
                <mfp-doughnut-chart [innerCircle]="circle" />
                <zorv-button
                  quiet
                  [text]="texts.Btn_Take"
                  [a11yAria]="joined(' ', texts.Btn_Take, ...circle)"
                  [spinnerBtn]="rating === asked"
                  (onTapEmitter)="take(rating)"
                />
              </section>
            }
          } @else if (state.chosen; as chosen) {
            <section class="card">
              <mfp-doughnut-chart
                [funds]="state.funds"
                [innerCircle]="isChanged ? [] : circleIn(chosen.riskRating, texts)"
              />
              <small>{{ introIn(texts) }}</small>
              <h2>
                {{
                  isChanged
                    ? texts.Hdr_Customised
                    : chosen.summary.portfolioDescription || texts.Txt_Portfolio_Recommend
                }}
              </h2>
              <p>{{ texts[namesOfKinds[kindOf(state)]] }}</p>
              <p>
                <strong>{{ returnOf(state.funds, texts) }}</strong>
              </p>
              <button type="button" class="link" (click)="openHelpCondtion()">
                {{ texts.Txt_HelpSupport_Header }}
              </button>
            </section>
            <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Lbl_Tabs">
              @for (one of tabs; track one) {
                <button type="button" role="tab" [attr.aria-selected]="one === tab" (click)="tabswitch(one)">
                  {{ texts.Tabs[one] }}
                </button>
              }
            </lumora-uiux-tab-list>
            <div class="panel" (swiped)="turnTab($event)">
              @if (tab === 'funds') {
                <div class="card">
                  @for (fund of state.funds; track fund.fundCode) {
                    <button
                      type="button"
                      list-row
                      [attr.aria-label]="state.isKrq ? spokenFund(fund, texts, utils.format) : null"
                      (click)="gotoFundDetail(fund)"
                    >
                      <span class="sign" [style.background]="seriesColour(undefined, $index)"></span>
                      {{ fund.fundName }}
                      <small>{{ returnOf([fund], texts) }}</small>
                      <strong end>{{ shareOf(fund, texts) }}</strong>
                    </button>
                  }
                </div>
                <p class="note">
                  {{ texts.Txt_FundList_Text1 }} {{ texts.Txt_FundList_Text2 }}
                  {{ isChanged ? texts.Txt_CustomizePortfolio_Disclaimer : '' }}
                </p>
              } @else if (details.value; as records) {
                @if (tab === 'documents') {
                  <portfolio-documents [funds]="records" (opened)="tellDocument($event)" />
                } @else {
                  @for (part of exposures; track part) {
                    <card-section [title]="texts.Exposure[part]">
                      <fund-facts
                        [section]="part"
                        [fund]="togetherIn(records)"
                        [words]="{ Txt_Sectors_Perc: texts.Txt_Sectors_Perc }"
                      />
                    </card-section>
                  }
                }
              } @else {
                <loading-state [of]="details" [failure]="texts.Err_Details" />
              }
            </div>
            <change-portfolio
              [text]="state.isKrq ? texts.Btn_Modify : texts.Txt_Aria_Edit"
              [revertText]="canRevert ? texts.Txt_mfPortfolio_RevertToReco : ''"
              (changed)="renew()"
              (revert)="askToReset()"
            />
            @if (state.isKrq) {
              <button type="button" class="link" (click)="exchanges.search()">
                {{ texts.Btn_Search }}
              </button>
            }
            <ask-about-funds [text]="texts.Txt_Aria_Right_Img" />
          }
        </main>
        @if (!showsLowerRisk) {
          <div class="page-actions">
            <zorv-button [text]="texts.Btn_Start" [spinnerBtn]="isStarting" (onTapEmitter)="start()" />
          </div>
        }
        <question-sheet
          [status]="isResetting"
          [title]="texts.Hdr_Reset"
          [text]="resetTextIn(texts)"
          [yesText]="texts.Btn_Reset"
          [noText]="texts.Btn_Keep"
          (yes)="resetFundList()"
          (no)="isResetting = false"
        />
        @if (helpTexts$ | async; as help) {
          <zorv-bottomsheet [status]="isHelping" (resetContent)="isHelping = false">
            <h2>{{ help.Hdr_Help }}</h2>
            <p>{{ texts.Txt_mfPortfolio_HelpText }}</p>
            <question-list [questions]="help.Questions" />
          </zorv-bottomsheet>
        }
      </zorv-page>
    }
  `,
  styles: `
    main {
      touch-action: pan-y pinch-zoom;
    }

    .panel {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      justify-items: center;
      gap: var(--space-3);
      text-align: center;
      text-wrap: balance;
    }

    h2 {
      font-size: var(--text-l);
    }

    section > zorv-button {
      width: 100%;
    }

    .sign {
      display: inline-block;
      width: 0.75rem;
      height: 0.75rem;
      border-radius: 50%;
    }

    .note {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class RecommendedPortfolio {
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly orders = inject(PortfolioOrders);
  private readonly service = inject(MfpApiService);
  private readonly store = inject(AppStore);
  private readonly tags = portfolioTags();
  protected readonly utils = inject(AppUtils);
  protected readonly exchanges = inject(FundExchange);
  protected readonly state = portfolioRoad.state;
  /**
   * Field initialisers run from top to bottom, so state has to stand above this line. isKrq is
   * read once here, and a later change of it would not load other texts.
   */
  protected readonly texts$ = loadPortfolioTexts(this.state.isKrq);
  protected readonly helpTexts$ = loadTexts('eMFPortfolioTrade_260_krq');
  protected readonly circleIn = circleIn;
  protected readonly joined = joined;
  protected readonly kindOf = kindOf;
  protected readonly namesOfKinds = namesOfKinds;
  protected readonly tabs = tabs;
  protected readonly exposures = ['assets', 'regions', 'sectors'] as const;
  protected readonly seriesColour = seriesColour;
  protected readonly spokenFund = spokenFund;
  /** What the funds hold, and what there is to read of them. */
  protected readonly details = new Loading(() => this.orders.details());
  protected tab: Tab = 'funds';
  /**
   * Decides more than the view: take() drops its answer when this is false, the start button is
   * hidden while it is true, and openHelpCondtion passes it on to the tags.
   */
  protected showsLowerRisk = false;
  /** The rating of the one that he wants to see. */
  protected asked?: string;
  /**
   * Seen only in the lower-risk view. It is cleared on each switch of view and at each new
   * attempt, so a message never outlives the attempt it belongs to.
   */
  protected hasFailed = false;
  protected isHelping = false;
  protected isResetting = false;
  protected isStarting = false;

  constructor() {
    this.tags.openPortfolio('Recommended');
    // He has come back without another fund.
    this.state.replaced = undefined;
    keepForPages(this.store);
  }

  /**
   * Worked out from the state at each reading, so the title, the intro, the ring and the
   * disclaimer follow an edit without a flag to be kept in step.
   */
  protected get isChanged(): boolean {
    return isCustomised(this.state);
  }

  /** Who has taken one of them, or changed his own, gets the recommended one back first. */
  protected get hasAlternatives(): boolean {
    // With two alternatives and the recommended portfolio untouched this is 2 > 0 and true, so
    // both view buttons show. As soon as canRevert turns true they vanish, and turnView stops
    // reacting to swipes as well.
    return this.state.alternatives.length > 0 && !this.canRevert;
  }

  protected get canRevert(): boolean {
    // The second test compares objects, not contents: a portfolio with the same values that was
    // fetched separately still counts as another one. This is why resetFundList hands on the
    // recommended object itself. If both are undefined they are equal, and there is nothing to
    // revert.
    return this.isChanged || this.state.chosen !== this.state.recommended;
  }

  protected titleIn(texts: PageTexts): string {
    // Two choices in a row: isKrq picks the pair of titles, then isChanged picks one of the pair.
    // With isKrq true and a changed portfolio, the result is Hdr_Customised.
    const [recommended, customised] = this.state.isKrq
      ? [texts.Hdr_Recommended, texts.Hdr_Customised]
      : [texts.Hdr_mfPortfolio_Header1, texts.Hdr_mfPortfolio_Header2];
    return this.isChanged ? customised : recommended;
  }

  protected introIn(texts: PageTexts): string {
    if (!this.state.isKrq) return texts.Txt_MutualFund_Corvale;
    // The colon is added here, so these two texts must come without one. The text for the other
    // case above is shown just as it is.
    return `${this.isChanged ? texts.Txt_mfPortfolio_Select_Customize : texts.Txt_mfPortfolio_Select}:`;
  }

  /**
   * Takes a list so that one method serves three callers: the whole portfolio, a single fund
   * wrapped as [fund], and the recommended listing named in the reset question.
   */
  protected returnOf(funds: readonly PortfolioFund[], texts: PageTexts): string {
    return returnIn(funds, texts, this.utils.format);
  }

  protected shareOf({ productAllocationPercentage: share }: PortfolioFund, texts: PageTexts): string {
    return showPercent(share, this.utils.format, undefined, texts.Txt_mfPortfolio_Perc);
  }

  protected tellDocument(name: string): void {
    this.tags.tap('document', `Document:${name}`);
  }

  protected start(): void {
    this.tags.tap('start', 'Get started click');
    this.isStarting = true;
    // finalize runs on completion, on an error and when the component goes, so the spinner stops
    // in each case. The answer only picks the next step: true leads to the amounts, false to the
    // page for customers without an account.
    this.orders
      .canInvest()
      .pipe(
        finalize(() => (this.isStarting = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((canInvest) =>
        this.animation.routingService('forward', '', canInvest ? steps.amounts : steps.noAccount),
      );
  }

  protected resetTextIn(texts: PageTexts): string {
    // The return is worked out from the recommended listing and not from state.funds, because the
    // question describes what the customer would get back. Without a recommended portfolio the
    // text is empty. The keys name and return must match the placeholders in Txt_Reset.
    const { recommended } = this.state;
    if (!recommended) return '';
    const name = recommended.summary.portfolioDescription;
    return fillIn(texts.Txt_Reset, { name, return: this.returnOf(recommended.productListing, texts) });
  }

  /** The first fund lends what doesn't show. */
  protected togetherIn(records: readonly FundRecord[]): FundRecord {
    // The later spread wins: a field that asOneFund returns replaces that of the first record, and
    // the remaining fields stay as the first record has them. The cast only satisfies the
    // compiler. For an empty list, spreading undefined adds nothing and just the fields from
    // asOneFund are left.
    return { ...(records[0] as FundRecord), ...asOneFund(this.state.funds, records) };
  }

  protected showLowerRisk(isWanted: boolean): void {
    // Used by both the buttons and turnView. A tap on the view already shown passes through here
    // too and is reported again, whereas turnView filters such repeats before calling.
    this.showsLowerRisk = isWanted;
    this.hasFailed = false;
    this.tags.openPortfolio(isWanted ? 'Lower Risk' : 'Recommended');
  }

  /** Only now does the bank tell its funds. */
  protected take(riskRating: string): void {
    const { relationship } = this.state;
    // asked is both lock and marker: while it holds a rating, further taps on this or another card
    // are ignored, and the card with that rating shows the spinner. Without a relationship there
    // is nothing to ask for.
    if (!relationship || this.asked) return;
    Object.assign(this, { asked: riskRating, hasFailed: false });
    // Clearing asked in finalize releases the lock after success, failure or destruction alike. On
    // success the next handler runs first, so asked is still set while the portfolio is being
    // taken over.
    this.service
      .callRecommendationListApi(relationship, riskRating)
      .pipe(
        finalize(() => (this.asked = undefined)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (portfolio) => {
          // He may have gone back to his own meanwhile.
          if (!this.showsLowerRisk) return;
          // The order matters: begin() loads the details again and calls keepForPages, so the new
          // portfolio must be in the state by then.
          takePortfolio(portfolio);
          this.begin();
        },
        // The view stays as it is and the notice appears above the cards, ready for another try.
        // If the customer has switched views meanwhile, the next showLowerRisk clears the mark
        // before it could be seen.
        error: () => (this.hasFailed = true),
      });
  }

  protected askToReset(): void {
    // Only opens the question. Nothing in the portfolio changes until the sheet answers yes and
    // resetFundList runs, and a no just closes it.
    this.isResetting = true;
    this.tags.open('reset');
  }

  protected resetFundList(): void {
    const { recommended } = this.state;
    this.isResetting = false;
    this.tags.reset();
    // Without a recommended portfolio the state keeps its funds, yet begin() still runs, so the
    // page returns to the first tab and loads its details again.
    if (recommended) takePortfolio(recommended);
    this.begin();
  }

  /** In digital wealth, a finger turns the tabs, too. */
  protected turnView(step: 1 | -1): void {
    // A step of 1 asks for the lower-risk view and -1 for the recommended one. From the
    // recommended view, 1 gives true, which differs from false, so the view turns. A second 1
    // finds true equal to true and does nothing, so no view is reported twice.
    const isWanted = step > 0;
    if (this.state.isKrq && this.hasAlternatives && isWanted !== this.showsLowerRisk)
      this.showLowerRisk(isWanted);
  }

  protected turnTab(step: 1 | -1): void {
    // There is no wrapping round. From 'exposure' at index 1 a step of 1 gives index 2,
    // 'documents'. From 'funds' a step of -1 gives index -1, and from 'documents' a step of 1
    // gives index 3. Both read undefined, and the tab stays.
    const next = tabs[tabs.indexOf(this.tab) + step];
    if (this.state.isKrq && next) this.tabswitch(next, false);
  }

  /** Only taps are counted. */
  protected tabswitch(tab: Tab, isTapped = true): void {
    this.tab = tab;
    if (isTapped) this.tags.tap('tab', { funds: 'Funds', exposure: 'Exposure', documents: 'Documents' }[tab]);
    // Stands outside the test for taps, so reaching the documents by a swipe is reported as well.
    if (tab === 'documents') this.tags.openDocuments();
  }

  protected openHelpCondtion(): void {
    // One sheet serves both views. It is drawn only once helpTexts$ has emitted, so after an early
    // tap it appears when those texts arrive.
    this.isHelping = true;
    this.tags.openHelp(this.showsLowerRisk);
    this.tags.open('help');
  }

  protected gotoFundDetail({ fundCode, fundName }: PortfolioFund): void {
    this.tags.tap('fund', fundName);
    // Only the code travels to the next step, as a query parameter. The name is used for the tag
    // alone.
    this.animation.routingService('forward', '', steps.fund, { queryParams: { fundCode } });
  }

  /** It has other funds now. */
  protected renew(): void {
    // Reached in two ways: from the template after change-portfolio reports an edit, and from
    // begin() after a whole swap. Without it the exposure and documents tabs would go on showing
    // records of the former funds.
    this.details.again();
    keepForPages(this.store);
  }

  /**
   * The common end of take() and resetFundList(), to be called once the portfolio is in place. It
   * repeats what the constructor does on arrival, since the customer now stands before a fresh
   * portfolio without leaving the page.
   */
  private begin(): void {
    this.showsLowerRisk = false;
    this.tab = 'funds';
    this.renew();
    this.tags.openPortfolio('Recommended');
    // He has come back without another fund.
    this.state.replaced = undefined;
  }
}
