import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import { accountLabel, fillIn, joined } from '#base/text';
import { lookUp } from '#base/words';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line } from '#lumora/providers/views';
import { BondPapers, type Fact, yieldsOf, wordsOf } from '../bond-detail/public';
import { amountNotes } from '../shared/bond-amount-notes';
import { showBondDay } from '../shared/bond-days';
import { calendarOf } from '../shared/bond-duration';
import {
  amountFault,
  farthestPrice,
  isPossible,
  limitsOf,
  priceFault,
  priceNote,
} from '../shared/bond-limits';
import { BondOrdersApi } from '../shared/bond-orders-api';
import { priceDecimals, showExactPrice, showPrice } from '../shared/bond-prices';
import type { BondCosts } from '../shared/bond-records';
import { BondsApi } from '../shared/bonds-api';
import { changesOf, isEdited, nextCaution } from './advice';
import { AdvisedBonds } from './advised-bonds';
import { ReadBonds } from './read-bonds';
import type { AdvisedTerms } from './records';
import { AdviceRoad, type Edit, type Entered, type WatchingType } from './road';
import * as tags from './tags';
import {
  bondText,
  adviceText,
  amountsText,
  buyingText,
  calculatorText,
  cautionText,
  costsText,
  dealingText,
  editText,
  orderText,
  refusalText,
  resultText,
} from './texts';
import { type Answer, answerTo, cautionIn, documentsMissing, refusalIn, type Told } from './told';

const typeIn = ({ clickedItem }: Selection): WatchingType => (clickedItem === 'DAY' ? 'DAY' : 'GTD');

const lineOf = ({ label: title, value }: Fact): Line => ({ title, value });

/** One of the orders: what the customer can change of it, and of what he is warned. */
export class EBondsOrderFdm extends LumoraProviderBase {
  private readonly advised = inject(AdvisedBonds);
  private readonly orders = inject(BondOrdersApi);
  private readonly bonds = inject(BondsApi);
  private readonly papers = inject(BondPapers);
  private readonly read = inject(ReadBonds);
  private readonly road = inject(AdviceRoad);
  private readonly text = this.texts(orderText);
  private readonly adviceText = this.texts(adviceText);
  private readonly editText = this.texts(editText);
  private readonly calculatorText = this.texts(calculatorText);
  private readonly resultText = this.texts(resultText);
  private readonly cautionTexts = this.texts(cautionText);
  private readonly refusalText = this.texts(refusalText);
  private readonly amountsText = this.texts(amountsText);
  private readonly buyingText = this.texts(buyingText);
  private readonly dealingText = this.texts(dealingText);
  private readonly costsText = this.texts(costsText);
  private readonly bondText = this.texts(bondText);
  private readonly money = this.appUtils.formatCurrencyHelper;

  // The order

  /**
   * What there is to read of its bond may stand elsewhere than at the bank. Whoever sells it takes no new risk, and does
   * without where it can't be had.
   */
  getDrupalDocument() {
    const { order } = this.road;
    if (!order) return 'lost' as const;
    return this.withLoader(this.papers.documentsOf(order.bond)).pipe(
      map((documents) => {
        this.road.set({ documents });
        return 'getDrupalDocumentSuccess' as const;
      }),
      catchError(() =>
        of(
          order.transactionType === 'SELL'
            ? ('getDrupalDocumentSuccess' as const)
            : ('getDrupalDocumentFailed' as const),
        ),
      ),
    );
  }

  missingDocuments = () => documentsMissing(this.refusalText);

  isOpen = () => this.road.live(() => this.road.order !== undefined);

  getBondOrderEditHeader = () =>
    this.bySide({
      BUY: this.text.Hdr_eBondsDS_BuyOrderDetails,
      SELL: this.text.Hdr_eBondsDS_SellOrderDetails,
      OTHER: this.text.Hdr_OtherOrder,
    });

