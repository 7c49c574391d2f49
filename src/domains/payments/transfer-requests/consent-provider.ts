/*
 * Keeps the consents and carries out giving and ending them. The state lies in two places: the
 * road holds the loaded consents and the one chosen to be ended, while the inherited choice holds
 * the banks and accounts on offer and those picked for a new consent. checkFCY must fill both
 * before the other methods have anything to work on.
 */
import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { accountLabel, fillIn, joined } from '#base/text';
import { needed } from '#core/calls/reply';
import { categories } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { type Consent, OwnAccountTransfers } from './own-account-transfers';
import { type Bank, hasAccountIn, type OwnAccount } from './own-accounts';
import { OwnAccountsProvider } from './own-accounts-provider';
import { consentText } from './texts';

interface Road {
  /** Nothing where the bank doesn't list them. */
  readonly me2meList?: readonly Consent[];
  readonly chosen?: Consent;
}

/** Lets other banks take money from the customer's accounts here. */
export class Me2meConsentFdm extends OwnAccountsProvider<Bank> {
  private readonly transfers = inject(OwnAccountTransfers);
  private readonly text = this.texts(consentText);
  private readonly road = this.pageRoad((): Road => ({}));

  hasChosen = () => this.road.has('chosen');
  isComplete = () => this.choice.has('bank', 'account');
  hasConsents = () => Boolean(this.road.state.me2meList?.length);
  canAdd = () => this.choice.live(({ banks, accounts }) => Boolean(banks?.length && accounts?.length));
  /**
   * Not the opposite of canAdd: until the lists are loaded both are false, so neither the button
   * nor the sentence shows too early.
   */
  cannotAdd = () => this.choice.live(({ banks, accounts }) => banks?.length === 0 || accounts?.length === 0);

  checkFCY() {
    const currency = this.appUtils.getLocalCurrency();
    // Without an account in the local currency the bank isn't asked at all.
    if (!hasAccountIn(currency, this.profile, categories.deposits, categories.investments))
      return 'DL_ME2ME_CONSENT_INELIGIBLE' as const;
    return this.load(this.transfers.consents(), {
      ok: ({ me2meList, banks, accounts }) => {
        // Then there is nothing that he could do.
        if (banks.length === 0 || accounts.length === 0) needed(me2meList);
        this.road.begin({ me2meList });
        this.choice.begin({ banks, accounts });
        // No accounts and no consents leave nothing to add or to end. With no accounts but one
        // consent he still gets the list, since he can end that one.
        const isUseless = accounts.length === 0 && me2meList?.length === 0;
        return isUseless ? 'DL_ME2ME_CONSENT_INELIGIBLE' : 'DL_ME2ME_CONSENT_PAGE100';
      },
    });
  }

  /**
   * An unknown list and an empty one get different texts, so that nobody is told he has no
   * consents when the bank just doesn't list them. The search appears from two consents on.
   */
  consentList() {
    const { me2meList } = this.road.state;
    if (!me2meList) return { options: [], noResult: this.text.Txt_NotListed };
    const options = me2meList.map((consent) => ({
      title: consent.creditorDetails.bankName,
      note: joined(' · ', consent.creditorDetails.bankCode, accountLabel(consent.account)),
      payload: consent,
    }));
    return options.length > 1
      ? { options, searchLabel: this.text.Lbl_Search, noResult: this.text.Txt_NoResult }
      : { options, noResult: this.text.Txt_NoConsents };
  }

  choose({ payload: chosen }: Tap<Consent>): void {
    this.road.set({ chosen });
  }

  beginNew(): void {
    // Drops the bank of an earlier attempt.
    this.choice.set({ bank: undefined, account: this.onlyAccount });
  }

  newSummary = () => this.linesOf(this.choice.need('bank'), this.choice.need('account'));

  chosenSummary() {
    const { creditorDetails, account } = this.road.need('chosen');
    return this.linesOf(creditorDetails, account);
  }

  give() {
    const { bankName, bankCode } = this.choice.need('bank');
    const consent = this.transfers.giveConsent(bankCode, this.choice.need('account').accountId);
    return this.change(consent, fillIn(this.text.Txt_Given, { bank: bankName }), 'me2meConsent');
  }

  end() {
    // This id may be the bank's code, which OwnAccountTransfers puts in where the bank tells no
    // id.
    const { consentId, creditorDetails } = this.road.need('chosen');
    const told = fillIn(this.text.Txt_Ended, { bank: creditorDetails.bankName });
    return this.change(this.transfers.endConsent(consentId), told);
  }

  /**
   * The text is complete before the request goes out and is shown only on success. Ending passes
   * no step-up, giving passes 'me2meConsent'.
   */
  private change(request: Observable<unknown>, told: string, stepUp?: string) {
    return this.send(request, {
      stepUp,
      ok: () => {
        this.toast(told, { variation: 'positive' });
        return 'changed';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  private linesOf = ({ bankName }: Bank, account: OwnAccount) => [
    { title: this.text.Lbl_Bank, value: bankName },
    { title: this.text.Lbl_Account, value: accountLabel(account) },
  ];
}
