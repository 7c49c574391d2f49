/** What the bank is asked about money between the customer's own accounts, and what it takes. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { EntryOf, Reply, Request } from '#bank/calls';
import { readDecimal } from '#base/money';
import { isSet, listedIfTold, listedOrNone } from '#base/told';
import { isKeptIn, liveAccounts } from '#business/accounts-in-use';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { categories, type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import { reviewIn } from '../shared/payment';
import { type Bank, type OwnAccount, paidInto } from './own-accounts';

export interface OtherBank extends Bank {
  /** It sends money without asking the customer. */
  readonly hasPermanentConsent: boolean | undefined;
}

export interface Consent {
  readonly consentId: string;
  /** Who may take the money. */
  readonly creditorDetails: Bank;
  readonly account: OwnAccount;
}

export type Receipt = Reply<'me2me/request'>;

@Injectable({ providedIn: 'root' })
export class OwnAccountTransfers extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly utils = inject(AppUtils);

  requestOptions() {
    return this.call('me2me/requestOptions').pipe(
      map(({ minAmount, maxAmount, banks, accounts }) => ({
        rules: { minAmount: readDecimal(minAmount), maxAmount: readDecimal(maxAmount) },
        banks: listed(bankIn, banks),
        accounts: this.accountsHere(accounts, ...paidInto),
      })),
    );
  }

  request(wish: Request<'me2me/review'>['body']): Plan<Receipt> {
    return this.steps
      .given(wish)
      .stepUp('me2meRequest')
      .ask((body) => this.call('me2me/review', { body }).pipe(map(reviewIn)))
      .request(({ controlFlowId }) => this.call('me2me/request', { body: { controlFlowId } }), {
        whereToLook: 'accounts',
      });
  }

  consents() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('me2me/consents').pipe(
      map(({ me2meList, banks, accounts }) => ({
        // Nothing where the bank doesn't list them: another bank can get his consent all the same.
        me2meList: listedIfTold(
          'consentId',
          me2meList?.map((told): Consent => {
            const { bankName = '', bankCode = '' } = told.creditorDetails ?? {};
            // A bank has one consent, unless the bank here tells them apart.
            const consentId = told.consentId || bankCode;
            const account = accountHere(told.accountId ?? '', profile);
            return { consentId, creditorDetails: { bankName, bankCode }, account };
          }),
        ),
        banks: (banks ?? []).flatMap(bankIn),
        accounts: this.accountsHere(accounts, categories.deposits, categories.investments),
      })),
    );
  }

  giveConsent(bankCode: string, accountId: string) {
    return this.call('me2me/giveConsent', { body: { bankCode, accountId } });
  }

  endConsent(consentId: string) {
    return this.call('me2me/endConsent', { body: { consentId } });
  }

  /** Where the bank doesn't list them, they are those of these kinds that are in use, in the country's money. */
  private accountsHere(
    listed: Reply<'me2me/consents'>['accounts'],
    ...kinds: readonly string[]
  ): readonly OwnAccount[] {
    const profile = this.appStore.getCustomerProfile();
    const ids =
      listedIfTold('accountId', listed)?.map(({ accountId }) => accountId) ??
      kinds
        .flatMap((kind) => liveAccounts(profile, kind))
        .filter(isKeptIn(this.utils.getLocalCurrency()))
        .map(({ cloakedAccountNo }) => cloakedAccountNo);
    return ids.map((id) => accountHere(id, profile));
  }
}

/** Nobody can choose a bank that has no code. */
function bankIn({
  beneficiaryBankName: bankName = '',
  beneficiaryBankCodes,
  perpetualFlag,
}: EntryOf<Reply<'me2me/requestOptions'>['banks']>): readonly OtherBank[] {
  const [first] = listedOrNone('beneficiaryBankCode', beneficiaryBankCodes);
  return first
    ? [{ bankName, bankCode: first.beneficiaryBankCode, hasPermanentConsent: isSet(perpetualFlag) }]
    : [];
}

function accountHere(accountId: string, profile: CustomerProfile | undefined): OwnAccount {
  const { accountName, accountNumber: displayAccountNumber } = knownBy(profile, accountId);
  return { accountId, accountName, displayAccountNumber };
}
