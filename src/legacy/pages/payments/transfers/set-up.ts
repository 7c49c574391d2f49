/** Where a payment begins: who pays, and whom the customer has chosen already. */
import { fieldWithId } from '#legacy/runtime/fields/field';
import { describedIn } from '#legacy/runtime/forms/described-fields';
import { followBalances, withBalancesNow } from '#legacy/runtime/profile/balances';
import { type Account, accountBy } from '#legacy/runtime/profile/profile';
import { offerPayers } from '#legacy/runtime/pickers/options';
import { onPick } from '#legacy/runtime/pickers/pickers';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { menuRows } from '../shared/menu-rows';
import type { Merchant } from '../shared/payee';
import { callHederTab } from '../shared/tabs';
import { paymentTexts } from '../shared/texts';
import { destination, source } from './fields';
import { describe, type Described, showTitle, take, tellPlanned } from './form';
import { choices, chooseTarget } from './payee';
import { form, page, road, type SetUp } from './road';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

/**
 * Draws the first step of a payment and puts back what is already known of it. `showSetUp` stores
 * the accounts and payees in `road.state`, renders the fields, fills the payer and then replays
 * the target through its own `choose`. What a planned payment says goes before what the caller
 * passes as a beginning. `payCompany` needs the step to be drawn already, while `clearFields`
 * draws it again.
 */
export interface Beginning {
  readonly accountId?: string;
  readonly payeeInstanceID?: string;
}

/** What is planned from an account stays so, also where that one can't begin a payment now. */
function payersIn({ accounts = [], planned: { srcuuid = '' } = {} }: SetUp): readonly Account[] {
  const payer = accountBy(srcuuid);
  const isOffered = accounts.some(({ accountId }) => accountId === srcuuid);
  // With A and B offered and a plan from C, the list becomes A, B, C. On a redraw C is already
  // among them and isn't added twice. If the profile doesn't know C, the list stays as it is.
  return !payer || isOffered ? accounts : [...accounts, { ...payer, accountId: srcuuid }];
}

export function showSetUp(told: SetUp, beginning: Beginning = {}): void {
  const accounts = payersIn(told);
  const setUp = { ...told, accounts };
  road.state.setUp = setUp;
  const { headerTitle: title = texts.payOrTransfer, planned } = setUp;
  const accountId = planned?.srcuuid ?? beginning.accountId;
  const targetId = planned?.destuuid ?? planned?.payeeInstanceID ?? beginning.payeeInstanceID;
  const fields = [
    { id: source, label: paymentTexts.from, isPicker: true },
    { id: destination, label: paymentTexts.to, isPicker: true },
  ];
  // The fields must be on the page before the lines below look up the destination and fill the
  // payer.
  showSteps(page, renderSetUp({ title, fields, planned }));
  if (!accountId || !targetId) tellPlanned();
  callHederTab('pnt-setup-tab', menuRows.setUp);
  onPick(destination, chooseTarget);
  followBalances(fieldWithId(destination), () => {
    const [payers, targets] = [withBalancesNow(accounts), withBalancesNow(setUp.ownAccounts)];
    road.state.setUp = { ...road.state.setUp, accounts: payers, ownAccounts: targets };
  });
  // Has to come before the target is chosen: `choices` reads the payer from this field to leave
  // out that account, or everyone but companies for a card. A target that isn't among the choices
  // is passed over without a word.
  offerPayers(source, accounts, { chosen: accountId, take: () => void describe() });
  if (targetId)
    choices()
      .find(({ value }) => value === targetId)
      ?.choose();
}

/** Everything is entered anew. */
export function clearFields(): void {
  // The stored `setUp` is kept, so a planned payment gets its account and target back, while the
  // account or payee of a `Beginning` does not return.
  const { state } = road;
  Object.assign(state, { target: undefined, fieldType: [] });
  document.getElementById(form)?.replaceChildren();
  showSetUp(state.setUp);
}

/** Of what its bills say, the bank may have told something already. */
export function payCompany({ merchantNum, merchantName }: Merchant, described: Described): void {
  // An empty list is handed on as undefined, so `take` gets fields only where there are some.
  const fields = describedIn(described.fieldType);
  const target = { Label0: merchantName, Label1: merchantNum };
  take(target, described.selectedPayee?.payeeDesc ?? merchantName, fields.length > 0 ? fields : undefined);
  showTitle(described.headerTitle);
}
