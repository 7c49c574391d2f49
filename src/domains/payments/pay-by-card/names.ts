/** By which names the customer knows what he pays. The bank's business content has them; it can be missing. */
import { TOLLWAY_CONST } from './tollway-const';
import { type BusinessContent, type ShownDetail, tollwayMiscLocaleFilter } from './business-content';
import type { Enrolment, MerchantDetail } from './enrolments';

type Names = Partial<BusinessContent>;

const { AXS_KEY: merchant, EPSCO: biller, EPSCO_FIELD: fields } = TOLLWAY_CONST;

/** The merchant whom owners pay the upkeep of their building. */
const condominiumFees = '30010007';

const isMCST = ({ merchantId }: Enrolment): boolean => merchantId === condominiumFees;

export const detailNamed = ({ merchantDetails = [] }: Enrolment, name: string): string =>
  merchantDetails.find(({ listFieldName }) => listFieldName === name)?.listFieldValue ?? '';

/** Who gets the money. */
const payeeNameOf = ({ merchantName, payeeAccountDetails }: Enrolment): string =>
  merchantName || payeeAccountDetails?.payeeName || '';

/** Who gets the money, as a heading. Condominiums are called by what is paid to them. */
export const recipientOf = (enrolment: Enrolment, condominium: string): string =>
  isMCST(enrolment) ? condominium : payeeNameOf(enrolment);

/** What the money is for, or what tells it from other payments to the same merchant. */
export function purposeOf(enrolment: Enrolment, names: Names): string {
  const { paymentTransferType: type, merchantId = '', merchantDetails = [] } = enrolment;
  if (type === merchant) {
    const [place = ''] = names.Tollway_AXSMerchantDisplay?.[merchantId]?.manage100_FieldDataSeq ?? [];
    const detail = typeof place === 'number' ? merchantDetails[place]?.listFieldValue : place;
    return detail ?? String(place);
  }
  if (type === biller)
    return names.Tollway_EPSCOMerchantsMapping?.[detailNamed(enrolment, fields.MERCHANT_SUB_CATEGORY)] ?? '';
  const purpose = names.Tollway_PurposeOfPayment?.find(({ value }) => value === type);
  return purpose?.name ?? tollwayMiscLocaleFilter(type, names);
}

/** What the merchant's own rules show above all else. Without a name it speaks for itself. */
export function summaryOf(
  { merchantId = '', merchantDetails = [] }: Enrolment,
  names: Names,
): readonly Partial<MerchantDetail>[] {
  const shown = names.Tollway_AXSMerchantDisplay?.[merchantId]?.manage110_FieldDataSeq ?? [];
  return shownOf(
    merchantDetails.map((detail) => [detail]),
    shown,
  );
}

/** Of a merchant's details by place, those that his rules show. A text stands for itself. */
export const shownOf = (
  details: readonly (readonly MerchantDetail[])[],
  shown: readonly ShownDetail[],
): readonly Partial<MerchantDetail>[] =>
  shown.flatMap(({ refDataNo, showLabel }) => {
    const all = typeof refDataNo === 'number' ? (details[refDataNo] ?? []) : [{ listFieldValue: refDataNo }];
    return all.map((detail) => (showLabel ? detail : { listFieldValue: detail.listFieldValue }));
  });

/** Codes of the two tax offices, which say nothing to their customers. */
const taxOffices = ['20010002', '40000001'];
const codesOfTaxes = ['Tax type', 'TaxCode', 'TaxAbbv', 'Estate management name'];

/** By what the merchant knows whose payment it is. */
export function detailsOf(enrolment: Enrolment): readonly MerchantDetail[] {
  const { paymentTransferType, merchantId = '', merchantDetails = [] } = enrolment;
  if (paymentTransferType === merchant)
    return merchantDetails.filter(
      ({ listFieldName: name }) => name && !(taxOffices.includes(merchantId) && codesOfTaxes.includes(name)),
    );
  if (paymentTransferType !== biller) return [];
  const billType = [fields.BILL_TYPE_CODE, fields.BILL_TYPE_DESCRIPTION]
    .map((name) => detailNamed(enrolment, name))
    .filter(Boolean);
  const rows = {
    [fields.BILL_PAYEE_ACCOUNT_NUMBER]: detailNamed(enrolment, fields.BILL_PAYEE_ACCOUNT_NUMBER),
    [TOLLWAY_CONST.BILL_TYPE]: billType.join('-'),
    [fields.REMARKS]: detailNamed(enrolment, fields.REMARKS),
  };
  return Object.entries(rows).flatMap(([listFieldName, listFieldValue]) =>
    listFieldValue ? [{ listFieldName, listFieldValue }] : [],
  );
}
