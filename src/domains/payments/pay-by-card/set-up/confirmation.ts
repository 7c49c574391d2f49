/*
 * Turns the finished state of a set-up into the bank's request, and that request into a plan of
 * signing, step-up and sending. requestFor comes first and may give undefined; setUp accepts only
 * a finished request, together with the payee's name and number for the signature. Whether a
 * signature is due depends on the market's rules and the global configuration. The sending itself
 * is handed over as a callback, so building the plan doesn't call the bank.
 */
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { finalize, of } from 'rxjs';
import { now } from '#base/dates';
import { StorageService } from '#core/device/storage-service';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { orPending } from '../../shared/pending-review';
import { generateConfirmReq, type SetUpRequest } from './request';
import type { Payee, Receipt, SetUp } from './set-up';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** How large payments are signed on the phone. */
    tollwayTransmit: {
      readonly isTrasmitEnabled: boolean;
      readonly functionCode: string;
      readonly payeeType: string;
    };
    isSetEntryPoint: boolean;
  }
}

/** What the review shows is signed, and sent once. */
@Injectable({ providedIn: 'root' })
export class Confirmation {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);
  private readonly storage = inject(StorageService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);

  /** Nothing while something is missing. */
  requestFor(state: SetUp): SetUpRequest | undefined {
    return generateConfirmReq(state, {
      country: this.common.countryCode,
      config: this.store.getGlobalConfig(),
      isSetEntryPoint: this.common.getFeatureRuleByKey('isSetEntryPoint'),
    });
  }

  setUp(request: SetUpRequest, { name, number }: Payee, whereToLook: string): Plan<Receipt> {
    // A market without this rule leaves all three undefined, and then no function code is handed
    // to `sign`.
    const { isTrasmitEnabled, functionCode, payeeType } =
      this.common.getFeatureRuleByKey('tollwayTransmit') || {};
    // The limit itself counts: with a limit of 1000, a payment of 1000 is due for signing and one
    // of 999.99 isn't. `remember` is a function so that the flag is stored when it is called, not
    // while the plan is being built.
    const leastToSign = this.store.getGlobalConfig().getTollwayTxnSigningAmt();
    // From now on the list comes first: there he sees, too, what has become of a payment in doubt.
    const remember = () => of(this.storage.setItemLocalStorage('existingTollwayUser', true));
    return this.steps
      .given(request)
      .sign(
        isTrasmitEnabled ? functionCode : undefined,
        ({ transactionAmount }) => ({
          functionCode,
          payeeType,
          payeeName: name,
          beneficiaryAccountId: number,
          transactionAmount: Number(transactionAmount),
          requestDateTime: now().toISOString(),
          transactionCurrencyCode: this.utils.getCurrencySymbol(),
        }),
        { isDue: Number(request.transactionAmount) >= leastToSign, orSoftToken: true },
      )
      .stepUp('TollwaySetup600')
      .request((given) => this.send(given), {
        whereToLook: { text: whereToLook },
        afterwards: remember,
        inDoubt: remember,
      });
  }

  /** Whatever comes of it, the list of such payments is to be asked for anew. */
  private send(request: SetUpRequest) {
    // finalize runs on success, on error and when the subscriber leaves early, so the store is
    // told even if the answer is never seen.
    return this.bank.call('payments/crdCardPaymentsEnrollment', { body: request }).pipe(
      orPending<Receipt>({ isPendingReview: true }),
      finalize(() => this.store.addCustStore('tollwayManagePaymentEnrollmentList')),
    );
  }
}

/**
 * `||` and not `??`: an empty number also gives way to the id.
 */
export const referenceOf = ({ enrollmentReferenceNumber, enrollmentReferenceId }: Receipt): string =>
  enrollmentReferenceNumber || enrollmentReferenceId || '';
