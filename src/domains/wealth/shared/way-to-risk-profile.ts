import { inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { CommonService } from '#core/market/common-service';
import { StepUp } from '#core/step-up/step-up';

/** What the bank knows of those who are to invest, and by what they have been sent. */
interface Sent {
  readonly hasProfile?: boolean;
  readonly knowsFunds?: boolean;
  /** The choice of who invests, or a portfolio that can't be found without a profile. */
  readonly by?: 'requestFromFirstStepOfRelSelector' | 'requestFromXQB';
}

/**
 * Where these people say how much risk suits them. Digital wealth has a page of its own for it.
 *
 * @param facts what else the page is to know of them.
 */
export function profileAddress(
  { isKrqFlow }: Pick<CommonService, 'isKrqFlow'>,
  relationshipId?: string,
  investor?: Sent,
  facts?: Readonly<Record<string, string>>,
): string {
  const page = isKrqFlow
    ? 'risk-profile-krq/investment-profiling-100-krq'
    : 'risk-profile/customer-relationship-200';
  const query = new URLSearchParams({
    ...(relationshipId && {
      cloakedRelNo: relationshipId,
      ...(investor && {
        RiskProfileValidIndicator: String(investor.hasProfile === true),
        KNEValidIndicator: String(investor.knowsFunds === true),
        [investor.by ?? 'requestFromFirstStepOfRelSelector']: 'true',
      }),
    }),
    ...facts,
  }).toString();
  return query ? `${page}?${query}` : page;
}

/**
 * Leads an investor who has proved who he is to his risk profile: for an order, or to go on with the analysis of his
 * investments. Back from there, he is where he was.
 */
export function wayToRiskProfile(
  proof: 'mutualFund' | 'RiskProfiling' = 'mutualFund',
): (relationshipId?: string, investor?: Sent, facts?: Readonly<Record<string, string>>) => void {
  const common = inject(CommonService);
  const stepUp = inject(StepUp);
  const wayBack = inject(WayBack);
  return (relationshipId, investor, facts) => {
    // The analysis is the same for all, also for who comes to it from digital wealth.
    const isKrqFlow = common.isKrqFlow && proof !== 'RiskProfiling';
    const leadOn = () => wayBack.leadOn(profileAddress({ isKrqFlow }, relationshipId, investor, facts));
    // The page of digital wealth asks for the proof itself.
    if (isKrqFlow) leadOn();
    else stepUp.afterProof(proof, leadOn);
  };
}
