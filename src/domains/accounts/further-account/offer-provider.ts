import { inject } from '@angular/core';
import { map, of } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import type { Entry } from '#lumora/providers/calls';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Offer } from '#lumora/stores/values';
import { OfferReferences } from './offer-references';
import { appOfferText, landingText, text } from './offer-texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Links name an offer by its reference. Elsewhere they say all of it. */
    isSgDeeplinkXsell: boolean;
  }
}

const labels: Readonly<Record<string, string>> = {
  Solvane: 'Solvane',
  Velgrave: 'Velgrave',
  Ostrima: 'Ostrima',
  Dunmerel: 'Dunmerel',
  ZorvKRQ: 'Brimlow',
};

/** What the market says of an offer to the customers of one segment. */
interface OfferTexts {
  readonly Img_Src?: string;
  readonly Txt_Title?: string;
  readonly Txt_Desc?: string;
  /** On the bank's website. */
  readonly Link1?: string;
  readonly Benefits?: readonly string[];
}

type BySegment = Readonly<Record<string, OfferTexts>>;

const entryOf = (entries: BySegment, { segCode }: Offer): OfferTexts | undefined =>
  lookUp(entries, segCode, undefined);

const argsOf = ({ pcode: productCode, cpid: campaignId, wvid: waveId }: Offer = {}) => ({
  productCode,
  campaignId,
  waveId,
});

type Standing = 'shown' | { readonly key: 'forgotten'; readonly args: ReturnType<typeof argsOf> };

export class AccountOffersFdm extends LumoraProviderBase {
  private readonly references = inject(OfferReferences);
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;
  private readonly text = this.texts(text);
  private readonly landing: BySegment = this.texts(landingText);
  private readonly appOffer: BySegment = this.texts(appOfferText);

  /** What the link has brought. */
  private readonly link = this.pageRoad((): { readonly asked: Entry['params'] } => ({ asked: {} }));

  /** Who comes back from a page further on brings no offer, and finds the one that he has left. */
  sgDeeplinkInit({ params }: Entry) {
    const { ref } = params;
    this.link.begin({ asked: params });
    if (this.rule('isSgDeeplinkXsell') !== true || typeof ref !== 'string') {
      if (Object.keys(params).length > 0) this.setValue('CASA_OFFER_PAYLOAD', params as Offer);
      return of(this.standing);
    }
    return this.withLoader(this.references.getofferstatus(ref)).pipe(
      map((found): Standing | 'none' | 'pending' | undefined => {
        if (!found) return 'none';
        if ('pending' in found) return this.goOnWith(found.pending);
        this.setValue('CASA_OFFER_PAYLOAD', { ...params, ...found.offer });
        return this.standing;
      }),
    );
  }

  /** The phone has pages of its own for that. */
  private goOnWith(pending: Parameters<BridgeService['pendingFCONewUrlForK']>[0]) {
    if (!this.hasPhone) return 'pending';
    this.phone.pendingFCONewUrlForK(pending);
    return undefined;
  }

  tryAgain = () => ({ key: 'again', args: this.link.state.asked }) as const;

  hasOffer = () => this.standing === 'shown';

  getLandingpageTxt = () => this.withPicture(entryOf(this.landing, this.offer));
  hasSite = () => Boolean(entryOf(this.landing, this.offer)?.Link1);

  LinkClicked(): void {
    this.commonService.openInBrowser(entryOf(this.landing, this.offer)?.Link1);
  }

  getAppofferpageTxt = () => this.withPicture(entryOf(this.appOffer, this.appOfferPayload));
  benefits() {
    const { Benefits = [] } = entryOf(this.appOffer, this.appOfferPayload) ?? {};
    return Benefits.map((title) => ({ title, imageIcon: 'c-tick' }));
  }

  lastDay() {
    const { offerExpiryDate: day } = this.offer;
    return day && fillIn(this.text.Txt_Until, { day: showDay(day) });
  }

  /** As the pages for further accounts want it. */
  takeUp = () => ({ key: 'account', args: argsOf(this.offer) }) as const;

  siteCatalystLumoraLanding() {
    const label = labels[this.offer.segCode ?? ''];
    return { overwriteData: { product_name: label, cust_type: label } };
  }

  private get offer(): Offer {
    const own = this.getValue('CASA_OFFER_PAYLOAD');
    return own?.segCode ? own : (this.getValue('LUMORA_DATA_OFFER_PAYLOAD') ?? {});
  }

  private get appOfferPayload(): Offer {
    return this.getValue('CASA_OFFER_PAYLOAD') ? this.offer : { segCode: 'Velgrave' };
  }

  /**
   * After a reload nobody knows any more which offer it was. One for customers of whom the market says nothing here can
   * still be taken up.
   */
  private get standing(): Standing {
    if (entryOf(this.landing, this.offer)) return 'shown';
    return { key: 'forgotten', args: argsOf(this.getValue('CASA_OFFER_PAYLOAD')) };
  }

  private withPicture(entry: OfferTexts | undefined) {
    if (!entry) return undefined;
    const { Img_Src: picture, Txt_Title: title, Txt_Desc: txt } = entry;
    return { imgSrc: picture && this.commonService.getServerAsset(`images/${picture}`), title, txt };
  }
}
