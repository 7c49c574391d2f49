/*
 * Leads an investor from the list of relationships to a recommended portfolio, or to whatever
 * stands in the way. The pages share their state through the road: finding the relationships
 * begins it, a tap on a row puts the investor there, and a recommendation adds the portfolio.
 * Methods that are tapped or entered return the name of an outcome, some with arguments, and the
 * pages decide where it leads. The methods for rows and texts read the live state, so they follow
 * each change of it.
 */
import { inject } from '@angular/core';
import { catchError, filter, map, type Observable, of, switchMap } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { papersIn } from '../fund-search/public';
import { ChosenInvestor } from '../shared/chosen-investor';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { FundPapers, paperRows } from '../shared/fund-papers';
import type { FundDocument, FundInvestor } from '../shared/fund-records';
import { MfpApiService } from './mfp-api-service';
import { PortfolioPagesRoad } from './page-road';
import { introText, obstacleText, relationshipText, resultText } from './page-texts';
import type { SuitabilityResult } from './records';
import { accountIn, obstacleOf, resultIn } from './suitability';
import { namesOfResults } from './texts';

/**
 * Declaration merging adds this key to the customer store's own interface, beside those that other
 * modules declare.
 */
declare module '#core/stores/values' {
  interface CustomerValues {
    /** From a portfolio, he has been led to his assessment. Once he is back, the link still says that he lacks it. */
    hasSeenAssessment: boolean;
  }
}

/** What there is to read before one invests in a portfolio. */
const introPapers = [
  ...['MFIntro_Text6', 'MFIntro_Text7', 'MFIntro_Text8', 'MFIntro_Text9'],
  ...['xQBIntro_Text9', 'xQBIntro_Text10', 'xQBIntro_Text11'],
];

/** Who invests, and whether a portfolio suits him. */
export class MutualFundPortfolioFdm extends LumoraProviderBase {
  private readonly investors = inject(FundInvestorsApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly papers = inject(FundPapers);
  private readonly service = inject(MfpApiService);
  private readonly relationshipText = this.texts(relationshipText);
  private readonly obstacleText = this.texts(obstacleText);
  private readonly resultText = this.texts(resultText);
  private readonly introText = this.texts(introText);
  private readonly road = inject(PortfolioPagesRoad);

  /** The phone names an offer by its campaign and its wave, or none. */
  findRelationships({ params: { CKAValidIndicator, campaignId, waveId } }: Entry) {
    // Worked out before the bank is asked, so the answer is combined with what was known on entry.
    // Without a `CKAValidIndicator` the earlier finding stays; with one, just the string 'false'
    // means that the assessment is lacking. A wave counts only together with a campaign, otherwise
    // the earlier wave stays.
    const { state } = this.road;
    const isNamed = Boolean(campaignId) && typeof waveId === 'string' && waveId !== '';
    const told = {
      lacksAssessment:
        CKAValidIndicator === undefined ? state.lacksAssessment : CKAValidIndicator === 'false',
      waveId: isNamed ? waveId : state.waveId,
    };
    return this.askForInvestors((relationships) => {
      this.road.takeFromScreens();
      this.road.begin({ relationships, ...told });
      return 'found';
    });
  }

  /**
   * What `take` returns becomes the outcome of the page; with undefined, none is named. The const
   * type parameter keeps 'found' a literal instead of widening it to string.
   */
  private askForInvestors<const Found extends string | undefined>(
    take: (relationships: readonly FundInvestor[]) => Found,
  ) {
    return this.load(this.investors.getInvestors(), { ok: ({ relationships }) => take(relationships) });
  }

  /**
   * Before the relationships have come they are undefined, not empty, so nobody is told too early
   * that there are none.
   */
  choiceText = () =>
    this.road.live(({ relationships }) =>
      relationships?.length === 0 ? this.relationshipText.Txt_None : this.relationshipText.Txt_Choose,
    );

  relationshipRows = () =>
    this.road.live(({ relationships = [] }) =>
      relationships.map((relationship) => ({
        title: relationship.relationshipTitle,
        note: accountIn(relationship, this.relationshipText),
        payload: relationship,
      })),
    );

  chosenRelationship = () => ({ cloakedRelNo: this.road.state.relationship?.relationshipId });

  /**
   * The order matters: an unchecked relationship only has the list fetched again and is not
   * chosen. Otherwise the choice is stored first, as the later steps and pages read it, then
   * obstacles are looked for, then the assessment, and last the bank is asked for a
   * recommendation.
   */
  checkRiskProfileFlow({ payload: relationship }: Tap<FundInvestor>) {
    if (relationship.isUnchecked)
      return this.askForInvestors((relationships) => {
        this.road.set({ relationships });
        return undefined;
      });
    this.investor.choose(relationship);
    // Clears the portfolio picked for an earlier investor, so that it cannot pass for this one's.
    this.road.set({ relationship, chosen: undefined, origin: undefined });
    const obstacle = obstacleOf(relationship);
    if (obstacle) return of(this.wayPast(obstacle));
    const { appStore } = this;
    if (!this.road.state.lacksAssessment || appStore.getCustStore('hasSeenAssessment'))
      return this.recommend(relationship);
    // Noted before he leaves. On his next tap `lacksAssessment` may still be true, and without
    // this mark he would be sent away again and again.
    appStore.addCustStore('hasSeenAssessment', true);
    return of('LinkOutCKA' as const);
  }

  getMutualFundPortfolioPDF = () => paperRows(papersIn(this.introText, introPapers));

  openDocument({ payload: paper }: Tap<FundDocument>): void {
    this.papers.open(paper);
  }

  /**
   * Whoever breaks off the step-up gets no outcome, as the filter lets nothing through and the
   * page stays. The loader covers the request alone, not the step-up.
   */
  private recommend(relationship: FundInvestor) {
    return this.stepUp('mutualFundPortfolio').pipe(
      filter(Boolean),
      switchMap(() => this.withLoader(this.service.recommend(relationship))),
      map((found) => {
        // `found` keeps the recommendation with its alternatives, while `chosen` starts as the
        // recommended one and may change.
        this.road.set({ found, chosen: found.recommended });
        return 'found' as const;
      }),
      catchError((why: unknown): Observable<ReturnType<typeof this.wayPast>> => {
        // A refusal whose code stands for a known result becomes an outcome with its reason. Any
        // other error is thrown on, so that it is not mistaken for a verdict on the investor.
        const result = why instanceof CallFailure && resultIn(why, false);
        if (result) return of(this.wayPast(result));
        throw why;
      }),
    );
  }

  /** Where he can put right what stands against a portfolio, or why there is none. */
  private wayPast(result: SuitabilityResult) {
    if (result === 'NO_RISK_PROFILE') return 'LinkOutRiskProfile' as const;
    if (result === 'K&ECheckFailed') {
      // There he hears that it takes knowledge of funds.
      this.appStore.addCustStore('KNEValid', 'false');
      return 'LinkOutKE' as const;
    }
    // 'NO_ORDERS' has an outcome of its own; the other results share 'refused' and differ in their
    // reason.
    const key = result === 'NO_ORDERS' ? 'noOrders' : 'refused';
    // Where both sets have a text of the same name, that of `resultText` wins.
    const texts = { ...this.obstacleText, ...this.resultText };
    return { key, args: { reason: texts[namesOfResults.standard[result].text] } } as const;
  }
}
