/** Wakes a card that has not been used for so long that it sleeps. */
import '#legacy/runtime/steps/steps';
import { perSession } from '#base/session';
import { fillIn } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { home } from '#legacy/runtime/navigation/home';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import type { Account } from '#legacy/runtime/profile/profile';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { bind } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import render from './card-activated.hbs';
import { texts } from './texts';

type Flow = FormFlow<'accountActivation'>;

/** A second tap finds the flow of the first. */
const underWay = perSession((scope): { readonly begin: () => Flow; flow?: Flow } => ({
  // Holds on to the session's scope, so that activateCard can make a new flow whenever it needs
  // one.
  begin: () => new FormFlow('accountActivation', scope),
}));

export async function activateCard({ accountId = '', accountName: card }: Account): Promise<void> {
  SiteCatalystAPI.addToSiteCatalystNonPageTracking('dormantCardReactivateAccount=Activate Card');
  const own = underWay();
  // The flow is stored before the wait begins, so a tap during the wait submits through it instead
  // of making another.
  const outcome = await (own.flow ??= own.begin()).submit({
    ...bankStep('accountActivation/ktro_accountSummary_activate', 'activate', { accountId }),
    viewmode: 'popup',
    whereToLook: fillIn(texts.whetherActive, { card }),
  });
  // Let go whatever the outcome was, so the next card, or another try after a refusal, begins with
  // a new flow.
  own.flow = undefined;
  // An outcome that is neither done nor refused with a message shows nothing from here.
  if (outcome.kind === 'done') accActvatnCallback(card);
  else if (outcome.kind === 'refused' && outcome.why.errorMsg) showAjaxErrorPopup('', outcome.why.errorMsg);
}

/** Says that the card is awake, in place of the accounts. */
function accActvatnCallback(card?: string): void {
  const place = document.getElementById('accountActivation');
  // Without its place in the page, neither the step is changed nor the screen counted.
  if (!place) return;
  showMarkup(place, render({ card }));
  // The markup is already in place by now, so the step doesn't come into view empty.
  goToStep('accountActivationContainer');
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.dormantCardActivation);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.dormantCardActivationConfirmationScreen);
}

const showOverview = () => goToStep('overviewcontent', 'reverse');

// Hiding the home page also goes back to the overview, so the confirmation isn't left standing
// there for the next visit.
bind(document, {
  'tap .toOverview, #toOverviewBtn': showOverview,
  [`pagehide #${home}`]: showOverview,
});
