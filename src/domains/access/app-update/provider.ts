/*
 * Stands between the update pages and the phone. What it reads through the bridge becomes rows, a
 * switch position or a yes or no, and a failed call becomes `undefined` or 'no', so those streams
 * end without an error. Page names for analytics are put together here from the current dashboard
 * name and passed to `viewOf` and `clickOn`.
 */
import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { isSet } from '#base/told';
import { BridgeService } from '#core/bridge/bridge-service';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { clickOn, dashboardPage, settingsPage, viewOf } from './tags';
import { text } from './texts';

/**
 * Takes a boolean and its text alike: `true` and 'true' are on, while `undefined`, 1 and 'TRUE'
 * are off.
 */
const isOn = (flag: unknown) => String(flag) === 'true';

export class OtaFdm extends LumoraProviderBase {
  private readonly bridge = inject(BridgeService);
  private readonly text = this.texts(text);

  /** In a browser there is none, and nothing updates itself. */
  version = () =>
    this.bridge.getR47AppVersion().pipe(
      map((version) => [{ title: this.text.Lbl_Version, value: String(version) }]),
      catchError(() => of(undefined)),
    );

  /** Where the phone doesn't say, nobody reads that updates cost him nothing. */
  mobileData = () =>
    this.bridge.getOTAFlags().pipe(
      map((flags) => isSet((flags as { isOTAMobileData?: boolean | string }).isOTAMobileData)),
      map((switchValue) => (switchValue === undefined ? undefined : { switchValue })),
      catchError(() => of(undefined)),
    );

  setMobileData({ payload: isAllowed }: Tap<boolean>): void {
    this.bridge.setIsOTAMobileData(isAllowed);
  }

  /**
   * The text's `text` goes out as `descValue`, the name under which the label row takes its
   * description on the settings page too.
   */
  news = () => this.text.Txt_News.map(({ title, text: descValue }) => ({ title, descValue }));

  /** The app is another since the customer's last visit. He hears of it once. */
  hasBeenUpdated = () =>
    this.bridge.sendAppUpgradedStatus().pipe(
      map((status) => {
        // Asking has a side effect: a yes is reset before it is passed on, so a caller must act on
        // the first one. A no leaves the phone's status untouched.
        if (!isOn(status)) return 'no';
        this.bridge.resetAppUpgradeStatus();
        return 'yes';
      }),
      catchError(() => of('no' as const)),
    );

  /** Where the profile's search has led here, the way back leads there. */
  backButtonClicked() {
    // Only the flag depends on the rule. The result is 'success' either way, the one outcome for
    // which the settings page has a way back.
    if (this.rule('isProfileandSearchEnabled')) this.appStore.addCustStore('isNavFromPNS', false);
    return 'success' as const;
  }

  getOTAToggleSiteCatalyst = (isAllowed: boolean) =>
    clickOn(settingsPage, `Toggle:${isAllowed ? 'ON' : 'OFF'}`, ['Button', 'Header']);

  getOTADrawerSiteCatalyst = () => viewOf(this.overlay);
  getWhatsNewLaterSiteCatalyst = () => clickOn(this.overlay, 'Maybe later');
  getOTASeeWhatsNewSiteCatalyst = () => clickOn(this.overlay, "See What's new");
  getOTAInfoSiteCatalyst = () => viewOf(this.information);
  getOTAGetStartedSiteCatalyst = () => clickOn(this.information, 'Done');

  /**
   * A getter, so the name is read anew for each tag. With a dashboard called "Home" it gives
   * "MobileApp|Lumora|Home|You Are Up to Date Overlay".
   */
  private get overlay(): string {
    return dashboardPage(this.commonService.dashboardName, 'You Are Up to Date Overlay');
  }

  private get information(): string {
    return dashboardPage(this.commonService.dashboardName, 'Update Information');
  }
}
