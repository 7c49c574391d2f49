/** What the customer wants to be protected from, as the bank keeps it, and what he can choose. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import { type Having, isYes, listedIfTold, listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { carouselItems } from '#business/api/rewards-api';
import { listed } from '#core/calls/reply';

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

/** What the customer wants to be protected from. */
interface ChosenNeeds {
  readonly apiCodes?: readonly string[];
  /** Those of an earlier profile. */
  readonly updateapiCodes?: readonly string[];
  readonly maritalCode: string;
  /** How long he wants to be protected, and to pay for it, where the bank asks for that. */
  readonly benefitPeriod?: string;
  readonly paymentPeriod?: string;
}

@Injectable({ providedIn: 'root' })
export class NeedsProfiles extends ApiBase {
  getProfile() {
    return this.call('insuranceNeeds/getProfile').pipe(
      map((told): NeedsProfile => ({
        maritalStatus: listedOrNone('apiCode', told.maritalStatus).map(optionIn),
        maritalStatusNotDisclose: listedOrNone('apiCode', told.maritalStatusNotDisclose).map(optionIn),
        insurance: listed('apiCode', told.insurance).map(optionIn),
        insuranceNotDisclose: listedOrNone('apiCode', told.insuranceNotDisclose).map(optionIn),
        benefitPeriod: listedIfTold('apiCode', told.benefitPeriod)?.map(optionIn),
        paymentPeriod: listedIfTold('apiCode', told.paymentPeriod)?.map(optionIn),
      })),
    );
  }

  /** Keeps the customer's profile of needs. */
  getUpdateFNASg({ apiCodes = [], updateapiCodes, maritalCode, benefitPeriod, paymentPeriod }: ChosenNeeds) {
    const codes = apiCodes.length > 0 ? apiCodes : updateapiCodes;
    return this.call('rewardsMarketing/rewardsPromotions', {
      body: {
        containerId: 'DISCOVERY_FNA_UPDATE',
        carouselItems: carouselItems({
          NEEDS: codes?.join() ?? 'DNWD',
          maritalStatus: maritalCode,
          ...(benefitPeriod && { benefitPeriod }),
          ...(paymentPeriod && { paymentPeriod }),
        }),
      },
    });
  }
}

type Told = Having<'apiCode', EntryOf<Reply<'insuranceNeeds/getProfile'>['insurance']>>;

const optionIn = ({ apiCode, value = apiCode, selected }: Told): NeedOption => ({
  apiCode,
  value,
  selected: isYes(selected),
});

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
