/** One offer, and what the customer can do with it. */
import type { Request } from '#bank/calls';
import { settings } from '#base/settings';
import { lookUp } from '#base/words';
import { isAndroid } from '#legacy/record/page-helpers';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { parameters } from '#legacy/runtime/calls/post';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow, showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import { addTemplates, showMarkup } from '#legacy/toolkit/templates';
import { offersIn } from '../shared/offers';
import renderCode from './code.hbs';
import renderDeeds from './deeds.hbs';
import { areOnMap, drawMap } from './map';
import renderOffer from './offer.hbs';
import renderPass from './pass.hbs';
import renderPlace from './place.hbs';
import { type Offer, page, road } from './road';
import { texts } from './texts';

addTemplates({ 'offer-pass': renderPass });

/** What the bank and the page statistics call each deed. */
const deeds = {
  add: { feedback: 'OFFER_ADDED', offerModel: 'OFFER_ADD', tag: 'pageInterFeatureMerchantAddTocard' },
  save: { feedback: 'OFFER_ADDED', offerModel: 'OFFER_ADD', tag: 'pageInterLBOSaveToCard' },
  remove: { feedback: 'OFFER_REMOVED', offerModel: 'OFFER_REMOVE', tag: 'pageInterFeatureRemoveFromCard' },
  enrol: { feedback: 'OFFER_ENROLL', offerModel: undefined, tag: 'pageInterFeatureOfferEnroll' },
} as const;

type Deed = keyof typeof deeds;

/**
 * Looked up by redeemedBy for an offer that isn't taken yet: each way of redeeming allows one
 * deed.
 */
const taking = { code: 'add', card: 'save', enrolment: 'enrol' } as const;

/** Nobody can take back an enrolment. */
const leaving = { code: 'remove', card: 'remove' } as const;

/** Where the bank doesn't say how it is redeemed, the customer reads that in the offer. */
function deedsFor({ redeemedBy, isTaken }: Offer): readonly Deed[] {
  // An untaken offer of this kind gives two deeds, save first and enrol second. Their order
  // matters, because drawDeeds makes all but the first quiet.
  if (!redeemedBy) return isTaken ? ['remove'] : ['save', 'enrol'];
  // The leaving table has no entry for enrolment, so a taken offer with redeemedBy "enrolment"
  // finds no deed and the list stays empty.
  const deed: Deed | undefined = lookUp(isTaken ? leaving : taking, redeemedBy, undefined);
  return deed ? [deed] : [];
}

const notes = { code: texts.onYourCard, card: texts.onYourCard, enrolment: texts.youAreEnrolled };

/** Empty while the offer is there to be taken. */
export const takenNote = ({ isTaken, redeemedBy }: Offer): string =>
  isTaken ? lookUp(notes, redeemedBy, texts.isTaken) : '';

/** @param isFromMap the customer has found it there. */
export function showOffer(offer: Offer, isFromMap = false): void {
  // The selected offer goes into the shared state before anything is drawn, because the taps for
  // deeds, code, map, call and pass read it from there and get no offer of their own.
  const { state } = road;
  state.selectedDetail = offer;
  const card = state.accountTypeArray.find(({ accountID }) => accountID === state.selectedAccountID);
  const facts = [
    { label: texts.card, value: card?.accountNameOfferTruncated },
    { label: texts.validTo, value: dayLabel(offer.validTo) },
    { label: texts.where, value: offer.place?.address },
  ];
  const hash = isFromMap ? 'offerDetailFromMap' : 'offerDetail';
  showSteps(page, renderOffer({ ...offer, facts, isOnMap: areOnMap([offer]), hash }));
  // drawDeeds looks for its holder by id and draws nothing if it isn't there, so the step has to
  // be shown first.
  drawDeeds(offer);
}

/**
 * Draws the note and the buttons anew, and hands back their holder, or null without one, so that
 * _backEndCall can move the focus there.
 */
function drawDeeds(offer: Offer): HTMLElement | null {
  const place = document.getElementById('offerDetailPageBtn');
  const note = takenNote(offer);
  // Inside this callback place is the index of the deed, not the element above. An untaken offer
  // with no redeemedBy gives save at 0, which stands out, and enrol at 1, which is quiet. With a
  // note, every deed is quiet.
  const possible = deedsFor(offer).map((deed, place) => ({
    deed,
    label: texts[deed],
    isQuiet: note !== '' || place > 0,
  }));
  // hasPass comes after the spread, so the computed answer replaces the offer's own field of that
  // name: the offer may have a pass that this phone or this state of the offer doesn't allow.
  const view = { ...offer, hasPass: hasPass(offer), note, deeds: possible };
  if (place) showMarkup(place, renderDeeds(view));
  return place;
}

/**
 * Sends one deed for the selected offer, then works out how the offer stands from three sources:
 * the offer as it was at the tap, what the deed must have changed, and what the reply says.
 */
