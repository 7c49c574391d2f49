/** A payee as the customer enters him, and as the bank has understood that. Only then, with a code, is he saved. */
import type { StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { isThick } from '#legacy/runtime/device/helper';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import {
  describedFacts,
  describedIn,
  enteredFacts,
  showDescribedFields,
} from '#legacy/runtime/forms/described-fields';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { follow, refuseReviewed } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { offerBanks } from '../shared/bank-search';
import { addedTo } from '../shared/added';
import { merchantsIn, newPayeeFields, type Payee, payeesIn } from '../shared/payee';
import { paymentTexts } from '../shared/texts';
import renderForm from './form.hbs';
import { inPlace, name, page, type PayeeList, road } from './road';
import renderSaved from './saved.hbs';
import { texts } from './texts';
import renderVerification from './verification.hbs';

const saving = 'payeeMgmt/ktro_pmt_payeemgmtInterdiction';

type Saved = StepReply<typeof saving, 'confirm'>;

const account = { label: texts.withAccount, whereMoneyGoes: texts.toAccount };
const card = { label: texts.withCard, whereMoneyGoes: texts.toCard };
const company = { label: texts.company, whereMoneyGoes: texts.toCompany };
const cheque = { label: texts.withCheque, whereMoneyGoes: texts.byCheque };

/** By the type of payee. From 6 on they go by what is paid; the others have an account. */
const kinds: Readonly<Record<string, typeof account>> = {
  3: company,
  6: card,
  7: card,
  8: card,
  9: card,
  10: company,
  11: cheque,
};

/** Types of payees that go by what is paid. */
const institutions = ['6', '7', '8', '9', '10', '11'];
const shop = '10';

const kindOf = (type?: string | number | boolean) => kinds[String(type)] ?? account;

/** Whom the customer can add, with what the bank has to know of each kind. It may not call them by a name. */
function typesIn({ types: listed = [] }: PayeeList = {}) {
  const types = listed.flatMap(({ type, label, associatedFields: [first] = [] }) =>
    type === undefined
      ? []
      : [
          {
            value: String(type),
            label,
            fields: describedIn(first?.fieldList ?? newPayeeFields(kindOf(type) === company)),
          },
        ],
  );
  const isNamed = ({ value, label }: (typeof types)[number]) =>
    Boolean(label) || !institutions.includes(value);
  const unnamed = types.filter((one) => !isNamed(one));
  return [
    // Those of one name differ in what the bank wants to know of them.
    ...types.filter(isNamed).map(({ label, ...one }) => ({
      ...one,
      label: label ?? kindOf(one.value).label,
      note: label ? undefined : one.fields.map(({ fieldLabel }) => fieldLabel).join(', '),
    })),
    // The others are one for whatever is paid, by the first type of its kind. A shop can have a card of its own, too.
    ...[card, company, cheque].flatMap(({ label }) => {
      const kind = unnamed.find(
        ({ value }) => kindOf(value).label === label || (label === card.label && value === shop),
      );
      return kind ? [{ ...kind, label, note: undefined }] : [];
    }),
  ];
}

export function addPayee(): void {
  const { state } = road;
  state.edited = undefined;
  const types = typesIn(state.list);
  const canPayBills = isThick() || merchantsIn(state.list?.merchants).length > 0;
  const hasTypes = types.length > 0;
  showSteps(page, renderForm({ title: texts.addPayee, hasTypes, canPayBills }));
  // Where the bank tells no types apart, its customers pay people by their accounts.
  if (!hasTypes) return show(describedIn(newPayeeFields(false)));
  offerOptions('payeeType', {
    title: texts.whoIsIt,
    options: types,
    take: (chosen) => show(types.find(({ value }) => value === chosen)?.fields ?? []),
  });
}

export function editPayee(payee: Payee, fields: readonly DescribedField[]): void {
  road.state.edited = payee;
  showSteps(page, renderForm({ title: texts.editPayee }));
  show(fields);
}

/** The type of a new payee, or who is being changed. */
const meant = () => {
  const { edited } = road.state;
  const payeeType = edited ? edited.payeeType : textIn('payeeType');
  return { payeeType: payeeType || undefined, pymUuid: edited?.payeeInstanceID };
};

/** What the bank has to know of such a payee. */
function show(fields: readonly DescribedField[]): void {
  showDescribedFields('addPayeeFormTarget', fields);
  offerBanks('SORTCODE', (entered) => {
    const step = bankStep(name, 'bankSearch', { ...meant(), ...entered });
    return road.state.flow.ask({ ...step, ...inPlace });
  });
}

export function addPayeeNext(): Promise<void> {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.payeeEditPayeeRecap);
  const entered = Object.fromEntries(fieldsOfForms('payeeManagement'));
  const whom = meant();
  const step = bankStep(name, 'verify', { ...entered, ...whom });
  return follow(road.state.flow.ask({ ...step, ...inPlace }), ({ fieldType, payeeType = whom.payeeType }) => {
    const { whereMoneyGoes: where } = kindOf(payeeType);
    const facts = fieldType ? describedFacts(describedIn(fieldType)) : enteredFacts('addPayeeFormTarget');
    showSteps(page, renderVerification({ where, facts }));
  });
}

export const confirmPayee = (): Promise<void> =>
  follow(
    road.state.flow.submit({
      ...bankStep(saving, 'confirm', {}),
      ...inPlace,
      screenOnCancel: 'ktro_pmt_CancelMfa',
      whereToLook: paymentTexts.whereToLookPayee,
    }),
    showSaved,
    refuseReviewed(road.state.flow, 'addOrEditPayee'),
  );

/** What was entered gives way to the result, so no tap sends it again. */
function showSaved(reply: Saved): void {
  const { state } = road;
  const { edited } = state;
  const isNew = !edited;
  const [before, now] = [payeesIn(state.list?.payees), payeesIn(reply.payees)];
  // Whom he can add stays known, also where the bank doesn't say who is among his payees now.
  state.list = { ...state.list, ...reply, payees: reply.payees };
  const idOf = ({ payeeInstanceID }: Payee) => payeeInstanceID;
  state.saved = edited ? now.find((one) => idOf(one) === idOf(edited)) : addedTo(before, now, idOf);
  // The form still stands there, for when the bank doesn't repeat the name.
  const payee = state.saved?.payeeDesc ?? (textIn('NICKNAME') || textIn('PAYEENAME'));
  const added = state.saved?.isActive === false ? texts.addedInactive : texts.added;
  const text = fillIn(isNew ? added : texts.changed, { payee });
  const isPaying = state.opening.payment !== undefined;
  showSteps(page, renderSaved({ text, isNew, isPaying }));
  for (const id of ['managePayeeDashboard', 'addOrEditPayee', 'pymverifyDetails'])
    document.getElementById(id)?.remove();
}

/** Goes on with the payment that has waited for him, if there is one. */
export function paySaved(): void {
  const { edited, saved = edited, opening } = road.state;
  KT.pnt.setupPnt(saved?.payeeInstanceID, opening.payment?.accountId);
}
