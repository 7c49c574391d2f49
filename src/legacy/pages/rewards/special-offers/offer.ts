/*
 * Shows a single offer as a step of its own and leads back from it. Since showOffer notes the step
 * it was called from, lists and map can share it.
 */
import { dayLabel } from '#legacy/runtime/fields/dates';
import { nativeCallForChildBrowser } from '#legacy/runtime/device/links';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import renderOffer from './offer.hbs';
import { type Offer, page, road, steps } from './road';
import { texts } from './texts';

export function showOffer(offer: Offer): void {
  const { place, site } = offer;
  const facts = [
    { label: texts.validTo, value: dayLabel(offer.validTo) },
    { label: texts.where, value: place?.address },
    ...(site?.code ? [{ label: texts.code, value: site.code }] : []),
  ];
  // This has to be read before showSteps, which puts the offer's own step in front. If no step
  // shows, the way back leads to the first page.
  road.state.offerOutPage = shownStep(document.getElementById(page))?.id ?? steps.landing;
  showSteps(page, renderOffer({ offer, facts }));
}

/** The address comes from outside: it may lead to a site, and nowhere else. */
function openSite({ dataset }: HTMLElement): void {
  const { shopSite = '' } = dataset;
  if (/^https?:\/\//i.test(shopSite)) nativeCallForChildBrowser(texts.specialOffers, shopSite);
}

bind(document, {
  'tap .spl-offer-fromOffer': () => goToStep(road.state.offerOutPage, 'reverse'),
  'tap [data-shop-site]': openSite,
});
