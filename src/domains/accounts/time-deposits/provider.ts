/*
 * Leads a customer into time deposits and keeps the plan of a new one up to date until it has been
 * simulated. All the methods share the state in `this.road`: taps and answers of the bank are
 * written to it, and the functions that feed the pages read it through `live`. The amounts,
 * limits, rates and faults are worked out in `plan.ts` from that state and are not stored. Methods
 * that lead somewhere return a string key, or a key with arguments, or an observable of these, and
 * the pages decide what opens for it. The overview comes first, then payer, currency and rates,
 * then a complete wish, and only then the simulation.
 */
import { inject } from '@angular/core';
import { forkJoin, map, type Observable } from 'rxjs';
import { isSame } from '#base/same';
import { accountLabel, fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { FeatureLinks } from '#business/feature-links';
import type { CallFailure } from '#core/calls/failure';
import { StorageService } from '#core/device/storage-service';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { DepositProvider } from './deposit-provider';
import {
  barrierFor,
  depositAmountOf,
  faultIn,
  knowsRate,
  leastOf,
  leastToPay,
  mostOf,
  mostToPay,
  ratesOf,
  tenorFor,
  wishOf,
  fundTypes,
} from './plan';
import type { DebitAccount, DepositRelationship } from './records';
import type { DepositRoad } from './road';
import * as tags from './tags';
import { accountText, debitText } from './texts';

/**
 * This merges a rule name into an existing interface, so that `this.rule` can check it. It is for
 * types only and gives the rule no value.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Who may need special care hears of it before he puts money away. */
    enable_Evaluate_CustomerEligibility: boolean;
  }
}

/** Nobody who can't book a deposit is led through the introduction. */
const isBarred = (next: ReturnType<DepositRoad['book']>) => next.endsWith('_ERROR');

/** He has seen the introduction. */
const TIMEDEPOSIT_INTRO = 'TIMEDEPOSIT_INTRO';

/** The way into time deposits, and the plan of a new one. */
export class TimeDepositFdm extends DepositProvider {
  private readonly debitText = this.texts(debitText);
  private readonly accountText = this.texts(accountText);
  private readonly storage = inject(StorageService);
  private readonly features = inject(FeatureLinks);

  // The way in

  hasIntro = () => this.rule('enable_timedeposit_intro_enhancement') === true;

  /**
   * The booking step is worked out even for someone who will first read the introduction: a barred
   * customer has to be told at once. `leaveIntro` then asks for that step again.
   */
  umbrellaCurrentPendingApiCall() {
    return this.load(this.deposits.getOverview(), {
      ok: (overview) => {
        this.road.set({ overview });
        // `book` takes no arguments, so the overview must be stored before it is called.
        const next = this.road.book();
        return isBarred(next) || this.hasSeenIntro ? next : 'LUMORA_KTREFRESH_TIME_DEPOSIT_INTRO';
      },
    });
  }

  /** For whoever wants to see his deposits. Who has none yet reads the introduction first, unless he knows it. */
  dashboardApiCallToManageTD() {
    return this.load(this.deposits.getOverview(), {
      ok: (overview) => {
        this.road.begin({ overview });
        // Where the bank doesn't list them, he can still open one.
        if (overview.depositDetails?.length !== 0) return 'LUMORA_KTREFRESH_TIME_DEPOSIT_MANAGE';
        // Only an empty list of deposits gets here. Of the booking step just a barrier counts; any
        // other result is dropped, because the customer came to see his deposits and not to open
        // one.
        const next = this.road.book();
        if (isBarred(next)) return next;
        return this.hasSeenIntro
          ? 'LUMORA_KTREFRESH_TIME_DEPOSIT_MANAGE'
          : 'LUMORA_KTREFRESH_TIME_DEPOSIT_INTRO';
      },
    });
  }

