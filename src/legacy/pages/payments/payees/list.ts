/** The payees. Each opens in place, and can be paid, changed and removed there. */
import type { DescribedField } from '#base/described-field';
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { describedFacts } from '#legacy/runtime/forms/described-fields';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { showMarkup } from '#legacy/toolkit/templates';
import type { Direction } from '#legacy/toolkit/transitions';
import { populatePym } from '../shared/activate-payee';
import { menuRows } from '../shared/menu-rows';
import { type Payee, payeeNote } from '../shared/payee';
import { callHederTab } from '../shared/tabs';
import { paymentTexts } from '../shared/texts';
import renderDetails from './details.hbs';
import { editPayee } from './form';
import renderList from './list.hbs';
import { askToRemove } from './removal';
import { inPlace, page, type PayeeList, road } from './road';
import { texts } from './texts';

interface PayeeDetails {
  readonly fieldType: readonly DescribedField[];
  /** The latest first. */
  readonly payments?: readonly { readonly date: Day; readonly amount: string; readonly currency: string }[];
}

interface DetailsReply extends FlowReply {
  readonly payees?: readonly PayeeDetails[];
  readonly pymDisclaimer?: string;
}

const dashboard = 'managePayeeDashboard';

/** By the payee's id, for as long as the list stands. */
const known = road.keep(() => new Map<string, PayeeDetails>());

/** Draws the list as the bank has it now. */
export function showPayees(list: PayeeList, direction?: Direction): void {
  road.state.list = list;
  known().clear();
  const { payees = [] } = list;
  const rows = payees.map((payee) => ({ ...payee, note: payeeNote(payee, paymentTexts.notActive) }));
  showSteps(page, renderList({ rows }), direction);
  callHederTab('pym-setup-tab', menuRows.payees);
}

/** With the payee still open whom the customer has been changing. What was saved has the list drawn anew. */
export function returnToPayees(): void {
  const { list } = road.state;
  if (document.getElementById(dashboard)) goToStep(dashboard, 'reverse');
  else if (list) showPayees(list, 'reverse');
}

const payeeWith = (id = ''): Payee | undefined =>
  road.state.list?.payees?.find(({ payeeInstanceID }) => payeeInstanceID === id);

const panelOf = (row: HTMLElement) => document.getElementById(row.getAttribute('aria-controls') ?? '');

function toggle(row: HTMLElement, isOpen: boolean): void {
  row.ariaExpanded = String(isOpen);
  panelOf(row)?.toggleAttribute('hidden', !isOpen);
}

/** One payee is open at a time. */
export async function payeeDetailsAcrdnHandler(row: HTMLElement): Promise<void> {
  const wasOpen = row.ariaExpanded === 'true';
  const id = row.dataset['payee'] ?? '';
  if (!wasOpen && !known().has(id)) await fetchDetails(row, id);
  const isOpening = !wasOpen && known().has(id);
  for (const open of document.querySelectorAll<HTMLElement>('.pymDetailsAcrdn[aria-expanded=true]'))
    toggle(open, false);
  if (isOpening) toggle(row, true);
  // What has closed above may have taken it along. Of what is higher than the screen, the top counts.
  for (const part of [panelOf(row), row]) part?.scrollIntoView({ block: 'nearest' });
}

const fetchDetails = (row: HTMLElement, pymUuid: string): Promise<void> =>
  follow(
    road.state.flow.ask({
      ...inPlace,
      event: 'payeeDetails',
      fields: { pymUuid },
    }),
    (reply) => showPayeDetailsAcrdn(row, reply),
  );

function showPayeDetailsAcrdn(row: HTMLElement, { payees: [details] = [], pymDisclaimer }: DetailsReply) {
  const [panel, payee] = [panelOf(row), payeeWith(row.dataset['payee'])];
  if (!panel || !payee || !details) return;
  known().set(payee.payeeInstanceID, details);
  const paid = (details.payments ?? []).map(({ date, amount, currency }) => ({
    label: fillIn(texts.paidOn, { day: dayLabel(date) }),
    value: showMoney(amount, currency),
  }));
  // He is called by it in the row above.
  const others = details.fieldType.filter(({ fieldKey }) => fieldKey !== 'NICKNAME');
  const facts = [...describedFacts(others), ...paid];
  showMarkup(panel, renderDetails({ ...payee, facts, disclaimer: pymDisclaimer }));
}

const deeds: Readonly<Record<string, (payee: Payee) => void>> = {
  pay: ({ payeeInstanceID }) => KT.pnt.setupPnt(payeeInstanceID),
  activate: (payee) => populatePym(road.state.flow, payee, showPayees),
  edit: (payee) => editPayee(payee, known().get(payee.payeeInstanceID)?.fieldType ?? []),
  remove: (payee) => askToRemove(payee, showPayees),
};

export function actOnPayee({ dataset }: HTMLElement): void {
  const payee = payeeWith(dataset['payee']);
  if (payee) deeds[dataset['deed'] ?? '']?.(payee);
}
