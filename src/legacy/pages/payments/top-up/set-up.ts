/** Which phone gets how much, and from where. */
import Big from 'big.js';
import type { StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import { type Decimal, readDecimal, showAmount } from '#base/money';
import { joined } from '#base/text';
import { listedOrNone } from '#base/told';
import { KT } from '#legacy/record/record';
import { pickNumber } from '#legacy/runtime/device/contacts';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { commonValidator } from '#legacy/runtime/fields/validation';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedIn, filledIn, showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { browserFunc } from '#legacy/runtime/page/address';
import { offerPayers, offerOptions, type Option, showOptions } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { payers, withAccounts } from '#legacy/runtime/profile/profile';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { emptyFields, follow } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, fieldValue } from '#legacy/toolkit/elements';
import { type Rendered, showMarkup } from '#legacy/toolkit/templates';
import { addedTo } from '../shared/added';
import { paymentTexts } from '../shared/texts';
import renderAddPayee from './add-payee.hbs';
import renderAmounts from './amounts.hbs';
import renderContacts from './contacts.hbs';
import { page, road, type SetUp, setUpStep } from './road';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

const [source, destination, place] = ['srcAccountId', 'mtuto-acc-name', 'mtu-extraFields'] as const;
const [operator, phoneNumber, amount] = ['MOBILEOPERATORmtu', 'PHONENUMBERmtu', 'transactionAmount'] as const;
const adHoc = 'adHoc';

/** Each top-up has a flow of its own. */
export function open(): void {
  road.end();
  const step = bankStep('mtuSetUp/ktro_common_noForm', '', {});
  void begin(road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true }), (reply) => {
    browserFunc.setHashValue('MobileTopUp');
    showSetUp(withAccounts(reply, { accounts: payers }));
  });
}

function showSetUp(setUp: SetUp): void {
  const isAdHocOnly = KT.mtuFlow.isAdHocOnly() === 'true';
  Object.assign(road.state, { setUp, destination: isAdHocOnly ? adHoc : '' });
  const fields = [
    { id: source, label: paymentTexts.from, isPicker: true },
    ...(isAdHocOnly ? [] : [{ id: destination, label: texts.phone, isPicker: true }]),
  ];
  showSteps(page, renderSetUp({ fields }));
  onPick(destination, destPage);
  offerPayers(source, setUp.accounts, { hash: 'MobileTopUpFrom', take: () => void describe() });
}

interface Choice extends Option {
  readonly choose?: () => void;
}

/** The bank may not say by what it knows one. */
const payeesIn = ({ payees = [] }: SetUp) =>
  payees.map(({ payeeId = '', payeeDesc, ...payee }) => ({
    ...payee,
    payeeId,
    payeeDesc: payeeDesc || payee.phoneNumber || payee.operator || texts.savedPhone,
  }));

function choices(setUp: SetUp): readonly Choice[] {
  const allowsAdHoc = KT.getAdHocMobileTopUpRules()?.isAdHocMobileTopUpSupport === 'true';
  return [
    ...payeesIn(setUp).flatMap(({ payeeId, payeeDesc: label, phoneNumber: number, operator: name }, at) => {
      const option = { label, note: joined(', ', number, name) };
      if (payeeId) return [{ ...option, value: payeeId }];
      // Its number can be typed, so it can be filled in, too.
      if (!allowsAdHoc || !number) return [];
      const filledIn = [{ fieldKey: phoneNumber, fieldLabel: texts.phoneNumber, fieldValue: number }];
      return [{ ...option, value: `unnamed ${at}`, choose: () => take(adHoc, label, filledIn) }];
    }),
    ...(allowsAdHoc ? [{ value: adHoc, label: texts.anotherNumber, note: texts.anotherNumberNote }] : []),
    { value: 'add', label: texts.addPayee, note: texts.addPayeeNote, choose: callAddPayeeFromDest },
  ];
}