  /**
   * The flag is written first, so from now on `hasSeenIntro` holds and both ways in skip the
   * introduction.
   */
  leaveIntro() {
    this.storage.setItemLocalStorage(TIMEDEPOSIT_INTRO, true);
    return this.road.book();
  }

  bookFromListpage = () => this.road.book();

  // For whom

  hasOverview = () => this.road.has('overview');

  /**
   * The chosen one is found by identity, so the state has to hold the very object from the
   * overview. A copy with equal fields would leave every option unmarked.
   */
  relationshipOptions = () =>
    this.road.live(({ overview, relationship }) =>
      overview?.relationshipDetails?.map((one) => ({
        title: one.relationshipTitle,
        note: this.road.payersFor('', one).map(accountLabel).join(', '),
        isChosen: one === relationship,
        payload: one,
      })),
    );

  selectRelationship = ({ payload }: Tap<DepositRelationship>): void => this.road.choose(payload);

  hasRelationship = () => this.road.has('relationship');

  confirmRelationship() {
    // A relationship can be selected even if it can't pay; this is where that is caught. `plan`
    // only opens the form, whose own entry loads the rates.
    const barrier = barrierFor(this.road.need('relationship').accountDetails);
    if (!barrier) return 'plan' as const;
    const { Txt_timedeposit_NoActiveAccDesc, Txt_timedeposit_NoCallDepositAccDesc } = this.planText;
    const reason =
      barrier === 'NO_ACTIVE_ACCOUNT_ERROR'
        ? Txt_timedeposit_NoActiveAccDesc
        : Txt_timedeposit_NoCallDepositAccDesc;
    return { key: 'barred', args: { reason } } as const;
  }

  // The plan

  openPlan() {
    const { payer, depositCurrency, rates, order } = this.road.state;
    // After a spent order, or with no payer or currency, there is no plan to go on with.
    if (!payer || !depositCurrency || order.isSpent) return 'lost' as const;
    // Rates that are already there are kept, so coming back to the form neither asks the bank
    // again nor loses what was typed.
    return rates ? ('plan' as const) : this.loadRates(payer, depositCurrency);
  }

  hasPlan = () => this.road.live(({ rates, order }) => rates !== undefined && !order.isSpent);

  whyNoRates = () => this.road.live(({ whyNoRates }) => whyNoRates);

  depositCurrency = () => this.road.live(({ depositCurrency: chosen }) => ({ chosen }));

  /** An offer holds for its own currency. Only the newest plan insists on it. */
  currencyFromDeposit = () => (this.isEnhanced && this.road.state.offer ? 'offerApplied' : 'choose');

  currencyOptions = () => {
    const { overview, depositCurrency } = this.road.state;
    return overview?.currencyCodes.map((code) => ({
      title: code,
      note: this.kindOf(code),
      isChosen: code === depositCurrency,
      payload: code,
    }));
  };

  chooseCurrency({ payload: currency }: Tap<string>) {
    if (currency === this.road.state.depositCurrency) return 'plan' as const;
    const payer = this.road.need('payer');
    // With the debit sheet, an account that suits the new currency takes over the payment if there
    // is one. Otherwise the present payer stays and only the rates are loaded anew.
    return this.loadRates((this.hasDebitSheet && this.road.payerFor(currency)) || payer, currency);
  }

  /** Whoever has money in several currencies can begin with the one that he pays in. */
  hasDebitCurrencies = () => this.road.live(() => this.debitCurrencies.length > 1);

  debitCurrency = () => this.road.live(({ payer }) => ({ chosen: payer?.accountCurrencyCode }));

  debitCurrencyOptions = () =>
    this.debitCurrencies.map((code) => ({
      title: code,
      note: this.kindOf(code),
      isChosen: code === this.road.state.payer?.accountCurrencyCode,
      payload: code,
    }));

