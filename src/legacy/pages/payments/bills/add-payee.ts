/** A company that the customer has not paid before. From then on it is one of his payees. */
import type { DescribedField } from '#base/described-field';
import { textIn } from '#legacy/runtime/fields/field';
import { showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { follow, inPlace } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { paymentTexts } from '../shared/texts';
import renderAddPayee from './add-payee.hbs';
import { page, road, type SetUp } from './road';
import { texts } from './texts';

const company = 'obpGroupListitem';

/** Whatever the company says of its numbers. Those of phones are digits only. */
const lettersAndDigits = (field: DescribedField): DescribedField => {
  const others = field.validation?.filter(({ key }) => key !== 'ValidChars') ?? [];
  const value = field.fieldKey === 'MOBILENUMBER' ? '0-9' : 'A-Za-z0-9';
  return { ...field, validation: [...others, { key: 'ValidChars', value }] };
};

/** A scanned bill names the company, and how that knows its customer. */
export function addPayee(merchantNum?: string, accountNumber?: string): void {
  const { merchants = [] } = road.state.setUp;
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
      const { fieldType = [] } = merchants.find((one) => one.merchantNum === value) ?? {};
      const fieldValue = value === merchantNum ? accountNumber : undefined;
      showDescribedFields(
        'obpPayeeFields',
        fieldType.map((field) => ({ ...lettersAndDigits(field), fieldValue })),
      );
    },
  });
}

export const confirmAddPayee = (
  added: (reply: SetUp & { payeeInstanceID?: string }) => void,
): Promise<void> =>
  follow(
    road.state.flow.submit({
      ...inPlace,
      event: 'confirmObpAdd',
      fields: {
        MOBILENUMBER: textIn('MOBILENUMBER'),
        WATERNUMBER: textIn('WATERNUMBER'),
        IDNUMBER: textIn(company),
      },
      whereToLook: paymentTexts.whereToLookPayee,
    }),
    added,
  );
