/*
 * Lists special offers, shows one of them and applies it to the deposit being planned. The shared
 * `road` state keeps three things apart: `offers` as loaded, `shownOffer` as tapped, and `offer`
 * as applied to the plan. `specialOffersNavigation` fills the first, `showOffer` the second, and
 * `useOffer` the third, by loading rates for a currency in which the offer holds. What is shown of
 * one offer reads `shownOffer`, so a tap has to come first.
 */
import { showDay } from '#base/days';
import { isSame } from '#base/same';
import { fillIn, hasValue } from '#base/text';
import { onlyOne } from '#base/told';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { DepositProvider } from './deposit-provider';
import { currenciesOf, fundTypeFor, residualOf, usesOffer } from './plan';
import type { DepositOffer } from './records';
import * as tags from './tags';
import { detailText, offerText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers find special offers for time deposits. */
    enable_special_offer_link: boolean;
    /** They hear of them as they plan a deposit. */
    enable_specialoffer_available_timedeposit: boolean;
  }
}

/** By its id, if it has one. */
const isSameOffer = (one: DepositOffer, other: DepositOffer | undefined): boolean =>
  one.offerId ? one.offerId === other?.offerId : isSame(one, other);

/** Better rates, which customers unlock by what they do. */
export class TimeDepositOffersFdm extends DepositProvider {
  private readonly offerText = this.texts(offerText);
  private readonly detailText = this.texts(detailText);

  areOffered = () => this.rule('enable_special_offer_link') === true;

  areAvailable = () => this.rule('enable_specialoffer_available_timedeposit') === true;

  /**
   * A list of one row or none, so the plan shows nothing where no offer is applied.
   */
  appliedOffer = () =>
    this.road.live(({ offer }) =>
      offer ? [{ title: offer.offerName, note: this.useText(), imageIcon: 'c-offer', payload: offer }] : [],
    );

  /**
   * Rates stand for a plan in progress: without them it gives up before any call. With them it
   * loads the offers anew on each visit.
   */
  specialOffersNavigation() {
    if (!this.road.state.rates) return 'lost' as const;
    return this.load(this.deposits.getOffers(), {
      ok: ({ offerDetails: offers }) => {
        this.road.set({ offers });
        return 'offers';
      },
    });
  }

  hasOffers = () => this.road.has('offers');

  unlockedOffers = () => this.road.live(() => this.rows(true));
  lockedOffers = () => this.road.live(() => this.rows(false));
  hasNoUnlocked = () => this.road.live(() => this.rows(true).length === 0);
  hasNoLocked = () => this.road.live(() => this.rows(false).length === 0);

  showOffer = ({ payload: shownOffer }: Tap<DepositOffer>): void => this.road.set({ shownOffer });

  // One of them

  hasShownOffer = () => this.road.has('shownOffer');

  offerName = () => this.road.need('shownOffer').offerName;

  /**
   * An offer that holds in two currencies gets two currency lines. The amount left takes its
   * currency from `onlyOne`, as it can't be written in several at once. Lines without a value are
   * dropped at the end.
   */
  offerLines = () => {
    const offer = this.road.need('shownOffer');
    const { rateDetails, promotionDetails } = offer;
    const currencies = this.offerCurrencies();
    const lines: readonly Line[] = [
      { title: this.text.Lbl_Rate, value: this.percent(rateDetails.preferentialRate) },
      { title: this.text.Lbl_Tenor, value: this.tenor(rateDetails.tenorCode) },
      ...currencies.map(({ title: value, note }) => ({
        title: this.currencyText.Hdr_timedeposit_currency,
        value,
        note,
      })),
      { title: this.offerText.Lbl_UsesLeft, value: promotionDetails.residualCount?.toString() },
      {
        title: this.offerText.Lbl_AmountLeft,
        value: this.money(onlyOne(currencies)?.title, residualOf(offer)),
      },
    ];
    return lines.filter(({ value }) => hasValue(value));
  };

