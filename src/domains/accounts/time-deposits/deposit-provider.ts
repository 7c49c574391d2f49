import { inject } from '@angular/core';
import { type BankAmount, showPercent } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { type Plan, tenorText } from './plan';
import type { DebitAccount, TenorRate } from './records';
import { DepositRoad } from './road';
import { currencyText, messageText, planText, text } from './texts';
import { TimeDeposits } from './time-deposits';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The customer has to agree to the terms of a deposit. */
    enable_ktref_timedeposit_manageDisable: boolean;
  }
}

/** Not for this account, and not in this currency. */
const choiceRefusals = ['A', 'NA'];

/** What all providers of time deposits share. */
export abstract class DepositProvider extends LumoraProviderBase {
  protected readonly deposits = inject(TimeDeposits);
  protected readonly road = inject(DepositRoad);
  protected readonly text = this.texts(text);
  protected readonly planText = this.texts(planText);
  protected readonly currencyText = this.texts(currencyText);
  protected readonly messageText = this.texts(messageText);
  protected readonly money = this.appUtils.formatCurrencyHelper;

  /**
   * What was chosen and typed under other rates goes: the amount only with its currency.
   * @param more what else changes with them. Without rates, nothing does.
   */
  protected loadRates(
    payer: DebitAccount,
    depositCurrency: string,
    more: Partial<Pick<Plan, 'offer' | 'fundType'>> = {},
  ) {
    const relationshipId = this.road.state.relationship?.relationshipId || undefined;
    return this.load(this.deposits.getRates(payer, depositCurrency, relationshipId), {
      ok: (rates) => {
        const isSameMoney = payer.accountCurrencyCode === this.road.state.payer?.accountCurrencyCode;
        this.road.set({
          payer,
          depositCurrency,
          rates,
          newPayer: undefined,
          tenor: undefined,
          ...more,
          whyNoRates: undefined,
          ...(!isSameMoney && { typed: undefined, amount: undefined, hasLeft: false }),
        });
        return 'plan';
      },
      failed: (why) => {
        const refusal = this.refused(why);
        if (this.road.state.rates || !choiceRefusals.includes(why.customCode)) return refusal;
        this.road.set({ rates: { rateDetails: [] }, whyNoRates: refusal.args?.reason });
        return 'plan';
      },
    });
  }

  /** After a no: he may have spent some of his money elsewhere, and the rates may have changed. */
  protected lookAgain(): void {
    const { payer, depositCurrency, relationship, rates: before } = this.road.state;
    if (!payer || !depositCurrency) return;
    this.road.lookAgain(this.deposits.getOverview(), (overview) => this.road.renewed(overview));
    this.road.lookAgain(
      this.deposits.getRates(payer, depositCurrency, relationship?.relationshipId || undefined),
      // He may have asked for others since.
      (rates) => (this.road.state.rates === before ? { rates } : {}),
    );
  }

  /**
   * With the reason, or with whom to ask for it.
   * @param told in place of the app's own words.
   */
  protected refused(why: CallFailure, told?: string) {
    const texts = told ? { [`Err_${why.customCode}`]: told } : this.text;
    return refused(why, texts, this.messageText.Txt_timedeposit_error_content1);
  }

  protected get isEnhanced(): boolean {
    return this.rule('enable_timedeposit_setup_enhancement') === true;
  }

  /** The generation of these pages in which an offer may go with a deposit. */
  isNewer = () => this.rule('enable_ktref_timedeposit_offer') === true;
  isOlder = () => !this.isNewer();

  /** The customer agrees to the terms, and finds them. */
  showsTerms = () => this.rule('enable_ktref_timedeposit_manageDisable') === true;

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: this.text.Url_Terms });
  }

  tick = ({ payload: ticked }: Tap<DebitAccount>): void => this.road.set({ ticked });
  hasTicked = () => this.road.has('ticked');

  chooseTenor = ({ payload: { clickedItem: tenor } }: Tap<Selection>): void => this.road.set({ tenor });

  protected percent(rate: BankAmount): string {
    return showPercent(rate, this.appUtils.format);
  }

  protected tenor(code: string): string {
    return tenorText(code, this.planText);
  }

  protected tenorChoice({ tenor, interestRate }: TenorRate, chosen: string | undefined, showsRate = true) {
    const name = this.tenor(tenor);
    return {
      name: showsRate ? `${name} · ${this.percent(interestRate)}` : name,
      value: tenor,
      checked: tenor === chosen,
    };
  }
}
