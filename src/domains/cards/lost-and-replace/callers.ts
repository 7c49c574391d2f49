import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { CardManageService } from '#business/cards/card-manage-service';
import { WayBack } from '#core/app/way-back';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';

/** Who has sent the customer here, and what that screen wants to hear on his return. */
export interface Caller {
  readonly route?: string;
  readonly params?: CardManageService['backAdditionalParams'];
}

/** The hand-over between the screens that lead here and these. It holds for one visit: whoever takes it leaves nothing. */
@Injectable({ providedIn: 'root' })
export class Callers {
  private readonly manage = inject(CardManageService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly router = inject(Router);

  /** Nothing when nobody has left anything. */
  take(): { readonly caller: Caller; readonly chosen: readonly string[] } | undefined {
    const { preSelectedCardToReplace_Cloaked: cards = this.cardsInLink, backAdditionalParams: params } =
      this.manage;
    const route = this.store.getCustStore('CBROriginUrl');
    this.leave({});
    if (!cards && !params && !route) return undefined;
    return { caller: { route, params }, chosen: cards ?? (params ? [params.cardListcloakedNo] : []) };
  }

  /** Pages name them in their link. Whoever comes back to that address finds what he has chosen since. */
  private get cardsInLink(): readonly string[] | undefined {
    const navigation = this.router.currentNavigation();
    if (navigation?.trigger !== 'imperative') return undefined;
    const cards = navigation.extractedUrl.queryParamMap.getAll('preSelectedCards');
    return cards.length > 0 ? cards : undefined;
  }

  leave({ route, params }: Caller, cards?: readonly string[]): void {
    this.manage.preSelectedCardToReplace_Cloaked = cards;
    this.manage.backAdditionalParams = params;
    this.store.addCustStore('CBROriginUrl', route);
  }

  /** Back to the caller. The list of cards can lie behind itself, so without one that is home, not the screen before. */
  exitFlow({ route, params }: Caller): void {
    if (route) this.animation.routingService('forward', '', route, { queryParams: params });
    else this.wayBack.leave(home);
  }
}
