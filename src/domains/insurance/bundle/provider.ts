import { inject } from '@angular/core';
import { InsuranceApi } from '#business/api/insurance-api';
import { EnrolmentProvider } from '../shared/enrolment-provider';
import { click, view } from './tags';

/** Sells a partner's bundle of insurances. */
export class BundleFnaFdm extends EnrolmentProvider {
  private readonly insurance = inject(InsuranceApi);
  protected readonly group = 'insuranceBundle';
  protected readonly statuses = { primary: 'DELIVERED', secondary: 'INTERESTED' } as const;

  protected tellOfProof(): void {
    this.insurance.getAfterOtpCall().subscribe({ error: () => {} });
  }

  getHKBundleFAQSiteCatalyst = () => view(this.dashboard, 'Frequently Asked Questions');
  getContactAddLandingSiteCatalyst = () => view(this.dashboard, 'Contact Information');
  getReviewSubmitLandingSiteCatalyst = () => view(this.dashboard, 'Review & Confirm');
  getHkBundleSuccessSiteCatalyst = () => view(this.dashboard, 'Successfully Submitted Form');
  getInsAdviceLandingSiteCatalyst = () => view(this.dashboard, 'Get Insurance Advice');
  getPrefTimeLandingSiteCatalyst = () =>
    view(this.dashboard, 'Set Preferred Time', { drawer_direction: 'Bottom' });
  getInsAdvSuccessSiteCatalyst = () => view(this.dashboard, 'Request Submitted With Contact Details');

  getReviewSubmitClickSiteCatalyst = () =>
    click(this.dashboard, 'Contact Information', 'Contact Information:->');
  getConfirmSubmitSiteCatalyst = () =>
    click(this.dashboard, 'Review & Confirm', `Insurance:Review & Confirm:${this.own.Btn_Confirm}`);
  getPrefTimeUpdateSiteCatalyst = () =>
    click(this.dashboard, 'Set Preferred Time', 'Set Preferred Time:Select', 'Get Insurance Advice');
  getPrefTimeCancelSiteCatalyst = () =>
    click(this.dashboard, 'Set Preferred Time', 'Set Preferred Time:Cancel', 'Get Insurance Advice');

  private get dashboard(): string {
    return this.commonService.dashboardName;
  }
}
