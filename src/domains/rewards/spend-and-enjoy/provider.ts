import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { daysLeft, leftToSpend, shareSpent } from '../shared/spending-target';
import { type OfferType, offerTypes, SpendAndGetApi, type SpendOffer } from './offers';
import { termsOpened, typeShown } from './tags';
import { text } from './texts';

interface Visit {
  readonly offers?: readonly SpendOffer[];
  readonly shown: OfferType;
  readonly detailView?: SpendOffer;
}

export class SpendAndGetFdm extends LumoraProviderBase {
  private readonly api = inject(SpendAndGetApi);
  private readonly text = this.texts(text);
  private readonly visit = this.flow((): Visit => ({ shown: 'available' }));

  hasOffer = () => this.visit.has('detailView');

  getOffers() {
    const { shown } = this.visit.state;
    return this.load(this.api.getOffers(), {
      ok: ({ offers }) => {
        this.visit.begin({ offers, shown });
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
    const shown = offerTypes.find((type) => type === clickedItem);
    if (shown) this.visit.set({ shown });
  }

  isEmpty = () => this.visit.live(() => this.listed.length === 0);
  emptyText = () =>
    this.visit.live(({ offers, shown }) =>
      offers?.length ? this.text[`Txt_No_${shown}`] : this.text.Txt_None,
    );

  rows = () =>
    this.visit.live(() =>
      this.listed.map((offer) => ({
        title: offer.title,
        note: `${offer.merchantName}. ${this.task(offer)}`,
        imageIcon: 'c-gift',
        payload: offer,
      })),
    );

  getDetailsCallSNE({ payload: detailView }: Tap<SpendOffer>): void {
    this.visit.set({ detailView });
  }

  getDetailsHeader = () => this.text[`Txt_${this.visit.need('detailView').type}_Header`];

  offerCard() {
    const { title, merchantName: desc } = this.visit.need('detailView');
    return { imgSrc: 'c-gift', title, desc };
  }

  progress() {
    const offer = this.visit.need('detailView');
    if (offer.type !== 'ongoing') return undefined;
    return {
      circularProgessBarPercent: shareSpent(offer),
      remainingLabel: this.text.Lbl_Left,
      remainingValue: this.money(offer, leftToSpend(offer)),
      timeLabel: this.text.Lbl_Time,
      timeValue: fillIn(this.text.Txt_Days, { count: daysLeft(offer.validTo) }),
    };
  }

  details() {
    const offer = this.visit.need('detailView');
    return [
      { title: this.text.Lbl_Spend, value: this.money(offer, offer.target) },
      { title: this.text.Lbl_Shop, value: offer.merchantName },
      { title: this.text.Lbl_Until, value: showDay(offer.validTo) },
    ];
  }

  terms = () => this.visit.need('detailView').terms;
  isAvailable = () => this.visit.need('detailView').type === 'available';

  saveOffersSNE() {
    const offer = this.visit.need('detailView');
    return this.send(this.api.unlock(offer), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: ({ offers }) => {
        // What he has bought there today counts, and may do already.
        const detailView = offers.find(({ id }) => id === offer.id);
        this.visit.set({ offers, shown: detailView?.type ?? 'ongoing', detailView });
        return 'savedCouponSuccessSNE';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_TryLater),
    });
  }

  getDashboardSiteCatalyst = () => typeShown(this.text[`Tab_${this.visit.state.shown}`]);
  getDetailedScreenTncClickSiteCatalyst = () =>
    termsOpened(this.text[`Tab_${this.visit.need('detailView').type}`]);

  private get listed(): readonly SpendOffer[] {
    const { offers = [], shown } = this.visit.state;
    return offers.filter(({ type }) => type === shown);
  }

  private task(offer: SpendOffer): string {
    const [amount, day] = [this.money(offer, offer.target), showDay(offer.validTo)];
    return fillIn(this.text.Txt_Task, { amount, day });
  }

  private money = ({ currencyCode }: SpendOffer, amount: Parameters<typeof this.appUtils.formatAmount>[0]) =>
    this.appUtils.formatCurrencyHelper(currencyCode, amount);
}
