import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { memberAt } from '#base/member-at';
import { fillIn, noValue } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import type { CallFailure } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import { type Line, refused } from '#lumora/providers/views';
import { FundPapers } from '../shared/fund-papers';
import {
  costOf,
  type FundDraft,
  feeOf,
  isShort,
  lastPaymentOf,
  missingAccounts,
  taxesOf,
  usedOffer,
  wishOf,
  lackOfPayers,
} from '../shared/fund-purchase';
import type { FundFee, Misfit } from '../shared/fund-records';
import { type Hindrance, hindranceOf } from '../shared/hindrances';
import { MutualFundApiService } from '../shared/mutual-fund-api';
import { ReadingProvider } from '../shared/reading-provider';
import { vcValidationCheck } from '../shared/vc-validation';
import { TradeRoad } from './road';
import * as tags from './tags';
import { accountText, careText, orderText, reviewText } from './texts';
import { type Half, payerFor } from './trade';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Who comes from the search for money-market funds hears when he would put too much into one place. */
    isLvqConcentrationCheckSupported: boolean;
    /** Who has no account that can pay hears whether he could invest with others. */
    emf2NoSettlementAccountWarning: boolean;
  }
}

/** What the bank makes of an order, what the customer has to know of it, and what comes of it. */
export class FundTradeReviewFdm extends ReadingProvider {
  private readonly papers = inject(FundPapers);
  private readonly funds = inject(MutualFundApiService);
  private readonly features = inject(FeatureLinks);
  private readonly road = inject(TradeRoad);
  private readonly text = this.texts(reviewText);
  private readonly fundsText = this.texts(accountText);
  private readonly orderText = this.texts(orderText);
  private readonly careWords = this.texts(careText);

  // What the bank makes of it

  buyDoneFromEvent() {
    return this.hasKeyFacts ? ('keyfact' as const) : this.preprocess();
  }

  preprocess() {
    const { draft } = this.road;
    const wish = missingAccounts(draft) ? undefined : wishOf(draft);
    if (!wish) return 'openAccount' as const;
    return this.load(this.funds.preprocess(wish), {
      ok: (reviewed) => {
        if (!this.isStill(draft)) return undefined;
        if (reviewed.misfit) return this.misfits(reviewed.misfit);
        this.road.set({ reviewed });
        return this.careNotice ? 'care' : this.getConcentrationCheck();
      },
      failed: (why) => this.refused(why),
    });
  }

  isPreprocessed = () => this.road.live(({ reviewed, order }) => reviewed !== undefined && !order.isSpent);

  getConcentrationCheck() {
    const { oneTime, monthly } = this.road.need('reviewed').concentrationCheckResult;
    const isDue =
      this.rule('isLvqConcentrationCheckSupported') &&
      this.road.state.isFromTQ &&
      oneTime.length + monthly.length > 0;
    return isDue ? 'concentration' : 'recap';
  }

  generateConcentrationCheck = () => {
    const { oneTime, monthly } = this.road.need('reviewed').concentrationCheckResult;
    const halves = [
      [this.text.Hdr_ConcentrationOnce, oneTime],
      [this.text.Hdr_ConcentrationMonthly, monthly],
    ] as const;
    return halves.flatMap(([heading, items]) =>
      items.map(({ category, categoryResult, thresholdAdjustmentAmount: percent }, index) => ({
        sectionTitle: index === 0 ? heading : undefined,
        title: this.text[`Lbl_${category}`],
        value: this.resultIn(categoryResult),
        note: fillIn(this.text.Txt_Threshold, { percent }),
      })),
    );
  };

  needsCare = () => this.road.live(() => this.careNotice !== undefined);

  careHeader = () => (this.careNotice ? this.careWords[this.careNotice.scHeader] : '');

  careText = () => this.careNotice && this.careWords[this.careNotice.scText];

  careRow = () =>
    this.careNotice
      ? [{ title: this.careWords[this.careNotice.scaLinkOut], imageIcon: 'c-people', payload: undefined }]
      : [];

  openAssessment = (): Promise<void> => this.features.open('LUMORA_SPECIALCARE');

  // What it refuses

  /** Where the customer can put it right, if he can. */
  remedy = () =>
    this.road.live(({ hindrance }) =>
      hindrance
        ? [{ title: this.text[`Btn_${hindrance}`], imageIcon: 'c-portfolio', payload: hindrance }]
        : [],
    );

  putRight = ({ payload: hindrance }: Tap<Hindrance>) =>
    this.road.putRight(hindrance, this.road.need('relationship').relationshipId);

  ownRelationship = () => ({ cloakedRelNo: this.road.need('relationship').relationshipId });

  // What the customer has to read

  hasInvestor = () => this.road.has('relationship');

  factsConsent = () => this.readingConsent(this.text.Txt_KeyfactRead);

  termsConsent = () => this.readingConsent(this.text.Txt_TermsRead);

  documentRows = () =>
    this.road.need('fund').documents.map((document) => ({
      title: document.title,
      imageIcon: 'c-document',
      payload: document,
    }));

