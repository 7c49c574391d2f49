import type { CommonService } from '#core/market/common-service';
import { segments } from '#core/market/segments';
import type { LumoraRules } from '#core/stores/global-config';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isWealthDashboardEnabled: boolean;
    eMF2RankedFundsFlow: boolean;
    eMF2KRQCustSegment: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    wealthDashboardKRQ?: { readonly rules?: readonly { readonly wealthDashboardKRQEnabled?: boolean }[] };
  }
}

/** By what the market tells its customers apart. */
export interface Landing {
  readonly rule: CommonService['getFeatureRuleByKey'];
  readonly lumoraRules: LumoraRules;
  readonly isKrqFlow: boolean;
  readonly segment: string;
}

/** Whether the market has the home of investors for him, even where the phone has a screen for them. */
export function checkKRQ({ rule, lumoraRules, isKrqFlow }: Landing): boolean {
  if (rule('isWealthDashboardEnabled')) return true;
  const [first] = lumoraRules.wealthDashboardKRQ?.rules ?? [];
  return isKrqFlow && Boolean(first?.wealthDashboardKRQEnabled);
}

/** The pages on which he looks for funds, where the market has them for him. Else he does it on screens. */
export function checkMutualFundKRQ({ rule, segment }: Landing) {
  const isKrq = segment === segments.digitalWealth;
  const hasPages = rule('eMF2RankedFundsFlow') && (!isKrq || rule('eMF2KRQCustSegment'));
  return hasPages ? 'eMF2RankedFundsFlow' : undefined;
}
