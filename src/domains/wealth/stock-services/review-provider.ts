/*
 * Carries an order for shares from the bank's check to its result, and supplies the review pages
 * with their rows, texts, conditions and analytics tags. It keeps no state of its own: what is
 * known of the trade lives in StockTradeRoad, and the methods read it anew on each call. The order
 * of calls matters. preprocess stores the review, submitNewOrder needs that review and spends the
 * placing, and the result rows read the placing's reply. A refusal from either call goes through
 * the same private method, which stores it for the rows and buttons of the error sheet.
 */
import { inject } from '@angular/core';
import { of } from 'rxjs';
import { showAmount } from '#base/money';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { type LinkParameters, LumoraPages } from '#core/app/lumora-pages';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, type Line } from '#lumora/providers/views';
import { careText } from '../shared/care-text';
import { StockDays } from '../shared/stock-days';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { kindOf } from '../shared/stock-records';
import { vcValidationCheck } from '../shared/vc-validation';
import {
  accountsText,
  costFacts,
  currenciesOf,
  factsText,
  hasFailed,
  marketPriceOf,
  orderFacts,
  orderText,
  recapNames,
  remedyFor,
  type StockRemedy,
  reviewText,
  StockHolders,
  StockOrderForms,
  stopText,
  totalFact,
  unidentifiedMarket,
  waitsForPrice,
  wayOn,
  wishOf,
} from '../stock-trade/public';
import { StockTradeRoad } from './road';
import * as tags from './tags';
import { tradeText } from './texts';

/** Below a refusal. One that leads nowhere closes it. */
interface Way {
  /**
   * Text of the row or button. A row without one gets an empty title.
   */
  readonly label?: string;
  /**
   * Rows fall back to 'c-checklist'; buttons get no fallback.
   */
  readonly icon?: string;
  /**
   * The look of a button, 'secondary' if absent. Rows ignore it.
   */
  readonly type?: string;
  /**
   * Handed on as the payload of the tap, and also compared with the review questions' page to
   * choose the analytics tag.
   */
  readonly targetPage?: string;
  /** It shows as a row, above the others. */
  readonly isLinkBtn?: boolean;
}

/** What the market's content has for a refusal. The last button has words of its own. */
interface Ways {
  /**
   * A plain string stands for a button with that label and no target, so tapping it closes the
   * sheet.
   */
  readonly btns?: readonly (Way | string)[];
  /** They share a line. */
  readonly xDirection?: boolean;
  /**
   * Counts only together with updateLink. If either is missing, no such button is added.
   */
  readonly updateTxt?: string;
  readonly updateLink?: string;
}

/**
 * Tells a tap or a sheet that concerns the renewal of the review from the others, for the tags
 * alone.
 */
const reviewPage = 'lvq-pg-car-questions';

/**
 * Typed over all remedies, so a new one does not compile until it has an icon.
 */
const remedyIcons: Readonly<Record<StockRemedy, string>> = {
  agreement: 'c-document',
  identification: 'c-people',
  knowledge: 'c-question',
  funds: 'c-transfer',
};

/** What the bank makes of an order for shares, what the customer has to know of it, and what comes of it. */
export class StockTradeConfirmFdm extends LumoraProviderBase {
  private readonly dates = inject(StockDays);
  private readonly features = inject(FeatureLinks);
  private readonly holders = inject(StockHolders);
  private readonly pages = inject(LumoraPages);
  private readonly stocks = inject(StockOrdersApi);
  private readonly forms = inject(StockOrderForms);
  /**
   * The state shared with the other steps of the trade. Reads inside road.live feed the pages;
   * plain reads of road.state serve single actions.
   */
  private readonly road = inject(StockTradeRoad);
  private readonly text = this.texts(tradeText);
  private readonly accounts = this.texts(accountsText);
  private readonly facts = this.texts(factsText);
  private readonly order = this.texts(orderText);
  private readonly review = this.texts(reviewText);
  private readonly stop = this.texts(stopText);
  private readonly careWords = this.texts(careText);

  // What the bank makes of it