  /** The last of a fund's documents. */
  termsRow = () => this.documentRows().slice(-1);

  openDocument({
    payload: { title: docTitle, url: docUrl },
  }: Tap<{ readonly title: string; readonly url: string }>): void {
    this.papers.open({ docTitle, docUrl });
  }

  // The review

  reviewLines = () => {
    const { fundName, assetClass } = this.road.need('fund');
    const { orderDate, orderApplicableInNextCycleFlag, dividendInstruction } = this.road.need('reviewed');
    const { account, planAccount } = this.road.state;
    const { accountName = '', displayAccountNumber } = account ?? planAccount ?? {};
    return [
      { title: this.text.Lbl_Fund, value: fundName },
      { title: this.text.Lbl_Account, value: accountName, note: displayAccountNumber },
      {
        title: this.text.Lbl_OrderDate,
        value: showDay(orderDate),
        note: orderApplicableInNextCycleFlag ? this.text.Txt_NextCycle : undefined,
      },
      {
        title: this.text.Lbl_Earnings,
        value: dividendInstruction ?? assetClass.dividendDistributionFrequency ?? noValue,
      },
      ...this.ordered.filter(({ isRefused }) => !isRefused).flatMap(({ half }) => this.halfLines(half)),
    ];
  };

  getBuyReviewPromotionCard = () => {
    const { fundCurrencyCode } = this.road.need('fund');
    const offer = usedOffer(this.road.draft);
    if (!offer) return [];
    const { Hdr_MFBuy_Promotion_Desc1: inDollars, Hdr_MFBuy_Promotion_Desc2: others } = this.orderText;
    const least = this.money(fundCurrencyCode, offer.minAmount);
    return [
      {
        title: this.orderText.Hdr_MFBuy_Promotion_Desc,
        note: `${offer.promoCode === 'DIY_LS_HKD' ? inDollars : others}${least}`,
        value: this.orderText.Hdr_MFBuy_Promotion_Card_Value,
        imageIcon: 'c-offer',
        payload: undefined,
      },
    ];
  };

  getReviewDocLabel = () => [
    {
      title: this.text.Lbl_ReviewConfirm_Documents,
      descValue: this.text.Lbl_ReviewConfirm_Buy_Read,
      accordionBody_layoutName: 'lvq-pg-mf-buy-review-doc-expand' as const,
    },
  ];

  /** Who needs his money before his savings plan ends thinks twice. */
  checkHorizon = () => (this.road.need('reviewed').investmentTimeHorizonFlag ? 'tooLong' : 'now');

  /** Each half is booked by itself. */
  buy() {
    const reviewed = this.road.need('reviewed');
    return this.send(this.funds.buy(reviewed, { offer: usedOffer(this.road.draft) }), {
      once: this.road.state.order,
      ok: () => (this.ordered.some(({ isRefused }) => isRefused) ? 'part' : 'done'),
      failed: (why) => this.refused(why),
    });
  }

  // The result

  isPlaced = () => this.road.live(({ order }) => order.reply !== undefined);

  orderedLines = () =>
    this.ordered.map(({ half, amount, isRefused, reference }) => ({
      title: this.orderText[`Lbl_${half}`],
      value: this.money(this.road.need('fund').fundCurrencyCode, amount),
      note: isRefused
        ? this.text.Txt_NotOrdered
        : reference && fillIn(this.text.Txt_Reference, { reference }),
    }));

  getConfrimSummary = () =>
    this.road.live(({ isSummaryShown: expanded }) => [
      {
        title: expanded ? this.text.Lbl_ReviewConfirm_Summary_Hide : this.text.Lbl_ReviewConfirm_Summary_Show,
        expanded,
        accordionBody_layoutName: 'lvq-pg-mf-buy-confirm-summary-expand' as const,
      },
    ]);

  toggleSummary(): void {
    this.road.set({ isSummaryShown: !this.road.state.isSummaryShown });
  }

  /** Where the market has lists of funds. A savings plan trades for the first time on its first day. */
  getTradEntry = async () => {
    if (!this.road.state.order.reply?.oneTimeOrderConfirmationFlag) return [];
    const offered = await this.features.offered(['LUMORA_FUNDWATCHLISTS']);
    return [...offered].map((payload) => ({
      title: this.text.Lbl_MFWatchlist_TrackFund,
      note: this.text.Txt_MFWatchlist_TrackFundDesc,
      imageIcon: 'c-bookmark',
      payload,
    }));
  };

  /** He finds it among what was traded for those for whom he has bought it. */
  trackFund({ payload: link }: Tap<string>): Promise<void> {
    const { relationshipId } = this.road.need('relationship');
    return this.features.open(link, { relationshipId });
  }

  // What the analytics hear

  TermsSitecatalyst = () =>
    tags.entered(
      ':terms and conditions',
      this.orderText.Hdr_MFBuy_PreProcess_Terms_Header,
      this.orderText.Btn_MFBuy_Terms_ConfirmButton,
    );

