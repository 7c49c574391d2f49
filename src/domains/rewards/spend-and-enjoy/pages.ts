/*
 * Lays out the way from the list of offers to one offer, its unlocking and the result. The list's
 * entry has the provider load the offers; a tap on a row goes through the provider before the
 * details open. The details, the terms and the unlocked page all show that one offer from the
 * provider's state.
 */
import {
  accordion,
  block,
  button,
  call,
  chips,
  details,
  enter,
  errorSheet,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  resultPage,
  section,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { unlocked as unlockTapped } from './tags';
import { optInText, text } from './texts';

const sne = provider('SpendAndGet');
const start = open('lvq-pg-spendandget-offers');
/**
 * Entry check for the pages about a single offer: without one in the provider there is nothing to
 * show, and the list is the place to choose it.
 */
const hasOffer = onlyIf(sne.hasOffer, start);

/**
 * The row for consent stands outside the offers, so it stays within reach when the list is empty.
 */
export const offers = menuPage({
  title: text.Hdr_Offers,
  tag: sne.getDashboardSiteCatalyst,
  entry: call(sne.getOffers, { shown: enter, error: open('lvq-pg-spendandget-unavailable') }),
  intro: text.Txt_Offers,
  rows: [
    chips(text.Lbl_Filter, sne.tabs, tell(sne.updateSelectFilterV2)),
    paragraph(sne.emptyText, { when: sne.isEmpty }),
    ways(sne.rows, tell(sne.getDetailsCallSNE, { then: open('lvq-pg-spendandget-details') })),
    section({}, [way(optInText.Hdr_OptIn, open('lvq-pg-spendandget-optin'), { icon: 'c-email' })]),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The button shows only while the offer is available. A failed and a refused unlocking share one
 * sheet. An unknown outcome leads to the list, whose entry asks for the offers again and so can
 * show what became of it.
 */
export const offer = page({
  titleFrom: sne.getDetailsHeader,
  entry: hasOffer,
  blocks: [
    block('v2-image-label-group', { from: sne.offerCard, set: { variation: 'card', imgVariation: 'large' } }),
    block('basic-rewards-task', { from: sne.progress }),
    details(sne.details),
    section({}, [
      accordion(
        { from: sne.getTnC, onExpand: tagged(sne.getDetailedScreenTncClickSiteCatalyst, stay) },
        ({ head }) => [head('v2-label-icon-group', {})],
      ),
    ]),
  ],
  footer: [
    button(
      text.Btn_Unlock,
      tagged(
        unlockTapped,
        call(sne.saveOffersSNE, {
          savedCouponSuccessSNE: open('lvq-pg-spendandget-unlocked'),
          savedCouponFailSNE: open('lvq-pg-spendandget-failed'),
          refused: open('lvq-pg-spendandget-failed'),
          unknown: start,
        }),
      ),
      { when: sne.isAvailable },
    ),
  ],
});

/** They open below their title. */
export const terms = page({ entry: hasOffer, blocks: [paragraph(sne.terms)] });

/**
 * The way to the consents runs through optInAfterOffer here, while the list opens the same form
 * directly.
 */
export const unlocked = resultPage({
  title: text.Hdr_Unlocked,
  entry: hasOffer,
  details: sne.details,
  // Who comes from the marketplace has not seen the list yet.
  done: [text.Btn_Done, replace('lvq-pg-spendandget-offers')],
  also: [optInText.Hdr_OptIn, call(sne.optInAfterOffer, { optIn: open('lvq-pg-spendandget-optin') })],
});

/** It may be gone by now, or unlocked on another page: the list says so. */
export const failed = errorSheet({ title: text.Hdr_Failed, done: [text.Btn_Done, start] });