  /** The first of his accounts in it pays. */
  debitCountryCurrencyChanged({ payload: currency }: Tap<string>) {
    const { payer, depositCurrency } = this.road.state;
    const first = this.road
      .payersFor(depositCurrency)
      .find(({ accountCurrencyCode }) => accountCurrencyCode === currency);
    // No account in that currency, or the one that pays already: nothing changes, and `plan` just
    // closes the picker.
    return !first || payer?.accountCurrencyCode === currency ? ('plan' as const) : this.payFrom(first);
  }

  payerView = () => this.road.live(({ payer }) => ({ chosen: payer && accountLabel(payer) }));

  getETDDebitFromHeader = () =>
    this.hasDebitSheet
      ? this.debitText.Hdr_timedeposit_selectdebitaccount
      : this.accountText.Hdr_timedeposit_transfer_from;

  /** A sheet opens on what counts so far. */
  beginPaying = (): void => this.road.set({ ticked: this.road.state.payer });

  /**
   * The mark follows `ticked`, not the payer, so a tap shows at once although nothing is decided
   * yet. Accounts are compared by their id here.
   */
  payerOptions = () =>
    this.road.live(({ ticked, depositCurrency }) =>
      this.road.payersFor(depositCurrency).map((account) => ({
        title: account.accountName,
        note: account.displayAccountNumber,
        value:
          account.currentBalanceAmount &&
          this.money(account.accountCurrencyCode, account.currentBalanceAmount),
        isChosen: account.accountId === ticked?.accountId,
        payload: account,
      })),
    );

  changeETDDebitFromAccount() {
    return this.payFrom(this.road.need('ticked'));
  }

  /**
   * New rates can upset what the customer has entered, so he is asked first if there is anything
   * to upset. From one SGD account to another just the payer changes; to a USD account the rates
   * are loaded at once while the form is untouched; with 500 typed or a tenor chosen,
   * `ratesChange` asks him.
   */
  private payFrom(newPayer: DebitAccount) {
    const { payer, depositCurrency = '', typed, tenor, whyNoRates } = this.road.state;
    // The rates depend on the payer's currency, so the same currency can keep them. If they were
    // refused for the old account, there are none to keep, and the new one has to be tried.
    if (newPayer.accountCurrencyCode === payer?.accountCurrencyCode && !whyNoRates) {
      this.road.set({ payer: newPayer });
      return 'plan' as const;
    }
    if (!typed && !tenor) return this.loadRates(newPayer, depositCurrency);
    // The new account waits here while the old one goes on paying, so turning back from the
    // question leaves the plan intact.
    this.road.set({ newPayer });
    return 'ratesChange' as const;
  }

  hasNewPayer = () => this.road.has('newPayer');

  acceptNewRates = () => this.loadRates(this.road.need('newPayer'), this.road.need('depositCurrency'));

  /** Also while the bank doesn't say how much of the money is new: what he has chosen stays in sight. */
  asksForFunds = () => this.deposits.asksForFunds;

  /**
   * The label's key is put together from the fund type, so a new type needs a text named `Lbl_`
   * and its code.
   */
  fundChoices = () =>
    this.road.live(({ fundType }) =>
      fundTypes.map((one) => ({ name: this.text[`Lbl_${one}`], value: one, checked: one === fundType })),
    );

  chooseFunds({ payload: { clickedItem } }: Tap<Selection>): void {
    // The clicked value is looked up in the known types, which also narrows it to one of them.
    // Anything else leaves the choice as it is.
    const fundType = fundTypes.find((one) => one === clickedItem);
    if (fundType) this.road.set({ fundType });
  }

  /** What there is of the money that he has in mind, unless the account's own sheet says so. */
  getAvailableBalancesFundContent = () =>
    this.road.live(({ rates, payer, fundType }) => {
      const isNew = fundType === 'NEW_FUND';
      const amount = isNew ? rates?.newFundAmount : rates?.totalBalanceAmount;
      if (!amount || this.hasDebitSheet) return [];
      const words = this.planText;
      return [
        {
          title: isNew
            ? words.Txt_timedeposit_Total_Balance_New_Title
            : words.Txt_timedeposit_Total_Balance_Title,
          value: this.money(payer?.accountCurrencyCode, amount),
          note: isNew ? words.Txt_timedeposit_Total_Balance_New : words.Txt_timedeposit_Total_Balance,
        },
      ];
    });

