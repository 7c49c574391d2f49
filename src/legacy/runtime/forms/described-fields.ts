/**
 * Forms that the bank describes field by field. They stand in a step, whose button knows by itself when they are complete:
 *
 *     {{#> step id="pymAdd" … isWaiting=true}}<div class="step-fields" id="pymFields"></div>{{/step}}
 *
 *     showDescribedFields('pymFields', reply.fieldType);
 */
import Big from 'big.js';
import type { Received } from '#bank/fields';
import type { describedField as bankField } from '#bank/records/described-field';
import { type DescribedField, type FieldSet, ruleOf } from '#base/described-field';
import { readDecimal, withCurrency } from '#base/money';
import { joined } from '#base/text';
import { type Having, listedOrNone, listedIfTold } from '#base/told';
import { bind, elementWithId } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import '../fields/allowed-characters';
import type { TextField } from '../fields/field';
import { offerDays } from '../pickers/calendar';
import { offerOptions } from '../pickers/options';
import { pickedText, setPicked } from '../pickers/pickers';
import { fillAmount } from '../steps/amounts';
import type { Fact } from '../steps/result';
import { cover } from '../steps/steps';
import { commonTexts } from '../texts';
import render from './described-fields.hbs';

type Told = Received<typeof bankField>;

interface Usual {
  readonly label: string;
  readonly type?: DescribedField['fieldDispType'];
}

/** What payments and payees have in common, by its key. The bank may say no more of it than which is a list. */
const usual: Readonly<Partial<Record<string, Usual>>> = {
  AMOUNT: { label: commonTexts.fieldAmount, type: 'AMOUNT' },
  transactionAmount: { label: commonTexts.fieldAmount, type: 'AMOUNT' },
  TAXAMOUNT: { label: commonTexts.fieldTax, type: 'AMOUNT' },
  CURRENCYOPTIONS: { label: commonTexts.fieldCurrency },
  ACCOUNTNUMBER: { label: commonTexts.fieldAccount },
  SORTCODE: { label: commonTexts.fieldBank, type: 'BANK' },
  BIC: { label: commonTexts.fieldBank, type: 'BANK' },
  BANKNAME: { label: commonTexts.fieldBankName },
  TRANSFERDATE: { label: commonTexts.fieldDate, type: 'DATE' },
  TRANSFERTYPE: { label: commonTexts.fieldCharges },
  TRANSFEROPTIONSTTSTPKT: { label: commonTexts.fieldSpeed },
  PAYEENAME: { label: commonTexts.fieldPayee },
  PAYEENAMEmtu: { label: commonTexts.fieldPayee },
  ZIP: { label: commonTexts.fieldZipCode },
  MOBILENUMBER: { label: commonTexts.fieldMobile },
  PHONENUMBERmtu: { label: commonTexts.fieldMobile },
  MOBILEOPERATORmtu: { label: commonTexts.fieldOperator },
  EMAILmtu: { label: commonTexts.fieldTellByEmail },
  WATERNUMBER: { label: commonTexts.fieldWater },
};

/** What the customer need not say, unless the bank wants him to: a message, a name for the next time, an e-mail address. */
const isUsuallyOptional = ({ fieldKey, fieldDispType }: Told): boolean =>
  fieldDispType === 'EMAIL' ||
  ['PAYMENTDETAILS', 'NICKNAME', 'BILLNUMBER', 'PAYEENAMEmtu'].includes(fieldKey ?? '');

/** For a field that nobody has named: "PURPOSE" is "Purpose", "taxOffice" is "Tax office". */
const inWords = (key: string): string => {
  const words = key.replace(/([a-z])(?=[A-Z])|[_-]+/g, '$1 ').toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
};

function fieldIn({ values, options, ...told }: Having<'fieldKey', Told>): DescribedField {
  const { label = inWords(told.fieldKey), type } = usual[told.fieldKey] ?? {};
  const isList = told.fieldDispType === 'DROPDOWN';
  return {
    fieldLabel: label,
    isOptional: isUsuallyOptional(told),
    ...told,
    fieldDispType: isList ? told.fieldDispType : (type ?? told.fieldDispType),
    values: listedIfTold('key', values),
    options:
      options &&
      listedOrNone('key', options).map((set) => ({ ...set, fieldList: describedIn(set.fieldList) })),
  } as DescribedField;
}