  /** Unless he only sells, he sees at once whether there is still something to read. */
  getOrderEdit001 = () =>
    this.road.live(() => {
      const { order } = this.road;
      if (!order) return undefined;
      const { securityName: title, issuerName: descValue } = order.bond;
      const { Txt_eBondsProductDetails_VIEWED: read, Txt_eBondsProductDetails_REVIEW_REQUIRED: unread } =
        this.bondText;
      return {
        title,
        descValue,
        titleTagTop: order.transactionType === 'SELL' ? undefined : this.hasReadAll ? read : unread,
        titleTagTopVariation: this.hasReadAll ? 'tag-positive' : 'tag-info',
      };
    });

  orderLines = () =>
    this.road.live(() => {
      const { order } = this.road;
      if (!order) return undefined;
      const { account, settlementAccount, settlementAmount, bond, advised } = order;
      const changed = changesOf(order, advised);
      const terms = (['quantity', 'customerPrice', 'goodTillDate'] as const).map((term) => ({
        title: this.text[`Lbl_${term}`],
        value: this.termOf(order, term),
        note: changed.includes(term)
          ? fillIn(this.text.Txt_Advised, { value: this.termOf(advised, term) })
          : undefined,
      }));
      const isInOtherCurrency = settlementAccount.currencyCode !== bond.securityCurrencyCode;
      return [
        ...terms,
        ...this.costLines(order),
        {
          title: this.bySide({
            BUY: this.text.Lbl_PaidFrom,
            SELL: this.text.Lbl_PaidInto,
            OTHER: this.text.Lbl_PaidBy,
          }),
          value:
            isInOtherCurrency && settlementAmount
              ? this.money(settlementAccount.currencyCode, settlementAmount)
              : undefined,
          note: accountLabel(settlementAccount),
        },
        { title: this.text.Lbl_Account, note: accountLabel(account) },
      ];
    });

  isEdited = () => this.road.live(() => this.road.order !== undefined && isEdited(this.road.order));

  resetOrderLevel() {
    return this.change(
      this.advised.editResetDSorder(
        { transactionReferenceId: this.reference },
        this.road.state.summary?.orders,
      ),
    );
  }

  // What he has to know of it

  hasRead = () => this.road.live(() => this.hasReadAll);

  hasToRead = () => this.road.live(() => !this.hasReadAll);

  /** He has looked at the order. What the bank warns him of comes one after the other. */
  review() {
    this.heed();
    return this.caution ? 'warn' : 'success';
  }

  isWarned = () => this.road.live(() => this.caution !== undefined);

  cautionTitle = () => this.cautionWords?.title ?? '';

  cautionText = () => this.cautionWords?.text;

  private get cautionWords(): Told | undefined {
    return this.caution && cautionIn(this.caution, this.cautionTexts);
  }

  asksToAgree = () => this.asksFor('Agree');

  asksToAcknowledge = () => this.asksFor('Ack');

  asksToProceed = () => this.asksFor('Proceed');

  private asksFor(answer: Answer) {
    return this.road.live(() => this.caution !== undefined && answerTo(this.caution) === answer);
  }

  checkWarningFlag() {
    this.heed(this.caution);
    return this.caution ? 'warn' : 'success';
  }

  private heed(caution?: NonNullable<ReturnType<typeof nextCaution>>): void {
    const { orderId } = this.road.known;
    const { heeded } = this.road.state;
    const heard = [...(heeded[orderId] ?? []), ...(caution ? [caution] : [])];
    this.road.set({ heeded: { ...heeded, [orderId]: heard } });
  }

  private get caution() {
    const { order, state } = this.road;
    return order && nextCaution(order, state.heeded);
  }

  private get hasReadAll(): boolean {
    const { order, state } = this.road;
    return order !== undefined && this.read.hasReadAll(order, state.documents);
  }

  // His changes

  /** What the bank takes differs for purchases and sales. */
  canEdit = () => this.road.live(() => this.road.order?.transactionType !== undefined);

  beginEdit() {
    const { order } = this.road;
    if (!order?.transactionType) return 'lost' as const;
    const { quantity, customerPrice, goodTillDate } = order;
    return this.withLoader(this.orders.getDaysToWait(today(), goodTillDate)).pipe(
      map((days) => {
        const isForDay = goodTillDate && goodTillDate <= today();
        const watchingType = goodTillDate ? (isForDay ? 'DAY' : 'GTD') : undefined;
        this.road.set({ edit: { quantity, customerPrice, goodTillDate, watchingType, days } });
        return 'ready' as const;
      }),
    );
  }