function destPage(): void {
  showOptions({
    title: texts.SelectPhoneNum,
    options: choices(road.state.setUp),
    chosen: road.state.destination,
    take: ({ value, label, choose = () => take(value, label) }) => choose(),
    hash: 'MobileTopUpTo',
  });
}

/** Nothing of the phone before goes with the new one. */
function take(chosen: string, shown: string, fieldType?: readonly DescribedField[]): void {
  road.state.destination = chosen;
  show({ fieldType });
  setPicked(destination, chosen, shown);
  void describe();
}

/** What decides on the rest has to be chosen anew, since nothing is known of the top-up. */
function forgetChoice(): void {
  show({});
  const phone = fieldWithId(destination);
  if (phone) road.state.destination = '';
  setPicked(phone ? destination : source, '');
}

interface Described {
  readonly fieldType?: readonly DescribedField[];
  /** The usual ones, where any other can be typed as well. */
  readonly amounts?: readonly Decimal[];
}

/** The amounts depend on the operator. What else the customer has entered stays. */
async function describe(): Promise<void> {
  const { flow, fieldType } = road.state;
  if (!road.state.destination || !textIn(source)) return;
  const known = new Map(fieldType.map(({ fieldKey: id }) => [id, textIn(id)]));
  const isSameOperator = (known.get(operator) ?? '') === operatorIn(fieldType);
  known.set(amount, (isSameOperator && amountIn(amount)) || '');
  const step = bankStep('mtuSetUp/ktro_mbtpup_destSelection', 'selectPayee', {
    srcAccountId: textIn(source),
    ...target(),
    [operator]: known.get(operator),
  });
  const asking = flow.ask({ ...step, viewmode: 'popup' });
  const told = await asking;
  const isTyped = road.state.destination === adHoc;
  if (isTyped && told.kind === 'done' && !has(describedIn(told.reply.fieldType), operator))
    road.state.operators ??= await askForOperators();
  if (told.kind !== 'done') forgetChoice();
  await follow(asking, ({ fieldType: described, amounts = [] }) =>
    show({
      fieldType: withLeast(withSaved(describedIn(described)), known.get(operator) || undefined).map(
        (field) => ({
          ...field,
          fieldValue: known.get(field.fieldKey) || field.fieldValue,
        }),
      ),
      amounts: amounts.flatMap((usual) => readDecimal(usual) ?? []),
    }),
  );
}

const newPayeeStep = () =>
  ({
    ...bankStep('mtuSetUp/ktro_mbtpup_destSelection', 'toMTPayee', { fromMbTopUp: 'true' }),
    viewmode: 'page',
  }) as const;

const operatorsIn = ({ operatorList }: StepReply<'mtuSetUp/ktro_mbtpup_destSelection', 'toMTPayee'>) =>
  listedOrNone('code', operatorList).map(({ code: key, Value: value = key }) => ({ key, value }));

/** Those of phones that can be saved are those that can be topped up. */
async function askForOperators() {
  const heard = await road.state.flow.ask({ ...newPayeeStep(), viewmode: 'popup' });
  return heard.kind === 'done' ? operatorsIn(heard.reply) : [];
}

/** The customer has chosen a phone that is saved: he needn't know its number, nor say it again. */
function withSaved(described: readonly DescribedField[]): readonly DescribedField[] {
  const { setUp, destination: chosen } = road.state;
  const saved = payeesIn(setUp).find(({ payeeId }) => payeeId && payeeId === chosen);
  if (!saved) return described;
  const { payeeDesc, phoneNumber: number = '', operator: name } = saved;
  const operators = described.find(({ fieldKey }) => fieldKey === operator)?.values ?? [];
  return filledIn(described, {
    PAYEENAMEmtu: payeeDesc,
    // A part of it may be hidden.
    [phoneNumber]: /[^\d\s+()-]/.test(number) ? undefined : number,
    [operator]: operators.find(({ key, value }) => name && [key, value].includes(name))?.key,
  });
}

