/** A company that the customer has not paid before. From then on it is one of his payees. */
import type { StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedIn, showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { merchantsIn } from '../shared/payee';
import { paymentTexts } from '../shared/texts';
import renderAddPayee from './add-payee.hbs';
import { page, road, screen } from './road';
import { texts } from './texts';

const company = 'obpGroupListitem';
export const newCompanyFields = 'obpPayeeFields';

/** Whatever the company says of its numbers. Those of phones are digits only. */
const lettersAndDigits = (field: DescribedField): DescribedField => {
  const others = field.validation?.filter(({ key }) => key !== 'ValidChars') ?? [];
  const value = field.fieldKey === 'MOBILENUMBER' ? '0-9' : 'A-Za-z0-9';
  return { ...field, validation: [...others, { key: 'ValidChars', value }] };
};

/** Where the bank doesn't say how a company knows its customers, it is by one of these. */
const usualFields = [
  { fieldKey: 'WATERNUMBER', isOptional: true },
  { fieldKey: 'MOBILENUMBER', isOptional: true },
];

/** A scanned bill names the company, and how that knows its customer. */
export function addPayee(merchantNum?: string, accountNumber?: string): void {
  const merchants = merchantsIn(road.state.setUp.merchants);
  showSteps(page, renderAddPayee({}));
  offerOptions(company, {
    title: texts.company,
    options: merchants.map(({ merchantNum: value, merchantName: label, group: note }) => ({
      value,
      label,
      note,
    })),
    chosen: merchantNum,
    take(value) {
      const { fieldType = usualFields } = merchants.find((one) => one.merchantNum === value) ?? {};
      const known = value === merchantNum ? [accountNumber] : [];
      const fields = describedIn(fieldType);
      showDescribedFields(
        newCompanyFields,
        fields.map((field, index) => ({ ...lettersAndDigits(field), fieldValue: known[index] })),
      );
    },
  });
}

export function confirmAddPayee(
  added: (reply: StepReply<typeof screen, 'confirmObpAdd'>) => void,
): Promise<void> {
  const step = bankStep(screen, 'confirmObpAdd', {
    MOBILENUMBER: textIn('MOBILENUMBER'),
    WATERNUMBER: textIn('WATERNUMBER'),
    IDNUMBER: textIn(company),
  });
  const { whereToLookPayee: whereToLook } = paymentTexts;
  return follow(road.state.flow.submit({ ...step, viewmode: 'popup', whereToLook, isWhole: true }), added);
}
