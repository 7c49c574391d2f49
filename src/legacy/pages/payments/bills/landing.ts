/** The bill: from which account, whose it is, and what that company has to know. */
import type { StepReply } from '#bank/calls';
import { fillIn, joined } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedIn, showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { offerPayers, showOptions } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { scanBill } from '../shared/bill-scanner';
import { type Payee, payeesIn } from '../shared/payee';
import { paymentTexts } from '../shared/texts';
import { addPayee, newCompanyFields } from './add-payee';
import renderLanding from './landing.hbs';
import { page, road, screen, type SetUp } from './road';
import { texts } from './texts';

export const [source, biller] = ['srcuuid', 'obp-toselection'] as const;

export function showLanding(setUp: SetUp, payeeInstanceID?: string): void {
  // The account stays when a company has been added on the way.
  const from = textIn(source);
  Object.assign(road.state, { setUp, payee: undefined });
  const fields = [
    { id: source, label: paymentTexts.from, isPicker: true },
    { id: biller, label: texts.to, isPicker: true },
  ];
  showSteps(page, renderLanding({ fields }));
  offerPayers(source, setUp.accounts, { chosen: from });
  onPick(biller, chooseBiller);
  const payee = payeeWith(payeeInstanceID);
  if (payee) void selectPayee(payee);
}

const payeeWith = (id?: string): Payee | undefined =>
  payeesIn(road.state.setUp.payees).find(({ payeeInstanceID }) => payeeInstanceID === id);

function chooseBiller(): void {
  const { setUp, payee: chosen } = road.state;
  showOptions({
    title: texts.whose,
    chosen: chosen?.payeeInstanceID,
    options: [
      ...payeesIn(setUp.payees).map((payee) => ({
        value: payee.payeeInstanceID,
        label: payee.payeeDesc,
        note: joined(', ', payee.payeeName, payee.accountNumber),
        choose: () => void selectPayee(payee),
      })),
      { value: 'scan', label: texts.scan, note: texts.scanNote, choose: () => void scan() },
      { value: 'add', label: texts.add, note: texts.addNote, choose: add },
    ],
    take: ({ choose }) => choose(),
  });
}

/** What the bill has asked for would go along with the company, by the same names. */
function add(): void {
  show();
  addPayee();
}

type Described = StepReply<typeof screen, 'selectPayee'>;

function show(payee?: Payee, { fieldType: described, dueOn }: Described = {}): void {
  const fieldType = describedIn(described);
  road.state.payee = payee;
  SiteCatalystAPI.obpMerchantName = payee?.payeeName;
  setPicked(biller, payee?.payeeInstanceID ?? '', payee?.payeeDesc);
  const isOpen = fieldType.some(({ fieldKey, fieldValue }) => fieldKey === 'AMOUNT' && fieldValue);
  // Whoever is told by mistake that there is none pays too late.
  const none = dueOn === '' && !isOpen ? texts.noBill : '';
  const note = dueOn ? fillIn(texts.dueOn, { day: dayLabel(dueOn) }) : none;
  document.getElementById('obp-due')?.replaceChildren(payee ? note : '');
  // And the other way round, where the customer has left the form for a new company.
  showDescribedFields(newCompanyFields, []);
  showDescribedFields('obp-fields', fieldType, currency());
}

/** Bills are in the market's money, whichever account pays. */
export const currency = (): string => KT.getMoneyFormat().currency;

/** What can be paid to any company. */
const onlyAmount = [{ fieldKey: 'AMOUNT' }];

/** Asks what this company has to know. Until then nobody is chosen. */
function selectPayee(payee: Payee): Promise<void> {
  show();
  const { payeeInstanceID } = payee;
  const step = bankStep(screen, 'selectPayee', { payeeInstanceID });
  return follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), (reply) =>
    show(payee, { fieldType: onlyAmount, ...reply }),
  );
}

/** A bill of a company that the customer has never paid leads to the form in which he adds it. */
async function scan(): Promise<void> {
  const barcodeValue = await scanBill('OBP', road.scope);
  if (!barcodeValue) return;
  show();
  const step = bankStep(screen, 'getFieldInfo', { barcodeValue, fromBarcodeScanner: true });
  const asking = road.state.flow.ask({ ...step, viewmode: 'popup' });
  await follow(asking, ({ payeeInstanceID, merchantNum, accountNumber }) => {
    const payee = payeeWith(payeeInstanceID);
    if (payee) void selectPayee(payee);
    else addPayee(merchantNum, accountNumber);
  });
}
