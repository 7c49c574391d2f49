/*
 * Leads a customer from the choice of who invests to a model portfolio, and hands that portfolio
 * to the screens where he orders or changes it. One shared state, the road, carries the investor,
 * the bank's recommendation and the portfolio chosen; rows, charts and headers are worked out from
 * it. An investor has to be chosen first, then the recommendation fills in the portfolio, and
 * later steps need both. What goes to the screens and comes back travels through the customer
 * store, where the bank's own portfolio and the customer's mix of funds are kept apart.
 */
import { inject } from '@angular/core';
import {
  catchError,
  distinctUntilChanged,
  EMPTY,
  filter,
  forkJoin,
  map,
  type Observable,
  of,
  switchMap,
} from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn, joined } from '#base/text';
import { foremost } from '#base/told';
import { lookUp } from '#base/words';
import { eachOr } from '#business/api/answers';
import { LumoraPages } from '#core/app/lumora-pages';
import { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { papersIn } from '../fund-search/public';
import { ChosenInvestor } from '../shared/chosen-investor';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { FundMail } from '../shared/fund-mail';
import { FundPapers } from '../shared/fund-papers';
import type { FundAccount, FundDocument, FundInvestor, FundRecord } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { shareChart } from '../shared/share-chart';
import { MfpApiService, type Recommendation } from './mfp-api-service';
import {
  detailsText,
  introText,
  mailText,
  obstacleText,
  openedText,
  openingText,
  portfolioText,
  recapText,
  relationshipText,
  resultText,
  tradeText,
} from './page-texts';
import { asOneFund, circleIn, isSameMix, returnIn } from './portfolio';
import type { ModelPortfolio, PortfolioFund, SuitabilityResult } from './records';
import type { FundChange, HandedOver } from './road';
import { accountIn, obstacleOf, resultIn } from './suitability';
import { namesOfResults } from './texts';

/**
 * Declaration merging adds this key to the typed values of the customer store.
 * checkRiskProfileFlow sets it and reads it.
 */
declare module '#core/stores/values' {
  interface CustomerValues {
    /** From a portfolio, he has been led to his assessment. Once he is back, the link still says that he lacks it. */
    hasSeenAssessment: boolean;
  }
}

/**
 * All parts are optional because they arrive one after another. Methods that can't do without a
 * part ask for it with need, the others cope with its absence.
 */
interface Road {
  readonly relationships?: readonly FundInvestor[];
  readonly relationship?: FundInvestor;
  /**
   * The recommended portfolio comes whole, the alternatives are just risk ratings until one is
   * picked.
   */
  readonly found?: Recommendation;
  /**
   * While the bank's recommendation stands, this is the very same object as found.recommended.
   * Headers, rows and chart compare the two by identity, so a copy would pass for another
   * portfolio.
   */
  readonly chosen?: ModelPortfolio;
  /** As the bank has put it together, where he has changed it on the screens. */
  readonly origin?: ModelPortfolio;
  /** Whoever has led him here knows that the bank wants to hear anew what he knows of investing. */
  readonly lacksAssessment?: boolean;
  /** Of the offer with which the phone has led him here. */
  readonly waveId?: string;
  /** What he has entered on the screens for it. */
  readonly order?: HandedOver['order'];
}

/** What there is to read before one invests in a portfolio. */
const introPapers = [
  ...['MFIntro_Text6', 'MFIntro_Text7', 'MFIntro_Text8', 'MFIntro_Text9'],
  ...['xQBIntro_Text9', 'xQBIntro_Text10', 'xQBIntro_Text11'],
];

/** How the recap calls what there is to read of a fund, by its kind. All else goes by the name that the market has for it. */
const namesOfPapers = {
  PROSPECTUS: 'Txt_LegalDoc_DocName1',
  FACTSHEET: 'Txt_LegalDoc_DocName2',
  KEYFACTS: 'Txt_LegalDoc_DocName3',
  ANNUALREPORT: 'Txt_LegalDoc_DocName4',
  INTERIMREPORT: 'Txt_LegalDoc_DocName5',
} as const;

/**
 * These are the payloads of the rows in getModifySelectionText, and they come back in
 * changePortfolio.
 */
type Change = 'AdjustFundAllocation' | 'ChangeFund' | 'RemoveFund';

/**
 * No value means that the shares change and the funds stay, which sends the customer to the
 * allocation step. The other two go along to the portfolio step.
 */
const changes: Readonly<Record<Change, FundChange | undefined>> = {
  AdjustFundAllocation: undefined,
  ChangeFund: 'changeFund',
  RemoveFund: 'removeFund',
};

/** What the customer has made of a portfolio. Unchanged, it is the bank's. */
const madeOf = (chosen: ModelPortfolio, funds: readonly PortfolioFund[]): Pick<Road, 'chosen' | 'origin'> =>
  isSameMix(funds, chosen.productListing)
    ? { chosen, origin: undefined }
    : { chosen: { ...chosen, productListing: funds }, origin: chosen };

/** The portfolio that suits the customer, and those with less risk. Screens go on with the one that he chooses. */
export class MutualFundPortfolioFdm extends LumoraProviderBase {
  private readonly fundMail = inject(FundMail);
  private readonly investors = inject(FundInvestorsApi);
  private readonly funds = inject(FundsApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly pages = inject(LumoraPages);
  private readonly papers = inject(FundPapers);
  private readonly service = inject(MfpApiService);
  private readonly relationshipText = this.texts(relationshipText);
  private readonly obstacleText = this.texts(obstacleText);
  private readonly resultText = this.texts(resultText);
  private readonly text = this.texts(portfolioText);
  private readonly introText = this.texts(introText);
  private readonly detailsText = this.texts(detailsText);
  private readonly tradeText = this.texts(tradeText);
  private readonly recapText = this.texts(recapText);
  private readonly openingText = this.texts(openingText);
  private readonly openedText = this.texts(openedText);
  private readonly mailText = this.texts(mailText);
  /**
   * Starts empty. Each method below reads from this one state or writes to it.
   */
  private readonly road = this.flow((): Road => ({}));
  /** The documents of all funds, by e-mail. */
  private readonly letter = this.flow((scope) => ({ mail: new Submission(scope) }));

  /**
   * Tells whether there is a portfolio to show, after taking in what the screens have left. A
   * purchase outweighs a changed portfolio: if both are there, the road begins anew and the change
   * is dropped.
   */
  hasPortfolio() {
    const { made, isBought } = this.takeFromScreens();
    // The road has to be resumed before it is changed, as what the screens bring is laid over the
    // state from before.
    this.road.resume();
    if (isBought) this.road.begin();
    else if (made) this.road.set(made);
    return this.road.has('chosen');
  }

  /** What has become of his portfolio there. */
  private takeFromScreens(): { readonly made?: Partial<Road>; readonly isBought: boolean } {
    // Both values are read first and then written again without a value, so that one return from
    // the screens counts once. A second call finds neither.
    const isBought = this.appStore.getCustStore('hasBoughtPortfolio') === true;
    const known = this.appStore.getCustStore('portfolioMadeOnScreens');
    this.appStore.addCustStore('hasBoughtPortfolio');
    this.appStore.addCustStore('portfolioMadeOnScreens');
    if (!known) return { isBought };
    // Here chosen is the bank's portfolio and funds is the customer's mix, just as handOver has
    // sent them. madeOf turns the two back into chosen and origin.
    const { recommended, alternatives, chosen, funds, order } = known;
    // His order knows of the accounts that he has opened for it.
    const investor = order?.relationship;
    // Without an order, investor is undefined and the ids differ, so the relationship that was
    // handed over is taken. The one in the order is taken only if it is the same investor.
    const isSame = investor?.relationshipId === known.relationship.relationshipId;
    return {
      isBought,
      made: {
        relationship: isSame ? investor : known.relationship,
        order,
        found: { recommended, alternatives },
        ...madeOf(chosen, funds),
      },
    };
  }

  /** The phone names an offer by its campaign and its wave, or none. */
  findRelationships({ params: { CKAValidIndicator, campaignId, waveId } }: Entry) {
    // The state is read before begin replaces it, because what was told earlier has to outlive the
    // new start.
    const { state } = this.road;
    // An offer counts when both parts are there. A campaign with an empty waveId names none, and
    // the earlier waveId stays.
    const isNamed = Boolean(campaignId) && typeof waveId === 'string' && waveId !== '';
    // A missing indicator keeps what was known. 'false' gives true, and another value, such as
    // 'true', gives false.
    const told = {
      lacksAssessment:
        CKAValidIndicator === undefined ? state.lacksAssessment : CKAValidIndicator === 'false',
      waveId: isNamed ? waveId : state.waveId,
    };
    // What the screens have left is taken and thrown away here, so that an old portfolio can't
    // turn up in hasPortfolio after this new start. This happens when the relationships have
    // arrived, not before.
    return this.askForInvestors((relationships) => {
      this.takeFromScreens();
      this.road.begin({ relationships, ...told });
      return 'found';
    });
  }

  /**
   * The const type parameter keeps the literal outcome, such as 'found', in the type instead of
   * widening it to string.
   */
  private askForInvestors<const Found extends string | undefined>(
    take: (relationships: readonly FundInvestor[]) => Found,
  ) {
    return this.load(this.investors.getInvestors(), { ok: ({ relationships }) => take(relationships) });
  }

  /**
   * An empty list is told apart from one that isn't there yet: until the relationships are known,
   * the text asks him to choose.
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
   * Checks in a fixed order: is the investor known well enough, does something stand against him,
   * does he still lack the assessment. If none of these stops him, the bank is asked for a
   * portfolio.
   */
  checkRiskProfileFlow({ payload: relationship }: Tap<FundInvestor>) {
    // An unchecked one can't be chosen. The tap just asks for the list again, and undefined as the
    // outcome leads him nowhere.
    if (relationship.isUnchecked)
      return this.askForInvestors((relationships) => {
        this.road.set({ relationships });
        return undefined;
      });
    this.investor.choose(relationship);
    // The portfolio of an investor chosen before must not stay with this one, so it is cleared
    // together with its origin. If he is stopped below, none is left.
    this.road.set({ relationship, chosen: undefined, origin: undefined });
    const obstacle = obstacleOf(relationship);
    // What is already known of the investor decides here, without step-up or a question to the
    // bank.
    if (obstacle) return of(this.wayPast(obstacle));
    const { appStore } = this;
    // The link that led him here can't learn that he has been to the assessment. With
    // lacksAssessment true, the first tap leads to LinkOutCKA; the next one finds the mark in the
    // store and goes on to the recommendation.
    if (!this.road.state.lacksAssessment || appStore.getCustStore('hasSeenAssessment'))
      return this.recommend(relationship);
    // Set before he leaves, since the outcome below takes him away from here.
    appStore.addCustStore('hasSeenAssessment', true);
    return of('LinkOutCKA' as const);
  }

  getMutualFundPortfolioPDF = () =>
    papersIn(this.introText, introPapers).map((paper) => ({
      title: paper.title,
      imageIcon: 'c-document',
      payload: paper,
    }));

  openDocument({ payload: { title: docTitle, url: docUrl } }: Tap<FundDocument>): void {
    this.papers.open({ docTitle, docUrl });
  }

  /**
   * The bank is asked once the step-up has yielded something truthy. An empty result is filtered
   * out, so no recommendation is fetched for it.
   */
  private recommend(relationship: FundInvestor) {
    return this.stepUp('mutualFundPortfolio').pipe(
      filter(Boolean),
      switchMap(() => this.withLoader(this.service.recommend(relationship))),
      map((found) => {
        // The same object is stored in both places, which the comparisons by identity rely on.
        this.road.set({ found, chosen: found.recommended });
        return 'found' as const;
      }),
      catchError((why: unknown): Observable<ReturnType<typeof this.wayPast>> => {
        // A failure of the call may be an answer about suitability, and then it becomes a way on.
        // Errors of another kind, or without such a result, are thrown again for whoever listens
        // further out.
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
    // Of the results that get here, NO_ORDERS has an outcome of its own and the rest share
    // 'refused'. Both carry the reason as text.
    const key = result === 'NO_ORDERS' ? 'noOrders' : 'refused';
    // Result texts are spread last and win where both sets have the same name.
    const texts = { ...this.obstacleText, ...this.resultText };
    return { key, args: { reason: texts[namesOfResults.standard[result].text] } } as const;
  }

  // The recommended one, and those with less risk

  getMutualFundPortfolio300HeaderText = (): string => {
    const { found, chosen } = this.road.state;
    // This compares objects, not contents. A portfolio changed by the customer is a new object, so
    // it gets the second header even if it started from the recommendation.
    return chosen === found?.recommended
      ? this.detailsText.Hdr_PortfolioDetails_Header
      : this.detailsText.Hdr_PortfolioDetails_Header2;
  };

  /**
   * The empty string stands for the recommended portfolio, and onSelectPortfolio reads it the same
   * way.
   */
  portfolios = () =>
    this.road.live(({ found, chosen, origin }) => {
      if (!found) return [];
      // If the recommended one is chosen, this is '' and the first row is checked. With an
      // alternative rated '2', it is '2' and the row of that rating is checked.
      const other = chosen === found.recommended ? '' : chosen?.riskRating;
      // A mix that the customer has made himself is none of the rows, so undefined leaves them all
      // unchecked.
      const shown = origin ? undefined : other;
      return ['', ...found.alternatives].map((rating) => ({
        name: rating ? joined(' ', ...circleIn(rating, this.text)) : this.tradeText.Txt_Portfolio_Recommend,
        value: rating,
        checked: rating === shown,
      }));
    });

  /** The bank tells the funds of one with less risk only now. */
  onSelectPortfolio({ payload: { clickedItem: rating } }: Tap<Selection>) {
    const { recommended } = this.road.need('found');
    // The recommended one is at hand and needs no call. For another, the bank is asked with the
    // investor and the rating.
    const wanted = rating
      ? this.withLoader(this.service.callRecommendationListApi(this.road.need('relationship'), rating))
      : of(recommended);
    return wanted.pipe(
      map((chosen) => {
        // The origin goes with the portfolio it belonged to; left behind, it would mark the new
        // one as customised and be handed to the screens in its place.
        this.road.set({ chosen, origin: undefined });
        return 'chosen' as const;
      }),
      catchError(() => {
        // The other one still holds.
        this.road.set({});
        return of('getRecommendationListFailed' as const);
      }),
    );
  }

  /**
   * The title, the ring and the legend come from one portfolio. Without a chosen one there is no
   * chart.
   */
  doughnut = () =>
    this.road.live(({ found, chosen, origin }) => {
      if (!chosen) return undefined;
      const { Txt_Portfolio_Recommend, Txt_Portfolio_Lowerisk } = this.tradeText;
      const kind = chosen === found?.recommended ? Txt_Portfolio_Recommend : Txt_Portfolio_Lowerisk;
      const { productListing, riskRating, summary } = chosen;
      // Chart and legend are both built from this list, so their order and shares agree.
      const shares = productListing.map(({ fundName: label, productAllocationPercentage: value }) => ({
        label,
        value,
      }));
      // Nobody has rated what he has made himself.
      const name = origin ? [] : circleIn(riskRating, this.text);
      // With an origin, the title says that the mix is customised, and neither the bank's
      // description nor its risk rating is shown for it.
      return {
        bwTitle: origin ? this.text.Hdr_Customised : joined(': ', kind, summary.portfolioDescription),
        showDoughnut: true,
        chartList: [{ dataList: shares, name, doughnutVariation: 'medium' }],
        showLegend: true,
        legendItemList: shares.map(({ label, value }) => ({
          title: label,
          dataList: [{ value: showPercent(value, this.appUtils.format) }],
        })),
      };
    });

  returns = () => this.road.live(({ chosen }) => chosen && this.returnOf(chosen.productListing));

  /**
   * Serves the whole portfolio and a single fund alike: fundRows passes a list of one.
   */
  private returnOf(funds: readonly PortfolioFund[]): string {
    return returnIn(funds, this.text, this.appUtils.format);
  }

  fundRows = () =>
    this.road.live(({ chosen }) =>
      chosen?.productListing.map((fund) => ({
        title: fund.fundName,
        note: this.returnOf([fund]),
        payload: fund,
      })),
    );

  /** Back from there, he finds his portfolio again. */
  openFund({ payload: { fundCode } }: Tap<PortfolioFund>): void {
    this.pages.leadOn('LUMORA_FUNDDETAIL', { fundCode });
  }

  // What its funds hold, and what there is to read of them

  /** Without one of the funds, the whole would look other than it is. */
  exposure = () =>
    this.details(forkJoin, ({ productListing }, records: readonly FundRecord[]) => {
      // forkJoin hands over the records when all questions have completed, and one failure fails
      // the whole. The records stand in the order of productListing, so asOneFund gets both lists
      // in step.
      const { Exposure, Txt_NoShares } = this.text;
      const { assetAllocation, regionalExposure, sectorList } = asOneFund(productListing, records);
      return [
        shareChart(Exposure.assets, assetAllocation, this.appUtils, Txt_NoShares),
        shareChart(Exposure.regions, regionalExposure, this.appUtils, Txt_NoShares),
        shareChart(Exposure.sectors, sectorList, this.appUtils, Txt_NoShares),
      ];
    });

  documents = () => this.papersBy(({ title }) => title);

  /**
   * One failed question doesn't take the others' papers away: the fund may be undefined here and
   * then adds no rows. A fund with three papers gives three rows, with its name above the first
   * alone. The caller decides what each paper is called.
   */
  private papersBy(nameOf: (paper: FundDocument) => string) {
    return this.details(
      (questions) => eachOr(questions, undefined),
      (_, records) =>
        records.flatMap((fund) =>
          (fund?.documents ?? []).map((paper, place) => ({
            sectionTitle: place === 0 ? fund?.fundName : undefined,
            title: nameOf(paper),
            imageIcon: 'c-document',
            payload: paper,
          })),
        ),
    );
  }

  /**
   * Asks for the record of each fund in the chosen portfolio and builds a view from them.
   * Comparing by identity keeps other changes on the road from asking again, and switchMap drops
   * answers for a portfolio that has since been replaced. The view gets the portfolio that was
   * asked about, so its funds and records belong together.
   */
  private details<Found, View>(
    ask: (questions: readonly Observable<FundRecord>[]) => Observable<readonly Found[]>,
    view: (portfolio: ModelPortfolio, records: readonly Found[]) => View,
  ) {
    return this.road
      .live(({ chosen }) => chosen)
      .pipe(
        distinctUntilChanged(),
        switchMap((chosen) =>
          chosen
            ? ask(chosen.productListing.map(({ fundCode }) => this.funds.getFundDetail(fundCode))).pipe(
                map((records) => view(chosen, records)),
              )
            : EMPTY,
        ),
      );
  }

  // The way on

  /** The last fund stays. */
  getModifySelectionText = () =>
    this.road.live(({ chosen }) => {
      const text = this.detailsText;
      // The order matters: removal has to come last, since the slice below cuts from the end.
      const options: readonly { readonly title: string; readonly payload: Change }[] = [
        { title: text.Txt_CustomizePortfolio_EditAllocation, payload: 'AdjustFundAllocation' },
        { title: text.Txt_CustomizePortfolio_ChangeFund, payload: 'ChangeFund' },
        { title: text.Txt_CustomizePortfolio_DeleteFund, payload: 'RemoveFund' },
      ];
      // Two funds give all three options; one fund, or no portfolio yet, gives the first two.
      return options.slice(0, (chosen?.productListing.length ?? 0) > 1 ? 3 : 2);
    });

  changePortfolio({ payload: change }: Tap<Change>): void {
    // ChangeFund, for example, goes out as step 'portfolio' with 'changeFund', while
    // AdjustFundAllocation goes as 'allocation' without a change.
    this.handOver(changes[change] ? 'portfolio' : 'allocation', changes[change]);
  }

  /** Portfolios are paid from an account in the market's own currency. Who has none for funds yet opens one on the way. */
  settlementAccountCurrencyCodeCheck() {
    // Without a fund account there is nothing to compare, so the check counts as met. With one, a
    // single settlement account in the local currency is enough.
    return this.findFundAccount().pipe(
      switchMap((account) =>
        account
          ? this.load(this.investors.getSettlementAccoutsList(account.accountId), {
              ok: ({ settlementAccount: accounts }) =>
                accounts.some(({ currencyCode }) => currencyCode === this.appUtils.getLocalCurrency())
                  ? 'meetCurrencyCodeSuccess'
                  : 'meetCurrencyCodeFailed',
            })
          : of('meetCurrencyCodeSuccess' as const),
      ),
    );
  }

  /** Since he has said who invests, he may have opened one, as for a single fund. */
  private findFundAccount(): Observable<FundAccount | undefined> {
    const { relationshipId, mfAccount, opened } = this.road.need('relationship');
    // A new question is spared if he has opened an account on the way or the list already holds
    // one. Opened with an empty list may still give undefined, which the caller takes as none.
    if (opened || mfAccount.length > 0) return of(foremost(mfAccount));
    // The list on the road may be out of date, so the investors are asked for anew. If that fails,
    // the answer is that there is no account, not an error.
    return this.withLoader(this.investors.getInvestors()).pipe(
      map((reply) => {
        const relationship = reply.relationships.find((one) => one.relationshipId === relationshipId);
        if (!relationship?.mfAccount.length) return undefined;
        // The fresh relationship is kept, so that lacksAccount and handOver see the account too.
        this.road.set({ relationship });
        return foremost(relationship.mfAccount);
      }),
      catchError(() => of(undefined)),
    );
  }

  getMutualFundSettlementAccountSelector300HeaderText = (): string =>
    fillIn(this.tradeText.Txt_NoLocalAccount, { account: this.accountIn(this.tradeText) });

  /** Markets may name their currency among the texts. */
  private accountIn({
    Txt_LCYAccount_Currency: currency,
    Hdr_LinkFundCurr_Header: account,
  }: Record<'Txt_LCYAccount_Currency' | 'Hdr_LinkFundCurr_Header', string>): string {
    // An empty currency text falls back to the local currency as well, because of ||. The account
    // text is trimmed so that its own spaces don't add to the one between the two.
    return joined(' ', currency || this.appUtils.getLocalCurrency(), account.trim());
  }

  // What he has chosen, before he says how much he invests

  /** What else a fund could do with its earnings, he says with his amounts. */
  getPreprocessFundList = () =>
    this.road.live(({ chosen }) =>
      chosen?.productListing.flatMap(({ fundName, productAllocationPercentage: share, canPayOut }) => {
        const { recapText: text } = this;
        // Two rows for each fund, so three funds give six. The name stands above the first of the
        // two.
        return [
          {
            sectionTitle: `${text.Txt_PortfolioRecap_FundName}: ${fundName}`,
            title: text.Txt_PortfolioRecap_FundAllocation,
            value: showPercent(share, this.appUtils.format, undefined, text.Txt_PortfolioRecap_Perc),
          },
          {
            title: text.Txt_PortfolioRecap_DivDistributuion,
            // Of a fund that he has chosen himself, nobody has said it yet.
            value: canPayOut === false ? text.Txt_PortfolioRecap_ReInvest : undefined,
          },
        ];
      }),
    );

  getPreconfirmDocument = () => [
    {
      title: this.recapText.Txt_PortfolioRecap_Documents,
      value: this.recapText.Txt_PortfolioRecap_AllDocuments,
      accordionBody_layoutName: 'lvq-pg-mutualfundportfolio-600-document' as const,
    },
  ];

  getFundPreconfirmFunList = () =>
    this.papersBy(({ title, type }) => {
      // A kind that isn't listed gives undefined, and a listed one may have an empty text. In both
      // cases the paper keeps its own title.
      const name = lookUp(namesOfPapers, type, undefined);
      return (name && this.recapText[name]) || title;
    });

  getUserEmailMessage = () => {
    // Mail is on unless the configuration turns it off: a missing mutualFund entry counts as on.
    // Switched off, the list is empty and no row appears.
    const { enableEmailAlert = true } = this.appStore.getGlobalConfig().functionsEligible.mutualFund ?? {};
    const { Txt_MFTradeRecap_SendEmail: title, Text_Review_defaultEmail } = this.recapText;
    const note = this.profile?.maskedEmailId || Text_Review_defaultEmail;
    return enableEmailAlert ? [{ title, note, imageIcon: 'c-email', payload: undefined }] : [];
  };

  /** At the address that the bank knows, if there is one. */
  sendDocumentToMail() {
    // Checked before anything is planned or sent, so a customer without an address gets the reason
    // at once.
    if (this.fundMail.addressIn('') === undefined)
      return { key: 'refused', args: { reason: this.recapText.Err_NoEmail } } as const;
    const { mail } = this.letter.state;
    // A submission that is spent is renewed first, so that he can ask for the letter again. One
    // that isn't spent is kept as it is.
    if (mail.isSpent) mail.renew();
    const { productListing } = this.road.need('chosen');
    return this.send(this.fundMail.plan(productListing, '', this.mailText.Txt_WhereToLook), {
      once: mail,
      ok: () => {
        this.toast(this.mailText.Hdr_Sent, { variation: 'positive' });
        return 'sent';
      },
      failed: (why) => refused(why, this.mailText, this.mailText.Err_Send),
    });
  }

  /**
   * Without a relationship the length is undefined, which isn't 0, so nothing is said to be
   * lacking. An account opened on the way counts even while the list is still empty.
   */
  lacksAccount = () =>
    this.road.live(({ relationship }) => relationship?.mfAccount.length === 0 && !relationship.opened);

  getMutualFundAccountOpening220HeaderText = (): string => this.accountIn(this.openedText);

  getMutualFundAccountOpening200ImpInfoText = () => {
    const { openingText: text } = this;
    const papers = [
      { title: text.Link_MFAcctOpening_TnC, url: text.Disclosure_OpenAcc_URL },
      { title: text.Link_MFAcctOpening_TnC1, url: text.Important_Notice_OpenAcc_URL },
    ];
    // The heading belongs to both papers but stands above the first alone.
    return papers.map((paper, place) => ({
      sectionTitle: place === 0 ? text.Txt_MFAcctOpening_TnC : undefined,
      title: paper.title,
      imageIcon: 'c-document',
      payload: paper,
    }));
  };

  setRecommendResponseAndFlagToR47(): void {
    this.handOver('amounts');
  }

  /** Back from the screens, he finds it again. */
  keepPortfolio = (): void => this.road.keep();

  /**
   * Puts the portfolio and what belongs to it into the customer store for the screens. Investor,
   * recommendation and chosen portfolio must be there; the rest may be undefined.
   */
  private handOver(step: HandedOver['step'], change?: FundChange): void {
    const { recommended, alternatives } = this.road.need('found');
    // Two portfolios may be in play. If the bank's 60/40 has become 50/50, origin holds 60/40 and
    // goes out as chosen, while the 50/50 goes out as funds. takeFromScreens depends on this split
    // to tell a changed mix from the bank's.
    const chosen = this.road.need('chosen');
    this.keepPortfolio();
    this.appStore.addCustStore('reccomendationValueMFP', {
      step,
      change,
      recommended,
      alternatives,
      waveId: this.road.state.waveId,
      order: this.road.state.order,
      relationship: this.road.need('relationship'),
      chosen: this.road.state.origin ?? chosen,
      funds: chosen.productListing,
    });
  }
}
