/** Which card is paid, how much, and from where. */
import { mainBalance } from '#base/account-balances';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { joined } from '#base/text';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { writtenAmount } from '#legacy/runtime/fields/amounts';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { accountOptions, offerAccounts, offerPayers } from '#legacy/runtime/pickers/options';
import { pickedText, setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { askedField } from '#legacy/runtime/steps/asked-fields';
import { emptyFields, follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { commonTexts } from '#legacy/runtime/texts';
import { fieldValue } from '#legacy/toolkit/elements';
import { offerBanks } from '../shared/bank-search';
import { scanBill } from '../shared/bill-scanner';
import { paymentTexts } from '../shared/texts';
import renderInput from './input.hbs';
import { form, page, road, screen } from './road';
import { texts } from './texts';

const [card, amount, ownSource, bank, source, nationalId] = [
  'TO_ACCOUNT',
  'AMOUNT',
  'epay-select-from',
  'BANKCODE',
  'FROM_ACCOUNT',
  'NATIONALID',
] as const;

const elsewhere = 'elsewhere';

/** For an account at another bank. */
const ofAnotherBank = [
  { id: bank, label: texts.bank, isPicker: true },
  {
    id: source,
    label: texts.accountNumber,
    input: {
      inputmode: 'numeric',
      // A pasted number that is too long is wrong, not a shorter one.
      pattern: '[0-9]{8,20}',
      autocomplete: 'off',
      minlength: 8,
      'data-error': commonTexts.checkNumber,
    },
  },
  { ...askedField(nationalId, texts.nationalId), help: texts.helpNationalId },
];

export function showInput(): void {
  const { cardList, accounts = [] } = road.state.setUp;
  const hasAccounts = accounts.length > 0;
  const number = askedField('CARDNO', texts.cardNumber);
  const fields = [
    cardList
      ? { id: card, label: texts.card, isPicker: true }
      : { ...number, id: card, help: texts.helpCardNumber },
    { id: amount, label: paymentTexts.amount, isAmount: true, sign: KT.getMoneyFormat().currency },
    ...(hasAccounts ? [{ id: ownSource, label: paymentTexts.from, isPicker: true }] : []),
  ];
  showSteps(page, renderInput({ fields, source: ofAnotherBank, hasAccounts, canScan: isThick() }));

  offerBanks(bank, (entered) =>
    road.state.flow.ask({ ...bankStep(screen, 'bankSearch', entered), viewmode: 'popup' }),
  );
  if (cardList)
    offerAccounts(card, cardList, {
      title: texts.chooseCard,
      take: proposeBalance,
    });
  offerPayers(ownSource, accounts, {
    others: [{ value: elsewhere, label: texts.elsewhere }],
    take(chosen) {
      document.getElementById('epay-SelectInputSource')?.toggleAttribute('hidden', chosen !== elsewhere);
      enableDisableContinueBtn('epay-input', 'epay-continue');
    },
  });
}

/** What is owed on the card. An amount that the customer has typed himself stays. */
function proposeBalance(cardId: string): void {
  const { setUp, proposed } = road.state;
  const typed = amountIn(amount);
  if (typed && typed !== proposed) return;
  const chosen = setUp.cardList?.find(({ accountId }) => accountId === cardId);
  const { amount: owed, currency } = mainBalance(chosen);
  // Of other money, or of who knows which, it would be another amount.
  propose(currency === KT.getMoneyFormat().currency ? owed : undefined);
}

function propose(balance?: BankAmount): void {
  const due = readDecimal(balance);
  if (due && Number(due) > 0) fillAmount(amount, due);
  else emptyFields(document.getElementById(form), `#${amount}`);
  road.state.proposed = amountIn(amount);
}

/** Fills in what the bill says. The customer can still change it. */
export async function processScanInput(): Promise<void> {
  const barcodeValue = await scanBill('EPAY', road.scope);
  if (!barcodeValue) return;
  const step = bankStep(screen, 'scan', { barcodeValue });
  await follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), ({ TO_ACCOUNT, AMOUNT }) => {
    const own = road.state.setUp.cardList?.filter(({ accountId }) => accountId === TO_ACCOUNT) ?? [];
    if (TO_ACCOUNT) setPicked(card, TO_ACCOUNT, accountOptions(own)[0]?.label);
    // A bill may say the one or the other.
    if (AMOUNT) propose(AMOUNT);
    else if (TO_ACCOUNT) proposeBalance(TO_ACCOUNT);
  });
}

/** What he has entered of another bank stays there when he turns to an account of his own. */
const paysFromOwn = (): boolean => !['', elsewhere].includes(textIn(ownSource));

/** As the bank is to review it. */
export function paymentData(entered: Decimal) {
  const { currency } = KT.getMoneyFormat();
  return {
    TO_ACCOUNT: textIn(card),
    amount: writtenAmount(entered),
    currency,
    withCurrency: `${currency} ${fieldValue(amount)}`,
    ...(paysFromOwn()
      ? { FROM_ACCOUNT: textIn(ownSource), BANKCODE: '', NATIONALID: '' }
      : { FROM_ACCOUNT: textIn(source), BANKCODE: textIn(bank), NATIONALID: textIn(nationalId) }),
  };
}

/** As the customer confirms it. */
export function recapData(entered: Decimal) {
  const { amount: AMOUNT, currency: CURRENCY, withCurrency, TO_ACCOUNT, ...from } = paymentData(entered);
  // Of a customer's card only a masked number is known here.
  return { ...from, TO_ACCOUNT, CARDACCOUNTNUMBER: TO_ACCOUNT, CURRENCY, AMOUNT, TRANSACTIONAMT: AMOUNT };
}

/** Nothing can go on without it. */
export const enteredAmount = (): Decimal | undefined => amountIn(amount);

/** What he has chosen, by the names that he has read. */
export const recapNames = () => ({
  cardName: fieldValue(card),
  sourceName: paysFromOwn() ? fieldValue(ownSource) : joined(', ', pickedText(bank), fieldValue(source)),
});