  amountField = () =>
    this.road.live((state) => {
      const { payer, rates, typed: value, depositCurrency, hasLeft } = state;
      // Currency and limits come from the payer and the rates, so without both there is no field.
      if (!payer || !rates) return undefined;
      const { accountCurrencyCode: currency, currentBalanceAmount } = payer;
      const fault = faultIn(state);
      const { Txt_Least, Txt_LeastExchanged, Txt_Most, Txt_MostExchanged } = this.text;
      // The least amount in the payer's money is told only where it differs in currency. With a
      // tier from 1000 USD and a rate of 0.5, an SGD payer reads both 1000 USD and 2000 SGD; with
      // no exchange rate `leastToPay` gives nothing and the plain text is used.
      const paid = currency === depositCurrency ? undefined : leastToPay(state);
      const lowest = leastOf(state);
      const least =
        lowest &&
        fillIn(paid ? Txt_LeastExchanged : Txt_Least, {
          amount: this.money(depositCurrency, lowest),
          paid: this.money(currency, paid),
        });
      const mostPaid = currency === depositCurrency ? undefined : mostToPay(state);
      // The keys must match the faults that `faultIn` returns. `tooLittle` waits until the
      // customer has left the field, since 5 on the way to 5000 is no mistake; until then the hint
      // names the least amount.
      const errors = {
        aboveAll: fillIn(mostPaid ? Txt_MostExchanged : Txt_Most, {
          amount: this.money(depositCurrency, mostOf(state)),
          paid: this.money(currency, mostPaid),
        }),
        tooLittle: hasLeft ? least : undefined,
        tooMuch: fillIn(this.text.Txt_TooMuch, { amount: this.money(currency, currentBalanceAmount) }),
        notNew: fillIn(this.text.Txt_NotNew, { amount: this.money(currency, rates.newFundAmount) }),
      };
      const isExchanged = currency !== depositCurrency && rates.fxRate !== undefined;
      // A faulty amount gets no exchanged value, so the hint falls back to the least one. At 0.5,
      // a valid 4000 SGD shows the 2000 USD that arrive.
      const arriving = isExchanged && !fault ? depositAmountOf(state) : undefined;
      const hint = arriving
        ? fillIn(this.text.Txt_Exchanged, { amount: this.money(depositCurrency, arriving) })
        : least;
      return fieldView({ value, currency, hint, error: fault && errors[fault] });
    });

  /**
   * The raw text is kept beside the parsed amount, so the field can show just what was typed. Each
   * change resets `hasLeft`, which hides a `tooLittle` error again during the correction.
   */
  enterAmount({ payload: typed }: Tap<string>): void {
    this.road.set({ typed, amount: this.appUtils.readTyped(typed), hasLeft: false });
  }

  leaveAmount = (): void => this.road.set({ hasLeft: true });

  tenorChoices = () =>
    this.road.live((state) =>
      ratesOf(state).map((rate) => this.tenorChoice(rate, tenorFor(state), knowsRate(state))),
    );

  getTimeDepositDisclaimerContent = () =>
    this.rule('enable_special_offer_link')
      ? this.planText.Txt_timedeposit_disclaimer_content.join(' ')
      : undefined;

  /**
   * This guards the button of the form: while there is no wish, `simulationCallFromSetup` would
   * throw.
   */
  hasWish = () => this.road.live((state) => wishOf(state) !== undefined);