/** As a reply has them. */
export const describedIn = (fields?: ArrayLike<Told>): readonly DescribedField[] =>
  listedOrNone('fieldKey', fields).map(fieldIn);

/** With what is known already, where the bank describes a field and doesn't fill it in. What is left empty would be lost. */
export const filledIn = (
  fields: readonly DescribedField[],
  known: Readonly<Partial<Record<string, string>>>,
): readonly DescribedField[] =>
  fields.map((field) => ({ ...field, fieldValue: field.fieldValue ?? known[field.fieldKey] }));

/** Some flows give it among the values. */
export const largestAmount = (field: DescribedField): string | undefined =>
  ruleOf(field, 'Max') ?? field.values?.find(({ key }) => key === 'MAX')?.value;

/** What the fields hold, in words: the customer reads no codes but a bank's, as its offices may have one name. */
export const describedFacts = (fields: readonly DescribedField[]): readonly Fact[] =>
  fields.flatMap(({ fieldLabel: label, fieldDispType, fieldValue, values = [], options = [] }) => {
    if (!fieldValue) return [];
    const chosen = [...values, ...options].find(({ key }) => key === fieldValue);
    const set = options.find(({ key }) => key === fieldValue)?.fieldList ?? [];
    const words = joined(', ', chosen?.value, fieldDispType === 'BANK' && fieldValue) || fieldValue;
    return [{ label, value: words }, ...describedFacts(set)];
  });

/**
 * What the customer has entered in fields that are drawn there, for when the bank doesn't repeat it. `known` are those
 * that stand elsewhere.
 */
export function enteredFacts(placeId: string, known: readonly string[] = []): readonly Fact[] {
  const fields = document.querySelectorAll<TextField>(
    `#${placeId} :is(input:not([type=hidden], [type=radio]), textarea, :checked)`,
  );
  const isMeant = (field: TextField) => !known.includes(field.id) && !field.closest('.step-field[hidden]');
  return Array.from(fields)
    .filter(isMeant)
    .map((field) => {
      const label = field.labels?.[0]?.textContent.trim() ?? '';
      const question = field.closest('.field-sets')?.querySelector('legend')?.textContent;
      if (question) return { label: question, value: label };
      const sign = field.parentElement?.querySelector('.field-sign')?.textContent.trim();
      return { label, value: sign && field.value ? withCurrency(sign, field.value) : pickedText(field.id) };
    })
    .filter(({ value }) => value);
}

/** Nothing can be chosen there: the only value stands in the field, which is no worse for it. */
const isFixed = ({ fieldDispType, values = [] }: DescribedField) =>
  fieldDispType === 'DROPDOWN' && values.length === 1;

/** Where the bank sets no limit to a long text. */
const longestText = 2000;

function isFixedAmount(field: DescribedField): boolean {
  const value = readDecimal(field.fieldValue);
  const bounds = [ruleOf(field, 'Min'), ruleOf(field, 'Max')].map(readDecimal);
  return value !== undefined && bounds.every((bound) => bound !== undefined && new Big(bound).eq(value));
}