  termsAndConditionSitecatalystWESL = ({ title }: { readonly title: string }) => tags.documentOpened(title);

  private halfLines(half: Half): readonly Line[] {
    const {
      fund,
      firstDay,
      [half]: { amount },
    } = this.road.state;
    const payer = payerFor(this.road.state, half);
    if (!fund || !amount || !payer) return [];
    const reviewed = this.road.need('reviewed');
    const isOnce = half === 'once';
    const lastDay = lastPaymentOf(this.road.draft);
    const fee = feeOf(reviewed, half);
    const isPoor = isShort(payer, fund.fundCurrencyCode, costOf(reviewed, half, amount));
    return [
      {
        sectionTitle: this.orderText[`Lbl_${half}`],
        title: this.text.Lbl_Amount,
        value: (isOnce ? reviewed.takesOnce : reviewed.takesMonthly)
          ? this.money(fund.fundCurrencyCode, amount)
          : this.text.Txt_RefusedHalf,
      },
      ...(fee ? [this.feeLine(fee, fund.fundCurrencyCode)] : []),
      ...taxesOf(reviewed, half).map((tax) => ({
        title: this.text.Lbl_Tax,
        value: this.money(fund.fundCurrencyCode, tax.discountedFeeAmount ?? tax.feeAmount),
      })),
      {
        title: this.orderText.Lbl_PaidFrom,
        value: payer.accountName,
        note: isPoor ? this.text.Txt_Short : payer.displayAccountNumber,
      },
      ...(isOnce
        ? []
        : [
            { title: this.orderText.Lbl_MFBuy_Rsp_Debit_Date_Label, value: showDay(firstDay) },
            {
              title: this.orderText.Lbl_MFBuy_Rsp_End_Date,
              value: lastDay ? showDay(lastDay) : this.orderText.Txt_UntilCancelled,
            },
          ]),
    ];
  }

  /** With an offer, what is left of the fee. */
  private feeLine({ feePercentage, feeAmount, discountedFeeAmount }: FundFee, currency: string): Line {
    const { offer } = this.road.need('fund');
    const full = this.money(currency, feeAmount);
    const percentage = (discountedFeeAmount && offer?.feePercentage) ?? feePercentage;
    return {
      title: percentage
        ? fillIn(this.text.Lbl_Fee, { percent: this.appUtils.amountFormatter(percentage) })
        : this.text.Lbl_FeeAlone,
      value: discountedFeeAmount ? this.money(currency, discountedFeeAmount) : full,
      note: discountedFeeAmount && fillIn(this.text.Txt_Discounted, { fee: full }),
    };
  }

  /** The customer may have typed on while the bank was asked. */
  private isStill({ transactionAmount, regularSavingsPlanAmount }: FundDraft): boolean {
    const { once, monthly } = this.road.state;
    return once.amount === transactionAmount && monthly.amount === regularSavingsPlanAmount;
  }

  private resultIn(result: string): string {
    if (result === 'P') return this.text.Txt_P;
    return result === 'F' ? this.text.Txt_F : result;
  }

  /** What the customer has said of his plans stands against it: he can look that up. */
  private misfits(misfit: Misfit) {
    this.road.set({ hindrance: 'profile' });
    return { key: 'refused', args: { reason: this.text[`Err_${misfit}`] } } as const;
  }

  private refused(refusal: CallFailure) {
    this.road.set({ hindrance: hindranceOf(refusal.customCode) });
    const reasons = this.fundsText.List_MutualFund_ProcessErrCodes_Mapping;
    const reason = memberAt(reasons, `${this.errorType(refusal.customCode)}.value`);
    return typeof reason === 'string'
      ? ({ key: 'refused', args: { reason } } as const)
      : refused(refusal, this.text, reasons.commonError.value);
  }

  /** Where the market tells buyers without a payer what to do, that depends on whether they could invest with others. */
  private errorType(code: string): string {
    if (!this.rule('emf2NoSettlementAccountWarning') || !lackOfPayers.has(code)) return code;
    return this.road.state.relationships.length > 1 ? 'ccymismatch' : 'ccymismatch-no-another';
  }

  /** The halves of the order, with what the bank has answered to each. */
  private get ordered() {
    const { once, monthly, order } = this.road.state;
    const { reply } = order;
    return [
      {
        half: 'once' as const,
        amount: once.amount,
        isRefused: reply?.oneTimeOrderConfirmationFlag === false,
        reference: reply?.oneTimeOrderReferenceId,
      },
      {
        half: 'monthly' as const,
        amount: monthly.amount,
        isRefused: reply?.rspOrderConfirmationFlag === false,
        reference: reply?.rspOrderReferenceId,
      },
    ].filter(({ amount }) => amount !== undefined);
  }

  private get careNotice() {
    return vcValidationCheck('others', 'BUY', this.road.state.reviewed?.vcStatus);
  }

  private readonly money = this.appUtils.formatCurrencyHelper;
}
