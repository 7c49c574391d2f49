import { joined } from '#base/text';
import { having, isSet } from '#base/told';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedFacts, describedIn } from '#legacy/runtime/forms/described-fields';
import { payingAccounts, withAccounts } from '#legacy/runtime/profile/profile';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Direction } from '#legacy/toolkit/transitions';
import renderDetails from './details.hbs';
import renderList from './list.hbs';
import { type Drawee, type DraweeDetails, type DraweeList, inPlace, page, road, screen } from './road';
import { texts } from './texts';

export const isPreferred = ({ preferredAccount }: Pick<Drawee, 'preferredAccount'> = {}): boolean =>
  isSet(preferredAccount);

export function showDrawees(list: DraweeList, direction?: Direction): void {
  road.state.list = list;
  const rows = having('accountUUID', list.drawees).map((drawee) => ({
    ...drawee,
    note: joined(', ', drawee.bankName, drawee.accountNumber),
    isPreferred: isPreferred(drawee),
  }));
  showSteps(page, renderList({ rows }), direction);
}

/** After a change. A reply that doesn't say how they are now has the bank asked again. */
export function showRenewed(list: DraweeList): void {
  if (list.drawees) return showDrawees(list, 'reverse');
  const step = bankStep('draweeAccDetails/ktro_common_noForm', '', {});
  void follow(road.state.flow.ask({ ...step, ...inPlace }), (renewed) => showDrawees(renewed, 'reverse'));
}

export async function draweeListClick({ dataset }: HTMLElement): Promise<void> {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.draweeAccDetails);
  const step = bankStep(screen, 'getDraweeDetails', { accountUUID: dataset['uuid'] ?? '' });
  const asking = road.state.flow.ask({ ...step, ...inPlace, expects: 'NavigateToDraweeDetails' });
  await follow(asking, showDetails);
}

function showDetails(reply: DraweeDetails): void {
  const details = withAccounts(reply, { accounts: payingAccounts });
  road.state.details = details;
  const { accountLevelDetails: drawee, fieldType, accounts = [] } = details;
  const preferred = isPreferred(drawee) ? [{ label: texts.preferred, value: texts.yes }] : [];
  const facts = [...describedFacts(describedIn(fieldType)), ...preferred];
  // Whoever has only cards here has nowhere to bring money to.
  const button = accounts.length > 0 ? 'drawee_new_txn_btn' : undefined;
  showSteps(page, renderDetails({ title: drawee?.accountName, facts, button }));
}