/** As the template "step-field" takes it. The sign is the currency beside an amount. */
function describedField(field: DescribedField, sign?: string): object {
  const { fieldKey: id, fieldLabel: label, fieldHelp: help, fieldDispType: type, isOptional } = field;
  if (field.options) return { id, label, options: field.options };
  const check = id === 'ZIP' ? 'zipCode' : undefined;
  const cover = type === 'CARD' ? 'CREDIT_CARD' : undefined;
  const note = isOptional && !field.fieldValue ? commonTexts.optional : undefined;
  const view = { id, label, note, help, isOptional, check, cover };
  if (type === 'AMOUNT')
    return {
      ...view,
      isAmount: true,
      sign,
      input: {
        'data-min': ruleOf(field, 'Min'),
        'data-max': largestAmount(field),
        ...(isFixedAmount(field) && { readonly: '' }),
      },
    };
  if (isFixed(field)) return { ...view, input: { readonly: '' } };
  if (type === 'DROPDOWN' || type === 'DATE' || type === 'BANK')
    return { ...view, isPicker: true, help: help ?? (isOptional ? undefined : commonTexts.pleaseChoose) };
  if (type === 'LONG_TEXT')
    return { ...view, isLong: true, input: { maxlength: ruleOf(field, 'MaxLength') ?? longestText } };
  const allowed = ruleOf(field, 'ValidChars');
  const input = {
    type: type === 'EMAIL' ? 'email' : 'text',
    value: field.fieldValue,
    minlength: ruleOf(field, 'MinLength'),
    [allowed ? 'data-longest' : 'maxlength']: ruleOf(field, 'MaxLength'),
    inputmode: allowed && /^(0-9|\\d)$/.test(allowed) ? 'numeric' : undefined,
    autocomplete: 'off',
    'data-allowed': allowed,
    'data-capitals': ruleOf(field, 'UpperCase') === 'true' ? '' : undefined,
  };
  return { ...view, input: Object.fromEntries(Object.entries(input).filter(([, value]) => value != null)) };
}

/** Its code stands below the name. */
export const setBank = (fieldId: string, code: string, name = code): void =>
  setPicked(fieldId, code, name, name === code ? '' : code);

/** Fills the lists and days of fields that have been drawn, and what the bank has proposed. `offerBanks` lets another bank be chosen. */
function fillDescribedFields(fields: readonly DescribedField[]): void {
  for (const field of fields) {
    const { fieldKey: id, fieldLabel: title, fieldValue = '', fieldDispType: type, values } = field;
    const [only] = values ?? [];
    if (field.options) offerFieldSets(id, field.options, fieldValue);
    else if (isFixed(field) && only) setPicked(id, only.key, only.value);
    else if (type === 'DROPDOWN') {
      const options = values?.map(({ key, value }) => ({ value: key, label: value }));
      offerOptions(id, { title, options, chosen: fieldValue });
    } else if (type === 'DATE') {
      const days = { earliest: ruleOf(field, 'Min'), latest: ruleOf(field, 'Max') };
      offerDays(id, { title, days: () => days, chosen: fieldValue });
    } else if (type === 'AMOUNT' && fieldValue) fillAmount(id, fieldValue);
    else if (type === 'CARD') cover(id);
    else if (type === 'BANK' && only) setBank(id, only.key, only.value);
  }
}

/** By the element that offers them. */
const fieldSets = new WeakMap<Element, readonly FieldSet[]>();

/** The first is chosen from the start. */
function offerFieldSets(id: string, sets: readonly FieldSet[], chosen: string): void {
  const place = elementWithId(id, HTMLFieldSetElement);
  if (!place) return;
  fieldSets.set(place, sets);
  const buttons = [...place.querySelectorAll<HTMLInputElement>('input')];
  const first = buttons.find(({ value }) => value === chosen) ?? buttons[0];
  if (first) first.checked = true;
  if (first) showFieldSet(first);
}

function showFieldSet(button: HTMLInputElement): void {
  const place = button.closest('fieldset');
  const set = place && fieldSets.get(place)?.find(({ key }) => key === button.value);
  if (set) showDescribedFields(`${place.id}Fields`, set.fieldList);
}

/** Draws the fields in place of those that the last choice has brought. The button of their step follows. */
export function showDescribedFields(placeId: string, fields: readonly DescribedField[], sign?: string): void {
  const place = document.getElementById(placeId);
  if (!place) return;
  showMarkup(place, render({ fields: fields.map((field) => describedField(field, sign)) }));
  fillDescribedFields(fields);
  place.dispatchEvent(new Event('input', { bubbles: true }));
}

bind(document, { 'input .field-sets input': (button) => showFieldSet(button as HTMLInputElement) });
