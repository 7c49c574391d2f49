/** The bill: from which account, whose it is, and what that company has to know. */
import type { DescribedField } from '#base/described-field';
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import { fillIn, joined } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { offerAccounts, showOptions } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { follow, inPlace } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { scanBill } from '../shared/bill-scanner';
import { paymentTexts } from '../shared/texts';
import { addPayee } from './add-payee';
import renderLanding from './landing.hbs';
import { page, type Payee, road, type SetUp } from './road';
import { texts } from './texts';

export const [source, biller] = ['srcuuid', 'obp-toselection'] as const;

export function showLanding(setUp: SetUp, payeeInstanceID?: string): void {
  // The account stays when a company has been added on the way.
  const from = textIn(source);
  Object.assign(road.state, { setUp, payee: undefined });
  const { accounts = [], payees = [] } = setUp;
  const fields = [
    { id: source, label: paymentTexts.from, isPicker: true },
    { id: biller, label: texts.to, isPicker: true },
  ];
  showSteps(page, renderLanding({ fields }));
  offerAccounts(source, accounts, { chosen: from });
  onPick(biller, chooseBiller);
  const payee = payees.find((one) => one.payeeInstanceID === payeeInstanceID);
  if (payee) void selectPayee(payee);
}

function chooseBiller(): void {
  const { setUp, payee: chosen } = road.state;
  const { payees = [] } = setUp;
  const ways: Readonly<Record<string, () => void>> = { scan: () => void scan(), add: () => addPayee() };
  showOptions({
    title: texts.whose,
    chosen: chosen?.payeeInstanceID,
    options: [
      ...payees.map(({ payeeInstanceID: value, payeeDesc: label, payeeName, accountNumber }) => ({
        value,
        label,
        note: joined(', ', payeeName, accountNumber),
      })),
      { value: 'scan', label: texts.scan, note: texts.scanNote },
      { value: 'add', label: texts.add, note: texts.addNote },
    ],
    take({ value }) {
      const payee = payees.find(({ payeeInstanceID }) => payeeInstanceID === value);
      if (payee) void selectPayee(payee);
      else ways[value]?.();
    },
  });
}

interface Described extends FlowReply {
  readonly fieldType?: readonly DescribedField[];
  /** Of the bill that the company has sent. */
  readonly dueOn?: Day;
}

function show(payee?: Payee, { fieldType = [], dueOn }: Partial<Described> = {}): void {
  road.state.payee = payee;
  const field = fieldWithId(biller);
  if (field) setPicked(field, payee?.payeeInstanceID ?? '', payee?.payeeDesc ?? '');
  const isOpen = fieldType.some(({ fieldKey, fieldValue }) => fieldKey === 'AMOUNT' && fieldValue);
  const note = dueOn ? fillIn(texts.dueOn, { day: dayLabel(dueOn) }) : isOpen ? '' : texts.noBill;
  document.getElementById('obp-due')?.replaceChildren(payee ? note : '');
  showDescribedFields('obp-fields', fieldType, currency());
}

const currency = () => road.state.setUp.accounts?.[0]?.balInfo?.[0]?.balanceCurrency;

/** Asks what this company has to know. Until then nobody is chosen. */
function selectPayee(payee: Payee): Promise<void> {
  show();
  const { payeeInstanceID } = payee;
  const asking = road.state.flow.ask({
    ...inPlace,
    event: 'selectPayee',
    fields: { payeeInstanceID },
  });
  return follow(asking, (reply: Described) => show(payee, reply));
}

interface Found extends FlowReply {
  readonly payeeInstanceID?: string;
  readonly merchantNum?: string;
  readonly accountNumber?: string;
}

/** A bill of a company that the customer has never paid leads to the form in which he adds it. */
async function scan(): Promise<void> {
  const barcodeValue = await scanBill('OBP', road.scope);
  if (!barcodeValue) return;
  show();
  const asking = road.state.flow.ask({
    ...inPlace,
    event: 'getFieldInfo',
    fields: { barcodeValue, fromBarcodeScanner: true },
  });
  await follow(asking, ({ payeeInstanceID, merchantNum, accountNumber }: Found) => {
    const payee = road.state.setUp.payees?.find((one) => one.payeeInstanceID === payeeInstanceID);
    if (payee) void selectPayee(payee);
    else addPayee(merchantNum, accountNumber);
  });
}
