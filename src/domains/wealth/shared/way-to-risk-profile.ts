import { inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { AppUtils } from '#core/market/app-utils';
import { InterdictService } from '#core/step-up/interdict-service';

/** Leads an investor who has proved who he is to his risk profile. Back from there, he is where he was. */
export function wayToRiskProfile(): (query?: string) => void {
  const interdict = inject(InterdictService);
  const utils = inject(AppUtils);
  const wayBack = inject(WayBack);
  return (query = '') =>
    interdict.performInterdiction(
      'authentication',
      'mutualFund',
      () => wayBack.leadOn(`risk-profile/customer-relationship-200${query}`),
      (failure) => utils.notifyError(failure),
    );
}