  /** Each with the kinds of money for which the offer holds there. */
  offerCurrencies = () =>
    [...currenciesOf(this.road.need('shownOffer'))].map(([title, fundTypes]) => ({
      title,
      note: fundTypes.map((one) => this.text[`Lbl_${one}`]).join(', '),
      payload: title,
    }));

  /**
   * An offer without an end date gets no note. The text has a numbered placeholder, hence the key
   * 0.
   */
  validUntil = () => {
    const { endDate } = this.road.need('shownOffer').promotionDetails;
    return endDate && fillIn(this.detailText.Txt_unlocked_valid_date, { 0: showDay(endDate, 'DD/MM/YYYY') });
  };

  isLocked = () => !this.isUnlocked;
  activity = () => this.road.need('shownOffer').promotionDetails.activity;
  hasCompleted = () => this.isEnhanced && this.isUnlocked;

  /**
   * An applied offer can't be used again, while dropping one doesn't ask whether it is unlocked.
   */
  canUse = () => this.isUnlocked && !this.isApplied;
  canDrop = () => this.isApplied;

  /**
   * With two currencies it returns "currency", and the page opens the picker, which calls
   * `useOfferIn`. With one it goes straight on in that currency, and with none named it keeps the
   * one already planned.
   */
  useOffer() {
    const currencies = [...currenciesOf(this.road.need('shownOffer')).keys()];
    if (currencies.length > 1) return 'currency' as const;
    return this.useOfferIn({ payload: onlyOne(currencies) ?? this.road.need('depositCurrency') });
  }

  /**
   * The deposit takes this currency, and money of a kind for which the offer holds there. Another account may pay for
   * another currency, but not for the same.
   */
  useOfferIn({ payload: currency }: Tap<string>) {
    const offer = this.road.need('shownOffer');
    const { fundType, depositCurrency } = this.road.state;
    const chosen = this.road.need('payer');
    // If no account is found for the new currency, the chosen one still pays.
    const payer = currency === depositCurrency ? chosen : (this.road.payerFor(currency) ?? chosen);
    // The offer and its kind of money are handed to `loadRates`, which stores them together with
    // the new rates. Set here, they would stay in the plan even if the rates were refused.
    return this.loadRates(payer, currency, { offer, fundType: fundTypeFor(offer, currency, fundType) });
  }

  /**
   * Only the offer goes; the account, currency, kind of money and rates stay as they were chosen.
   */
  dropOffer = (): void => this.road.set({ offer: undefined });

  // What the analytics hear

  tagOffer = () => tags.offerShown(this.isUnlocked);
  /**
   * The tags are methods, so that they tell of the offer shown at the time of the tap.
   */
  tagTerms = () => tags.offerTapped(this.isUnlocked, 'Terms & Conditions');
  tagDone = () => tags.offerTapped(this.isUnlocked, 'Done');
  tagUse = () => tags.offerTapped(this.isUnlocked, 'Use Offer');

  /**
   * Builds one tab's rows. The applied offer tells in its note whether it holds for the plan, the
   * others their tenor.
   */
  private rows(isUnlocked: boolean) {
    const { offers = [], offer: applied } = this.road.state;
    return offers
      .filter(({ promotionDetails }) => promotionDetails.unlockedOfferFlag === isUnlocked)
      .map((offer) => ({
        title: offer.offerName,
        value: this.percent(offer.rateDetails.preferentialRate),
        note: isSameOffer(offer, applied) ? this.useText() : this.tenor(offer.rateDetails.tenorCode),
        payload: offer,
      }));
  }

  /** He may have planned something else since. */
  private useText(): string {
    // An offer stays in the state when the plan moves away from it, so being applied and being in
    // use are checked apart.
    return usesOffer(this.road.state) ? this.offerText.Txt_Applied : this.offerText.Txt_NotHeld;
  }

  private get isUnlocked(): boolean {
    return this.road.need('shownOffer').promotionDetails.unlockedOfferFlag;
  }

  private get isApplied(): boolean {
    // Compares by `isSameOffer`, because each load brings new objects while `offer` still holds
    // one from an earlier load.
    return isSameOffer(this.road.need('shownOffer'), this.road.state.offer);
  }
}