  isEditing = () => this.road.has('edit');

  amountView = () =>
    this.road.live(({ edit }) => ({ chosen: edit && this.termOf(this.termsIn(edit), 'quantity') }));

  priceView = () =>
    this.road.live(({ edit }) => ({ chosen: edit && this.termOf(this.termsIn(edit), 'customerPrice') }));

  watchingTypes = () =>
    this.road.live(({ edit }) =>
      (['DAY', 'GTD'] as const).map((type) => ({
        name: this.editText[`Lbl_${type}`],
        value: type,
        checked: type === edit?.watchingType,
      })),
    );

  chooseWatchingType({ payload }: Tap<Selection>): void {
    this.road.set({ edit: { ...this.road.need('edit'), watchingType: typeIn(payload) } });
  }

  waitsLonger = () => this.road.live(({ edit }) => edit?.watchingType === 'GTD');

  goodTillView = () =>
    this.road.live(({ edit }) => ({ chosen: edit && this.termOf(this.termsIn(edit), 'goodTillDate') }));

  getShowCalendar = () => {
    const edit = this.road.need('edit');
    const { goodTillDate: value } = this.termsIn(edit);
    const { rangeMinDate: firstDay, rangeMaxDate: lastDay, disableDates } = calendarOf(edit.days, value);
    return {
      title: this.editText.Txt_eBondsEdit_Good_till,
      value,
      firstDay,
      lastDay,
      closedDays: disableDates,
    };
  };

  chooseGoodTill({ payload: goodTillDate }: Tap<Day>): void {
    const watchingType = goodTillDate > today() ? 'GTD' : 'DAY';
    this.road.set({ edit: { ...this.road.need('edit'), goodTillDate, watchingType } });
  }

  isChanged = () =>
    this.road.live(({ edit }) =>
      Boolean(edit && this.road.order && changesOf(this.termsIn(edit), this.road.order).length > 0),
    );

  getOrderEditApply() {
    const terms = this.termsIn(this.road.need('edit'));
    return this.change(
      this.advised.editDSorder(
        { ...terms, transactionReferenceId: this.reference },
        this.road.state.summary?.orders,
      ),
    );
  }

  private change(request: ReturnType<AdvisedBonds['editDSorder']>) {
    const { orderId } = this.road.known;
    return this.send(request, {
      whereToLook: { text: this.adviceText.Txt_WhereToLook },
      ok: (summary) => {
        this.road.renew(summary, orderId);
        return 'success';
      },
      failed: (why) =>
        this.road.refuse(why, refusalIn(why, this.refusalText, this.cautionTexts, this.editText.Err_Edit)),
    });
  }

  private termsIn({ quantity, customerPrice, goodTillDate, watchingType, days }: Edit): AdvisedTerms {
    const isForDay = goodTillDate && goodTillDate <= today();
    const firstDay = isForDay ? goodTillDate : (days[0] ?? goodTillDate);
    const lastDay =
      goodTillDate && !isForDay ? goodTillDate : ((watchingType && days.at(-1)) ?? goodTillDate);
    return { quantity, customerPrice, goodTillDate: watchingType === 'DAY' ? firstDay : lastDay };
  }

  // The calculator

  /** At the market's price of now. */
  calculateRefresh() {
    const { edit } = this.road.state;
    if (!edit) return 'lost' as const;
    const enter = (value: Decimal, typed: string): Entered => ({ value, typed });
    return this.load(this.bonds.getProductDetails(this.road.known.bond.securityCode), {
      ok: (bond) => {
        const { quantity, customerPrice } = edit;
        this.road.set({
          trial: {
            bond,
            quantity: enter(quantity, this.appUtils.amountFormatter(quantity)),
            customerPrice: enter(
              customerPrice,
              this.appUtils.formatAmount(customerPrice, priceDecimals(customerPrice)),
            ),
          },
        });
        return 'ready';
      },
    });
  }

  isTrying = () => this.road.has('trial');

  /** Nothing to unfold where there is nothing below. */
  getAdCalculatorBuy = () =>
    this.bondLines().length > 0
      ? [
          {
            title: this.calculatorText.Hdr_eBondsCalc_BondDetails,
            expanded: true,
            accordionBody_layoutName: 'lvq-pg-eBondsAdCalculator-500-accordion' as const,
          },
        ]
      : [];