  /** Who buys a fund reads its key facts first. */
  reviewOrder() {
    // Sales skip the key facts, as do purchases of stock whose quote has no address for them. A
    // purchase with such an address and hasReadFacts false gives 'keyfacts'; once the box is
    // ticked the same call goes on to the bank.
    const { side, hasReadFacts } = this.road.state;
    const isDue = side === 'BUY' && !hasReadFacts && this.keyFactsUrl !== undefined;
    return isDue ? of('keyfacts' as const) : this.preprocess();
  }

  /**
   * Asks the bank about the order as it stands now and stores the answer as the review. The
   * account and wish are captured before the call, so that the answer can be compared with what
   * the customer wants when it arrives.
   */
  preprocess() {
    const draft = this.road.state;
    const { accountId } = this.road.need('account');
    const { quote } = this.road.need('form');
    const wish = wishOf(quote, draft);
    // No complete wish can be made of the draft, so the bank is not asked and no outcome is given.
    if (!wish) return of(undefined);
    const asked = this.stocks.brokerageEquityOrderPreprocess(accountId, wish, currenciesOf(quote, draft));
    return this.load(asked, {
      ok: (reviewed) => {
        // He may have typed on, or chosen another account, while the bank was asked.
        const { form, account } = this.road.state;
        // An answer for another account or an outdated wish must not become the review, because
        // submitNewOrder sends whatever review is stored. If 100 shares were asked about and the
        // draft now says 200, the wishes differ and the answer is dropped without an outcome.
        const isMeant = account?.accountId === accountId && form !== undefined;
        if (!isMeant || !isSame(wishOf(form.quote, this.road.state), wish)) return undefined;
        // The review has to be stored before the next line, since careNotice reads its status from
        // the road.
        this.road.set({ reviewed });
        return this.careNotice ? 'care' : 'review';
      },
      failed: (why) => this.refused(why),
    });
  }

  hasStock = () => this.road.has('form', 'account');
  /**
   * Once the placing is spent the review no longer counts, so going back cannot lead to confirming
   * the same order again.
   */
  isReviewed = () => this.road.live(({ reviewed, placing }) => reviewed !== undefined && !placing.isSpent);

  // What it refuses

  private refused(refusal: CallFailure) {
    // Stored first, because the sheet's rows, buttons and renewal tag are all worked out from it.
    this.road.set({ refusal });
    // Asks for the order form of the same stock again and passes the answer to the road, while the
    // refusal is already on its way to the sheet.
    this.road.lookAgain(this.forms.form(this.road.need('form').quote), (form) => this.road.renewed(form));
    // The reason is chosen from the most specific to the most general: the remedy's own text, then
    // one found for this failure, then the general order error.
    const remedy = remedyFor(refusal.customCode, this.commonService);
    const reason = remedy
      ? this.stop.Remedies[remedy].Text
      : (reasonIn(refusal, this.stop) ?? this.stop.Err_Order);
    return { key: 'refused', args: { reason } } as const;
  }

  /** Where the customer can put it right, if he can. */
  remedy = () =>
    this.road.live(({ refusal }) => {
      // A remedy without a title for its way on gives no row; the refusal's reason can still speak
      // of it.
      const remedy = refusal && remedyFor(refusal.customCode, this.commonService);
      const title = remedy && wayOn(remedy, this.stop);
      return remedy && title ? [{ title, imageIcon: remedyIcons[remedy], payload: remedy }] : [];
    });

  /**
   * Agreement and knowledge are pages of this flow, so their names are returned as outcomes for
   * the page's map. Funds and identification lead out through a feature link and return undefined,
   * which opens nothing more.
   */
  async putRight({ payload: remedy }: Tap<StockRemedy>) {
    if (remedy === 'agreement' || remedy === 'knowledge') return remedy;
    // Only the identification link uses the market, which is read from the code of the stored
    // refusal.
    const market = unidentifiedMarket(this.road.need('refusal').customCode);
    if (remedy === 'funds') await this.leadOn('LUMORA_TRANSFER');
    else await this.leadOn('LUMORA_INVESTORCONSENT', { market, fromModule: 'tradenow' });
    return undefined;
  }

