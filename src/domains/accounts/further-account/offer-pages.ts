/*
 * Leads a customer from an offer link to the accounts that he can open. The landing page has the
 * provider look at the link first, and the key that comes back picks the page: the offer itself,
 * the list of accounts, or a page saying that there is none or that it can't be had. From the
 * landing page he goes on to the benefits, and from there the offer's codes travel to the list of
 * accounts.
 */
import {
  block,
  call,
  details,
  enter,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { text } from './offer-texts';

const offers = provider('AccountOffers');
const start = open('lvq-pg-accountoffer-landing');
const accounts = open('lvq-pg-aao-products');
const picture = { variation: 'card' };

export const landing = menuPage({
  title: text.Hdr_Offer,
  tag: offers.siteCatalystLumoraLanding,
  entry: call(offers.sgDeeplinkInit, {
    shown: enter,
    pending: accounts,
    forgotten: accounts,
    none: open('lvq-pg-accountoffer-none'),
    error: open('lvq-pg-accountoffer-unavailable'),
  }),
  rows: [
    block('v2-image-label-group', { from: offers.getLandingpageTxt, set: picture }),
    way(text.Lnk_Site, tell(offers.LinkClicked), { icon: 'c-globe', when: offers.hasSite }),
  ],
  footer: [text.Btn_See, open('lvq-pg-accountoffer-benefits')],
});

/**
 * Without an offer that the landing texts know, as after a reload, `hasOffer` is false and the
 * customer goes back to the landing page.
 */
export const benefits = menuPage({
  title: text.Hdr_Benefits,
  entry: onlyIf(offers.hasOffer, start),
  rows: [
    block('v2-image-label-group', { from: offers.getAppofferpageTxt, set: picture }),
    details(offers.benefits),
    note(offers.lastDay),
  ],
  footer: [text.Btn_Open, call(offers.takeUp, { account: accounts })],
});

export const none = unavailablePage({
  title: text.Hdr_None,
  message: text.Txt_None,
  also: [text.Btn_Accounts, accounts],
  leave,
});

/**
 * `tryAgain` hands back the parameters that the link brought, so the landing page looks up the
 * same reference again.
 */
export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start: call(offers.tryAgain, { again: start }),
});
