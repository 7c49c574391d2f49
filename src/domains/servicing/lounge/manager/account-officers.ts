/*
 * Asks the bank who looks after the customer, by the codes in his stored profile, and turns the
 * reply into an officer or null. Callers must tell null, an answer that there is nobody, from a
 * call that fails.
 */
import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { Reply } from '#bank/calls';
import { foremost } from '#base/told';
import { ApiBase } from '#business/api/api-base';

export interface AccountOfficer {
  readonly name?: string;
  readonly phone?: string;
  readonly mobile?: string;
  readonly email?: string;
}

/** Who looks after the customer. */
@Injectable({ providedIn: 'root' })
export class AccountOfficers extends ApiBase {
  /** Null: nobody does. */
  getRMDetails() {
    // Without a profile the empty object keeps this from throwing: the codes are then undefined
    // and the bank is asked all the same.
    const { customerAccountOffice, branchCode, deptCode, accountClusters } =
      this.appStore.getCustomerProfile() ?? {};
    return this.call('rmIntroDetail/getRMDetails', {
      query: {
        domicileAccountOfficerCode: customerAccountOffice,
        domicileBranchCode: branchCode,
        domicileDepartmentCode: deptCode,
        relationshipPricingGroup: foremost(foremost(accountClusters)?.objAccountInfoTab)
          ?.relationshipPricingGroup,
      },
    }).pipe(map(officerIn));
  }
}

/**
 * The user id alone decides: a reply with a name but no id gives null, and one with an id gives an
 * officer even if his name or numbers are missing.
 */
const officerIn = (told: Reply<'rmIntroDetail/getRMDetails'>): AccountOfficer | null =>
  told.accountOfficerUserId
    ? {
        name: told.accountOfficerName,
        phone: told.accountOfficerPhoneNumber,
        mobile: told.accountOfficerMobileNumber,
        email: told.accountOfficerEmailAddress,
      }
    : null;
