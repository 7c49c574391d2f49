/** Which phone gets how much, and from where. */
import type { DescribedField } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { pickNumber } from '#legacy/runtime/device/contacts';
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import { commonValidatorRemove } from '#legacy/runtime/fields/validation';
import { showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { offerAccounts, type Option, showOptions } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { paymentTexts } from '../shared/texts';
import renderAddPayee from './add-payee.hbs';
import { form, page, road, type SetUp } from './road';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

const [source, destination, place] = ['srcAccountId', 'mtuto-acc-name', 'mtu-extraFields'] as const;
const [operator, phoneNumber] = ['MOBILEOPERATORmtu', 'PHONENUMBERmtu'] as const;
const adHoc = 'adHoc';

const entered = (id: string) => {
  const field = fieldWithId(id);
  return field ? clearText(field) : '';
};

export function showSetUp(setUp: SetUp): void {
  road.state.setUp = setUp;
  const { accounts = [] } = setUp;
  const fields = [
    { id: source, label: paymentTexts.from, isPicker: true },
    { id: destination, label: texts.phone, isPicker: true },
  ];
  showSteps(page, renderSetUp({ fields }));
  onPick(destination, destPage);
  offerAccounts(source, accounts, {
    chosen: accounts.length === 1 ? accounts[0]?.accountId : undefined,
    take: () => void describe(),
  });
}

interface Choice extends Option {
  readonly choose?: () => void;
}

function choices({ payees = [] }: SetUp): readonly Choice[] {
  const allowsAdHoc = KT.getAdHocMobileTopUpRules()?.isAdHocMobileTopUpSupport === 'true';
  return [
    ...payees.map(({ payeeId, payeeDesc, phoneNumber: number, operator: name }) => ({
      value: payeeId,
      label: payeeDesc,
      note: `${number}, ${name}`,
    })),
    ...(allowsAdHoc ? [{ value: adHoc, label: texts.anotherNumber, note: texts.anotherNumberNote }] : []),
    { value: 'add', label: texts.addPayee, note: texts.addPayeeNote, choose: callAddPayeeFromDest },
  ];
}

function destPage(): void {
  const options = choices(road.state.setUp);
  const choose = ({ value, label }: Option) => {
    const added = options.find((option) => option.value === value)?.choose;
    if (added) added();
    else take(value, label);
  };
  showOptions({ title: texts.selectPhoneNum, options, chosen: road.state.destination, take: choose });
}

/** Nothing of the phone before goes with the new one. */
function take(chosen: string, shown: string): void {
  Object.assign(road.state, { destination: chosen, operator: '' });
  show([]);
  const field = fieldWithId(destination);
  if (field) setPicked(field, chosen, shown);
  void describe();
}

interface Described extends FlowReply {
  readonly fieldType?: readonly DescribedField[];
}

/** The amounts depend on the operator. What the customer has typed beside them stays. */
async function describe(): Promise<void> {
  const { flow, fieldType } = road.state;
  if (!road.state.destination || !entered(source)) return;
  const known = new Map(fieldType.map(({ fieldKey: id }) => [id, entered(id)]));
  const asking = flow.ask({
    event: 'selectPayee',
    fields: { srcAccountId: entered(source), ...target(), [operator]: entered(operator) },
    viewmode: 'popup',
    screenName: 'ktro_mbtpup_destSelection',
    expects: 'mtuFields',
  });
  await follow(asking, (reply: Described) => {
    const described = reply.fieldType ?? [];
    road.state.operator = known.get(operator) ?? '';
    show(
      described.map((field) =>
        field.fieldKey === 'transactionAmount'
          ? field
          : { ...field, fieldValue: known.get(field.fieldKey) || field.fieldValue },
      ),
    );
  });
}

/** A number that is typed belongs to no payee. */
const target = (): Readonly<Record<string, string>> =>
  road.state.destination === adHoc ? {} : { selectedPayeeId: road.state.destination };

function show(fields: readonly DescribedField[]): void {
  road.state.fieldType = fields;
  showDescribedFields(place, fields, KT.getMoneyFormat().currency);
  document
    .getElementById('mtu-contacts')
    ?.toggleAttribute('hidden', !fields.some(({ fieldKey }) => fieldKey === phoneNumber));
}

/** As the bank is to review it. */
export function topUpData(): URLSearchParams {
  const fields = fieldsOfForms(form);
  fields.delete(destination);
  for (const [name, value] of Object.entries(target())) fields.set(name, value);
  return fields;
}

async function importContactNumber(): Promise<void> {
  const number = await pickNumber({ heading: texts.contactsDenied, content: texts.contactsDeniedText });
  const field = fieldWithId(phoneNumber);
  if (!field || !number) return;
  commonValidatorRemove(phoneNumber);
  field.value = number;
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

function callAddPayeeFromDest(): void {
  const asking = road.state.flow.ask({
    event: 'toMTPayee',
    fields: { fromMbTopUp: 'true' },
    viewmode: 'page',
    screenName: 'ktro_mbtpup_destSelection',
    expects: 'mtpSetup',
  });
  void follow(asking, ({ fieldType = [] }: SetUp) => {
    showSteps(page, renderAddPayee({}));
    showDescribedFields('mtp-fields', fieldType);
  });
}

function addPayee(): void {
  const names = ['MOBILEOPERATORmtp', 'PHONENUMBERmtp', 'PAYEENAMEmtp'];
  const adding = road.state.flow.submit({
    event: 'addMTPayee',
    fields: Object.fromEntries(names.map((name) => [name, entered(name)])),
    viewmode: 'popup',
    screenName: 'ktro_mbtpup_addPayee',
    expects: 'mtpAdded',
    whereToLook: paymentTexts.whereToLookPayee,
  });
  void follow(adding, (reply: SetUp) => {
    road.state.setUp = reply;
    leaveAddPayee();
    const added = reply.payees?.find(({ payeeId }) => payeeId === reply.addedPayeeId);
    if (added) take(added.payeeId, added.payeeDesc);
  });
}

/** What was entered for the top-up is still there. */
function leaveAddPayee(): void {
  goToStep('mtuFieldInfo', 'reverse');
  document.getElementById('mtpayee-addSetup')?.remove();
}

bind(document, {
  [`input #${operator}`]: () => {
    if (entered(operator) && entered(operator) !== road.state.operator) void describe();
  },
  'tap #mtu-contacts': () => void importContactNumber(),
  'tap #mtpAddCont': addPayee,
  'tap .mtpAddCancel': leaveAddPayee,
});
