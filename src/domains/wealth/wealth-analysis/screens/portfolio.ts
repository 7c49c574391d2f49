/*
 * Draws the analysis of one wealth relationship from three loads: the list of relationships with
 * their returns, the customer's own allocation by asset class, and the model portfolios for the
 * risk profile. findAll settles on a relationship and turnTo publishes it through chosen$, which
 * the other two loads wait for. Each of these two hands its answer to compare, together with
 * whatever the other has by then, so the rings can start with one side and gain the other later.
 * The template decides card by card from chosen, rings and the state of each load. On a switch,
 * the new relationship must be published before the two loads are repeated.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, first, map, type Observable, ReplaySubject, switchMap, tap } from 'rxjs';
import { showDay } from '#base/days';
import { showPercent } from '#base/money';
import { fillIn, fillInName } from '#base/text';
import { proposed } from '#base/told';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { type Dispensable, Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { AppUtils } from '#core/market/app-utils';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import { seriesColour, type Share } from '#lumora/primitives/core/series';
import { rooms, RoomWays } from '../../dashboard/public';
import { RiskRating } from '../../risk-profile/public';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { isExpired } from '../../shared/held-profiles';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { gainsOf, likeness, modelsIn, profileQuery, withKnownReturns } from '../analysis';
import { InvestmentGains } from '../parts/gains';
import { ManagerContact } from '../parts/manager-contact';
import { ModelPerformance } from '../parts/model-performance';
import { OfferBanner } from '../parts/offer-banner';
import type { InvestmentReturns, ModelPortfolios } from '../records';
import { clicks, views } from '../tags';
import { loadTexts, type Texts } from '../texts';
import {
  compared,
  type Comparison,
  type CustomersPortfolio,
  WealthAnalysisApi,
} from '../wealth-analysis-api';

/**
 * Names the same group of texts that loadTexts fetches for texts$, so the two keys must change
 * together.
 */
type Words = Texts['wealthanalysis_500'];

/**
 * One option of the choice row. The relationshipId leads back to the full record in
 * Relationships.all, the label is the relationship's title, and the note says whether it is held
 * jointly or alone.
 */
interface Investor {
  readonly relationshipId: string;
  readonly label: string;
  readonly note: string;
}

/**
 * Both lists come from the same answer and in the same order: investors is what the choice row
 * shows, all holds the records behind it. The choice row appears only from two investors on.
 */
interface Relationships {
  readonly investors: readonly Investor[];
  readonly all: readonly InvestmentReturns[];
}

/**
 * The comparison with its rows turned into chart shares. The ids double as the keys of a row's
 * percentages and of the result of titles, so renaming one means renaming all three. The 'model'
 * ring is missing as long as the comparison has no model.
 */
interface Rings extends Comparison {
  readonly rings: readonly { readonly id: 'you' | 'model'; readonly shares: readonly Share[] }[];
}

/** A grey ring. */
const unknownShares: readonly Share[] = [{ value: 100, color: 'rgb(216, 222, 227)' }];