function _backEndCall(deed: Deed): void {
  const { flow, selectedDetail, selectedAccountID: accountID } = road.state;
  if (!selectedDetail) return;
  // The tag is for the statistics only, so it is split off and just feedback and offerModel travel
  // to the bank.
  const { tag, ...named } = deeds[deed];
  SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst[tag]);
  // The default matters after the reply. Enrolling in an offer with no redeemedBy makes it
  // "enrolment", so deedsFor then finds nothing to take back. Saving the same offer leaves it
  // undefined, and deedsFor then offers remove.
  const { offerCode, distance, redeemedBy = deed === 'enrol' ? 'enrolment' : undefined } = selectedDetail;
  const step = bankStep('inappoffers/ktro_common_noForm', 'offerAction', { ...named, offerCode, accountID });
  const sending = flow.submit({ ...step, viewmode: 'popup', whereToLook: texts.seeOffers, isWhole: true });
  // What the bank doesn't repeat is as it was. A code is good only for as long as the offer is on the card.
  const taken = { ...selectedDetail, redeemedBy, isTaken: deed !== 'remove', qrCode: undefined };
  void follow(sending, (reply) => {
    const { state } = road;
    // Without an offer in the reply the list is empty and now is undefined. Spreading undefined
    // adds nothing, so the offer built above stands as it is.
    const [now] = offersIn(reply.offer ? [reply.offer] : []);
    // Later parts win: the reply over what was assumed, and the distance known before over
    // whatever the reply has.
    const offer = { ...taken, ...now, distance };
    state.selectedDetail = offer;
    // The list and the map taps find offers by offerCode in this array, so the entry is replaced
    // here, or they would go on showing the offer as it was before the deed.
    state.offers = state.offers.map((one) => (one.offerCode === offer.offerCode ? offer : one));
    drawDeeds(offer)?.focus();
    // The old code was cleared above, so this shows a code only if the reply brought one.
    // Otherwise the customer stays at the offer.
    if (deed === 'add') showCode();
  });
}

function showCode(): void {
  const offer = road.state.selectedDetail;
  if (!offer?.qrCode) return;
  showSteps(page, renderCode({ ...offer, hasPass: hasPass(offer) }));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.offerManagementQRCodeScreen);
}

const backToOffer = () => goToStep('offerDetailPage', 'reverse');

/**
 * The step is shown before the map is drawn, because drawMap gets only the id of its holder. Its
 * last argument is the way back to the offer.
 */
function _offerMapDetail(): void {
  const offer = road.state.selectedDetail;
  if (!offer) return;
  showSteps(page, renderPlace(offer));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.offerDetailMapViewScreen);
  drawMap('offerMapDetailWrap', [offer], backToOffer);
}

function _callToNumber(): void {
  const { merchant, phone = '' } = road.state.selectedDetail ?? {};
  SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.pageInterDoeClickTocall);
  // Keeps digits and plus signs only: "+1 (555) 010-2000" becomes "tel:+15550102000".
  const dial = () => location.assign(`tel:${phone.replace(/[^\d+]/g, '')}`);
  showPopup({
    popupid: 'nondoe-callOverlay',
    heading: merchant,
    content: phone,
    leftLabel: commonTexts.cancel,
    rightLabel: texts.call,
    rightBtnFunc: () => cancelPopup(dial),
  });
}

/** Other phones have no wallet that takes it. */
const hasPass = (offer: Offer) => offer.hasPass && offer.isTaken && !isAndroid();

/**
 * Kept as a literal, because it also picks the type of the query below.
 */
const passAddress = 'REST/kettro/ofr/applePassDisplay.jws';

/** The phone's wallet takes the pass from its address. An error there would take the app's place, so it is tried first. */
async function _addAppleWalletBtn(): Promise<void> {
  const { offerCode = '' } = road.state.selectedDetail ?? {};
  const query: Request<typeof passAddress>['query'] = {
    _eventId: 'applePassDisplay',
    feedback: 'APPLEPASS',
    offerCode,
    applePassRequired: 'Y',
  };
  const address = `/${KT.getContextRoot() ?? ''}/${passAddress}?${parameters(query)}`;
  // Settles to a plain boolean and doesn't reject: true for a 2xx status, false for any other
  // status, a network failure or the timeout.
  const trying = fetch(address, { signal: AbortSignal.timeout(settings.services.callTimeout) }).then(
    ({ ok }) => ok,
    () => false,
  );
  if (await road.scope.during(holdPageFor(trying, road.scope))) location.assign(address);
  else showRefusal({ status: 'error', errorCode: '', errorMsg: texts.noPass });
}

// The deed is cast and not checked, so data-offer-deed in the markup must be a key of deeds. Any
// other value would throw when _backEndCall takes its entry apart.
bind(document, {
  'tap [data-offer-deed]': ({ dataset }) => _backEndCall(dataset['offerDeed'] as Deed),
  'tap #showQRCodeCTAOfferBtn': showCode,
  'tap :is(.offer-closeCode, #redeemOfferPopupBtn, .offer-backToDetail)': backToOffer,
  'tap #offerOnMap': _offerMapDetail,
  'tap #offerCall': _callToNumber,
  'tap [data-offer-pass]': () => void _addAppleWalletBtn(),
});