  /**
   * The road is told to keep the trade before the feature opens. The transfer, the identification
   * and the care assessment all leave through here.
   */
  private leadOn(link: string, params?: LinkParameters): Promise<void> {
    this.road.keep();
    return this.features.open(link, params);
  }

  /** Where the market's content leads him for a refusal of this kind, or for any other. */
  private getErrorCodePayload(refusal: CallFailure | undefined) {
    // The entry for the refusal's own code wins, then 'generic', then nothing at all. Entries are
    // not merged: one that has only btns takes no updateLink from 'generic'.
    const mapping: Readonly<Record<string, Ways | undefined>> =
      this.text.List_TradeNow_PreprocessErrCodes_Mapping;
    const {
      btns = [],
      xDirection = false,
      updateTxt: label,
      updateLink,
    } = mapping[refusal?.customCode ?? ''] ?? mapping['generic'] ?? {};
    // map makes a new array, so the push below does not alter the market's content.
    const ways = btns.map((one): Way => (typeof one === 'string' ? { label: one } : one));
    if (label && updateLink) ways.push({ label, type: 'primary', targetPage: updateLink });
    return { ways, xDirection };
  }

  /**
   * Takes the link rows out of the same list from which getCommonBtns takes the rest, so a way
   * shows once, as a row or as a button.
   */
  furtherWays = () =>
    this.road.live(({ refusal }) =>
      this.getErrorCodePayload(refusal)
        .ways.filter(({ isLinkBtn }) => isLinkBtn)
        .map(({ label: title = '', icon: imageIcon = 'c-checklist', targetPage: payload }) => ({
          title,
          imageIcon,
          payload,
        })),
    );

  buttonsInLine = () => this.getCommonBtns(true);
  buttonsInColumn = () => this.getCommonBtns(false);

  /**
   * Gives the buttons to the list whose direction fits and an empty one to the other. With
   * xDirection absent it counts as false: buttonsInLine gives [] and buttonsInColumn gives all the
   * buttons.
   */
  private getCommonBtns(isInLine: boolean) {
    return this.road.live(({ refusal }) => {
      const { ways, xDirection } = this.getErrorCodePayload(refusal);
      if (xDirection !== isInLine) return [];
      return ways
        .filter(({ isLinkBtn }) => !isLinkBtn)
        .map(({ label: text, icon, type = 'secondary', targetPage: payload }) => ({
          text,
          icon,
          variation: type,
          payload,
        }));
    });
  }

  /** The market's content leads whoever has to renew his review to its questions. */
  renewalTag = () => {
    // One way to the review questions among rows or buttons is enough for the tag; otherwise there
    // is none.
    const { ways } = this.getErrorCodePayload(this.road.state.refusal);
    return ways.some(({ targetPage }) => targetPage === reviewPage) ? tags.renewal.shown : undefined;
  };
  targetTag = (page: string | undefined) => (page === reviewPage ? tags.renewal.tapped : undefined);
  /**
   * A button's payload is itself a tap, so the page has to be unwrapped once more than for a row.
   * pressButton does the same for the action.
   */
  buttonTag = ({ payload }: Tap<string | undefined>) => this.targetTag(payload);

  /**
   * Without a page it returns 'closed', which the sheet's map turns into closing. With one, the
   * road keeps the trade before the customer is led away.
   */
  openTarget({ payload: page }: Tap<string | undefined>) {
    if (!page) return 'closed';
    this.road.keep();
    this.pages.leadTo(page);
    return undefined;
  }

  pressButton = ({ payload }: Tap<Tap<string | undefined>>) => this.openTarget(payload);

  // What he has to read

  private get keyFactsUrl() {
    // Undefined while no form is loaded, which reviewOrder takes as nothing to read.
    return this.road.state.form?.quote.keyFactsUrl;
  }

  keyFactsRow = () => [{ title: this.text.Lbl_Keyfact, imageIcon: 'c-document', payload: undefined }];

  openKeyFacts(): void {
    this.openPdf({ docTitle: this.text.Lbl_Keyfact, docUrl: this.keyFactsUrl ?? '' });
  }

