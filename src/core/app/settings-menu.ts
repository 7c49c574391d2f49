/*
 * Hands the navigation service a record for the settings tab, scrolls the profile body, and then
 * routes backward to the menu.
 */
import { inject, Injectable } from '@angular/core';
import { AnimationService } from '#core/routing/animation-service';
import { AutoNavigationService } from '#core/routing/auto-navigation-service';
import { StaticScreenService } from '#core/routing/static-screen-service';

/** Leads from a screen of the settings back to their menu, the screen leaving to the right. */
@Injectable({ providedIn: 'root' })
export class SettingsMenu {
  private readonly autoNavigation = inject(AutoNavigationService);
  private readonly staticScreen = inject(StaticScreenService);
  private readonly animation = inject(AnimationService);

  enableSnapAnimation(): void {
    this.autoNavigation.storeAutoNavigationObj({
      needAutoNav: true,
      tabState: 'settings',
      // Passed as a function, so the foreshadow is cleared when the navigation service calls it,
      // not here.
      func: () => this.staticScreen.clearForeshadowRight(),
    });
    this.staticScreen.autoScrollPositionWithForeshadow('r47-viewProfileBody');
    // Without a delay, but still a task of its own: the route changes after the caller's code has
    // run through.
    setTimeout(() => this.animation.routingService('backward', '', 'postlogin/menu/settings100'));
  }
}
