/** What the customer can do here: pay by a template, move his own money, or pay the state. */
import { joined } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { followBalances, withBalancesNow } from '#legacy/runtime/profile/balances';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Direction } from '#legacy/toolkit/transitions';
import { governmentTexts } from './fines/kinds';
import renderLanding from './landing.hbs';
import { type Landing, page, road, type Template, templatesIn } from './road';
import { isOn, settings } from './settings';

export function showLanding(landing: Landing, direction?: Direction): void {
  road.state.landing = landing;
  const { accounts = [], ownTargets = [], govPaymentTypes } = landing;
  const templates = templatesIn(landing);
  const most = Number(settings().pntTmplListDisplayCount) || templates.length;
  const view = {
    hasTemplates: isOn('pntApiTmplSecEnabled'),
    listed: landing.templates,
    templates: templates.map(({ PAYEENAME: payee, ...template }, place) => ({
      ...template,
      about: joined(', ', payee !== template.templateName && payee, amountOf(template)),
      isFurther: place >= most,
    })),
    hasFurther: templates.length > most,
    canCreate: isOn('createNewTmplLinkEnabled'),
    // With a single account there is nowhere else to move money to.
    canTransfer: isOn('pntTfrSecEnabled') && accounts.length > 0 && ownTargets.length > 1,
    government:
      isOn('pntPmtSecEnabled') &&
      Object.entries(governmentTexts)
        .map(([type, label]) => ({ type, label }))
        .filter(({ type }) => !govPaymentTypes || govPaymentTypes.some((offered) => offered === type)),
  };
  showSteps(page, renderLanding(view), direction);
  // The result of a payment takes the place of all steps, and leads on to the next.
  followBalances(document.getElementById(page), () => {
    const now = { accounts: withBalancesNow(accounts), ownTargets: withBalancesNow(ownTargets) };
    road.state.landing = { ...landing, ...now };
  });
}

export const amountOf = ({ amount, currency }: Template): string => showMoney(amount, currency);

export function showAll(button: HTMLElement): void {
  const list = button.parentElement?.querySelector('ul');
  const further = list?.querySelectorAll('[hidden]') ?? [];
  for (const row of further) row.removeAttribute('hidden');
  further[0]?.querySelector('button')?.focus();
  button.remove();
}