/** The investments of one relationship, beside those that the bank would recommend. Each part loads by itself. */
@Component({
  selector: 'portfolio-analysis',
  imports: [
    AsyncPipe,
    controls,
    DoughnutChart,
    InvestmentGains,
    ManagerContact,
    ModelPerformance,
    OfferBanner,
    RiskRating,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <offer-banner of="portfolio" />
          @if (relationships.value; as found) {
            @if (found.investors.length > 1) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Relationships"
                  [options]="found.investors"
                  [chosen]="chosenIn(found)"
                  (chosenChange)="setSelectedRelationshipData($event)"
                />
              </div>
            }
            @if (chosen; as one) {
              @if (relationships.hasFailed) {
                <loading-state
                  [of]="relationships"
                  [failure]="texts.Err_Gains"
                  [retry]="texts.Txt_API_ErrBtn"
                />
              } @else {
                @if (one.investedAmount) {
                  <section class="card">
                    <div class="explained">
                      <zorv-label-value
                        [labelValue]="texts.Txt_PortfolioAnalysis_InvestedAmt"
                        [contentValue]="investedAmountSinceInception(one)"
                      />
                      <button
                        type="button"
                        class="icon-button"
                        [attr.aria-label]="
                          fillInName(texts.Txt_Explain, { name: texts.Txt_PortfolioAnalysis_InvestedAmt })
                        "
                        (click)="
                          help.open({
                            title: texts.Txt_PortfolioAnalysis_InvestedAmt,
                            text: texts.Txt_Invested,
                          })
                        "
                      >
                        <line-icon name="info" />
                      </button>
                    </div>
                    @if (one.moneyWeightedReturnStartDate; as since) {
                      <small>{{ fillIn(texts.Txt_Since, { date: showDay(since) }) }}</small>
                    }
                  </section>
                }
                <investment-gains [of]="[one]" view="Portfolio Analysis" [tellsInvested]="false" />
              }
              @if (!own.value || !model.value || rings?.rows?.length) {
                <section class="card">
                  <h2>{{ texts.Hdr_Allocation }}</h2>
                  @if (own.value) {
                    @if (rings; as all) {
                      @if (all.model; as model) {
                        <p>
                          {{
                            all.isCash
                              ? texts.Txt_TooCareful
                              : fillIn(texts.Txt_Allocation, { name: model.name || texts.Lbl_Model })
                          }}
                        </p>
                      }
                      @if (all.rows.length) {
                        <div class="rings">
                          @for (ring of all.rings; track ring.id) {
                            <lumora-uiux-v2-doughnut-chart
                              variation="medium"
                              [elementsList]="ring.shares"
                              [contents]="['', titles(texts)[ring.id]]"
                              [doughnutChartAria]="{ ariaHidden: true }"
                            />
                          }
                        </div>
                        <table>
                          <thead>
                            <tr>
                              <th scope="col">{{ texts.Lbl_Class }}</th>
                              <th scope="col">{{ texts.Txt_PortfolioAllocation_YouPerc }}</th>
                              @if (all.model) {
                                <th scope="col">{{ texts.Txt_PortfolioAllocation_ModelPerc }}</th>
                              }
                            </tr>
                          </thead>
                          <tbody>
                            @for (row of all.rows; track row.name) {
                              <tr>
                                <th scope="row">
                                  <span
                                    class="sign"
                                    [style.background]="seriesColour(undefined, $index)"
                                  ></span>
                                  {{ row.name }}
                                </th>
                                <td>{{ show(row.you) }}</td>
                                @if (all.model) {
                                  <td>{{ show(row.model) }}</td>
                                }
                              </tr>
                            }
                          </tbody>
                        </table>
                      }
                    }
                  } @else {
                    <loading-state
                      [of]="own"
                      [failure]="texts.Txt_API_ErrMsg"
                      [retry]="texts.Txt_API_ErrBtn"
                    />
                  }
                  @if (!model.value) {
                    <loading-state [of]="model" [failure]="texts.Err_Model" [retry]="texts.Txt_API_ErrBtn" />
                  }
                </section>
              }
              @if (own.value && model.value && comparable; as all) {
                <section class="card">
                  <div class="explained">
                    <h2>{{ texts.Txt_CDI_Title }}</h2>
                    <button
                      type="button"
                      class="icon-button"
                      [attr.aria-label]="fillInName(texts.Txt_Explain, { name: texts.Txt_CDI_Title })"
                      (click)="help.open({ title: texts.Txt_CDI_Title, text: texts.Txt_CDI })"
                    >
                      <line-icon name="info" />
                    </button>
                  </div>
                  @if (all.model) {
                    <p class="figure">{{ show(likeness(all.rows)) }}</p>
                    @if (own.value.processDate; as day) {
                      <small>{{ fillIn(texts.Txt_AsOf, { date: showDay(day) }) }}</small>
                    }
                  } @else {
                    <p>{{ texts.Txt_UpdateIRP_AlertCDI }}</p>
                  }
                </section>
              }
              @if (model.value; as models) {
                @let both = modelsIn(models);
                @if (both.model; as suitable) {
                  <model-performance [model]="suitable" [cash]="both.cash" />
                }
              }
              @if (one.riskProfile; as profile) {
                <risk-rating
                  [rating]="profile.riskRating"
                  [expiryDate]="profile.riskExpiryDate"
                  [words]="{ Txt_RiskAttitude: texts.Txt_PortfolioAnalysis_IRP }"
                />
              }
              <notice-box kind="warn" [text]="noticeIn(one, texts)" />
              <zorv-button quiet [text]="profileButton(one, texts)" (onTapEmitter)="goToIRP(one)" />
              <div class="card">
                @if (rings?.model && !rings?.isCash) {
                  <button type="button" list-row icon="info" (click)="showModel(one)">
                    {{ texts.Btn_Model }}
                  </button>
                }
                <button type="button" list-row icon="document" (click)="statementClicked(one)">
                  {{ texts.Btn_Highlights }}
                </button>
                <button type="button" list-row icon="document" (click)="showReports(one)">
                  {{ texts.Btn_Reports }}
                </button>
              </div>
              <manager-contact />
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="relationships" [failure]="texts.Err_Load" />
          }
        </main>
        <zorv-bottomsheet [status]="help.isOpen" (resetContent)="help.close()">
          <h2>{{ help.about?.title }}</h2>
          <p>{{ help.about?.text }}</p>
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }

    .explained {
      display: flex;
      align-items: center;
    }

    .explained > :first-child {
      flex: 1;
      min-width: 0;
    }

    .figure {
      font-size: var(--text-l);
      font-variant-numeric: tabular-nums;
      font-weight: 600;
    }

    .rings {
      display: flex;
      justify-content: space-around;
      gap: var(--space-3);
    }

    .rings > * {
      flex: 0 1 9rem;
      min-width: 0;
    }

    table {
      width: 100%;
      border-collapse: collapse;
      font-variant-numeric: tabular-nums;
    }

    th,
    td {
      padding: var(--space-2) 0;
      font-weight: normal;
      text-align: end;
    }

    th:first-child {
      text-align: start;
    }

    thead th {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    tbody tr {
      border-top: var(--hairline) solid var(--line);
    }

    .sign {
      display: inline-block;
      width: 0.75rem;
      height: 0.75rem;
      border-radius: 50%;
    }
  `,
})
export class PortfolioAnalysis {
  /**
   * Field initialisers run from top to bottom, and inject works only while the component is being
   * created. The services, texts$ and chosen$ therefore stand above the loads whose functions read
   * them.
   */
  private readonly api = inject(WealthAnalysisApi);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  private readonly ways = inject(RoomWays);
  private readonly utils = inject(AppUtils);
  /**
   * Shared with other screens. findAll reads its isChosen to settle on a relationship; a switch
   * here and the ways to statements and reports write to it.
   */
  private readonly investor = inject(ChosenInvestor);
  private readonly openProfile = wayToRiskProfile('RiskProfiling');
  protected readonly texts$ = loadTexts('wealthanalysis_500');
  /**
   * A template reaches only members of its class, so this imported function and the five below are
   * repeated as fields.
   */
  protected readonly seriesColour = seriesColour;
  protected readonly fillIn = fillIn;
  protected readonly fillInName = fillInName;
  protected readonly showDay = showDay;
  protected readonly likeness = likeness;
  protected readonly modelsIn = modelsIn;
  /** Whose investments he looks at. */
  private readonly chosen$ = new ReplaySubject<InvestmentReturns>(1);
  /**
   * The same relationship as the last one in chosen$, kept as a plain value for the template and
   * for comparing ids. Only turnTo sets the two, which keeps them in step. Undefined until findAll
   * has found somebody to show; the template then says that there is nothing.
   */
  protected chosen?: InvestmentReturns;
  /** Made once for each answer, because a new one is drawn anew. */
  protected rings?: Rings;
  /**
   * One sheet serves both info buttons: each opens it with its own title and text, and closing the
   * sheet resets it.
   */
  protected readonly help = new SheetOn<{ readonly title: string; readonly text: string }>();

  /**
   * The list as findAll last made it, handed to withKnownReturns along with the next answer.
   */
  private known?: readonly InvestmentReturns[];
  protected readonly relationships = new Loading((dispensable) => this.findAll(dispensable));
  /**
   * Waits for the first relationship in chosen$ and then asks for its allocation. Because first()
   * ends the wait, a later value in chosen$ doesn't start another request by itself; that takes
   * again(). The type is written out here and on model because each initialiser reads the other
   * field, a circle that TypeScript can't infer.
   */
  protected readonly own: Loading<CustomersPortfolio> = new Loading(() =>
    this.chosen$.pipe(
      first(),
      switchMap(({ relationshipId }) => this.api.getCustomersPortfolio('ASSET_CLASS', relationshipId)),
      tap((own) => this.compare(own, this.model.value)),
    ),
  );
  /**
   * The counterpart of own, asked for by risk profile instead of relationship. A relationship
   * without a profile still sends the request, with undefined. The tap runs before the load
   * receives the answer, so compare gets the new models as an argument and only the other side
   * from its load.
   */
  protected readonly model: Loading<ModelPortfolios> = new Loading(() =>
    this.chosen$.pipe(
      first(),
      switchMap(({ riskProfile }) => this.api.getModelFor(riskProfile)),
      tap((models) => this.compare(this.own.value, models)),
    ),
  );

  /**
   * The page view is reported once for each time the screen is created, not again when another
   * relationship is chosen.
   */
  constructor() {
    this.analytics.openPage(views.portfolio);
  }

  /**
   * Money that only earns interest is no model to be close to, nor is one that the bank doesn't describe. Without any,
   * only those who have no risk profile can do something about it.
   */
  protected get comparable(): Rings | undefined {
    // Taken out once, so that the checks below narrow the type of a constant; a repeated read of
    // the field would say the same but longer.
    const { rings } = this;
    // No model to compare with. If the answer carries a rating, the card is left out. Without a
    // rating the rings are returned although they have no model, and the template then shows the
    // alert about the risk profile in place of a figure.
    if (!rings?.model) return this.model.value?.rating ? undefined : rings;
    // With a model, the card needs a figure: a likeness of undefined hides it, whereas a likeness
    // of 0 is a result and is shown. That is why the test is against undefined and not for a falsy
    // value.
    return rings.isCash || likeness(rings.rows) === undefined ? undefined : rings;
  }

  /**
   * Looks the option up by id, since findAll makes new option objects with each answer and an
   * earlier one would no longer be among them. Undefined if nobody is chosen or the id isn't in
   * the list.
   */
  protected chosenIn({ investors }: Relationships): Investor | undefined {
    return investors.find(({ relationshipId }) => relationshipId === this.chosen?.relationshipId);
  }

  /** Whose investments he looks at already is not asked for again. */
  protected setSelectedRelationshipData({ relationshipId }: Investor): void {
    // The option carries only id, label and note, so the full record with currency, returns and
    // risk profile is fetched from the loaded list. An id that isn't there changes nothing.
    const chosen = this.relationships.value?.all.find((one) => one.relationshipId === relationshipId);
    if (!chosen || relationshipId === this.chosen?.relationshipId) return;
    this.investor.choose(chosen);
    // Has to come before both calls of again(): the loads take the first value that chosen$
    // replays, and would otherwise ask for the previous relationship once more.
    this.turnTo(chosen);
    // Without this, the previous relationship's allocation would remain under the new name until
    // one of the two answers reaches compare.
    this.rings = undefined;
    this.own.again();
    this.model.again();
  }

  /**
   * gainsOf takes a list, so the single relationship is wrapped in one. The amount is written in
   * the relationship's own currency.
   */
  protected investedAmountSinceInception(one: InvestmentReturns): string {
    return this.utils.formatCurrencyHelper(one.currencyCode, gainsOf([one]).invested);
  }

  /**
   * Keyed by ring id, so that the template can pick the title with titles(texts)[ring.id]. The
   * same two texts head the columns of the table.
   */
  protected titles(texts: Words) {
    return { you: texts.Txt_PortfolioAllocation_YouPerc, model: texts.Txt_PortfolioAllocation_ModelPerc };
  }

  /**
   * Writes a percentage with two decimals. The argument may be missing, because an asset class can
   * be held on one side only, and showPercent decides what stands there instead.
   */
  protected show(percentage?: number): string {
    return showPercent(percentage, this.utils.format, 2);
  }

  /**
   * Three cases: no profile asks for one, an expired profile gets the alert, and a profile still
   * in force gives an empty text.
   */
  protected noticeIn({ riskProfile }: InvestmentReturns, texts: Words): string {
    if (!riskProfile) return texts.Txt_NoProfile;
    return isExpired(riskProfile) ? texts.Txt_UpdateIRP_Alert : '';
  }

  /**
   * Tells the same three cases apart as noticeIn, so that notice and button agree. Here the
   * profile in force has a wording too, since the button stays on the page.
   */
  protected profileButton({ riskProfile }: InvestmentReturns, texts: Words): string {
    if (!riskProfile) return texts.Btn_Profile;
    return isExpired(riskProfile) ? texts.Btn_UpdateIRP_Text : texts.Btn_PortfolioAnalysis_UpdateIRP;
  }

  /**
   * Reports the tap before leaving. The query made by profileQuery names this screen as the origin
   * of the request.
   */
  protected goToIRP(one: InvestmentReturns): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.updateProfile);
    this.openProfile(one.relationshipId, undefined, profileQuery(one, 'requestFromWealthAnalysis500'));
  }

  /**
   * The rating travels in the address. The template offers this row only when there is a model
   * that isn't cash; should the profile be missing nonetheless, the parameter is left empty
   * instead of reading "undefined".
   */
  protected showModel({ riskProfile }: InvestmentReturns): void {
    this.wayBack.leadOn(`wealth-analysis/model-portfolio?riskRating=${riskProfile?.riskRating ?? ''}`);
  }

  /**
   * Stores the relationship as the chosen one before the other room opens, and gives that room its
   * title as a parameter.
   */
  protected statementClicked(one: InvestmentReturns): void {
    this.investor.choose(one);
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.portfolioStatement);
    this.ways.open({
      link: rooms.reports.statementHighlights.link,
      params: { relationshipName: one.relationshipTitle, param: 'PA' },
    });
  }

  /**
   * Unlike the way to the statements, this one passes no parameters, so the relationship is handed
   * on only through ChosenInvestor and must be stored before the room opens.
   */
  protected showReports(one: InvestmentReturns): void {
    this.investor.choose(one);
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.portfolioReports);
    this.ways.open(rooms.reports.adviserReports);
  }

  /**
   * Gives the first list and any later one. It also settles which relationship is shown, so own
   * and model get going only once this has found somebody.
   */
  private findAll(dispensable: Dispensable): Observable<Relationships> {
    // Emits once both the texts and the returns are there. The texts end after their first value,
    // so from then on only a new answer with returns runs the map again.
    return combineLatest([this.texts$.pipe(first()), this.api.getProfiledReturns(dispensable)]).pipe(
      map(([texts, found]) => {
        // Keeps the merged list and not the bare answer, so what was filled in this time is at
        // hand for the next answer too.
        const all = (this.known = withKnownReturns(found, this.known));
        const chosen = proposed(all, this.investor.isChosen);
        // When nobody is proposed, an earlier choice stays as it is. On the first load chosen$
        // then remains silent, and own and model go on waiting without a request.
        if (chosen) this.turnTo(chosen);
        return {
          all,
          investors: all.map(({ relationshipId, relationshipTitle: label, isJoint }) => ({
            relationshipId,
            label,
            note: isJoint ? texts.Txt_JointOwner : texts.Txt_SoleOwner,
          })),
        };
      }),
    );
  }

  /**
   * The one place that changes the relationship. The field is set first, so whatever chosen$ sets
   * off at once already finds the new value there.
   */
  private turnTo(chosen: InvestmentReturns): void {
    this.chosen = chosen;
    this.chosen$.next(chosen);
  }

  /**
   * Runs after each answer of own or model, with undefined for a side that hasn't come yet, and
   * replaces rings as a whole.
   */
  private compare(own?: CustomersPortfolio, models?: ModelPortfolios): void {
    const found = compared(own, models);
    // Without a model there is a single ring, so the customer's allocation can be seen before or
    // without the other side.
    const ids = found.model ? (['you', 'model'] as const) : (['you'] as const);
    // A class missing on one side counts as 0 instead of being dropped, so a share has the same
    // index as its table row, whose sign is coloured by index. With Equity at 60 and 50 and Bonds
    // at 40 and no model figure, 'you' gets 60 and 40, 'model' 50 and 0. A side with no figure in
    // any row gets the grey ring, as zeros alone would draw nothing.
    this.rings = {
      ...found,
      rings: ids.map((id) => ({
        id,
        shares: found.rows.some((row) => row[id] !== undefined)
          ? found.rows.map((row) => ({ label: row.name, value: row[id] ?? 0 }))
          : unknownShares,
      })),
    };
  }
}
