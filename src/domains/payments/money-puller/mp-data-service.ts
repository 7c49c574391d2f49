/*
 * Makes the calls for payers, proxies, payment requests and source accounts, and turns the replies
 * into the records that the providers keep. Lists and lookups are plain calls whose replies are
 * mapped. The three methods that move money return a Plan instead: a preprocess call takes the
 * details and yields the review, a step-up and a signature follow, and a last call confirms. The
 * service holds no state of a payment itself; the reference that links the calls of a plan is
 * controlFlowId.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { allPages } from '#core/calls/pages';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Part } from '../shared/parts';
import { reviewIn } from '../shared/payment';
import { accountsIn, payerIn, requestIn } from './readers';
import {
  type AdhocPull,
  type Approved,
  type Bank,
  type Declared,
  type DirectDebit,
  type Payer,
  type PaymentRequest,
  type Payor,
  type Proxy,
  type Receipt,
  type References,
  type SourceAccount,
} from './records';

/**
 * Goes into the query for source accounts as well as into the signature.
 */
const paymentType = 'DOMESTIC_MONEYPULLER';

/**
 * The signature covers these two fields and paymentType. The function below picks them out, so
 * whatever else a pull holds stays out of it.
 */
interface Signed {
  readonly registrationReferenceId: string;
  readonly creditTransferAmount: Decimal;
}

/** What the customer signs. */
const signed = ({ registrationReferenceId, creditTransferAmount }: Signed) => ({
  paymentType,
  registrationReferenceId,
  creditTransferAmount,
});

const screen = 'MoneyPuller';

interface Approval extends Declared, References {
  readonly uniqueReferenceNumber: string;
  readonly transferAmount: Decimal;
  /** Pays. */
  readonly accountId: string;
}

@Injectable({ providedIn: 'root' })
export class MpDataService extends ApiBase {
  private readonly steps = inject(Steps);

  /** Without entries where the bank doesn't list them: others can be registered all the same. */
  getPayerList(nextStartIndex?: string): Observable<Partial<Part<Payer>>> {
    // Entries stay undefined when the reply has no list, which differs from an empty list:
    // MoneyPullerPayersFdm sets areUntold from it.
    return this.call('moneyPuller/getPayerList', { query: { nextStartIndex } }).pipe(
      map(({ payers, nextStartIndex: next }) => ({
        entries: listedIfTold('registrationReferenceId', payers)?.map(payerIn),
        nextStartIndex: next,
      })),
    );
  }

  getBankList(): Observable<readonly Bank[]> {
    // A bank that comes without a name is shown by its code.
    return this.call('moneyPuller/getBankList').pipe(
      map(({ banks }) =>
        listed('bankCode', banks).map(({ bankCode, bankName = bankCode }) => ({ bankCode, bankName })),
      ),
    );
  }

  registerPayer({ bankCode }: Bank, accountNumber: string) {
    return this.call('moneyPuller/registerPayer', { body: { bankCode, accountNumber } });
  }

  /** What the bank leaves out is as the list has it. */
  getInstructionData(payer: Payer): Observable<Payer> {
    const { registrationReferenceId } = payer;
    // A missing or empty value spreads nothing, so the payer's own stays. If the reply has just a
    // bank name, the name changes and the account number is kept.
    return this.call('moneyPuller/getInstructionData', { body: { registrationReferenceId } }).pipe(
      map(({ beneficiaryBankName: bankName, externalBeneficiaryAccountNumber: displayAccountNumber }) => ({
        ...payer,
        ...(bankName && { bankName }),
        ...(displayAccountNumber && { displayAccountNumber }),
      })),
    );
  }

  deletePayer({ registrationReferenceId }: Payer) {
    return this.call('moneyPuller/deletePayer', { body: { registrationReferenceId } });
  }

  /** Whose number it is. */
  verifyProxy(proxy: Proxy): Observable<Payor> {
    // Where no name comes back, the proxyId stands in for it, so payorName is set in either case.
    return this.call('moneyPuller/verifyProxy', { body: proxy }).pipe(
      map(({ payorName }) => ({ ...proxy, payorName: payorName ?? proxy.proxyId })),
    );
  }

  getListData(nextStartIndex?: string): Observable<Part<PaymentRequest>> {
    return this.call('moneyPuller/getListData', { query: { nextStartIndex } }).pipe(
      map(({ requests, nextStartIndex: next }) => ({
        entries: listed(requestIn, listed('uniqueReferenceNumber', requests)),
        nextStartIndex: next,
      })),
    );
  }

  /**
   * Joins the pages into one list in their order. The first page is asked for without an index.
   */
  getSourceAccountList(): Observable<readonly SourceAccount[]> {
    const pageFrom = (nextStartIndex?: string) =>
      this.call('moneyPuller/getEligibleSourceAccounts', { query: { paymentType, nextStartIndex } }).pipe(
        map(accountsIn),
      );
    return allPages(pageFrom).pipe(map((pages) => pages.flatMap(({ accounts }) => accounts)));
  }

  /**
   * The pull itself goes out with the preprocess call; the confirming call carries nothing but the
   * controlFlowId. What is signed is taken from the same pull that was sent for review.
   */
  moneyPullDirectDebitCall(pull: DirectDebit): Plan<Receipt> {
    return this.steps
      .given(pull)
      .ask((body) => this.call('moneyPuller/directDebitPreprocess', { body }).pipe(map(reviewIn)))
      .stepUp(screen)
      .sign('money_puller_transfer', () => signed(pull))
      .request(
        ({ controlFlowId }) => this.call('moneyPuller/moneyPullDirectDebitCall', { body: { controlFlowId } }),
        { whereToLook: 'accounts' },
      );
  }

  /**
   * The same steps as for a direct debit, with calls of its own and signed as "money_puller"
   * rather than "money_puller_transfer".
   */
  adhocConfirmMPApi(pull: AdhocPull): Plan<Receipt> {
    return this.steps
      .given(pull)
      .ask((body) => this.call('moneyPuller/adhocPreprocess', { body }).pipe(map(reviewIn)))
      .stepUp(screen)
      .sign('money_puller', () => signed({ ...pull, registrationReferenceId: '' }))
      .request(
        ({ controlFlowId }) => this.call('moneyPuller/adhocConfirmMPApi', { body: { controlFlowId } }),
        { whereToLook: 'accounts' },
      );
  }

  approveConfirmMPApi(approval: Approval): Plan<Approved> {
    // The signature has its own names for these two: the request's reference is signed as
    // registrationReferenceId and its amount as creditTransferAmount. The preprocess body keeps
    // the approval's names.
    const { uniqueReferenceNumber: registrationReferenceId, transferAmount: creditTransferAmount } = approval;
    return this.steps
      .given(approval)
      .ask((body) => this.call('moneyPuller/approvePreprocess', { body }).pipe(map(reviewIn)))
      .stepUp(screen)
      .sign('money_puller', () => signed({ registrationReferenceId, creditTransferAmount }))
      .request(
        ({ controlFlowId }) => this.call('moneyPuller/approveConfirmMPApi', { body: { controlFlowId } }),
        { whereToLook: 'accounts' },
      );
  }
}
