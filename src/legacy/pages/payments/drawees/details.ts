/*
 * Shows the list of the customer's accounts at other banks, and the details of the one that he
 * taps. Each list that is shown is also kept on the road, where a tap finds its row by id. Opening
 * one puts it there as well, with the accounts that can receive money from it, and editing,
 * removing and collecting read it from there. After a change the list is drawn from the reply, or
 * from a second call if the reply has none.
 */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedFacts, describedIn } from '#legacy/runtime/forms/described-fields';
import { currencyIn, payingAccounts, withAccounts } from '#legacy/runtime/profile/profile';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Direction } from '#legacy/toolkit/transitions';
import renderDetails from './details.hbs';
import renderList from './list.hbs';
import { draweeIn, type DraweeList, draweesIn, inPlace, page, road, screen } from './road';
import { texts } from './texts';

export function showDrawees(reply: DraweeList, direction?: Direction): void {
  const { state } = road;
  state.drawees = draweesIn(reply);
  // A reply that doesn't describe the fields leaves those of an earlier one in place.
  if (reply.fieldType) state.fields = describedIn(reply.fieldType);
  showSteps(page, renderList({ drawees: state.drawees, listed: reply.drawees }), direction);
}

/** After a change. A reply that doesn't say how they are now has the bank asked again. */
export function showRenewed(list: DraweeList): void {
  if (list.drawees) return showDrawees(list, 'reverse');
  const step = bankStep('draweeAccDetails/ktro_common_noForm', '', {});
  void follow(road.state.flow.ask({ ...step, ...inPlace }), (renewed) => showDrawees(renewed, 'reverse'));
}

/** Money comes from other banks in the market's currency, and the request for it names none. */
const receivers = () => {
  const { currency } = KT.getMoneyFormat();
  // An account whose currency comes back empty is let through as well. In a market of GBP,
  // accounts in GBP and those with '' stay, and one in USD goes.
  return payingAccounts().filter((account) => [currency, ''].includes(currencyIn(account)));
};

export async function draweeListClick({ dataset }: HTMLElement): Promise<void> {
  // A row whose id isn't in the list last shown does nothing: no call, and no analytics.
  const listed = road.state.drawees.find(({ id }) => id === dataset['uuid']);
  if (!listed) return;
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.draweeAccDetails);
  const step = bankStep(screen, 'getDraweeDetails', { accountUUID: listed.id });
  const asking = road.state.flow.ask({ ...step, ...inPlace, expects: 'NavigateToDraweeDetails' });
  await follow(asking, (reply) => {
    const opened = draweeIn(reply, listed);
    const { accounts = [] } = withAccounts(reply, { accounts: receivers });
    // Set before the details show, since their buttons lead to steps that read both.
    Object.assign(road.state, { opened, accounts });
    const preferred = opened.isPreferred ? [{ label: texts.preferred, value: texts.yes }] : [];
    const facts = [...describedFacts(describedIn(reply.fieldType)), ...preferred];
    // Whoever has only cards here has nowhere to bring money to.
    const button = accounts.length > 0 ? 'drawee_new_txn_btn' : undefined;
    showSteps(page, renderDetails({ title: opened.name, facts, button }));
  });
}
