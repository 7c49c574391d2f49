/** Which card is to be paid, and how much. Customers choose one of theirs; visitors show that they hold it. */
import { readDecimal } from '#base/money';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { offerAccounts } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { fillAmount } from '#legacy/runtime/steps/amounts';
import { askedField } from '#legacy/runtime/steps/asked-fields';
import { passwordField } from '#legacy/runtime/steps/authorise';
import { emptyFields, enteredIn, showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn, isComplete } from '#legacy/runtime/steps/steps';
import { commonTexts } from '#legacy/runtime/texts';
import { elementWithId } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { paymentTexts } from '../shared/texts';
import { chooseAmount } from './amounts';
import renderDue from './due.hbs';
import { form, page, type SetUp } from './road';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';
import renderVisitor from './visitor.hbs';

/**
 * Ids of fields. Both forms use the same one for the amount, so `slipData`, `enteredSlip` and
 * `clearAmount` needn't know which form is shown.
 */
const [card, amount, list] = ['PaycardSelection', 'enterAmountfield', 'payslip-la-amount-arrow'] as const;

export function showSetUp(setUp: SetUp): void {
  if (setUp.cardList) showCards(setUp.cardList, setUp);
  else showVisitorForm();
}

function showCards(cards: NonNullable<SetUp['cardList']>, { validation = [] }: SetUp): void {
  // Undefined where the bank has sent no range with that key.
  const limit = (name: string) =>
    validation.find(({ associateFieldKey, key }) => associateFieldKey === 'RANGE' && key === name)?.value;
  // The message for too high an amount gets a named gap: "At most XXXXX" becomes "At most
  // {limit}". Only the first XXXXX is replaced.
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
    // Another card empties the amount. The arrow is enabled only here, because
    // `navigateToAmountSelection` sends the card that was picked.
    take() {
      clearAmount();
      const button = elementWithId(list, HTMLButtonElement);
      if (button) button.disabled = false;
    },
  });
}

/**
 * Where nothing is listed this shows a refusal, as the amount can be typed in this form anyway.
 * The visitor's form has to bring a field for that first.
 */
export const navigateToAmountSelection = (): Promise<void> =>
  chooseAmount(
    { fields: { cardUuid: textIn(card) } },
    false,
    (due) => fillAmount(amount, due),
    () => showRefusal({}),
  );

/** What was due on one card isn't on another. */
const clearAmount = (): void => emptyFields(document.getElementById(form), `#${amount}`);

/** What whoever holds a card can say of it and of himself, its number first. */
const identity = [
  askedField('CARDNO', texts.cardNumber),
  askedField('CVV2', texts.securityCode),
  askedField('NATIONALID', texts.nationalId),
  askedField('DOB', texts.birthDate),
];

function showVisitorForm(): void {
  showSteps(
    page,
    renderVisitor({ fields: identity, amount: { id: amount, label: paymentTexts.amount, isPicker: true } }),
  );
  // The form is read at each pick, so the bank gets the card and its holder as they stand at that
  // moment.
  onPick(amount, () => {
    void chooseAmount(
      enteredIn(form),
      true,
      (due) => setPicked(amount, due, showMoney(due)),
      () => {
        // With no amounts to pick from, a field to type in is drawn under the same id, so that
        // `enableInOrder` and `slipData` find it as they found the picker.
        const sign = KT.getMoneyFormat().currency;
        draw(
          'payslip-due',
          renderDue({ amount: { id: amount, label: paymentTexts.amount, isAmount: true, sign } }),
        );
        // Looked up anew, because the field exists only since the drawing above.
        fieldWithId(amount)?.focus();
      },
    );
  });
  // Sets the state in which the form starts, before any input has come.
  enableInOrder();
}

/** The card comes first. What is due on it can be asked for once the bank can know its holder. */
export function enableInOrder(): void {
  // Goes by the order in the document: the first input has to be the card number, which is why
  // `identity` begins with it.
  const [number, ...others] = document.querySelectorAll<HTMLInputElement>(
    '#payslip-identity .field-box > input',
  );
  const due = elementWithId(amount, HTMLInputElement);
  // Without the number or the amount on the page there is nothing to put in order.
  if (!number || !due) return;
  for (const field of others) field.disabled = !isComplete(number);
  // One unfinished field is enough to lock the amount: with number, code and national id complete
  // but half a birth date, it stays disabled.
  due.disabled = ![number, ...others].every(isComplete);
  // Whatever changes here may mean another card or holder, so the amount goes each time. It goes
  // before the next line, so that the button is judged with the amount already empty.
  clearAmount();
  enableDisableContinueBtn('pay-slip-generation-presignon-setup-target', 'barcodeContinue');
}

/** As the customer reads it, for a bank that doesn't repeat it. */
export const enteredSlip = () => ({
  cardName: (fieldWithId(card) ?? fieldWithId('CARDNO'))?.value,
  amount: readDecimal(textIn(amount)),
  currency: KT.getMoneyFormat().currency,
});

/** For the bank, which makes the slip. */
export function slipData() {
  const { fields, secrets } = enteredIn(form);
  // The two names after the spread win over entries of the same name in the form. Secrets stay
  // apart from the fields, as the call takes them separately.
  return { fields: { ...fields, cardUuid: textIn(card), AMOUNT: textIn(amount) }, secrets };
}
