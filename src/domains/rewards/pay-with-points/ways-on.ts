import { inject, Injectable } from '@angular/core';
import { screenOwner } from '#base/screen-owner';
import { LoggerService } from '#core/analytics/loggers';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { DomainRegistry } from '#core/domains/registry';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import type { FunctionsEligible } from '#core/stores/global-config';
import { payWithPoints, withCard } from './routes';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Points that always pay have taken the place of those that pay at some shops. */
    enableRewardsApwp: boolean;
    /** The marketplace has pages of the design system, in an older and in a newer form. */
    lumoraV2Marketplace: boolean;
    isMarketplace110Enabled: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Points pay at chosen shops by themselves. Markets know the rule by either name. */
    enabledRecurringPWP_M12_2019?: boolean;
    enabledRecurringPWP_M01_2020?: boolean;
  }
}

export const paysByItself = (features: FunctionsEligible): boolean =>
  features.enabledRecurringPWP_M12_2019 === true || features.enabledRecurringPWP_M01_2020 === true;

/** What customers do next who have paid with points: let them pay by themselves, or see what else they are good for. */
export type Onward = 'recurring' | 'rewards';

const alwaysPay = 'LUMORA_REWARDS_APWP';

@Injectable({ providedIn: 'root' })
export class WaysOn {
  private readonly registry = inject(DomainRegistry);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly app = inject(AppService);
  private readonly wayBack = inject(WayBack);
  private readonly bridge = inject(BridgeService);
  private readonly phone = inject(PHONE);
  private readonly logger = inject(LoggerService).prettyLogger('WaysOn');

  async offered(): Promise<readonly Onward[]> {
    const has = (link: string) => this.registry.has('links', link);
    const isThere: Readonly<Record<Onward, boolean>> = {
      recurring: this.rule('enableRewardsApwp')
        ? await has(alwaysPay)
        : paysByItself(this.store.getGlobalConfig().functionsEligible),
      rewards: this.marketplace ? await has(this.marketplace) : Boolean(this.phone),
    };
    return (['recurring', 'rewards'] as const).filter((way) => isThere[way]);
  }

  open(way: Onward, cardId: string): void {
    if (way === 'rewards') return this.backToLumoraOrNative();
    this.bridge
      .refreshDashboardData()
      .catch((error: unknown) => this.logger.error('refreshDashboardData()', error));
    if (this.rule('enableRewardsApwp')) this.app.navigateWithDeeplink(alwaysPay, { cardId });
    else this.wayBack.leadOn(withCard(payWithPoints.recurring, cardId));
  }

  private backToLumoraOrNative(): void {
    if (this.marketplace) return this.app.navigateWithDeeplink(this.marketplace);
    screenOwner.giveTo('phone');
    this.bridge.openNativeScreenWithId('Rewards', {});
  }

  private get marketplace(): string | undefined {
    if (!this.rule('lumoraV2Marketplace')) return undefined;
    return this.rule('isMarketplace110Enabled') ? 'LUMORA_EMARKETPLACEV2' : 'LUMORA_GENERAL_EMARKETPLACE';
  }

  private rule(key: 'enableRewardsApwp' | 'lumoraV2Marketplace' | 'isMarketplace110Enabled'): boolean {
    return this.common.getFeatureRuleByKey(key) === true;
  }
}
