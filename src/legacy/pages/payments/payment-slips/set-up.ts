/** Which card is to be paid, and how much. Customers choose one of theirs; visitors show that they hold it. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { parameters } from '#legacy/runtime/calls/post';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { textIn } from '#legacy/runtime/fields/field';
import type { Step } from '#legacy/runtime/flow/form-flow';
import { offerAccounts } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import type { Account } from '#legacy/runtime/profile/profile';
import { fillAmount } from '#legacy/runtime/steps/amounts';
import { askedField, type AskedField } from '#legacy/runtime/steps/asked-fields';
import { passwordField } from '#legacy/runtime/steps/authorise';
import { emptyFields, enteredIn } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn, isComplete } from '#legacy/runtime/steps/steps';
import { commonTexts } from '#legacy/runtime/texts';
import { elementWithId } from '#legacy/toolkit/elements';
import { paymentTexts } from '../shared/texts';
import { chooseAmount } from './amounts';
import { form, page } from './road';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';
import renderVisitor from './visitor.hbs';

const [card, amount, list] = ['PaycardSelection', 'enterAmountfield', 'payslip-la-amount-arrow'] as const;

export interface SetUp extends FlowReply {
  /** Of a customer. */
  readonly cardList?: readonly Account[];
  readonly validation?: readonly {
    readonly associateFieldKey: string;
    readonly key: string;
    readonly value: string;
  }[];
  /** What a visitor is asked, the card's number first. */
  readonly fieldList?: readonly AskedField[];
}

export function showSetUp(setUp: SetUp): void {
  if (setUp.cardList) showCards(setUp.cardList, setUp);
  else showVisitorForm(setUp);
}

function showCards(cards: readonly Account[], { validation = [] }: SetUp): void {
  const limit = (name: string) =>
    validation.find(({ associateFieldKey, key }) => associateFieldKey === 'RANGE' && key === name)?.value;
  const input = {
    'data-min': limit('Min'),
    'data-max': limit('Max'),
    'data-too-high': KT.getPayslipAmountError()?.replace('XXXXX', '{limit}'),
  };
  const sign = KT.getMoneyFormat().currency;
  showSteps(
    page,
    renderSetUp({
      card: { id: card, label: texts.card, isPicker: true },
      amount: { id: amount, label: paymentTexts.amount, isAmount: true, sign, input },
      password: { ...passwordField, input: { ...passwordField.input, 'data-secret': 'pwd' } },
    }),
  );
  offerAccounts(card, cards, {
    title: KT.getPayslipCardLabel() ?? commonTexts.chooseAccount,
    take() {
      clearAmount();
      const button = elementWithId(list, HTMLButtonElement);
      if (button) button.disabled = false;
    },
  });
}

export const navigateToAmountSelection = (): Promise<void> =>
  chooseAmount({ fields: { isPreSignOnPaySlip: false, cardUuid: textIn(card) } }, (due) =>
    fillAmount(amount, due),
  );

/** What was due on one card isn't on another. */
const clearAmount = (): void => emptyFields(document.getElementById(form), `#${amount}`);

function showVisitorForm({ fieldList = [] }: SetUp): void {
  const fields = fieldList.map(askedField);
  showSteps(
    page,
    renderVisitor({ fields, amount: { id: amount, label: paymentTexts.amount, isPicker: true } }),
  );
  onPick(amount, (field) => {
    const { fields: entered = {}, secrets } = enteredIn(form);
    const identity = new URLSearchParams([...parameters(entered), ['isPreSignOnPaySlip', 'true']]);
    void chooseAmount({ fields: identity, secrets }, (due) => setPicked(field, due, showMoney(due)));
  });
  enableInOrder();
}

/** The card comes first. What is due on it can be asked for once the bank can know its holder. */
export function enableInOrder(): void {
  const [number, ...others] = document.querySelectorAll<HTMLInputElement>(
    '#payslip-identity .field-box > input',
  );
  const due = elementWithId(amount, HTMLInputElement);
  if (!number || !due) return;
  for (const field of others) field.disabled = !isComplete(number);
  due.disabled = ![number, ...others].every(isComplete);
  clearAmount();
  enableDisableContinueBtn('pay-slip-generation-presignon-setup-target', 'barcodeContinue');
}

/** For the bank, which makes the slip. */
export function slipData(): Pick<Step, 'fields' | 'secrets'> {
  const { fields = {}, secrets } = enteredIn(form);
  const own = { cardUuid: textIn(card), AMOUNT: textIn(amount) };
  return { fields: new URLSearchParams([...parameters(fields), ...parameters(own)]), secrets };
}
