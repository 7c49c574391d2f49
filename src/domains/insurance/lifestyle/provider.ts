import { inject } from '@angular/core';
import { InsuranceApi } from '#business/api/insurance-api';
import { EnrolmentProvider } from '../shared/enrolment-provider';

abstract class ZurichProvider extends EnrolmentProvider {
  private readonly insurance = inject(InsuranceApi);

  protected tellOfProof(): void {
    this.insurance.getHkZurichAfterOtpCall().subscribe({ error: () => {} });
  }
}

/** Sells a partner's cover for sports and hobbies. */
export class LifestyleInsuranceFdm extends ZurichProvider {
  protected readonly group = 'lifestyleInsurance';
  protected readonly statuses = { primary: 'DELIVERED', secondary: 'INTERESTED' } as const;
}

/** Sells the same partner's cover for what is at home. */
export class ZurichPurchaseFdm extends ZurichProvider {
  protected readonly group = 'homeInsurance';
  protected readonly statuses = { primary: 'INTERESTED', secondary: 'DELIVERED' } as const;
}
