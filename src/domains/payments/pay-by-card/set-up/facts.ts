/** Whom the customer pays and what for, line by line: before he confirms it and after. */
import type { MerchantDisplay } from '../business-content';
import type { MerchantDetail } from '../enrolments';
import { faceOf } from './groups';
import { type AccountRules, isIban, payeeOf, shownDetails, shownNumber } from './payee';
import type { SetUp } from './set-up';
import type { Texts } from '../texts';

/**
 * Lines are listed in their order on the page, and the filter at the end drops those without a
 * value. So a fact may be given undefined or '' freely.
 */
export function payeeFacts(
  setUp: SetUp,
  { branch, display }: Pick<AccountRules, 'branch'> & { readonly display?: MerchantDisplay },
  texts: Texts['TollwaySetup_600'],
): readonly Partial<MerchantDetail>[] {
  const { purpose, inputs, group } = setUp;
  const { name, bankName, billType } = payeeOf(setUp);
  const face = group && faceOf(group);
  const number = shownNumber(setUp);
  // A bill number is named as such before the IBAN test is made. Without a group the face is
  // undefined, and the payee is shown like an account.
  const numberLabel =
    face === 'biller' ? texts.Lbl_BillNumber : isIban(number) ? texts.Lbl_Iban : texts.Lbl_AccountNumber;
  const fact = (listFieldName: string, listFieldValue?: string) => ({ listFieldName, listFieldValue });
  // A purpose that reads the same as the payee is blanked, as with a merchant who stands for
  // himself: his name appears once.
  return [
    fact(texts.Lbl_Payee, name),
    fact(texts.Lbl_Bank, bankName),
    fact(texts.Lbl_Purpose, purpose?.name === name ? '' : purpose?.name),
    ...(face === 'merchant'
      ? shownDetails(setUp, display)
      : [
          fact(texts.Lbl_BillType, billType),
          fact(branch ? texts[branch] : '', inputs['branchCode']),
          fact(numberLabel, number),
        ]),
    fact(texts.Lbl_Remark, inputs['remark']?.trim()),
  ].filter(({ listFieldValue }) => listFieldValue);
}
