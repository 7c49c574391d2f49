/** By which names the customer knows what he pays. The bank's business content has them; it can be missing. */
import type { BusinessContent } from '../business-content';
import type { Enrolment, MerchantDetail } from '../enrolments';

type Names = Partial<BusinessContent>;

/** The merchant whom owners pay the upkeep of their building. */
const condominiumFees = '30010007';

const isMCST = ({ merchantId }: Enrolment): boolean => merchantId === condominiumFees;

export const isToMerchant = ({ paymentTransferType: type }: Enrolment): boolean =>
  type === 'AXS_MERCHANT' || type === 'EPSCO';

const detailNamed = ({ merchantDetails = [] }: Enrolment, name: string): string =>
  merchantDetails.find(({ listFieldName }) => listFieldName === name)?.listFieldValue ?? '';

/** Who is paid. Condominiums are called by what is paid to them. */
export const recipientOf = (enrolment: Enrolment, condominium: string): string =>
  isMCST(enrolment)
    ? condominium
    : (enrolment.merchantName ?? enrolment.payeeAccountDetails?.payeeName ?? '');

/** What the money is for, or what tells it from other payments to the same merchant. */
export function purposeOf(enrolment: Enrolment, names: Names): string {
  const { paymentTransferType: type, merchantId = '', merchantDetails = [] } = enrolment;
  if (type === 'AXS_MERCHANT') {
    const [place = ''] = names.Tollway_AXSMerchantDisplay?.[merchantId]?.manage100_FieldDataSeq ?? [];
    return (typeof place === 'number' && merchantDetails[place]?.listFieldValue) || String(place);
  }
  if (type === 'EPSCO')
    return names.Tollway_EPSCOMerchantsMapping?.[detailNamed(enrolment, 'Merchant sub category')] ?? '';
  return names.Tollway_PurposeOfPayment?.find(({ value }) => value === type)?.name ?? type;
}

/** What the merchant's own rules show above all else. Without a name it speaks for itself. */
export function summaryOf(
  { merchantId = '', merchantDetails = [] }: Enrolment,
  names: Names,
): readonly Partial<MerchantDetail>[] {
  const shown = names.Tollway_AXSMerchantDisplay?.[merchantId]?.manage110_FieldDataSeq ?? [];
  return shown.flatMap(({ refDataNo, showLabel }) => {
    const detail = typeof refDataNo === 'number' ? merchantDetails[refDataNo] : { listFieldValue: refDataNo };
    return detail ? [showLabel ? detail : { listFieldValue: detail.listFieldValue }] : [];
  });
}

/** Codes of the two tax offices, which say nothing to their customers. */
const taxOffices = ['20010002', '40000001'];
const codesOfTaxes = ['Tax type', 'TaxCode', 'TaxAbbv', 'Estate management name'];

/** By what the merchant knows whose payment it is. */
export function detailsOf(enrolment: Enrolment): readonly MerchantDetail[] {
  const { paymentTransferType, merchantId = '', merchantDetails = [] } = enrolment;
  if (paymentTransferType === 'AXS_MERCHANT')
    return merchantDetails.filter(
      ({ listFieldName: name }) => name && !(taxOffices.includes(merchantId) && codesOfTaxes.includes(name)),
    );
  if (paymentTransferType !== 'EPSCO') return [];
  const billType = ['Bill Type Code', 'Bill Type description']
    .map((name) => detailNamed(enrolment, name))
    .filter(Boolean);
  const rows = {
    'Bill Payee Account number': detailNamed(enrolment, 'Bill Payee Account number'),
    'Bill Type': billType.join('-'),
    Remarks: detailNamed(enrolment, 'Remarks'),
  };
  return Object.entries(rows).flatMap(([listFieldName, listFieldValue]) =>
    listFieldValue ? [{ listFieldName, listFieldValue }] : [],
  );
}
