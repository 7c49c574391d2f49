/*
 * Builds the report data for the pages and taps of the card bundles. The public members take no
 * part in sending: they return what bundlePage or bundleClick makes of the customer type, a page
 * name and a label, and the page definitions attach them as tags. The provider of the bundles
 * extends this class, so the pages find reports, state and calls in one place.
 */
import type { CustomerType } from '#core/market/customer-type';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { bundleClick, bundlePage } from './tags';
import { text } from './texts';

/**
 * Fixed words, apart from the texts on the screen, so that rewording a page doesn't rename it in
 * the reports. A bar joins the parts of a page name, a colon those of a label.
 */
const details = 'Subscription Details';
const manage = `${details}|Manage Subscription`;
const switching = `${details}|Switch Bundle`;
const unsubscribed = 'Unsubscribed Successfully';
const drawer = { drawer_direction: 'Bottom' } as const;
const capital = { cta_clicks: 'Click' } as const;

/** What is reported of the pages of card bundles, and of the taps there. */
export abstract class BundleTags extends LumoraProviderBase {
  /**
   * Shared with the provider that extends this class, which words its pages from the same texts.
   */
  protected readonly text = this.texts(text);

  getSubscriptionDetailsSiteCatalyst = () => bundlePage(this.type, details, details);
  getHowItWorksSiteCatalyst = () => bundlePage(this.type, `${details}|How It Works`, 'How It Works');
  getManageSubscriptionSiteCatalyst = () =>
    bundlePage(this.type, manage, `${details}:Manage Subscription`, drawer);
  onLoadConfirmCancellationSC = () => {
    // Spelt as the reports know it.
    const overlay = 'Confirm Cancelation Overlay';
    return bundlePage(this.type, `${details}|${overlay}`, overlay, drawer);
  };
  /**
   * Reported under a name of its own and not beneath the details, unlike the other sheets about
   * managing.
   */
  bundleUnSubscribedSiteCatalyst = () =>
    bundlePage(
      this.type,
      `${unsubscribed}|Manage Subscription`,
      `${unsubscribed}:Manage Subscription`,
      drawer,
    );
  onloadSwitchBundleSC = () => bundlePage(this.type, switching, 'Switch Bundle');
  bundleSwitchedSiteCatalyst = () =>
    bundlePage(
      this.type,
      'Switch Bundle|Manage Your Subscription',
      'Switch Bundle:Manage Your Subscription',
      drawer,
    );

  /**
   * The label contains the button's text as shown, so a change to that text changes the report as
   * well.
   */
  onClickChooseBundleSiteCatalyst = () =>
    this.button('Bundle Options & Selections', this.text.Btn_Choose, 'Footer', capital);
  getSubscribeButtonPelvantoSC = () =>
    this.button('Subscription Selections', this.text.Btn_Subscribe, 'Footer', capital);
  onClickManageSubscriptionSiteCatalyst = () => this.button(details, 'Manage', 'Header');
  getSubscriptionInfoSC = () => this.button(details, 'Question Mark', 'Header');
  /**
   * Calls bundleClick itself because page and label differ here: the page name includes Manage
   * Subscription, but the label starts from the details alone.
   */
  onSwitchBundleSiteCatalyst = () =>
    bundleClick(this.type, manage, [`${details}:${this.text.Btn_Switch}`, 'Button', 'Middle']);
  getMonthlyAutoRenewalSiteCatalyst = (isOn: boolean) =>
    bundleClick(this.type, manage, [`${details}:Auto Renewal:${isOn ? 'ON' : 'OFF'}`, 'Button', 'Footer']);
  /** The reports count the overlay's buttons on the page for another bundle. */
  onClickCancelationOverlayButtonSC = () => this.switchButton('Unsubscribe');
  onClickSwitchBundleButtonSC = () => this.switchButton('Switch');
  /**
   * Serves both the cancel button of the switch page and the keep button of the cancellation
   * sheet; each is reported as "Switch Bundle:Cancel".
   */
  onClickCancelSC = () => this.switchButton('Cancel');
  onClickPickNewBundleSC = () =>
    bundleClick(
      this.type,
      `${unsubscribed}|Manage Subscription`,
      [`${unsubscribed}:${this.text.Btn_PickNew}`, 'Tab', 'Footer'],
      { ...capital, action: 'Manage Your Subscription' },
    );

  /**
   * A getter, so the customer type is read at the time of each report and not when the provider is
   * created.
   */
  private get type(): CustomerType | undefined {
    return this.commonService.customerType;
  }

  /**
   * Repeats the page in the label: "Subscription Details" with "Manage" gives "Subscription
   * Details:Manage".
   */
  private button = (page: string, label: string, place: string, more?: typeof capital) =>
    bundleClick(this.type, page, [`${page}:${label}`, 'Button', place], more);

  private switchButton = (label: string) =>
    bundleClick(this.type, switching, [`Switch Bundle:${label}`, 'Button', 'Footer']);
}
