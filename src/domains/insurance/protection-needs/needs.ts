/** What the customer wants to be protected from, as the bank keeps it, and what he can choose. */
import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { ApiBase } from '#business/api/api-base';
import { havingAny, havingOrNone, isSet, listed, readBy } from '#core/calls/reply';

export interface NeedOption {
  readonly value: string;
  readonly apiCode: string;
  readonly selected: boolean;
}

/** The options of "NotDisclose" are for who doesn't wish to say it. */
export interface NeedsProfile {
  readonly maritalStatus: readonly NeedOption[];
  readonly maritalStatusNotDisclose: readonly NeedOption[];
  readonly insurance: readonly NeedOption[];
  readonly insuranceNotDisclose: readonly NeedOption[];
  /** How long he wants to be protected, and to pay for it. Not every market asks for that. */
  readonly benefitPeriod?: readonly NeedOption[];
  readonly paymentPeriod?: readonly NeedOption[];
}

@Injectable({ providedIn: 'root' })
export class NeedsProfiles extends ApiBase {
  getProfile() {
    return this.call('insuranceNeeds/getProfile').pipe(
      readBy((told): NeedsProfile => ({
        maritalStatus: optionsIn(told.maritalStatus),
        maritalStatusNotDisclose: optionsIn(told.maritalStatusNotDisclose),
        insurance: optionsIn(listed('apiCode', told.insurance)),
        insuranceNotDisclose: optionsIn(told.insuranceNotDisclose),
        benefitPeriod: havingAny('apiCode', told.benefitPeriod) && optionsIn(told.benefitPeriod),
        paymentPeriod: havingAny('apiCode', told.paymentPeriod) && optionsIn(told.paymentPeriod),
      })),
    );
  }
}

const optionsIn = (options: Reply<'insuranceNeeds/getProfile'>['insurance']): readonly NeedOption[] =>
  havingOrNone('apiCode', options).map(({ apiCode, value = apiCode, selected }) => ({
    apiCode,
    value,
    selected: isSet(selected) === true,
  }));

export const codesOf = (options: readonly NeedOption[]): readonly string[] =>
  options.filter(({ selected }) => selected).map(({ apiCode }) => apiCode);

/** Those chosen after a tap on one. Whoever doesn't wish to say it names no other. */
export function toggled(
  chosen: readonly string[],
  code: string,
  { insuranceNotDisclose }: Pick<NeedsProfile, 'insuranceNotDisclose'>,
): readonly string[] {
  const isAlone = (one: string) => insuranceNotDisclose.some(({ apiCode }) => apiCode === one);
  if (chosen.includes(code)) return chosen.filter((one) => one !== code);
  return isAlone(code) ? [code] : [...chosen.filter((one) => !isAlone(one)), code];
}
