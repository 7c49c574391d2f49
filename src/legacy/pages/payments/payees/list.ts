/** The payees. Each opens in place, and can be paid, changed and removed there. */
import { fillInName } from '#base/text';
import { KT } from '#legacy/record/record';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedFacts, filledIn } from '#legacy/runtime/forms/described-fields';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { showMarkup } from '#legacy/toolkit/templates';
import type { Direction } from '#legacy/toolkit/transitions';
import { populatePym } from '../shared/activate-payee';
import { menuRows } from '../shared/menu-rows';
import { money } from '../shared/money';
import { type Payee, payeeNote, payeesIn } from '../shared/payee';
import { callHederTab } from '../shared/tabs';
import { paymentTexts } from '../shared/texts';
import { detailsIn, type PayeeDetails } from './details';
import renderDetails from './details.hbs';
import { editPayee } from './form';
import renderList from './list.hbs';
import { askToRemove } from './removal';
import { inPlace, name, page, type PayeeList, road } from './road';
import { texts } from './texts';

const dashboard = 'managePayeeDashboard';

/** By the payee's id, for as long as the list stands. */
const known = road.keep(() => new Map<string, PayeeDetails>());

/** Draws the list as the bank has it now. */
export function showPayees(list: PayeeList, direction?: Direction): void {
  road.state.list = { ...road.state.list, ...list };
  known().clear();
  const rows = payeesIn(list.payees).map((payee) => ({
    ...payee,
    note: payeeNote(payee, paymentTexts.notActive),
  }));
  showSteps(page, renderList({ rows, listed: list.payees }), direction);
  callHederTab('pym-setup-tab', menuRows.payees);
}

/** After a change. A reply that doesn't say how they are now has the bank asked again. */
async function renewPayees(reply: PayeeList): Promise<void> {
  if (reply.payees) return showPayees(reply);
  const step = bankStep(name, 'viewPayees', { refreshDashboard: 'true' });
  await follow(road.state.flow.ask({ ...step, ...inPlace }), (list) => showPayees(list));
}

/** With the payee still open whom the customer has been changing. What was saved has the list drawn anew. */
export function returnToPayees(): void {
  const { list } = road.state;
  if (document.getElementById(dashboard)) goToStep(dashboard, 'reverse');
  else if (list?.payees) showPayees(list, 'reverse');
  else void renewPayees({});
}

const payeeWith = (id = ''): Payee | undefined =>
  payeesIn(road.state.list?.payees).find(({ payeeInstanceID }) => payeeInstanceID === id);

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
  follow(road.state.flow.ask({ ...bankStep(name, 'payeeDetails', { pymUuid }), ...inPlace }), (reply) =>
    showPayeDetailsAcrdn(row, detailsIn(reply)),
  );

/** He can be paid and removed, whatever the bank tells of him. */
function showPayeDetailsAcrdn(row: HTMLElement, details: PayeeDetails): void {
  const [panel, payee] = [panelOf(row), payeeWith(row.dataset['payee'])];
  if (!panel || !payee) return;
  known().set(payee.payeeInstanceID, details);
  const { fields, payments, disclaimer } = details;
  const paid = payments.map(({ day, sum }) => ({
    label: fillInName(texts.paidOn, { day: dayLabel(day) }),
    value: money(sum),
  }));
  // He is called by it in the row above.
  const others = fields.filter(({ fieldKey }) => fieldKey !== 'NICKNAME');
  const facts = [...describedFacts(others), ...paid];
  showMarkup(panel, renderDetails({ ...payee, facts, disclaimer, canEdit: fields.length > 0 }));
}

const deeds: Readonly<Record<string, (payee: Payee) => void>> = {
  pay: ({ payeeInstanceID }) => KT.pnt.setupPnt(payeeInstanceID),
  activate: (payee) =>
    populatePym(payee, {
      send: (activation) =>
        road.state.flow.submit({
          ...bankStep('payeeMgmt/ktro_pmt_payeemgmtInterdiction', 'activate', activation),
          ...inPlace,
          whereToLook: paymentTexts.whereToLookPayee,
          isWhole: true,
        }),
      done: (reply) => void renewPayees(reply),
      words: {
        heading: texts.Pym_AddEdit_ActPayeeHeader,
        content: texts.Pym_AddEdit_ActPayeeContent,
        leftLabel: texts.Pym_AddEdit_ActPayeeYesBtn,
        rightLabel: texts.Pym_AddEdit_ActPayeeNoBtn,
      },
    }),
  edit(payee) {
    const { payeeInstanceID, payeeName: name, payeeDesc } = payee;
    const fields = known().get(payeeInstanceID)?.fields ?? [];
    const nickname = payeeDesc === name ? undefined : payeeDesc;
    editPayee(payee, filledIn(fields, { PAYEENAME: name, NICKNAME: nickname }));
  },
  remove: (payee) => askToRemove(payee, (reply) => void renewPayees(reply)),
};

export function actOnPayee({ dataset }: HTMLElement): void {
  const payee = payeeWith(dataset['payee']);
  if (payee) deeds[dataset['deed'] ?? '']?.(payee);
}
