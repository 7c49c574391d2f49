import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import { lookUp } from '#base/words';
import { OffersApi } from '#business/api/offers-api';
import { FeatureLinks } from '#business/feature-links';
import { LumoraPages } from '#core/app/lumora-pages';
import type { CallFailure } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { careText } from '../shared/care-text';
import { missingAccounts } from '../shared/fund-accounts';
import { costOf, feeOf, hasOtherCurrency, isShort, rateOf, taxesOf } from '../shared/fund-costs';
import type { FundDraft } from '../shared/fund-draft';
import { FundOrdersApi } from '../shared/fund-orders-api';
import {
  canUseOffer,
  isTaken,
  lastPaymentOf,
  resultOf,
  usedOffer,
  wishOf,
  lackOfPayers,
  lacksPayer,
} from '../shared/fund-purchase';
import type { FundAccount, FundFee, Misfit } from '../shared/fund-records';
import { type Hindrance, hindranceOf } from '../shared/hindrances';
import { type Half, nameOf } from '../shared/investment-methods';
import { listedPapers } from '../shared/order-terms';
import { errorText, headerFor, orderRefused } from '../shared/process-errors';
import { ReadingProvider } from '../shared/reading-provider';
import { vcValidationCheck } from '../shared/vc-validation';
import { TradeRoad } from './road';
import * as tags from './tags';
import { concentrationText, orderText, reviewText, trackText } from './texts';
import { payerFor } from './trade';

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
  private readonly orders = inject(FundOrdersApi);
  private readonly features = inject(FeatureLinks);
  private readonly offers = inject(OffersApi);
  private readonly pages = inject(LumoraPages);
  private readonly road = inject(TradeRoad);
  private readonly text = this.texts(reviewText);
  private readonly errorText = this.texts(errorText);
  private readonly orderText = this.texts(orderText);
  private readonly careWords = this.texts(careText);
  private readonly trackText = this.texts(trackText);
  private readonly concentrationText = this.texts(concentrationText);

  // What the bank makes of it

  buyDoneFromEvent() {
    return this.hasKeyFacts ? ('keyfact' as const) : this.preprocess();
  }

  preprocess() {
    const { draft } = this.road;
    const wish = missingAccounts(draft) ? undefined : wishOf(draft);
    if (!wish) return 'openAccount' as const;
    if (lacksPayer(draft)) return 'noPayer' as const;
    return this.load(this.orders.preprocess(wish), {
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

  getMMFTrade500 = (): string => {
    const { concentrationText: text } = this;
    return joined(
      '<br><br>',
      text.Txt_AgreeConcCheck_Text1,
      text.Txt_AgreeConcCheck_Text2,
      text.Txt_AgreeConcCheck_Text3,
      text.Txt_AgreeConcCheck_Text4,
    );
  };

  generateConcentrationCheck = () => {
    const { fundName } = this.road.need('fund');
    const { oneTime, monthly } = this.road.need('reviewed').concentrationCheckResult;
    const halves = [
      [this.text.Hdr_ConcentrationOnce, oneTime],
      [this.text.Hdr_ConcentrationMonthly, monthly],
    ] as const;
    return halves.flatMap(([heading, items]) =>
      items.map(({ category, categoryResult, thresholdAdjustmentAmount: percent }, index) => ({
        sectionTitle: index === 0 ? `${heading} ${fundName}` : undefined,
        title: lookUp(this.text, `Lbl_${category ?? ''}`, this.text.Lbl_OtherCategory),
        value: this.resultIn(categoryResult),
        note:
          percent === undefined
            ? undefined
            : fillIn(this.text.Txt_Threshold, { percent: this.appUtils.amountFormatter(percent) }),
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

  /** While he asks us about it. */
  keepOrder = (): void => this.road.keep();

  // What it refuses

  getErrorPageHeader = (): string => this.marketHeader ?? this.text.Hdr_Refused;
  notPlacedHeader = (): string => this.marketHeader ?? this.text.Hdr_NotPlaced;

  private get marketHeader(): string | undefined {
    const { refusal } = this.road.state;
    return refusal && headerFor(this.reasons, this.errorType(refusal.customCode));
  }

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

  hasInvestor = () => {
    this.road.resume();
    return this.road.has('relationship');
  };

  factsConsent = () => this.readingConsent(this.text.Txt_KeyfactRead);

  override termsConsent = () => this.readingConsent(this.orderText.Txt_MFBuy_Terms_By_txt);

  documentRows = () =>
    this.road.need('fund').documents.map((document) => ({
      title: document.title,
      imageIcon: 'c-document',
      payload: document,
    }));

  getMFBuyTermsText = () => {
    const { Txt_MFBuy_Terms_By_Link: title, Txt_MFBuy_Terms_By_linkPage: terms } = this.orderText;
    return [{ title, imageIcon: 'c-document', payload: { title: terms.label, url: terms.url } }];
  };

  /** Where he has read the key facts, he can open the terms once more. */
  getUaeBuyTermAndConditions = () => {
    const { orderText: text } = this;
    return listedPapers(
      this.hasKeyFacts ? text.Txt_MFBuy_Uae_PreProcess_TermsAndConditionContent.slice(0, 1) : [],
      text.URL_MFBuy_Uae_PreProcess_TermsAndCondition_PDF,
    );
  };

  openDocument({
    payload: { title: docTitle, url: docUrl },
  }: Tap<{ readonly title: string; readonly url: string }>): void {
    this.papers.open({ docTitle, docUrl });
  }

  // The review

  reviewLines = () => {
    const { orderDate, orderApplicableInNextCycleFlag, dividendInstruction } = this.road.need('reviewed');
    return [
      { title: this.text.Lbl_Fund, value: this.road.need('fund').fundName },
      ...this.holderLines,
      {
        title: this.text.Lbl_OrderDate,
        value: showDay(orderDate),
        note: orderApplicableInNextCycleFlag ? this.text.Txt_NextCycle : undefined,
      },
      { title: this.text.Lbl_Earnings, value: dividendInstruction },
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

  /** Whoever has kept his offer for later, and could have it for this order, can still change his mind. */
  getBuyReviewPromotionBtn = () => {
    const { draft } = this.road;
    if (draft.promoStatusFlag || !canUseOffer(draft)) return [];
    return [
      {
        title: this.orderText.Hdr_MFBuy_Promotion_Desc,
        value: this.orderText.Hdr_MFBuy_Promotion_GetStarted,
        imageIcon: 'c-offer',
        payload: undefined,
      },
    ];
  };

  /** The order costs less with it, and so is priced anew. */
  useOffer() {
    this.road.change({ usesOffer: true });
    return this.preprocess();
  }

  getReviewDocLabel = () => [
    {
      title: this.text.Lbl_ReviewConfirm_Documents,
      value: this.text.Lbl_ReviewConfirm_Documents_All,
      descValue: this.text.Lbl_ReviewConfirm_Buy_Read,
      accordionBody_layoutName: 'lvq-pg-mf-buy-review-doc-expand' as const,
    },
  ];

  getReviewDisclosure = (): string | undefined =>
    this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.enableThreeTabForSG
      ? undefined
      : this.text.Lbl_ReviewConfirm_Disclosure;

  canConfirm = () =>
    this.road.live(({ reviewed }) => reviewed === undefined || isTaken(reviewed, this.road.draft));

  /** Who needs his money before his savings plan ends thinks twice. Without his offer, the order costs more. */
  checkHorizon = () => {
    const { reviewed } = this.road.state;
    if (!reviewed) return 'changed';
    if (reviewed.sttOrSct) return 'toBeChecked';
    return reviewed.investmentTimeHorizonFlag ? 'tooLong' : 'now';
  };

  /** Each half is booked by itself. */
  buy() {
    const reviewed = this.road.need('reviewed');
    return this.send(this.orders.buy(reviewed), {
      once: this.road.state.order,
      ok: () => resultOf(this.ordered.map(({ isRefused }) => !isRefused)),
      failed: (why) => this.refused(why),
    });
  }

  // The result

  isPlaced = () => this.road.live(({ order }) => order.reply !== undefined);

  orderedLines = () =>
    this.ordered.map(({ half, amount, isRefused, reference }) => ({
      title: this.nameOf(half),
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

  /** In some markets it is always there. */
  keepsSummary = (): boolean =>
    this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.disabledReviewAndConfirm === true;
  foldsSummary = (): boolean => !this.keepsSummary();

  /** Where the market lists what is traded. A savings plan trades for the first time on its first day. */
  getTradEntry = async () => {
    if (!this.rule('lastTradedFund') || !this.road.state.order.reply?.oneTimeOrderConfirmationFlag) return [];
    const offered = await this.features.offered(['LUMORA_FUNDWATCHLISTS']);
    return [...offered].map((payload) => ({
      title: this.trackText.Lbl_MFWatchlist_TrackFund,
      note: this.trackText.Txt_MFWatchlist_TrackFundDesc,
      value: this.trackText.Lbl_MFWatchlist_NextStep,
      imageIcon: 'c-bookmark',
      payload,
    }));
  };

  /** He finds it among what was traded for those for whom he has bought it. */
  trackFund({ payload: link }: Tap<string>): Promise<void> {
    const { relationshipId } = this.road.need('relationship');
    return this.features.open(link, { relationshipId });
  }

  /** Who has come from his home of investments sees there what he has now. */
  finish() {
    if (!this.road.state.heldIn || !this.pages.cameFromScreen) return 'success';
    this.pages.leave();
    return undefined;
  }

  // What the analytics hear

  getErrorSitecatalystPage = () => this.refusalTag(this.road.state.refusal);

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
        sectionTitle: this.nameOf(half),
        title: this.text.Lbl_Amount,
        value: (isOnce ? reviewed.takesOnce : reviewed.takesMonthly)
          ? this.money(fund.fundCurrencyCode, amount)
          : this.text.Txt_RefusedHalf,
      },
      ...(fee ? [this.feeLine(fee, fund.fundCurrencyCode)] : []),
      ...taxesOf(reviewed, half).map((tax) => ({
        title: this.text.Lbl_Tax,
        value: this.money(fund.fundCurrencyCode, tax.feeAmount),
      })),
      {
        title: this.orderText.Lbl_PaidFrom,
        value: payer.accountName,
        note: isPoor
          ? this.text.Txt_Short
          : joined(
              '. ',
              payer.displayAccountNumber,
              hasOtherCurrency(payer, fund) && this.text.Txt_OtherCurrency,
            ),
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
  private feeLine(fee: FundFee, currency: string): Line {
    const { feeAmount, discountedFeeAmount } = fee;
    const full = this.money(currency, feeAmount);
    const percentage = rateOf(fee, this.road.need('fund'));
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
    return misfit;
  }

  private refused(refusal: CallFailure) {
    this.road.set({ refusal, hindrance: hindranceOf(refusal.customCode) });
    if (refusal.customCode === 'OFFER_OVER') this.giveUpOffer();
    return orderRefused(refusal, this.reasons, this.text, this.errorType(refusal.customCode));
  }

  private get reasons() {
    return this.errorText.List_MutualFund_ProcessErrCodes_Mapping;
  }

  /** It has ended since he began. */
  private giveUpOffer(): void {
    const fund = this.road.need('fund');
    if (!fund.offer) return;
    this.offers.takeUp(fund.offer.campaignId);
    this.road.change({ fund: { ...fund, offer: undefined } });
  }

  /** The accounts into which the order goes. */
  private get holderLines(): readonly Line[] {
    const { account, planAccount, once, monthly } = this.road.state;
    const lineOf = (title: string, { accountName: value, displayAccountNumber: note }: FundAccount) => ({
      title,
      value,
      note,
    });
    const isSame = once.amount !== undefined && account?.accountId === planAccount?.accountId;
    return [
      ...(once.amount && account ? [lineOf(this.text.Lbl_Account, account)] : []),
      ...(monthly.amount && planAccount && !isSame ? [lineOf(this.text.Lbl_PlanAccount, planAccount)] : []),
    ];
  }

  private nameOf = (half: Half): string => nameOf(half, this.orderText.List_MFBuy_Investment);

  /** Where the market tells buyers without a payer what to do, that depends on whether they could invest with others. */
  private errorType(code: string): string {
    if (!this.rule('emf2NoSettlementAccountWarning') || !lackOfPayers.has(code)) return code;
    const { relationships, heldIn } = this.road.state;
    return relationships.length > 1 && !heldIn ? 'ccymismatch' : 'ccymismatch-no-another';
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