  bondLines = (): readonly Line[] => {
    const { nextCallDate, nextCallPriceAmount, securitySubtype, securityCurrencyCode, ...bond } =
      this.road.need('trial').bond;
    const couponFrequency = securitySubtype === 'ZERO_COUPON' ? undefined : bond.couponFrequency;
    const { NextCallDate, NextCallPrice, CpnFreq, Frequencies } = wordsOf(this.bondText).facts;
    return [
      { title: NextCallDate.Label, value: nextCallDate && showBondDay(nextCallDate) },
      {
        title: NextCallPrice.Label,
        value: nextCallPriceAmount && showPrice(securityCurrencyCode, nextCallPriceAmount, this.appUtils),
      },
      { title: CpnFreq.Label, value: lookUp(Frequencies, couponFrequency, undefined) },
    ].filter(({ value }) => value);
  };

  amountField = () =>
    this.road.live(({ trial }) => {
      if (!trial) return undefined;
      const { bond, quantity } = trial;
      const fault = amountFault(bond, quantity.value, this.whole);
      const { notes } = this;
      const missing = this.calculatorText.Err_eBondsBond_InvalidNumber;
      const wrong = quantity.typed ? fault && (notes.faults[fault] || missing) : missing;
      return fieldView({
        value: quantity.typed,
        currency: bond.securityCurrencyCode,
        hint: joined('. ', notes.least, notes.steps),
        error: quantity.hasLeft ? wrong : undefined,
      });
    });

  priceField = () =>
    this.road.live(({ trial, edit }) => {
      if (!trial || !edit) return undefined;
      const { bond, customerPrice: price } = trial;
      const fault = priceFault(bond, this.side, price.value);
      const { Txt_Prices } = this.amountsText[this.side];
      const limits = limitsOf(bond, this.side, this.appUtils);
      return fieldView({
        value: price.typed,
        currency: bond.securityCurrencyCode,
        decimals: priceDecimals(edit.customerPrice),
        hint: fillIn(Txt_Prices[priceNote(bond, this.side, price.value)], limits),
        error: price.hasLeft && (fault === 'tooFar' || fault === 'missing') ? this.priceLimit : undefined,
      });
    });

  enterAmount = ({ payload }: Tap<string>): void => this.enter('quantity', payload);

  enterPrice = ({ payload }: Tap<string>): void => this.enter('customerPrice', payload);

  leaveAmount = (): void => this.leaveField('quantity');

  leavePrice = (): void => this.leaveField('customerPrice');

  canCalculate = () => this.road.live(() => this.tried !== undefined);

  calculate() {
    const { tried } = this;
    if (!tried) return undefined;
    const wish = { ...tried, orderTransactionType: this.side };
    return this.load(this.orders.viewBondsCalculator(this.road.known.bond, wish), {
      ok: (costs) => {
        this.road.set({ trial: { ...this.road.need('trial'), costs } });
        return 'success';
      },
    });
  }

  isCalculated = () => this.road.live(({ trial }) => trial?.costs !== undefined);

  resultLines = () => {
    const { costs } = this.road.need('trial');
    const { tried } = this;
    if (!costs || !tried) return [];
    return [
      { title: this.text.Lbl_quantity, value: this.inCurrency(tried.quantity) },
      { title: this.text.Lbl_customerPrice, value: this.priceIn(tried.customerPrice) },
      ...this.costLines(costs),
      ...yieldsOf(costs, wordsOf(this.bondText).facts, this.appUtils).map(lineOf),
    ];
  };

  orderDetail100SectionRefer = () =>
    this.road.known.bond.securitySubtype === 'ZERO_COUPON'
      ? this.resultText.Txt_eBondsCalcResult_Disclaimer_Zero
      : this.resultText.Txt_eBondsCalcResult_Disclaimer;

  useCalculated(): void {
    this.road.set({ edit: { ...this.road.need('edit'), ...this.tried } });
  }

