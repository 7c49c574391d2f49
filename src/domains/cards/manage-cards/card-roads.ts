import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FeatureLinks } from '#business/feature-links';
import { PhoneWallet } from '#business/cards/phone-wallet';
import { DomainRegistry } from '#core/domains/registry';
import { AppStore } from '#core/stores/app-store';
import { type CardLink, cardLinks, isInMenu } from './card-menu';

/** Those that open from the card's menu, so that the way back leads there. */
const openFromMenu = ['LUMORA_CARDPAGE', 'LUMORA_CARDLOCK', 'LUMORA_TRUSTEDMERCHANTS'] as const;

export const opensFromMenu = (link: CardLink): link is (typeof openFromMenu)[number] =>
  (openFromMenu as readonly string[]).includes(link);

/** Each is offered from the day on which a feature brings its link, unless the market does without it. */
@Injectable({ providedIn: 'root' })
export class CardRoads {
  private readonly registry = inject(DomainRegistry);
  private readonly store = inject(AppStore);
  private readonly features = inject(FeatureLinks);
  private readonly wallet = inject(PhoneWallet);

  async offered(): Promise<ReadonlySet<CardLink>> {
    const isOffered = await Promise.all(cardLinks.map((link) => this.isOffered(link)));
    return new Set(cardLinks.filter((_, index) => isOffered[index]));
  }

  open(link: CardLink, cardId: string): undefined {
    void this.features.open(link, { cardId });
  }

  private async isOffered(link: CardLink): Promise<boolean> {
    const { manageDebitCard } = this.store.getGlobalConfig().getLumoraRules();
    if (!isInMenu(link, manageDebitCard) || !(await this.registry.has('links', link))) return false;
    if (link !== 'LUMORA_CARDWALLET') return true;
    return firstValueFrom(this.wallet.takesDebitCards(), { defaultValue: false });
  }
}
