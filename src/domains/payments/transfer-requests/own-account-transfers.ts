/** What the bank is asked about money between the customer's own accounts, and what it takes. */
import { inject, Injectable } from '@angular/core';
import type { EntryOf, Reply, Request } from '#bank/calls';
import { readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { having, isSet, needed, readBy } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { Bank, OwnAccount } from './own-accounts';

export interface OtherBank extends Bank {
  /** It sends money without asking the customer. */
  readonly hasPermanentConsent: boolean;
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

  requestOptions() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('me2me/requestOptions').pipe(
      readBy(({ minAmount, maxAmount, banks, accounts }) => ({
        rules: { minAmount: readDecimal(minAmount), maxAmount: readDecimal(maxAmount) },
        banks: banksIn(banks),
        accounts: accountsHere(accounts, profile),
      })),
    );
  }

  request(wish: Request<'me2me/review'>['body']): Plan<Receipt> {
    return this.steps
      .given(wish)
      .stepUp('me2meRequest')
      .ask((body) =>
        this.call('me2me/review', { body }).pipe(
          readBy(({ controlFlowId }) => ({ controlFlowId: needed(controlFlowId) })),
        ),
      )
      .request(({ controlFlowId }) => this.call('me2me/request', { body: { controlFlowId } }), {
        whereToLook: 'accounts',
      });
  }

  consents() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('me2me/consents').pipe(
      readBy(({ me2meList, banks, accounts }) => ({
        me2meList: having('consentId', me2meList).map(
          ({
            consentId,
            creditorDetails: { bankName = '', bankCode = '' } = {},
            accountId = '',
          }): Consent => ({
            consentId,
            creditorDetails: { bankName, bankCode },
            account: accountHere(accountId, profile),
          }),
        ),
        banks: banksIn(banks),
        accounts: accountsHere(accounts, profile),
      })),
    );
  }

  giveConsent(bankCode: string, accountId: string) {
    return this.call('me2me/giveConsent', { body: { bankCode, accountId } });
  }

  endConsent(consentId: string) {
    return this.call('me2me/endConsent', { body: { consentId } });
  }
}

/** Nobody can choose a bank that has no code. */
const banksIn = (
  banks: readonly EntryOf<Reply<'me2me/requestOptions'>['banks']>[] = [],
): readonly OtherBank[] =>
  banks.flatMap(({ beneficiaryBankName: bankName = '', beneficiaryBankCodes, perpetualFlag }) => {
    const bankCode = beneficiaryBankCodes?.[0]?.beneficiaryBankCode;
    return bankCode ? [{ bankName, bankCode, hasPermanentConsent: isSet(perpetualFlag) }] : [];
  });

const accountsHere = (
  accounts: readonly { readonly accountId?: string }[] | undefined,
  profile: CustomerProfile | undefined,
): readonly OwnAccount[] =>
  having('accountId', accounts).map(({ accountId }) => accountHere(accountId, profile));

function accountHere(accountId: string, profile: CustomerProfile | undefined): OwnAccount {
  const { accountName, accountNumber: displayAccountNumber } = knownBy(profile, accountId);
  return { accountId, accountName, displayAccountNumber };
}