  private enter(field: 'quantity' | 'customerPrice', typed: string): void {
    const value = this.appUtils.readTyped(typed);
    this.road.set({ trial: { ...this.road.need('trial'), [field]: { typed, value }, costs: undefined } });
  }

  private leaveField(field: 'quantity' | 'customerPrice'): void {
    const { trial } = this.road.state;
    if (trial) this.road.set({ trial: { ...trial, [field]: { ...trial[field], hasLeft: true } } });
  }

  /** What he has typed, if the bank would take it. */
  private get tried() {
    const { trial } = this.road.state;
    const [quantity, customerPrice] = [trial?.quantity.value, trial?.customerPrice.value];
    return trial &&
      quantity &&
      customerPrice &&
      isPossible(trial.bond, this.side, { quantity, customerPrice }, this.whole)
      ? { quantity, customerPrice }
      : undefined;
  }

  /** What he is advised to sell may be all that he has left. */
  private get whole(): Decimal | undefined {
    return this.side === 'SELL' ? this.road.known.advised.quantity : undefined;
  }

  /** Where any price will do, he has to enter one at least. */
  private get priceLimit(): string {
    return farthestPrice(this.road.need('trial').bond, this.side)
      ? this.notes.tooFar
      : this.calculatorText.Err_eBondsBond_InvalidNumber;
  }

  private get notes() {
    const { buyingText: buying, dealingText: dealing } = this;
    const words = {
      least: buying.Txt_eBondsInpBuySell_MinSubTxt,
      steps: buying.Txt_eBondsBondCalc_MinIncTxt,
      tooLittle: buying.Err_eBondsBondCalc_MinSubAmt,
      tooLarge: dealing.Err_eBondsInpBuySell_Txnlimit,
      tooFar:
        this.side === 'BUY'
          ? this.calculatorText.Err_eBondsCalc_Price_LowerBound
          : dealing.Err_eBondsInpSell_Price_UpperBound,
    };
    return amountNotes(words, this.road.need('trial').bond, this.side, this.appUtils);
  }

  // What the analytics hear

  getOrderDetailsEditBtn = () => tags.editTapped(this.side, this.text.Btn_eBondsDS_EditDetails);

  getEditOrder350OrderWatchingTypeItems = (picked: Selection) =>
    tags.watchingTypeChosen(`${this.editText[`Lbl_${typeIn(picked)}`]}:${this.editText.Txt_eBondsEdit_Done}`);

  private costLines(costs: BondCosts): readonly Line[] {
    const { Principal, Accrued, Fee, Total } = this.costsText;
    return [
      {
        title: this.bySide({
          BUY: Principal.Label,
          SELL: this.text.Lbl_Proceeds,
          OTHER: this.text.Lbl_Proceeds,
        }),
        value: costs.principalAmount,
      },
      { title: Accrued.Label, value: costs.accruedInterestAmount },
      { title: Fee.Label, value: costs.feeAmount },
      {
        title: this.bySide({ BUY: Total.Label, SELL: this.text.Lbl_YouGet, OTHER: this.text.Lbl_Total }),
        value: costs.totalAmount,
      },
    ].map(({ title, value }) => ({ title, value: this.inCurrency(value) }));
  }

  private termOf(terms: AdvisedTerms, term: keyof AdvisedTerms): string {
    if (term === 'goodTillDate') return showBondDay(terms.goodTillDate);
    return term === 'quantity' ? this.inCurrency(terms.quantity) : this.priceIn(terms.customerPrice);
  }

  private priceIn(price: Decimal): string {
    return showExactPrice(this.road.known.bond.securityCurrencyCode, price, this.appUtils);
  }

  private inCurrency(amount?: Decimal): string {
    return this.money(this.road.known.bond.securityCurrencyCode, amount);
  }

  private bySide(words: Readonly<Record<'BUY' | 'SELL' | 'OTHER', string>>): string {
    return words[this.road.known.transactionType ?? 'OTHER'];
  }

  /** Of an order that he changes. */
  private get side() {
    const { transactionType } = this.road.known;
    if (!transactionType) throw new Error('Nobody can change an order that is neither a purchase nor a sale');
    return transactionType;
  }

  private get reference(): string {
    return `${this.road.need('reference')}|${this.road.known.orderId}`;
  }
}
