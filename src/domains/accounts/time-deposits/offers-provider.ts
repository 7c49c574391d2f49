import { showDay } from '#base/days';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { DepositProvider } from './deposit-provider';
import { fundTypeFor, usesOffer } from './plan';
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

  appliedOffer = () =>
    this.road.live(({ offer }) =>
      offer ? [{ title: offer.offerName, note: this.useText(), imageIcon: 'c-offer', payload: offer }] : [],
    );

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

  offerLines = () => {
    const { rateDetails, offerList, promotionDetails } = this.road.need('shownOffer');
    const { residualCount, residualAmount } = promotionDetails;
    const currency = offerList[0]?.currency;
    return [
      { title: this.text.Lbl_Rate, value: this.percent(rateDetails.preferentialRate) },
      { title: this.text.Lbl_Tenor, value: this.tenor(rateDetails.tenorCode) },
      { title: this.currencyText.Hdr_timedeposit_currency, value: currency },
      {
        title: this.offerText.Lbl_For,
        value: offerList.map(({ limitOfFundType }) => this.text[`Lbl_${limitOfFundType}`]).join(', '),
      },
      ...(residualCount ? [{ title: this.offerText.Lbl_UsesLeft, value: String(residualCount) }] : []),
      ...(residualAmount
        ? [{ title: this.offerText.Lbl_AmountLeft, value: this.money(currency, residualAmount) }]
        : []),
    ];
  };

  validUntil = () => {
    const { endDate } = this.road.need('shownOffer').promotionDetails;
    return endDate && fillIn(this.detailText.Txt_unlocked_valid_date, { 0: showDay(endDate, 'DD/MM/YYYY') });
  };

  isLocked = () => !this.isUnlocked;
  activity = () => this.road.need('shownOffer').promotionDetails.activity;
  hasCompleted = () => this.isEnhanced && this.isUnlocked;

  canUse = () => this.isUnlocked && !this.isApplied;
  canDrop = () => this.isApplied;

  /**
   * The deposit takes the offer's currency, and money of a kind for which it holds. Another account may pay for
   * another currency, but not for the same.
   */
  useOffer() {
    const offer = this.road.need('shownOffer');
    const { fundType, depositCurrency } = this.road.state;
    const currency = offer.offerList[0]?.currency ?? this.road.need('depositCurrency');
    const chosen = this.road.need('payer');
    const [first = chosen] = this.road.payersFor(currency);
    const payer = currency === depositCurrency ? chosen : first;
    return this.loadRates(payer, currency, { offer, fundType: fundTypeFor(offer, currency, fundType) });
  }

  dropOffer = (): void => this.road.set({ offer: undefined });

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: this.text.Url_Terms });
  }

  // What the analytics hear

  tagOffer = () => tags.offerShown(this.isUnlocked);
  tagTerms = () => tags.offerTapped(this.isUnlocked, 'Terms & Conditions');
  tagDone = () => tags.offerTapped(this.isUnlocked, 'Done');
  tagUse = () => tags.offerTapped(this.isUnlocked, 'Use Offer');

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
    return usesOffer(this.road.state) ? this.offerText.Txt_Applied : this.offerText.Txt_NotHeld;
  }

  private get isUnlocked(): boolean {
    return this.road.need('shownOffer').promotionDetails.unlockedOfferFlag;
  }

  private get isApplied(): boolean {
    return isSameOffer(this.road.need('shownOffer'), this.road.state.offer);
  }
}
