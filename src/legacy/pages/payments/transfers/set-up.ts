/** What the customer wants to pay: from where, to whom, and whatever the bank has to know for that. */
import type { EntryOf, StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import { type Day, today } from '#base/days';
import { joined } from '#base/text';
import { listedOrNone, listedIfTold } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { commonValidatorRemove } from '#legacy/runtime/fields/validation';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import type { FailureCallback } from '#legacy/runtime/flow/report-failure';
import {
  describedIn,
  enteredFacts,
  largestAmount,
  setBank,
  showDescribedFields,
} from '#legacy/runtime/forms/described-fields';
import { ledger } from '#legacy/runtime/navigation/home';
import { type Account, accountBy, currencyIn, isCard } from '#legacy/runtime/profile/profile';
import { accountOptions, offerPayers, type Option, showOptions } from '#legacy/runtime/pickers/options';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { tellNotLoaded } from '#legacy/runtime/page/on-demand';
import { pickDay } from '#legacy/runtime/pickers/calendar';
import { onPick, pickedText, setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn, writtenIn } from '#legacy/runtime/steps/amounts';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { chosenBank, offerBanks } from '../shared/bank-search';
import { menuRows } from '../shared/menu-rows';
import {
  customerNumber,
  isCompany,
  type Merchant,
  newPayeeFields,
  type Payee,
  payeeNote,
  payeesIn,
} from '../shared/payee';
import { callHederTab } from '../shared/tabs';
import { paymentTexts } from '../shared/texts';
import { populatePym } from '../shared/activate-payee';
import type { Review } from './facts';
import { asPlanned, end, followRecurrence, offeredHere, rhythm, single } from './recurrence';
import renderKnown from './known.hbs';
import { form, page, road, type SetUp, setUpStep, type Target } from './road';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

const [source, destination, place] = ['srcuuid', 'PT-ToDiv', 'PT-mandatory-fields'] as const;
const [amount, currency, bankField] = ['AMOUNT', 'CURRENCYOPTIONS', 'SORTCODE'] as const;
const date = 'TRANSFERDATE';
const tax = 'TAXAMOUNT';
const [charges, message, email] = ['TRANSFERTYPE', 'PAYMENTDETAILS', 'PAYEEEMAIL'] as const;
/** The kind of payee that sends bills. */
const company = '3';
/** Kinds of payment, as the phone signs them. */
const [toOtherBank, bill, abroad] = [2, 3, 4] as const;
/** Of money that goes abroad. */
const [speed, usualSpeed] = ['TRANSFEROPTIONSTTSTPKT', '001'] as const;
/** What a form asks of the payment itself. All else is about who gets it. */
const ofPayment: readonly string[] = [
  ...[amount, tax, currency, date, rhythm, end],
  ...[charges, speed, message, email],
];

export interface Beginning {
  readonly accountId?: string;
  readonly payeeInstanceID?: string;
}

/** What is planned from an account stays so, also where that one can't begin a payment now. */
function payersIn({ accounts = [], planned: { srcuuid = '' } = {} }: SetUp): readonly Account[] {
  const payer = accountBy(srcuuid);
  const isOffered = accounts.some(({ accountId }) => accountId === srcuuid);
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
  showSteps(page, renderSetUp({ title, fields, planned }));
  if (!accountId || !targetId) tellPlanned();
  callHederTab('pnt-setup-tab', menuRows.setUp);
  onPick(destination, chooseTarget);
  offerPayers(source, accounts, { chosen: accountId, take: changePayer });
  if (targetId)
    choices(setUp)
      .find(({ value }) => value === targetId)
      ?.choose();
}

/** Where the bank doesn't fill in what is planned, the customer does, and has it in sight. */
function tellPlanned(): void {
  const { known } = road.state.setUp;
  if (known) draw('pnt-known', renderKnown(known));
}

/** It says what is being paid, where the bank has a word for that. */
export const showTitle = (title = road.state.setUp.headerTitle ?? texts.payOrTransfer): void =>
  document.querySelector(`#${setUpStep} h1`)?.replaceChildren(title);

/** Everything is entered anew. */
export function clearFields(): void {
  const { state } = road;
  Object.assign(state, { target: undefined, fieldType: [] });
  document.getElementById(form)?.replaceChildren();
  showSetUp(state.setUp);
}

interface Choice extends Option {
  readonly choose: () => void;
}

/** With a card he can only pay bills. */
const paysByCard = ({ accounts }: SetUp) => {
  const payer = accounts?.find(({ accountId }) => accountId && accountId === textIn(source));
  return payer !== undefined && isCard(payer);
};

/** His own accounts, his payees, and somebody whom he pays once. */
function choices(setUp: SetUp): readonly Choice[] {
  const { ownAccounts = [], planned } = setUp;
  const others = paysByCard(setUp) ? [] : ownAccounts.filter(({ accountId }) => accountId !== textIn(source));
  const payees = payeesIn(setUp.payees);
  const people = paysByCard(setUp) ? [] : payees.filter((payee) => !isCompany(payee));
  const listed = (payee: Payee): Choice => ({
    value: payee.payeeInstanceID,
    label: payee.payeeDesc,
    note: payeeNote(payee, paymentTexts.notActive),
    choose: () => takePayee(payee),
  });
  return [
    ...under(
      texts.ownAccounts,
      accountOptions(others).map((option) => ({
        ...option,
        choose: () => take({ destuuid: option.value }, option.label),
      })),
    ),
    ...under(texts.people, people.map(listed)),
    ...under(texts.companies, payees.filter(isCompany).map(listed)),
    ...under(texts.others, [
      {
        value: 'adHoc',
        label: texts.someoneNew,
        note: texts.someoneNewNote,
        choose: () => void chooseAdHocType(),
      },
      // He would come back to a payment beside the one that is planned.
      ...(KT.getEnablePayeeFlag()?.enablePayeeFlag === 'true' && !planned
        ? [{ value: 'newPayee', label: texts.newPayee, note: texts.newPayeeNote, choose: addPayee }]
        : []),
    ]),
  ];
}

/** The first of them bears the heading. */
const under = (heading: string, [first, ...others]: readonly Choice[]): readonly Choice[] =>
  first ? [{ ...first, heading }, ...others] : [];

/** He comes back to a new payment, from the same account. */
const addPayee = (): void => withFamily('pym', (pym) => pym.addPayeeFromPnt(textIn(source)));

function chooseTarget(): void {
  const options = choices(road.state.setUp);
  const { destuuid, payeeInstanceID: chosen = destuuid } = road.state.target ?? {};
  const choose = ({ value }: Option) => options.find((option) => option.value === value)?.choose();
  showOptions({ title: texts.chooseTarget, options, chosen, take: choose });
}

function takePayee(payee: Payee): void {
  const { payeeInstanceID, payeeDesc, isActive } = payee;
  if (isActive) take({ payeeInstanceID }, payeeDesc);
  else
    populatePym(payee, {
      send: (activation) =>
        road.state.flow.submit({
          ...bankStep('PNT_Flow/ktro_pnt_activatePayee', 'activate', { ...origin(), ...activation }),
          viewmode: 'popup',
          whereToLook: paymentTexts.whereToLookPayee,
          isWhole: true,
        }),
      done(reply, { activateAllPayees }) {
        const { accounts, ownAccounts, payees: known } = road.state.setUp;
        const isMeant = (one: { readonly payeeInstanceID?: string }) =>
          activateAllPayees === 'Y' || one.payeeInstanceID === payeeInstanceID;
        // The bank may say no more than its yes.
        const payees = listedOrNone('payeeInstanceID', known).map((one) =>
          isMeant(one) ? { ...one, isActive: true } : one,
        );
        // A planned payment that is about to change still is. His accounts are as they were.
        road.state.setUp = { ...road.state.setUp, payees, ...reply, accounts, ownAccounts };
        take({ payeeInstanceID }, payeeDesc);
      },
    });
}

/** Where only the network was missing, the same choice can be made again from the notice. */
const orAgain =
  (again: () => void): FailureCallback =>
  (message, failure) => {
    if (message) showAjaxErrorPopup('', message);
    else if (failure.message) tellNotLoaded(again);
  };

type AdHocTypes = StepReply<'PNT_Flow/ktro_pnt_adHocPayee', 'adHocPayee'>;

function chooseAdHocType(): Promise<void> {
  const step = bankStep('PNT_Flow/ktro_pnt_adHocPayee', 'adHocPayee', origin());
  const errCallback = orAgain(() => void chooseAdHocType());
  return follow(road.state.flow.ask({ ...step, viewmode: 'popup', errCallback }), showAdHocTypes);
}

const optionsOf = (
  types: readonly Pick<EntryOf<AdHocTypes['types']>, 'type' | 'label'>[] | undefined,
): readonly Option[] | undefined =>
  listedIfTold('type', types)?.map(({ type, label = '' }) => ({ value: String(type), label }));

/** Some have to be told apart further. */
function showAdHocTypes({ types: told }: AdHocTypes): void {
  const all = listedIfTold('type', told);
  const types = paysByCard(road.state.setUp) ? all?.filter(({ type }) => String(type) === company) : all;
  showOptions({
    title: texts.whatKind,
    options: optionsOf(types),
    take({ value: adhocPayeeType, label: title }) {
      const subTypes = types?.find(({ type }) => String(type) === adhocPayeeType)?.subTypes;
      if (!subTypes?.length) return take({ adhocPayeeType }, title);
      showOptions({
        title,
        options: optionsOf(subTypes),
        take: ({ value: adhocPayeeSubType, label }) => take({ adhocPayeeType, adhocPayeeSubType }, label),
      });
    },
  });
}

/** What such a payment has to say may be known already. */
export function take(target: Target, shown: string, fields?: readonly DescribedField[]): void {
  road.state.target = target;
  SiteCatalystAPI.transactionType = kindOf(target);
  showTitle();
  show(fields ?? []);
  const field = fieldWithId(destination);
  if (field) setPicked(field, 'chosen', shown);
  if (!fields) void describe();
}

/** As the tags call it. */
function kindOf({ destuuid, payeeInstanceID, adhocPayeeType }: Target): string {
  if (destuuid) return 'Own Account';
  if (payeeInstanceID) return 'Payee';
  return adhocPayeeType ? 'Ad Hoc' : 'Bill';
}

/** Whom he pays has to be chosen anew, since nothing is known of the payment. */
export function forgetTarget(): void {
  road.state.target = undefined;
  show([]);
  const field = fieldWithId(destination);
  if (field) setPicked(field, '', '');
}

/** Of what its bills say, the bank may have told something already. */
export function payCompany({ merchantNum, merchantName }: Merchant, described: Described): void {
  const fields = describedIn(described.fieldType);
  const target = { Label0: merchantName, Label1: merchantNum };
  take(target, described.selectedPayee?.payeeDesc ?? merchantName, fields.length > 0 ? fields : undefined);
  showTitle(described.headerTitle);
}

export type Described = StepReply<'PNT_Flow/ktro_pnt_selectPayee', 'selectPayee'>;

/** With a card, whoever isn't a company can no longer be paid. */
function changePayer(): void {
  const { setUp, target } = road.state;
  // He can't pay into the account that pays.
  if (target?.destuuid && target.destuuid === textIn(source)) return forgetTarget();
  const payee = chosenPayee();
  const isBill = payee
    ? isCompany(payee)
    : !target?.destuuid && [undefined, company].includes(target?.adhocPayeeType);
  if (paysByCard(setUp) && !isBill) forgetTarget();
  else void describe();
}

/** What the payment has to say. Where the bank asks for the money alone, somebody new still has to be named. */
function askedOf({ adhocPayeeType, Label1 }: Target, { fieldType }: Described): readonly DescribedField[] {
  const described = describedIn(fieldType ?? [{ fieldKey: amount }]);
  if (described.some(({ fieldKey }) => !ofPayment.includes(fieldKey))) return described;
  if (adhocPayeeType) return [...describedIn(newPayeeFields(adhocPayeeType === company)), ...described];
  // The customer has chosen the company. Without his number there, it wouldn't know whose money that is.
  return Label1 && !fieldType ? [...describedIn([customerNumber]), ...described] : described;
}

/** Asks what such a payment has to say. What the customer has entered already stays. */
async function describe(): Promise<void> {
  const { flow, target, fieldType } = road.state;
  if (!target || !textIn(source)) return;
  const sums: readonly string[] = [amount, tax];
  const known = new Map(
    fieldType.map(({ fieldKey: id }) => [id, sums.includes(id) ? amountIn(id) : textIn(id)]),
  );
  const typedIn = road.state.currency;
  if (known.get(amount)) known.set(currency, typedIn);
  const bank = fieldWithId(bankField);
  const [bankCode, bankName, routingMethod] = [
    textIn(bankField),
    bank?.value,
    bank?.dataset['routingMethod'],
  ];
  const step = bankStep('PNT_Flow/ktro_pnt_selectPayee', 'selectPayee', companions());
  const shown = fieldWithId(destination)?.value ?? '';
  const errCallback = orAgain(() => take(target, shown));
  const asking = flow.ask({ ...step, viewmode: 'popup', errCallback });
  await follow(asking, (reply) => {
    const local = getPT5LocalCurrency(reply) ?? undefined;
    // The bank has filled in what the customer has planned.
    const isPlanned = isPlannedFor(target);
    const described = asPlanned(askedOf(target, reply));
    if (described.some(({ fieldKey, fieldValue }) => fieldKey === amount && !fieldValue)) tellPlanned();
    const choice = described.find(({ fieldKey }) => fieldKey === currency);
    const currencies = choice?.values?.map(({ key }) => key) ?? [usualCurrency()];
    // Another account may have other currencies. What was typed in the one is no amount in the other.
    if (!currencies.includes(typedIn)) for (const key of [...sums, currency]) known.delete(key);
    // An amount that the bank proposes is in the currency that it proposes.
    const hasAmount = described.some(({ fieldKey, fieldValue }) => fieldKey === amount && fieldValue);
    const isLocalOffered = !hasAmount && local && currencies.includes(local);
    const usual: Readonly<Partial<Record<string, string>>> = {
      ...(isLocalOffered && { [currency]: local }),
      [speed]: usualSpeed,
    };
    show(
      described.map((field) => {
        const proposed = isPlanned ? undefined : usual[field.fieldKey];
        return { ...field, fieldValue: known.get(field.fieldKey) || proposed || field.fieldValue };
      }),
    );
    const redrawn = fieldWithId(bankField);
    if (redrawn && bankCode) {
      redrawn.dataset['routingMethod'] = routingMethod ?? '';
      setBank(redrawn, bankCode, bankName);
    }
  });
  if ((await asking).kind !== 'done') forgetTarget();
}

function isPlannedFor({ destuuid, payeeInstanceID }: Target): boolean {
  const { planned } = road.state.setUp;
  if (!planned) return false;
  const to = planned.destuuid ?? planned.payeeInstanceID;
  return to === undefined || to === (destuuid ?? payeeInstanceID);
}

/** What a payee abroad is paid in. The last word counts. */
const getPT5LocalCurrency = ({ selectedPayee }: Described): string | null =>
  selectedPayee?.additionalPayeeInfo?.findLast(({ key }) => key === 'LOCALCUR')?.value ?? null;

function show(fields: readonly DescribedField[]): void {
  // It was for the payment before.
  road.state.laterDay = undefined;
  road.state.fieldType = offeredHere(fields).map(worded);
  showDescribedFields(place, road.state.fieldType, usualCurrency());
  const { amoutplaceHolder } = KT.getNPSContent() ?? {};
  const field = fieldWithId(amount);
  if (field && amoutplaceHolder && isSentAbroad(fields)) field.placeholder = amoutplaceHolder;
  followRecurrence();
  offerBanks(bankField, (entered) => {
    const step = bankStep('PNT_Flow/ktro_pnt_bankSearch', 'bankSearch', { ...companions(), ...entered });
    return road.state.flow.ask({ ...step, viewmode: 'popup' });
  });
  limitAmount();
}

const isSentAbroad = (fields: readonly DescribedField[]) => fields.some(({ fieldKey }) => fieldKey === speed);

/** The market says how much can go abroad, in the currency of the account. Companies know customers by digits. */
function worded(field: DescribedField, _: number, all: readonly DescribedField[]): DescribedField {
  const { fieldKey, fieldHelp, validation = [] } = field;
  const { depositDestAmoutDis: limit } = KT.getNPSContent() ?? {};
  if (fieldKey === amount && limit && isSentAbroad(all))
    return { ...field, fieldHelp: fieldHelp ?? limit.replace('xxx', sourceCurrency()) };
  if (fieldKey === 'ACCOUNTNUMBER' && road.state.target?.adhocPayeeType === company) {
    const others = validation.filter(({ key }) => key !== 'ValidChars');
    return { ...field, validation: [...others, { key: 'ValidChars', value: '0-9' }] };
  }
  return field;
}

const sourceCurrency = () => {
  const account = road.state.setUp.accounts?.find(({ accountId }) => accountId === textIn(source));
  return currencyIn(account ?? {});
};

/** Of amounts for which the bank asks no currency. What stands on a bill is in the market's. */
const usualCurrency = (): string =>
  road.state.target?.barcodeValue ? KT.getMoneyFormat().currency : sourceCurrency();

/**
 * All amounts are in the currency that was chosen last. What the account holds limits it in its own, and today only: the
 * money for a later day may still have to come.
 */
function limitAmount(): void {
  const field = fieldWithId(amount);
  const described = road.state.fieldType.find(({ fieldKey }) => fieldKey === amount);
  if (!field || !described) return;
  const [own, chosen] = [sourceCurrency(), textIn(currency) || usualCurrency()];
  road.state.currency = chosen;
  for (const sign of document.querySelectorAll(`#${place} .field-sign`))
    sign.replaceChildren(road.state.currency);
  const isUnlimited = chosen !== own || paymentDay() !== today();
  field.dataset['max'] = isUnlimited ? '' : (largestAmount(described) ?? '');
  // What was too much before may not be any more.
  commonValidatorRemove(amount);
  enableDisableContinueBtn(setUpStep, 'pt-setup-next');
}

const origin = () => ({
  transEvent: 'pnt',
  contextAS: !document.getElementById(ledger),
  ...road.state.origin,
});

/** The payee who is paid, if it is one. */
export const chosenPayee = (): Payee | undefined =>
  payeesIn(road.state.setUp.payees).find(
    ({ payeeInstanceID }) => payeeInstanceID === road.state.target?.payeeInstanceID,
  );

/** What goes along with each step, whatever the form asks: whom the customer pays, as he knows him. */
export function companions() {
  const { setUp, target } = road.state;
  const own = setUp.ownAccounts?.find(({ accountId }) => accountId && accountId === target?.destuuid);
  const payee = chosenPayee();
  const biller = payee && isCompany(payee) ? payee : undefined;
  return {
    ...origin(),
    srcuuid: textIn(source) || undefined,
    toAcctName: own?.accountName ?? payee?.payeeDesc,
    toAcctNumber: own?.accountNumber ?? payee?.accountNumber,
    toAcctType: own?.productType ?? payee?.acctType,
    Label0: biller?.payeeName,
    Label2: biller?.accountNumber,
    ...target,
  };
}

/** Nothing for what was left alone, and for what doesn't show. */
const shownIn = (id: string) =>
  fieldWithId(id)?.closest('.step-field[hidden]') ? undefined : pickedText(id);

/** What the bank's review names by fields of its own. */
const named = [
  ...[amount, currency, bankField, date, rhythm, charges, message, email],
  ...['PAYEENAME', 'ACCOUNTNUMBER'],
];

/** As the customer has chosen it, or taken it after a cut-off. Empty while only the bank knows it, as of what is planned. */
const paymentDay = (): Day =>
  road.state.laterDay ??
  (textIn(date) || (road.state.setUp.plannedFor ?? (road.state.setUp.planned ? '' : today())));

function kindOfPayment(): number | undefined {
  const { target = {}, fieldType } = road.state;
  if (isSentAbroad(fieldType)) return abroad;
  if (target.adhocPayeeType === company || target.Label1) return bill;
  return fieldType.some(({ fieldKey }) => fieldKey === bankField) ? toOtherBank : undefined;
}

/** As the customer has entered it. The bank's review may not repeat all of it. */
export function enteredPayment(): Review {
  const { setUp, target = {}, currency: paid } = road.state;
  const paymentdate = paymentDay();
  const chosen = fieldWithId(destination)?.value;
  const isAdHocPayeeFlow = !target.destuuid && !target.payeeInstanceID && !target.barcodeValue;
  const payeeName = textIn('PAYEENAME') || chosen;
  return {
    source: setUp.accounts?.find(({ accountId }) => accountId === textIn(source)),
    beneficiary: isAdHocPayeeFlow
      ? joined(', ', payeeName, shownIn('ACCOUNTNUMBER'), shownIn(bankField))
      : chosen,
    payment: { amount: amountIn(amount), currency: paid },
    paymentdate,
    isToday: paymentdate !== '' && paymentdate <= today(),
    isToOther: !target.destuuid,
    // Of somebody new, the customer may have to sign it.
    isAdHocPayeeFlow,
    selectedPayee: { payeeName, payeeAccount: textIn('ACCOUNTNUMBER') },
    appRatingSubappId: kindOfPayment(),
    // That it doesn't is news only where it has been planned to.
    repeats: single.includes(textIn(rhythm)) && !setUp.planned ? undefined : shownIn(rhythm),
    charges: shownIn(charges),
    message: shownIn(message),
    email: shownIn(email),
    others: enteredFacts(place, named),
  };
}

/** As the bank is to review it. What the customer doesn't see is not sent. */
export const paymentData = () => ({
  ...companions(),
  ...chosenBank(bankField),
  currency: road.state.currency || undefined,
  // Without its day, a planned payment would leave today.
  paymentdate: (road.state.laterDay ?? (textIn(date) || road.state.setUp.plannedFor)) || undefined,
  ...Object.fromEntries(
    road.state.fieldType
      .filter(({ fieldKey }) => !fieldWithId(fieldKey)?.closest('.step-field[hidden]'))
      .map(({ fieldKey }) => [fieldKey, writtenIn(fieldKey)]),
  ),
});

/** The customer takes a later day. The bank may have said which, and the form may have a field for it. */
export function takeLaterDay(day: Day | undefined): void {
  if (day) pickDay(date, day);
  road.state.laterDay = day ?? '';
  limitAmount();
}

bind(document, {
  [`input #${currency}`]: limitAmount,
  [`input #${date}`]: () => {
    road.state.laterDay = undefined;
    limitAmount();
  },
});