  /** Asks at the same time what comes of the deposit, and whether anything speaks against it. */
  navSimulationProcess() {
    const simulation = this.simulationCallFromSetup();
    if (!this.rule('enable_Evaluate_CustomerEligibility')) return simulation;
    // An answer of the check stays a string, and a failed call becomes a refusal; the `typeof`
    // below relies on this difference. A missing result becomes an empty string.
    const eligibility = this.load(this.deposits.evaluateCustomerEligibility(), {
      ok: ({ result = '' }) => result,
      failed: (why) => this.refused(why),
    });
    // `forkJoin` waits until both calls are complete, so the customer sees one outcome and not two
    // in turn.
    return forkJoin([eligibility, simulation]).pipe(
      map(([result, simulated]) => {
        // The simulation has the first word: its refusal is shown whatever the check says.
        // `undefined` passes through here too, when the plan changed in the meantime.
        if (simulated !== 'simulated') return simulated;
        if (typeof result !== 'string') return result;
        if (result === 'SOFT_WARNING_THREE') return 'potentialSpecialCustomer' as const;
        const reason = this.messageText.Txt_timedeposit_error_content1;
        // Only `NO_BLOCK` lets him go on. Every other code, and also an empty result, is refused
        // with the general text.
        return result === 'NO_BLOCK' ? simulated : ({ key: 'refused', args: { reason } } as const);
      }),
    );
  }

  hasSimulation = () => this.road.live(({ simulation, order }) => simulation !== undefined && !order.isSpent);

  openAssessment = (): Promise<void> => this.features.open('LUMORA_SPECIALCARE');

  // What the analytics hear

  getTimeDepositConfirmSiteCatalyst = () =>
    this.isEnhanced ? tags.taps.continue : tags.planTapped('Confirm');
  getTimeDepositCancelSiteCatalyst = () => (this.isEnhanced ? tags.taps.cancel : tags.planTapped('Cancel'));

  /**
   * The analytics hear whether the currency is local or foreign, not which one it is.
   */
  tagCurrency = (code: string) => tags.currencyChosen(this.kindOf(code));

  private simulationCallFromSetup(): Observable<'simulated' | undefined | ReturnType<typeof this.refused>> {
    // This wish is both what is sent and what the plan is compared with when the answer arrives,
    // so an answer to an outdated plan is not stored.
    const wish = wishOf(this.road.state);
    if (!wish) throw new Error('The plan is not complete yet');
    const payer = this.road.need('payer');
    return this.load(this.deposits.simulate(wish, payer), {
      ok: (simulation) => {
        // The customer may have typed on while the bank was asked.
        if (!isSame(wishOf(this.road.state), wish)) return undefined;
        this.road.set({ simulation });
        this.road.clearReview();
        return 'simulated' as const;
      },
      failed: (why) => {
        this.lookAgain();
        return this.getSimulationErrorMsg(why);
      },
    });
  }

  /** Where customers agree to the terms, the bank says itself what is wrong; else the market has words for its code. */
  private getSimulationErrorMsg(why: CallFailure) {
    // Where neither source has words, `told` is undefined and `refused` gets only the failure.
    const told = this.showsTerms() ? why.errorMsg : lookUp(this.messageText, why.customCode, undefined);
    return this.refused(why, told);
  }

  private get debitCurrencies(): readonly string[] {
    const payers = this.road.payersFor(this.road.state.depositCurrency);
    // A `Set` keeps the order of first appearance, so the currencies come in the order of the
    // accounts that can pay, each once.
    return [...new Set(payers.map(({ accountCurrencyCode }) => accountCurrencyCode))];
  }

  private get hasDebitSheet(): boolean {
    // A rule that isn't set counts as switched off.
    return this.rule('enable_timedeposit_debitfrom_enhancement') === true;
  }

  private kindOf(currency: string): string {
    const isLocal = currency === this.appUtils.getLocalCurrency();
    return isLocal ? this.text.Lbl_LocalCurrency : this.text.Lbl_ForeignCurrency;
  }

  /** Where there is none, everybody goes on at once. */
  private get hasSeenIntro(): boolean {
    return !this.hasIntro() || Boolean(this.storage.getItemLocalStorage(TIMEDEPOSIT_INTRO));
  }
}
