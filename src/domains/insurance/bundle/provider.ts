/*
 * Gives the shared enrolment provider what is particular to the bundle: its group, campaign page,
 * statuses, name, the conditions to deny and the call made in tellOfProof. The remaining methods
 * build the tags that the pages module attaches to views and clicks, each with the dashboard's
 * name.
 */
import { EnrolmentProvider } from '../shared/enrolment-provider';
import { click, view } from '../shared/bundle-tags';
import { text } from './texts';

/** Sells a partner's bundle of insurances. */
export class BundleFnaFdm extends EnrolmentProvider {
  private readonly text = this.texts(text);
  protected readonly group = 'insuranceBundle';
  protected readonly campaignPage = 'BUNDLE';
  protected readonly statuses = { primary: 'DELIVERED', secondary: 'INTERESTED' } as const;

  protected get ownName(): string {
    return this.text.Hdr_Product;
  }

  /** Nobody gets it without a word on his health. */
  protected override get toDeny(): readonly string[] {
    // An offer without declarations still yields one entry, the general Txt_AnyCondition, so the
    // list is never empty.
    const { declarations } = this.offer;
    return declarations.length > 0 ? declarations : [this.say.Txt_AnyCondition];
  }

  protected tellOfProof(): void {
    // Nothing waits for the answer, and a failure is dropped on purpose of the empty handler:
    // without it RxJS would report an unhandled error.
    this.enrolments.getAfterOtpCall().subscribe({ error: () => {} });
  }

  getHKBundleFAQSiteCatalyst = () => view(this.dashboard, 'Frequently Asked Questions');
  getContactAddLandingSiteCatalyst = () => view(this.dashboard, 'Contact Information');
  getReviewSubmitLandingSiteCatalyst = () => view(this.dashboard, 'Review & Confirm');
  getHkBundleSuccessSiteCatalyst = () => view(this.dashboard, 'Successfully Submitted Form');

  getReviewSubmitClickSiteCatalyst = () =>
    click(this.dashboard, 'Contact Information', 'Contact Information:->');
  /**
   * Carries the same text that the pages module sets as the word for confirming, so the tag
   * changes when that text does.
   */
  getConfirmSubmitSiteCatalyst = () =>
    click(this.dashboard, 'Review & Confirm', `Insurance:Review & Confirm:${this.text.bundle_proced}`);

  /**
   * Read at each call and not kept, so a tag has the name that holds at that moment.
   */
  private get dashboard(): string {
    return this.commonService.dashboardName;
  }
}