const has = (fields: readonly DescribedField[], key: string) =>
  fields.some(({ fieldKey }) => fieldKey === key);

/** The bank may describe only what it wants to know besides. How much there can be is up to the operator. */
function withLeast(described: readonly DescribedField[], chosen = operatorIn(described)) {
  const isOpen = has(described, operator) && !chosen;
  const least = describedIn(leastFields()).filter(({ fieldKey }) => !has(described, fieldKey));
  return [...described, ...least.filter(({ fieldKey }) => !isOpen || fieldKey !== amount)];
}

/** What every top-up has to say. Of a saved phone the bank knows the operator. */
function leastFields(): readonly Partial<DescribedField>[] {
  const { destination: chosen, operators: values = [] } = road.state;
  if (chosen !== adHoc) return [{ fieldKey: amount }];
  const choice = { fieldKey: operator, fieldDispType: 'DROPDOWN', values } as const;
  return [{ fieldKey: phoneNumber }, ...(values.length > 0 ? [choice] : []), { fieldKey: amount }];
}

/** A number that is typed belongs to no payee. */
const target = () => (road.state.destination === adHoc ? {} : { selectedPayeeId: road.state.destination });

/** For whose amounts the form was described. */
const operatorIn = (fields: readonly DescribedField[]) =>
  fields.find(({ fieldKey }) => fieldKey === operator)?.fieldValue ?? '';

function show({ fieldType = [], amounts = [] }: Described): void {
  road.state.fieldType = fieldType;
  const format = KT.getMoneyFormat();
  showDescribedFields(place, fieldType, format.currency);
  addBelow(phoneNumber, renderContacts({}));
  const buttons = amounts.map((value) => ({ value, label: showAmount(value, format) }));
  if (buttons.length > 0) addBelow(amount, renderAmounts({ buttons }));
  markAmount();
}

function addBelow(fieldId: string, rendered: Rendered): void {
  const holder = document.createElement('div');
  showMarkup(holder, rendered);
  fieldWithId(fieldId)
    ?.closest('.step-field')
    ?.append(...holder.children);
}

/** A second tap takes the amount back. */
function selectAmount({ ariaPressed, dataset }: HTMLElement): void {
  if (ariaPressed === 'true') emptyFields(fieldWithId(amount)?.closest('.step-field') ?? null);
  else fillAmount(amount, dataset['amount'] ?? '');
}

/** Typed or tapped, it is the same amount. */
function markAmount(): void {
  const chosen = amountIn(amount);
  for (const button of document.querySelectorAll<HTMLElement>('.mtu-amount-disp-button'))
    button.ariaPressed = String(chosen !== undefined && new Big(chosen).eq(button.dataset['amount'] ?? ''));
}

/** As the bank is to review it. */
export const topUpData = () => ({
  srcAccountId: textIn(source),
  ...target(),
  ...Object.fromEntries(road.state.fieldType.map(({ fieldKey }) => [fieldKey, textIn(fieldKey)])),
  transactionAmount: textIn(amount),
  currency: KT.getMoneyFormat().currency,
});

/** As the customer reads it, for what the bank doesn't repeat. */
export function enteredTopUp() {
  const { setUp, destination: chosen } = road.state;
  const payee = payeesIn(setUp).find(({ payeeId }) => payeeId === chosen);
  return {
    source: setUp.accounts?.find(({ accountId }) => accountId === textIn(source)),
    phone: payee?.payeeDesc ?? fieldValue(phoneNumber),
    operator: fieldValue(operator),
    credit: { amount: amountIn(amount), currency: KT.getMoneyFormat().currency },
    email: fieldValue('EMAILmtu'),
  };
}

/** Whom the customer looks up is for this top-up only, however long that takes. */
async function importContactNumber(): Promise<void> {
  const denied = {
    heading: texts.ContactDeniedHeader,
    content: texts.ContactDeniedContent,
    leftLabel: texts.OKlbl,
  };
  const number = await pickNumber(denied, road.scope);
  if (!number) return;
  setPicked(phoneNumber, number);
  commonValidator(phoneNumber);
}