  getTradeStatementDislaimer = () =>
    this.road.live(({ hasReadFacts }) => consentView(this.text.Txt_TradeNow_Keyfact_TnC, hasReadFacts));

  /**
   * Takes the box as it is now, so unticking it disables Continue again.
   */
  readFacts({ payload: { checked: hasReadFacts } }: BoxTap): void {
    this.road.set({ hasReadFacts });
  }

  hasReadFacts = () => this.road.live(({ hasReadFacts }) => hasReadFacts);

  needsCare = () => this.road.live(() => this.careNotice !== undefined);
  careHeader = () => (this.careNotice ? this.careWords[this.careNotice.scHeader] : '');
  careText = () => this.careNotice && this.careWords[this.careNotice.scText];

  careRow = () =>
    this.careNotice
      ? [{ title: this.careWords[this.careNotice.scaLinkOut], imageIcon: 'c-people', payload: undefined }]
      : [];

  openAssessment = (): Promise<void> => this.leadOn('LUMORA_SPECIALCARE');

  /**
   * Worked out anew from the side and the review's status, so it follows the stored review. The
   * care page's entry, header, text and row all depend on it, and preprocess uses it to choose
   * between 'care' and 'review'.
   */
  private get careNotice() {
    const { side, reviewed } = this.road.state;
    return vcValidationCheck('ebrokerage', side, reviewed?.vcStatus);
  }

  // The review

  reviewLines = (): readonly Line[] => {
    const { side } = this.road.state;
    const { quote } = this.road.need('form');
    // The settlement account is kept apart from the account that holds the shares, and each gets a
    // line of its own.
    const payer = this.road.need('settlementAccount');
    return [
      { title: this.order.Sides[side], value: quote.stockName, note: quote.stockCode },
      ...this.orderLines(),
      { title: this.text.Txt_TradeReview_Market, value: this.market },
      this.holder,
      {
        title: this.accounts.Lbl_SettlementAccount[side],
        value: payer.accountName,
        note: payer.displayAccountNumber,
      },
    ];
  };

  private get holder(): Line {
    const { accountName, displayAccountNumber } = this.road.need('account');
    return { title: this.accounts.Lbl_Account, value: accountName, note: displayAccountNumber };
  }

  /**
   * The general good-till line is found by its title. That works because orderFacts takes its
   * titles from the same facts texts; the line is then replaced by one with this page's label and
   * date.
   */
  private orderLines = (): readonly Line[] =>
    // Until when it waits, these pages say in words of their own.
    [
      ...orderFacts(this.road.state, this.facts, recapNames(this.review), this.appUtils).filter(
        ({ title }) => title !== this.facts.Lbl_GoodTill,
      ),
      {
        title: this.text.Lbl_TradeNow_ReviewOrder_GoodTill,
        value: this.dates.show(this.road.state.orderValidityDate),
      },
    ];

  /** What it costs in all opens, and shows of what that is made up. */
  total = () => [{ ...this.totalLine, accordionBody_layoutName: 'lvq-pg-tradenow-fees' as const }];

  feeLines = (): readonly Line[] => costFacts(this.road.state, this.facts, this.appUtils);

  /**
   * Compared with true, so a missing review or flag shows no warning. The two reminders below work
   * the same way while they have not arrived.
   */
  erodesMargin = () => this.road.live(({ reviewed }) => reviewed?.insufficientCollateralFlag === true);
  isCovered = () => this.road.live(({ reminders }) => reminders?.isCovered === true);
  hasToAsk = () => this.road.live(({ reminders }) => reminders?.hasToAsk === true);

