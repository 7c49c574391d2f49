/*
 * Works out what an order would cost and yield for figures the customer tries, and leaves the
 * order's edit alone until he accepts them. calculateRefresh copies the edit into a trial with a
 * freshly loaded bond, typing changes that trial, and calculate sends it off once both figures are
 * possible. The costs that come back are kept in the trial and feed the result lines, and
 * useCalculated writes the figures back into the edit. This state lives in the road, so
 * calculateRefresh has to come first.
 */
import { inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import { lookUp } from '#base/words';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { type Fact, yieldsOf, wordsOf } from '../bond-detail/public';
import { amountNotes } from '../shared/bond-amount-notes';
import { showBondDay } from '../shared/bond-days';
import {
  amountFault,
  farthestPrice,
  isPossible,
  limitsOf,
  priceFault,
  priceNote,
} from '../shared/bond-limits';
import { BondOrdersApi } from '../shared/bond-orders-api';
import { priceDecimals, showPrice } from '../shared/bond-prices';
import { BondsApi } from '../shared/bonds-api';
import { AdvisedOrderProvider } from './order-provider-base';
import type { Entered } from './road';
import { bondText, amountsText, buyingText, calculatorText, dealingText, resultText } from './texts';

const lineOf = ({ label: title, value }: Fact): Line => ({ title, value });

/** What an order would cost, and yield, for another amount or at another price. */
export class EBondsCalculatorFdm extends AdvisedOrderProvider {
  private readonly orders = inject(BondOrdersApi);
  private readonly bonds = inject(BondsApi);
  private readonly calculatorText = this.texts(calculatorText);
  private readonly resultText = this.texts(resultText);
  private readonly amountsText = this.texts(amountsText);
  private readonly buyingText = this.texts(buyingText);
  private readonly dealingText = this.texts(dealingText);
  private readonly bondText = this.texts(bondText);

  /** At the market's price of now. */
  calculateRefresh() {
    const { edit } = this.road.state;
    // The figures to begin with come from the edit, so without one there is nothing to try, and
    // the page answers 'lost' by going to its start.
    if (!edit) return 'lost' as const;
    // Leaves hasLeft out, so that a field shows no error before he has been in it and left it.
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

  /**
   * Lines without a value are dropped at the end, so a bond with no next call shows neither its
   * date nor its price.
   */
  bondLines = (): readonly Line[] => {
    const { nextCallDate, nextCallPriceAmount, securitySubtype, securityCurrencyCode, ...bond } =
      this.road.need('trial').bond;
    // A zero coupon bond pays no coupons, so its frequency is blanked and its line falls away. If
    // it has no next call either, the list is empty and getAdCalculatorBuy offers no accordion.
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
      // An empty field gets the message for a missing number. Typed input gets the message of its
      // fault, or that same one where the fault has no words of its own, and no message at all
      // when there is no fault.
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
      // The edit is needed beside the trial because its price sets the number of decimals. That
      // number stays the same while he types another price.
      if (!trial || !edit) return undefined;
      const { bond, customerPrice: price } = trial;
      // Just 'tooFar' and 'missing' become an error, and not before he has left the field. For
      // anything else the hint below the field has to do.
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

  /**
   * Live, so that the button follows his typing.
   */
  canCalculate = () => this.road.live(() => this.tried !== undefined);

  calculate() {
    const { tried } = this;
    // The button is off in this state too, but tried is worked out anew at each reading, so it is
    // read once here and that one result is both checked and sent.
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
    // Typing clears the costs, and tried is undefined while a figure isn't possible. Either way
    // there is no result to show, and the list is empty.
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
    // The tried figures come last, so they replace the amount and price of the edit while its
    // other values stay. Were tried undefined, the spread would add nothing and the edit would
    // keep its figures.
    this.road.set({ edit: { ...this.road.need('edit'), ...this.tried } });
  }

  private enter(field: 'quantity' | 'customerPrice', typed: string): void {
    const value = this.appUtils.readTyped(typed);
    // Writing the field without hasLeft hides its error until he leaves it again. The costs go
    // because they belong to the old figures: if 10,000 has been calculated and he types 20,000,
    // isCalculated turns false until he calculates again.
    this.road.set({ trial: { ...this.road.need('trial'), [field]: { typed, value }, costs: undefined } });
  }

  private leaveField(field: 'quantity' | 'customerPrice'): void {
    const { trial } = this.road.state;
    // Marks the field as left and keeps its text and value, from which amountField and priceField
    // then work out the error. Without a trial there is nothing to mark.
    if (trial) this.road.set({ trial: { ...trial, [field]: { ...trial[field], hasLeft: true } } });
  }

  /** What he has typed, if the bank would take it. */
  private get tried() {
    const { trial } = this.road.state;
    // Gives both figures or nothing: an amount of 5,000 with no price yet gives undefined, and so
    // does a pair that isPossible turns down. The button, the request, the result lines and the
    // return to the edit all rest on this one check.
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
    // Undefined for a purchase, where no holding bears on the amount.
    return this.side === 'SELL' ? this.road.known.advised.quantity : undefined;
  }

  /** Where any price will do, he has to enter one at least. */
  private get priceLimit(): string {
    // Without a farthest price there is no limit to name, so the message asks for a number
    // instead.
    return farthestPrice(this.road.need('trial').bond, this.side)
      ? this.notes.tooFar
      : this.calculatorText.Err_eBondsBond_InvalidNumber;
  }

  private get notes() {
    const { buyingText: buying, dealingText: dealing } = this;
    // The wording for being too far off depends on the side: a buyer reads about a lower bound and
    // a seller about an upper one. The other words serve both sides.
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
}
