import { fillIn } from '#base/text';
import type { ServiceReply } from '#core/calls/reply';
import { categories } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import {
  accountOptions,
  type Bank,
  bankOptions,
  hasAccountIn,
  nameOf,
  type OwnAccount,
} from './own-accounts';
import { consentText } from './texts';

interface Consent {
  readonly consentId: string;
  /** Who may take the money. */
  readonly creditorDetails: Bank;
  readonly account: OwnAccount;
}

interface Consents {
  readonly me2meList?: readonly Consent[];
  /** Those that have no consent yet, and the accounts that one can be given for. */
  readonly banks?: readonly Bank[];
  readonly accounts?: readonly OwnAccount[];
  readonly chosen?: Consent;
  readonly bank?: Bank;
  readonly account?: OwnAccount;
}

/** Lets other banks take money from the customer's accounts here. */
export class Me2meConsentFdm extends LumoraProviderBase {
  private readonly text = this.texts(consentText);
  private readonly road = this.flow((): Consents => ({}));

  isBegun = () => this.road.has('me2meList');
  hasChosen = () => this.road.has('chosen');
  isComplete = () => this.road.has('bank', 'account');
  hasConsents = () => this.road.state.me2meList?.length !== 0;
  canAdd = () => this.road.live(({ banks, accounts }) => Boolean(banks?.length && accounts?.length));
  checkAvailableSrcAccountFlag = () => (this.road.state.accounts?.length ?? 0) > 1;

  checkFCY() {
    const currency = this.appUtils.getLocalCurrency();
    if (!hasAccountIn(currency, this.profile, categories.deposits, categories.investments))
      return 'DL_ME2ME_CONSENT_INELIGIBLE' as const;
    return this.load(this.lumoraController.post<ServiceReply<Consents>>('me2me', 'consents'), {
      ok: (consents) => {
        this.road.begin(consents);
        const isUseless = !consents.accounts?.length && !this.hasConsents();
        return isUseless ? 'DL_ME2ME_CONSENT_INELIGIBLE' : 'DL_ME2ME_CONSENT_PAGE100';
      },
    });
  }

  consentList() {
    const options = this.road.need('me2meList').map((consent) => ({
      title: consent.creditorDetails.bankName,
      note: `${consent.creditorDetails.bankCode} · ${nameOf(consent.account)}`,
      payload: consent,
    }));
    return options.length > 1
      ? { options, searchLabel: this.text.Lbl_Search, noResult: this.text.Txt_NoResult }
      : { options, noResult: this.text.Txt_NoConsents };
  }

  choose({ payload: chosen }: Tap<Consent>): void {
    this.road.set({ chosen });
  }

  /** Where there is one account only, it is the one. */
  beginNew(): void {
    const [account] = this.road.state.accounts ?? [];
    this.road.set({ bank: undefined, account: this.checkAvailableSrcAccountFlag() ? undefined : account });
  }

  bankField = () => this.road.live(({ bank }) => ({ chosen: bank?.bankName }));
  bankOptions = () => bankOptions(this.road.state.banks, this.road.state.bank);

  chooseBank({ payload: bank }: Tap<Bank>): void {
    this.road.set({ bank });
  }

  accountField = () => this.road.live(({ account }) => ({ chosen: account && nameOf(account) }));
  accountOptions = () => accountOptions(this.road.state.accounts, this.road.state.account);

  chooseAccount({ payload: account }: Tap<OwnAccount>): void {
    this.road.set({ account });
  }

  newSummary = () => this.linesOf(this.road.need('bank'), this.road.need('account'));

  chosenSummary() {
    const { creditorDetails, account } = this.road.need('chosen');
    return this.linesOf(creditorDetails, account);
  }

  give() {
    const { bankName, bankCode } = this.road.need('bank');
    const request = { bankCode, accountId: this.road.need('account').accountId };
    return this.change('giveConsent', request, fillIn(this.text.Txt_Given, { bank: bankName }));
  }

  end() {
    const { consentId, creditorDetails } = this.road.need('chosen');
    const told = fillIn(this.text.Txt_Ended, { bank: creditorDetails.bankName });
    return this.change('endConsent', { consentId }, told);
  }

  private change(service: 'giveConsent' | 'endConsent', request: object, told: string) {
    return this.send(this.lumoraController.post<ServiceReply>('me2me', service, request), {
      stepUp: service === 'giveConsent' ? 'me2meConsent' : undefined,
      ok: () => {
        this.toast(told, { variation: 'positive' });
        return 'changed';
      },
      failed: (why) => refused(why, this.text),
      unknown: () => 'unknown',
    });
  }

  private linesOf = ({ bankName }: Bank, account: OwnAccount) => [
    { title: this.text.Lbl_Bank, value: bankName },
    { title: this.text.Lbl_Account, value: nameOf(account) },
  ];
}