  openCharges(): void {
    this.openPdf({
      docTitle: this.text.Txt_TradeNow_ReviewOrder_ChargesPDF,
      docUrl: this.text.Url_Charges,
    });
  }

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Link_TradeNow_ReviewOrder_TnCPDF, docUrl: this.text.Url_Terms });
  }

  /**
   * Set by region. Where the setting is missing, the box is not shown and canConfirm does not wait
   * for it.
   */
  hasToAcknowledge = () => this.lumoraRules.specificRegionalConfig?.customerAcknowledgementEnabled === true;

  getTradePreconfirmFooterDisclaimer = () =>
    this.road.live(({ hasAcknowledged }) =>
      consentView(this.text.Txt_TradeNow_ReviewOrder_Consent, hasAcknowledged),
    );

  acknowledge({ payload: { checked: hasAcknowledged } }: BoxTap): void {
    this.road.set({ hasAcknowledged });
  }

  /**
   * With hasAcknowledged false, a region that requires the box gives false || false, so the button
   * is disabled; one that does not gives false || true.
   */
  canConfirm = () => this.road.live(({ hasAcknowledged }) => hasAcknowledged || !this.hasToAcknowledge());
  isPurchase = () => this.road.live(({ side }) => side === 'BUY');
  isSale = () => this.road.live(({ side }) => side === 'SELL');

  /**
   * Sends the stored review, not the draft, so the bank gets what it has checked itself. The
   * review must be there.
   */
  submitNewOrder() {
    const plan = this.stocks.brokerageEquityOrderConfirmation(this.road.need('reviewed'), {
      text: this.review.Txt_WhereToLook,
    });
    // The placing from the road goes along as once. The same object tells isReviewed that it is
    // spent and isPlaced that it is done, which moves the customer from the review to the result.
    return this.send(plan, {
      once: this.road.state.placing,
      ok: (placed) => {
        // Done for a failed order too, before the outcome is chosen: the bank can answer the call
        // properly and still report the order as failed.
        this.holders.goOnWith(this.road.need('account'));
        return hasFailed(placed) ? 'failed' : 'placed';
      },
      failed: (why) => this.refused(why),
      // When it is not known whether the order arrived, he is led to the orders of this account
      // rather than to a result.
      unknown: () => ({ key: 'unknown', args: this.ordersBeside }) as const,
    });
  }

  // The result

  isPlaced = () => this.road.live(({ placing }) => placing.isDone);

  /**
   * A missing reply counts as not filled.
   */
  private get isFilled(): boolean {
    return this.road.state.placing.reply?.securitiesBrokerageOrderStatus === 'FILLED';
  }

  /** He has been to his orders, and can have changed or cancelled there what waited. */
  private get mayHaveChanged(): boolean {
    // A filled order is left out because its result is final, even if he has looked at his orders
    // since.
    return this.road.state.isFollowed === true && !this.isFilled;
  }

  /**
   * States are tried in order: possibly changed, filled, waiting for a price, taken. A filled
   * purchase gives Txt_Filled.BUY with quantity, stock and date filled in, while the same order
   * unfilled and since followed gives Txt_Followed, which promises nothing about its present
   * state.
   */
  placedText = () => {
    const { side, orderType, quantity, placing, orderValidityDate } = this.road.state;
    if (this.mayHaveChanged) return this.text.Txt_Followed;
    const unfilled = waitsForPrice(orderType, placing.reply) ? this.text.Txt_Waits : this.text.Txt_Taken;
    return fillIn(this.isFilled ? this.text.Txt_Filled[side] : unfilled, {
      quantity: showAmount(quantity, this.appUtils.format),
      stock: this.road.need('form').quote.stockName,
      date: this.dates.show(orderValidityDate),
    });
  };

  /**
   * Lines without a value are dropped, such as a reference the bank did not send. The total is
   * left out when the order may have changed, since it comes from the order as it was placed.
   */
  placedLines = (): readonly Line[] =>
    [
      ...this.placedStock,
      ...(this.mayHaveChanged ? [] : [this.totalLine]),
      this.holder,
      { title: this.text.Lbl_Reference, value: this.road.state.placing.reply?.orderReferenceNumber },
    ].filter(({ value }) => value);

  /**
   * Shown where the region displays exchange codes, otherwise no line. Code 123 on exchange ABC
   * gives the note "123 · ABC".
   */
  private get placedStock(): readonly Line[] {
    if (!this.lumoraRules.specificRegionalConfig?.isStockExchangeCodeToBeDisplayed) return [];
    const { stockName, stockCode, stockExchangeCode } = this.road.need('form').quote;
    return [{ title: this.side, value: stockName, note: `${stockCode} · ${stockExchangeCode}` }];
  }

  /**
   * The row is the same in both flows; the flag only selects the layout that opens below it.
   */
  getConfirmPage = () => [
    {
      title: this.text.Lbl_TradeConfirm_ShowSummary,
      accordionBody_layoutName: this.getValue('isWESLEBRKFlow')
        ? ('lvq-pg-stockservice-tradenow-confirm-001' as const)
        : ('lvq-pg-TN-confirm-001' as const),
    },
  ];

  summaryLines = (): readonly Line[] => [...this.reviewLines(), ...this.feeLines()];

  /** The way back from there leads to the result again, and so to where he has begun. */
  trackOrder(): void {
    // Noted before he leaves, so that the result he comes back to no longer claims what he may
    // have changed.
    this.road.set({ isFollowed: true });
    this.pages.leadTo('LVQ_STOCKSERVICES_TRADESTATUS', this.ordersBeside);
  }

  /** Among the current or the past ones of its account. */
  private get ordersBeside() {
    // The account is read without insisting on it, because this also serves an order whose outcome
    // is unknown. The reply decides which kind of orders is shown.
    const { account, placing } = this.road.state;
    return { accountId: account?.accountId, kind: kindOf(placing.reply) };
  }

  /** Whose the prices are, with the way to each provider. */
  getTradeNowConfirmDisclaimer = () =>
    [
      this.text.Txt_TradeNow_ZorvThirdParty_Disclaimer_Title,
      this.text.Txt_TradeNow_ZorvThirdParty_Disclaimer_Desc,
      this.text.Txt_TradeNow_ZorvThirdParty_Content_Link,
      this.text.Txt_TradeNow_AASTOCKS_Disclaimer,
      this.text.Txt_TradeNow_AASTOCKS_Content_Link,
    ].join('');

  /**
   * Resets the trade through the road; the pages go to start only afterwards.
   */
  makeAnotherTrade = (): void => this.road.begin();

  // What the analytics hear

  confirmTag = () =>
    tags.orderConfirmed(
      this.road.state.side === 'BUY'
        ? this.text.Btn_TradeNow_ReviewOrder_ConfirmBuyOrder
        : this.text.Btn_TradeNow_ReviewOrder_ConfirmSellOrder,
    );
  /**
   * Tags are functions, so side and labels are read when the tag is needed and not when the class
   * is made.
   */
  feesTag = () => tags.feesOpened(this.side, this.facts.Lbl_Total[this.road.state.side]);
  preClearanceTag = () => tags.preClearanceOpened(this.side);
  factsTag = () => tags.factsRead(this.side, this.text.Btn_TradeNow_Keyfact_Continue);
  chargesTag = () => tags.paperOpened(this.side, this.text.Txt_TradeNow_ReviewOrder_ChargesPDF);
  termsTag = () => tags.paperOpened(this.side, this.text.Link_TradeNow_ReviewOrder_TnCPDF);
  summaryTag = () => this.placedTag(this.text.Lbl_TradeConfirm_ShowSummary);
  doneTag = () => this.placedTag(this.text.Btn_TradeConfirm_Done);
  anotherTag = () => this.placedTag(this.text.Btn_Trade_Another);

  /**
   * Common to the taps on the result page, so they carry the same side and stock label and differ
   * in the label tapped.
   */
  private placedTag(label: string) {
    return tags.placedTapped(
      this.road.state.side,
      label,
      tags.orderLabel(this.road.need('form').quote, this.text),
    );
  }

  private get side(): string {
    return this.order.Sides[this.road.state.side];
  }

  private get market(): string {
    return this.text.List_TradeNow_Market_Mapping[this.road.need('form').quote.stockMarket];
  }

  /**
   * Where no total can be stated, the line keeps its title for the side and shows the market price
   * wording instead, so the review's accordion still has a head.
   */
  private get totalLine(): Line {
    const order = this.road.state;
    return (
      totalFact(order, this.facts, this.appUtils) ?? {
        title: this.facts.Lbl_Total[order.side],
        value: marketPriceOf(order, this.facts),
      }
    );
  }
}
