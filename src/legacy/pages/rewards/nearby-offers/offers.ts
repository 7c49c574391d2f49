/** The offers that the phone has found near the customer. They stay until it finds others. */
import * as v from 'valibot';
import { screenOwner } from '#base/screen-owner';
import { local } from '#base/storage';
import { bridge } from '#bridge/bridge';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { tell } from '#legacy/runtime/launch/phone-app';
import { comeOver, turnBackIfStranded } from '#legacy/runtime/links/from-container';
import { commonLogger } from '#legacy/runtime/log/log';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { leaveRoad } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import renderOffers from './offers.hbs';
import { page, road } from './road';
import { texts } from './texts';

/** The phone knows it by its id, and may say no more before the customer opens it. */
const offer = v.object({
  offerId: v.union([v.string(), v.number()]),
  merchant: v.nullish(v.string()),
  deal: v.nullish(v.string()),
});
type Offer = v.InferOutput<typeof offer>;

/** What nobody can read is dropped. */
function read(offers: unknown): readonly Offer[] | undefined {
  try {
    const given = v.parse(v.array(v.unknown()), typeof offers === 'string' ? JSON.parse(offers) : offers);
    return given.filter((one) => v.is(offer, one));
  } catch (error) {
    commonLogger(error);
    return undefined;
  }
}

const step = 'lboOffers';

const isShown = () =>
  screenOwner.current === 'legacy' &&
  pages.activePage?.id === page &&
  shownStep(pages.activePage)?.id === step;

/** @param given without any, those that the phone has found last show again. */
export function makeLBOOfferCall(given?: unknown): void {
  if (given) {
    const offers = read(given);
    if (!offers) return;
    local.setItem('lboOfferDataTriggered', JSON.stringify(offers));
    local.setItem('lboOfferTriggered', 'true');
  }
  // The new version of the app has the offers, too.
  if (window.downloadInitiated) return;
  if (isShown()) return drawOffers();
  void comeOver().then(openOffers).then(turnBackIfStranded);
}

function openOffers(): void {
  road.end();
  const start = {
    ...bankStep('offerpage/ktro_common_noForm', '', {}),
    viewmode: 'page',
    pagetransition: 'slide',
  } as const;
  void begin(road.state.flow.ask(start), () => {
    browserFunc.setHashValue('offerDashBoard');
    drawOffers();
  });
}

/** Those that came last, even while the page was on its way. */
function drawOffers(): void {
  local.setItem('lboOfferTriggered', 'false');
  const offers = read(local.getItem('lboOfferDataTriggered') ?? [])?.map(({ offerId, merchant, deal }) => ({
    offerId,
    title: merchant || deal || texts.anOffer,
    note: merchant && deal,
  }));
  showSteps(page, renderOffers({ offers }));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.offerSummaryScreenLBOListView);
}

/** The phone shows the offer itself. */
function offerClicked({ dataset }: HTMLElement): void {
  const { offerid } = dataset;
  if (offerid) tell(() => bridge.native_offerLBOClicked?.(offerid));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.lboOfferDetailsPage);
}

bind(document, {
  'tap #lboLatestOffers': drawOffers,
  'tap .lboOffersli': offerClicked,
  'tap .lbo-fromOffers': () => (road.state.hasSettings ? goToStep('lboSettings', 'reverse') : leaveRoad()),
});
