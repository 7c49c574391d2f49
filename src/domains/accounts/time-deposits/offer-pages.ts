/*
 * Lays out the sheets on which customers look through special offers and apply one to the deposit
 * they plan. The first sheet loads the offers and shows them in two tabs; a tap stores one and
 * opens it. Using it leads back to the plan, by way of a choice of currency where the offer holds
 * in several.
 */
import {
  button,
  call,
  close,
  details,
  emptyList,
  enter,
  fixed,
  note,
  onlyIf,
  open,
  page,
  pickerSheet,
  sheet,
  tabs,
  tagged,
  tell,
  way,
  ways,
  heading,
  paragraph,
} from '#lumora/builders';
import { failure, offers, start } from './steps';
import { views } from './tags';
import { detailText, offersText, offerText, text } from './texts';

/**
 * `lost` comes back when no rates are loaded, as there is then no plan to apply an offer to. The
 * tabs find their pages by `layoutId`, which has to match the ids of the domain.
 */
export const all = sheet({
  title: offersText.Hdr_timedeposit_special_offer,
  entry: call(offers.specialOffersNavigation, { offers: enter, lost: start }),
  blocks: [
    tabs({
      from: fixed([
        { title: offerText.Tab_Unlocked, item: { layoutId: 'lvq-pg-timedeposit-offers-unlocked' } },
        { title: offerText.Tab_Locked, item: { layoutId: 'lvq-pg-timedeposit-offers-locked' } },
      ]),
    }),
  ],
});

/**
 * Keeps a tab from opening on its own, before the sheet around it has loaded the offers.
 */
const loaded = onlyIf(offers.hasOffers, start);
/**
 * The offer is stored before the sheet opens, whose entry would otherwise turn to `start`.
 */
const show = tell(offers.showOffer, { then: open('lvq-pg-timedeposit-offer') });

export const unlocked = page({
  entry: loaded,
  blocks: [
    ways(offers.unlockedOffers, show),
    emptyList(offersText.Txt_unlockedoffer_content, { when: offers.hasNoUnlocked }),
  ],
});

export const locked = page({
  entry: loaded,
  blocks: [
    ways(offers.lockedOffers, show),
    emptyList(offersText.Txt_offer_Errorcontent, { when: offers.hasNoLocked }),
  ],
});

/**
 * Shared by both ways to use an offer. "currency" isn't among them, because only `useOffer` can
 * ask for one.
 */
const used = { plan: close('all'), refused: failure } as const;

/**
 * Use and Drop never show together: one needs an offer that isn't applied, the other one that is.
 */
export const offer = sheet({
  titleFrom: offers.offerName,
  tag: offers.tagOffer,
  entry: onlyIf(offers.hasShownOffer, start),
  blocks: [
    details(offers.offerLines),
    heading(offerText.Hdr_ToUnlock, { when: offers.isLocked }),
    paragraph(offers.activity, { when: offers.isLocked }),
    way(detailText.Txt_completed_activity, open('lvq-pg-timedeposit-activity'), {
      icon: 'c-tick',
      when: offers.hasCompleted,
    }),
    way(text.Lbl_Terms, tagged(offers.tagTerms, tell(offers.openTerms)), { icon: 'c-document' }),
    note(offers.validUntil),
  ],
  footer: [
    button(
      offerText.Btn_Use,
      tagged(
        offers.tagUse,
        call(offers.useOffer, { ...used, currency: open('lvq-pg-timedeposit-offer-currency') }),
      ),
      { when: offers.canUse },
    ),
    button(offerText.Btn_Drop, tell(offers.dropOffer, { then: close('all') }), { when: offers.canDrop }),
    button(detailText.Btn_completed_activity_done, tagged(offers.tagDone, close()), { look: 'secondary' }),
  ],
});

/**
 * The picked option carries its currency as payload, which `useOfferIn` takes as it is.
 */
export const offerCurrency = pickerSheet({
  title: offerText.Hdr_OfferCurrency,
  entry: onlyIf(offers.hasShownOffer, start),
  options: offers.offerCurrencies,
  onPick: call(offers.useOfferIn, used),
});

export const activity = sheet({
  title: detailText.Txt_completed_activity,
  tag: views.activity,
  entry: onlyIf(offers.hasShownOffer, start),
  blocks: [paragraph(offers.activity), note(detailText.Txt_completed_activity_message)],
  footer: [button(detailText.Btn_completed_activity_done, close())],
});
