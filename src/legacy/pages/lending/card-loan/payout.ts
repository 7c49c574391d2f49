/** Where the money goes: to an account of the customer's here, or to his own at another bank. */
import { commonValidatorErrorRemove } from '#legacy/runtime/fields/validation';
import { accountOptions, type Option } from '#legacy/runtime/pickers/options';
import { payingAccounts } from '#legacy/runtime/profile/profile';
import { _renderRadio } from '#legacy/runtime/steps/choices';
import { emptyFields } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { fieldValue } from '#legacy/toolkit/elements';
import { optionsOf, page, type Payout, road } from './flow';
import renderPayout from './payout.hbs';
import { takePayout } from './set-up';
import { texts } from './texts';

const list = 'uvroPayoutSelectDestinationAcc';
const elsewhere = 'elsewhere';

/** His accounts, as the bank lists them or else the profile. */
function options(): readonly Option[] {
  const told = optionsOf('PAYOUTOPTION');
  const own = told.length > 0 ? told : accountOptions(payingAccounts());
  return [...own.map(({ value, label }) => ({ value, label })), { value: elsewhere, label: texts.otherBank }];
}

/** As the template "step-field" takes them. */
const fieldsFor = ({ payoutBank = '', payoutNumber = '' }: Payout) => [
  { id: 'payoutBank', label: texts.bank, input: { value: payoutBank, maxlength: 40, autocomplete: 'off' } },
  {
    id: 'payoutNumber',
    label: texts.accountNumber,
    input: {
      value: payoutNumber,
      minlength: 8,
      // A pasted number that is too long is wrong, not a shorter one.
      pattern: '[A-Za-z0-9 ]{8,42}',
      autocomplete: 'off',
      autocapitalize: 'characters',
    },
  },
];

export function choosePayout(): void {
  const { payout = { payoutAccount: options()[0]?.value } } = road.state;
  const { payoutAccount = elsewhere } = payout;
  showSteps(page, renderPayout({ fields: fieldsFor(payout) }));
  _renderRadio(
    list,
    options(),
    (item) => removePayeeTypeSearchView(item.querySelector('input')?.value !== elsewhere),
    options().findIndex(({ value }) => value === payoutAccount) + 1,
  );
}

/** The fields for another bank are there only for those who want it. */
function removePayeeTypeSearchView(isClosed: boolean): void {
  const fields = document.getElementById('uvroAcrdnSearchTarget');
  if (!fields) return;
  fields.hidden = isClosed;
  if (isClosed) {
    emptyFields(fields);
    commonValidatorErrorRemove(fields.id);
  }
  enableDisableContinueBtn('uvro-payout', 'uvroPayoutNext');
}

export function takeChosenPayout(): void {
  const chosen = document.querySelector<HTMLInputElement>(`#${list} :checked`)?.value;
  const account = options().find(({ value }) => value === chosen);
  if (!account) return;
  if (chosen !== elsewhere) return takePayout({ payoutAccount: chosen }, account.label);
  const payoutBank = fieldValue('payoutBank');
  const number = fieldValue('payoutNumber').toUpperCase();
  takePayout({ payoutBank, payoutNumber: number.replaceAll(' ', '') }, `${payoutBank}, ${number}`);
}
