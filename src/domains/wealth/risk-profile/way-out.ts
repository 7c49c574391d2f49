import { inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { riskProfileRoad } from './road';

/** For a component that is being made. Whoever was about to invest goes on with that, and anybody else goes home. */
export function wayOut(): () => void {
  const animation = inject(AnimationService);
  const wayBack = inject(WayBack);
  return () => {
    const { cameFrom } = riskProfileRoad.state;
    if (cameFrom) animation.returnTo(cameFrom);
    else wayBack.leave(home);
  };
}