/** What the customer calls a phone. */
const nameField = (fieldKey: string, fieldValue?: string): DescribedField => ({
  fieldKey,
  fieldLabel: texts.phoneName,
  fieldValue,
  validation: [
    { key: 'MaxLength', value: '20' },
    { key: 'ValidChars', value: "\\p{L}0-9 .'-" },
  ],
});

/** For the phone that he has typed. Nothing where he has saved it already, or can't. */
export function fieldsToSave(): readonly DescribedField[] {
  const { setUp, destination: chosen } = road.state;
  const number = textIn(phoneNumber);
  const isSaved = payeesIn(setUp).some((payee) => payee.phoneNumber === number);
  const canSave = chosen === adHoc && !isSaved && KT.mtuFlow.isAdHocOnly() !== 'true';
  return canSave ? [nameField('PAYEENAMEmtu', textIn('PAYEENAMEmtu'))] : [];
}

const newPhone: readonly DescribedField[] = [
  { fieldKey: 'MOBILEOPERATORmtp', fieldLabel: texts.operator, fieldDispType: 'DROPDOWN' },
  {
    fieldKey: 'PHONENUMBERmtp',
    fieldLabel: texts.phoneNumber,
    validation: [
      { key: 'MinLength', value: '7' },
      { key: 'MaxLength', value: '15' },
      { key: 'ValidChars', value: '0-9' },
    ],
  },
  nameField('PAYEENAMEmtp'),
  { fieldKey: 'EMAILmtp', fieldLabel: texts.tellByEmail, fieldDispType: 'EMAIL', isOptional: true },
];

function callAddPayeeFromDest(): void {
  void follow(road.state.flow.ask(newPayeeStep()), (reply) => {
    showSteps(page, renderAddPayee({}));
    showDescribedFields('mtp-fields', newPhone);
    offerOptions('MOBILEOPERATORmtp', {
      title: KT.getMtPayeeContent()?.SelectOperator ?? texts.operator,
      options: operatorsIn(reply).map(({ key: value, value: label }) => ({ value, label })),
    });
  });
}

function addPayee(): void {
  const step = bankStep('mtuSetUp/ktro_mbtpup_addPayee', 'addMTPayee', {
    MOBILEOPERATORmtp: textIn('MOBILEOPERATORmtp'),
    PHONENUMBERmtp: textIn('PHONENUMBERmtp'),
    PAYEENAMEmtp: textIn('PAYEENAMEmtp'),
    EMAILmtp: textIn('EMAILmtp'),
  });
  const { whereToLookPayee: whereToLook } = paymentTexts;
  void follow(road.state.flow.submit({ ...step, viewmode: 'popup', whereToLook, isWhole: true }), (reply) => {
    // Among the phones that the bank has now.
    if (!reply.payees) return open();
    // His accounts are as they were.
    const { setUp: before } = road.state;
    const now = { ...before, ...reply, accounts: before.accounts };
    road.state.setUp = now;
    leaveAddPayee();
    const added = addedTo(payeesIn(before), payeesIn(now), ({ payeeId }) => payeeId);
    if (added) take(added.payeeId, added.payeeDesc);
    else forgetChoice();
  });
}

/** What was entered for the top-up is still there. */
function leaveAddPayee(): void {
  goToStep(setUpStep, 'reverse');
  document.getElementById('mtpayee-addSetup')?.remove();
}

bind(document, {
  [`input #${operator}`]: () => {
    if (textIn(operator) && textIn(operator) !== operatorIn(road.state.fieldType)) void describe();
  },
  [`input #${amount}`]: markAmount,
  'tap .mtu-amount-disp-button': selectAmount,
  'tap #mtu-contacts': () => void importContactNumber(),
  'tap #mtpAddCont': addPayee,
  'tap .mtpAddCancel': leaveAddPayee,
});
