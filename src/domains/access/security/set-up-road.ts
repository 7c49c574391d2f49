import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter, type Subscription, takeUntil } from 'rxjs';
import { AnimationService } from '#core/routing/animation-service';
import { Lasts } from '#core/session/lasts';
import { type Feature, features, SecurityFeatures } from './security-features';

const steps: Readonly<Record<Feature, string>> = {
  biometrics: 'auth/SetupTouchID',
  push: 'auth/PNSettings_050',
  softToken: 'auth/SetupDigipass',
};

/** Leads the customer from feature to feature, past those that are set up, and at last to the summary. */
@Injectable({ providedIn: 'root' })
export class SetUpRoad {
  private readonly securityFeatures = inject(SecurityFeatures);
  private readonly animation = inject(AnimationService);
  private readonly router = inject(Router);
  @Lasts('session') private search?: Subscription = undefined;

  /** The next step is still being looked for. */
  get isBusy(): boolean {
    return this.search?.closed === false;
  }

  /** Without a feature the road begins. The flow's name tells the steps where the customer comes from. */
  goOn(from: Feature | undefined, screenName: string): void {
    if (this.isBusy) return;
    const ahead = from ? features.slice(features.indexOf(from) + 1) : features;
    const hasLeft = this.router.events.pipe(filter((event) => event instanceof NavigationStart));
    this.search = this.securityFeatures
      .look()
      .pipe(takeUntil(hasLeft))
      .subscribe(({ open }) => {
        const next = ahead.find((feature) => open.includes(feature));
        this.animation.routingService('forward', '', next ? steps[next] : 'auth/SFPConfirmation', {
          queryParams: { screenName },
        });
      });
  }
}
