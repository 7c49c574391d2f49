/*
 * Serves the screens for spending offers: a list filtered by type, the details of one offer, its
 * terms and its unlocking. getOffers loads the offers and puts them into the visit beside the
 * chosen type; the list methods derive tabs, rows and empty text from that state on every call.
 * Tapping a row stores its offer as detailView, and the detail methods read it from there through
 * need, so an offer has to be chosen before they run. Unlocking sets the type under which the list
 * opens next, while the offers themselves are replaced only by another getOffers.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { RewardHeaders } from '../shared/headers';
import { progressOf, type SpendingTarget } from '../shared/spending-target';
import { type OfferType, offerTypes, SpendAndGetApi, type SpendOffer, typeIn } from './offers';
import { termsOpened, typeShown } from './tags';
import { termsText, text } from './texts';

interface Visit {
  /**
   * Undefined until a load has succeeded, which is not the same as an empty list: emptyText words
   * the two differently.
   */
  readonly offers?: readonly SpendOffer[];
  readonly shown: OfferType;
  readonly detailView?: SpendOffer;
}

export class SpendAndGetFdm extends LumoraProviderBase {
  private readonly api = inject(SpendAndGetApi);
  private readonly headers = inject(RewardHeaders);
  /**
   * The argument is the imported text, not the field of the same name that is being set here.
   */
  private readonly text = this.texts(text);
  private readonly termsText = this.texts(termsText);
  private readonly visit = this.pageRoad((): Visit => ({ shown: 'available' }));

  hasOffer = () => this.visit.has('detailView');

  getOffers() {
    const { shown, detailView: looked } = this.visit.state;
    return this.load(this.api.getOffers(), {
      ok: (offers) => {
        // The page of the one that he has looked at may lie behind the list.
        const detailView = offers?.find(({ id }) => id === looked?.id) ?? looked;
        // The chosen type and the offer looked at were read before the call and are handed on, so
        // a reload keeps both while the offers are replaced.
        this.visit.begin({ offers, shown, detailView });
        return 'shown';
      },
      failed: () => 'error',
    });
  }

  tabs = () =>
    offerTypes.map((type) => ({
      name: this.text[`Tab_${type}`],
      value: type,
      checked: type === this.visit.state.shown,
    }));

  updateSelectFilterV2({ payload: { clickedItem } }: Tap<Selection>): void {
    // Matching against the known types narrows the tapped value to an OfferType; an unknown one
    // leaves the present tab as it is.
    const shown = offerTypes.find((type) => type === clickedItem);
    if (shown) this.visit.set({ shown });
  }

  hasOffers = () => this.visit.live(({ offers = [] }) => offers.length > 0);
  /**
   * Counts the chosen type alone, so it is also true when there are no offers at all.
   */
  isEmpty = () => this.visit.live(() => this.listed.length === 0);
  /** There are others. */
  hasNoneOfType = () => this.visit.live(({ offers = [] }) => offers.length > 0 && this.listed.length === 0);
  /**
   * One offer whose toldType is not recognised is enough for Txt_NotListed. With two known offers,
   * both available, and the completed tab chosen, it is Txt_No_completed; with an empty list every
   * holds and it is Txt_None.
   */
  emptyText = () =>
    this.visit.live(({ offers, shown }) => {
      // Those by a word that nobody knows may be of this type, too.
      if (!offers?.every(({ toldType }) => typeIn(toldType))) return this.text.Txt_NotListed;
      return offers.length > 0 ? this.text[`Txt_No_${shown}`] : this.text.Txt_None;
    });

  rows = () =>
    this.visit.live(() =>
      this.listed.map((offer) => ({
        title: offer.title,
        note: joined('. ', offer.merchantName, this.task(offer)),
        imageIcon: 'c-gift',
        payload: offer,
      })),
    );

  getDetailsCallSNE({ payload: detailView }: Tap<SpendOffer>): void {
    this.visit.set({ detailView });
  }

