import { perSession, session } from '#base/session';
import { local } from '#base/storage';
import { fillIn } from '#base/text';
import { isThick } from '#legacy/runtime/device/helper';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { Sandbox } from '#legacy/runtime/page/hub';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { customerProfile, profileChanged } from '#legacy/runtime/profile/profile';
import { takeUpSession } from '#legacy/runtime/session/timer';
import { bind } from '#legacy/toolkit/elements';
import { type Rendered, showMarkup } from '#legacy/toolkit/templates';
import { openAccount, renderAccounts, renderFailure } from './accounts';
import { hideAlertMsg, layOutAlerts, openAlert, renderAlerts, showAlerts } from './alerts';
import { ReactivateAmountSizeFormat } from './amount-size';
import render from './home.hbs';
import { texts } from './texts';

const withSheets = onDemand(() => import('./sheets'));

/** "false" once a customer has closed the tutorial on this phone. */
const tutorialKey = 'helpOverlayFlag';

/** Shows the customer's accounts in the page, now and after every change. */
export function fill(page: HTMLElement): void {
  const isNew = isThick() && local.getItem(tutorialKey) !== 'false';
  showMarkup(page, render({ isNew }));

  const part = (selector: string) => page.querySelector(selector);
  const draw = () => {
    const profile = customerProfile() ?? {};
    const name = profile.welcomeMessage?.userName;
    part('.home-greeting')?.replaceChildren(name ? fillIn(texts.greeting, { name }) : '');
    if (paint(part('.as-alert-sec'), renderAlerts(profile))) layOutAlerts();
    // They may come after the sign-on.
    if (profile.accountClusters && paint(part('#accdiv'), renderAccounts(profile)))
      ReactivateAmountSizeFormat(page);
  };
  const fit = () => {
    layOutAlerts();
    ReactivateAmountSizeFormat(page);
  };
  const load = async () => {
    const isKnown = await holdPageFor(takeUpSession()).catch(
      () => void paint(part('#accdiv'), renderFailure()),
    );
    if (isKnown === false) await goToSignonPage();
  };

  const shown = session.scope.child();
  page.addEventListener('pageremove', () => shown.end());
  // What stands below the bar can only be measured while it shows, which other pages and steps end.
  const bar = part('.page-header');
  const widths = new ResizeObserver(fit);
  if (bar) widths.observe(bar);
  shown.onEnd(() => widths.disconnect());
  new Sandbox().startListening(shown, { [profileChanged]: draw });
  bind(page, {
    'tap [data-again]': () => void load(),
    'tap [data-account]': openAccount,
    'tap [data-alert]': openAlert,
    'tap .as-alert-btn': showAlerts,
    'tap [data-close-alerts]': hideAlertMsg,
    'tap [data-contacts]': () => withSheets(({ _openOverLay }) => void _openOverLay()),
    'tap .as-disclaimer-btn': () => withSheets(({ showDisclaimer }) => showDisclaimer()),
    'tap #close_box_AS': _closeAsTutorial,
  });

  if (customerProfile()) draw();
  void load();
}

const painted = perSession(() => new WeakMap<Element, Rendered>());

/** Leaves alone what has not changed: the customer may be in the middle of it. Answers whether it has. */
function paint(place: Element | null, markup: Rendered): boolean {
  if (!place || painted().get(place) === markup) return false;
  painted().set(place, markup);
  showMarkup(place, markup);
  return true;
}

function _closeAsTutorial(button: Element): void {
  local.setItem(tutorialKey, 'false');
  button.closest('.help-overlay')?.remove();
}
