/*
 * Lays out the Pay Later dashboard with its account picker, its list of shops and the two pages
 * for when there is nothing to show. Entering the dashboard calls getUpdates, whose outcome either
 * lets the customer in or opens one of those two. The rows then read what that call has left in
 * the provider, and picking another account goes back through the start address.
 */
import {
  asSheet,
  call,
  choice,
  details,
  emptyList,
  enter,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  pickerSheet,
  provider,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { dashboardText as text, promotionText } from './texts';

const later = provider('PayLater');
/**
 * Shared by the account picker, the guard of the shops sheet and the unavailable page, so that
 * these lead to one address.
 */
const start = open('lvq-pg-paylater-100');

/**
 * The keys under the offers must be the ones that multiEPPLinkoutJudg answers with. openBundle may
 * also answer nothing, after it has opened a feature itself, and so only 'payLater' has a page
 * here.
 */
export const dashboard = menuPage({
  title: text.Hdr_PayLater,
  tag: later.siteCatalystEPPPayLaterOnLoadKesl,
  entry: call(later.getUpdates, {
    shown: enter,
    none: open('lvq-pg-paylater-none'),
    unavailable: open('lvq-pg-paylater-unavailable'),
  }),
  rows: [
    choice(text.Lbl_Account, later.getDisplayedCardDetails, open('lvq-pg-paylater-accounts')),
    emptyList(later.withoutOffer),
    ways(
      later.offerRows,
      call(later.multiEPPLinkoutJudg, {
        LVQSTATEMENT: open('lvq-pg-SEPPBooking-100'),
        LVQMULTIEPP: open('lvq-pg-TEPPBooking-100'),
      }),
    ),
    way(text.lbl_paylater_bnplheader, call(later.openBundle, { payLater: open('lvq-pg-bnpl-card') }), {
      icon: 'c-clock',
      note: text.lbl_paylater_bnplDesc,
      when: later.hasBNPLContent,
    }),
    way(promotionText.Hdr_PayLater110_StaticOfferHdr, open('lvq-pg-paylater-110'), {
      icon: 'c-star',
      note: promotionText.Txt_PayLater110_StaticOfferDesc,
      when: later.hasPromotion,
    }),
    way(text.Lbl_Retail, tell(later.openRetailOffers), {
      icon: 'c-wallet',
      note: text.Txt_Retail,
      when: later.showsRetailOffers,
    }),
    way(text.Lbl_Instalments, tell(later.openInstalments), {
      icon: 'c-calendar',
      when: later.hasInstalments,
    }),
    note(text.Txt_ConvertToInstalments_Disclaimer, { when: later.hasPayLaterPdpaDisclaimer }),
  ],
  // The pages before it may be those of a plan whose answer was lost.
  onBack: leave,
});

/**
 * The outcome carries the cardId of the picked account, the parameter by which getUpdates finds
 * its account.
 */
export const accounts = pickerSheet({
  title: text.Lbl_Account,
  options: later.accountOptions,
  onPick: call(later.chooseAccount, { chosen: start }),
});

/**
 * Opened without a promotion on the road, as by a direct link, it falls back to the start.
 */
export const shops = asSheet(
  menuPage({
    title: promotionText.Hdr_PayLater110_StaticOfferHdr,
    tag: later.recordPaylaterBookingPage110PageLoad,
    entry: onlyIf(later.hasPromotion, start),
    intro: text.Txt_PayLater110_Shops,
    rows: [details(later.getCreditCardPromoContent)],
  }),
);

/**
 * The link to retail offers works even without an account, because getUpdates stores the offers
 * before it answers 'none'.
 */
export const none = unavailablePage({
  title: text.Hdr_None,
  message: text.Txt_None,
  also: [text.Lbl_Retail, tell(later.openRetailOffers), { when: later.showsRetailOffers }],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