  /**
   * The table holds functions and only the one for the offer's type is called. They are looked up
   * at the time of the call, when the three fields declared below have been set.
   */
  getDetailsHeader = () =>
    ({
      available: this.getAvailableDetailsHeader,
      ongoing: this.getOngoingDetailsHeader,
      completed: this.getCompletedDetailsHeader,
    })[this.visit.need('detailView').type]();

  getAvailableDetailsHeader = () => this.header(this.text.Txt_Available_Header);
  getOngoingDetailsHeader = () => this.header(this.text.Txt_Ongoing_Header);
  getCompletedDetailsHeader = () => this.header(this.text.Txt_Completed_Header);

  offerCard() {
    const { title, merchantName: desc } = this.visit.need('detailView');
    return { imgSrc: 'c-gift', title, desc };
  }

  progress() {
    const { type, goal, validTo } = this.visit.need('detailView');
    return type === 'ongoing' ? progressOf(goal, validTo, this.text, this.appUtils) : undefined;
  }

  details() {
    const { goal, merchantName, validTo } = this.visit.need('detailView');
    // The list has three rows in any case; without a goal or a date, the guard skips the
    // formatting and leaves that row without a value.
    return [
      { title: this.text.Lbl_Spend, value: goal && this.money(goal) },
      { title: this.text.Lbl_Shop, value: merchantName },
      { title: this.text.Lbl_Until, value: validTo && showDay(validTo) },
    ];
  }

  /** Under which page the market keeps them. */
  getTnC = () => (this.headers.isRevamped ? this.getAvailableTnCV2() : this.getAvailableTnC());
  getAvailableTnC = () => this.termsBelow('lvq-pg-spendandget-available-details-tnc');
  getAvailableTnCV2 = () => this.termsBelow('lvq-pg-spendandgetV2-available-details-tnc');

  terms = () => this.visit.need('detailView').terms;
  isAvailable = () => this.visit.need('detailView').type === 'available';

  saveOffersSNE() {
    const offer = this.visit.need('detailView');
    // A reply with isUnlocked false is a call that succeeded, yet it leads to the fail result;
    // failed handles the calls that went wrong.
    return this.send(this.api.unlock(offer), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      // The list, which asks anew, opens where the offer stands by now.
      ok: ({ isUnlocked }) => {
        // This changes the tab only. The offer in detailView keeps its old type until getOffers
        // finds its successor by id.
        this.visit.set({ shown: isUnlocked ? 'ongoing' : 'available' });
        return isUnlocked ? 'savedCouponSuccessSNE' : 'savedCouponFailSNE';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_TryLater),
    });
  }

  /** Whoever comes from an offer goes on from there. */
  optInAfterOffer = () => ({ key: 'optIn', args: { OptInFlowName: 'NBO' } }) as const;

  /**
   * The list reports the chosen tab, the terms link the type of the offer itself. Right after an
   * unlock these differ: shown is ongoing, while the offer still says available.
   */
  getDashboardSiteCatalyst = () => typeShown(this.visit.state.shown);
  getDetailedScreenTncClickSiteCatalyst = () => termsOpened(this.visit.need('detailView').type);

  private termsBelow = <const Page extends string>(accordionBody_layoutName: Page) => [
    { title: this.termsText.Txt_Terms, accordionBody_layoutName, expanded: false },
  ];

  private header = (title: string) => (this.headers.isRevamped ? this.headers.full(title) : title);

  /**
   * Filtered anew on each read, so it follows every change of tab; before the first load it is
   * empty.
   */
  private get listed(): readonly SpendOffer[] {
    const { offers = [], shown } = this.visit.state;
    return offers.filter(({ type }) => type === shown);
  }

  /**
   * With a goal and a date, both go into Txt_Task; without a date only the amount goes into
   * Txt_TaskAtAnyTime; without a goal there is no task to tell.
   */
  private task({ goal, validTo }: SpendOffer): string {
    if (!goal) return '';
    const amount = this.money(goal);
    return validTo
      ? fillIn(this.text.Txt_Task, { amount, day: showDay(validTo) })
      : fillIn(this.text.Txt_TaskAtAnyTime, { amount });
  }

  private money = ({ currencyCode, target }: SpendingTarget) =>
    this.appUtils.formatCurrencyHelper(currencyCode, target);
}
