/*
 * Lists what others ask to be paid, part by part, and approves the one that is chosen. getListData
 * begins the road with the list, payerClick begins it again with the list and one request,
 * openRequest gets the accounts, and approve sends the order. The recap's declarations come from
 * the base class and go along with the approval. All requested amounts are taken to be in the
 * market's currency, both for show and for the check against the balance.
 */
import { isMoreThan } from '#base/money';
import { joined } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { joinedWith } from '../shared/parts';
import { nameOf } from './provider-base';
import { RecapProvider } from './recap-provider';
import type { PaymentRequest } from './records';

/** What others ask to be paid, which the customer approves. */
export class MoneyPullerRequestsFdm extends RecapProvider {
  hasRequest = () => this.road.has('request');
  hasRequests = () => this.road.live(({ requests }) => Boolean(requests?.entries.length));
  /**
   * Not the plain opposite of hasRequests: while no list has come, both are false.
   */
  hasNoRequests = () => this.road.live(({ requests }) => requests?.entries.length === 0);

  getListData() {
    return this.load(this.api.getListData(), {
      ok: (requests) => {
        this.road.begin({ requests });
        return 'REQUESTS';
      },
    });
  }

  hasMoreRequests = () => this.road.live(({ requests }) => requests?.nextStartIndex !== undefined);

  loadMoreRequests() {
    // Kept to compare with later. If the list is loaded anew while this part is on its way, the
    // part belongs to the old list and is dropped; joining it could repeat or mix entries. The
    // result is 'MORE' either way.
    const before = this.road.need('requests');
    return this.load(this.api.getListData(before.nextStartIndex), {
      ok: (more) => {
        if (this.road.state.requests === before) this.road.set({ requests: joinedWith(before, more) });
        return 'MORE';
      },
    });
  }

  requests = () =>
    this.road.live(({ requests }) =>
      requests?.entries.map((request) => ({
        title: request.beneficiaryName,
        note: joined(' | ', request.beneficiaryBankName, request.externalBeneficiaryAccountNumber),
        value: this.amountOf(request),
        payload: request,
      })),
    );

  /** Whoever asks for the money may have said what it is for. */
  payerClick({ payload: request }: Tap<PaymentRequest>): void {
    // Starts from the requester's own words, or from an empty text where there are none. A new
    // object also drops the references typed for another request.
    const references = { recipientRefrence: request.recipientReference };
    this.road.begin({ requests: this.road.state.requests, request, references });
  }

  openRequest() {
    return this.road.state.request ? this.getSourceAccounts() : ('start' as const);
  }

  /** A reference that can't be written stands with the rest. */
  recap = (): readonly Line[] => [
    ...this.requestLines(),
    ...(this.canWrite('recipientRefrence')
      ? []
      : this.setReferenceRowData(this.declared).map(this.shortened)),
  ];

  /**
   * For show only; approve sends the full text. With a limit of 9, 'Rent for March' is cut to
   * 'Rent for ', loses the space at its end and shows as 'Rent for…'. Without a limit nothing is
   * cut. It is an arrow function because it is handed to map, where a method would lose its
   * `this`.
   */
  private readonly shortened = (line: Line): Line => {
    const { value = '' } = line;
    const most = this.lumoraRules.moneyPuller?.recapEditRules?.inputDisplayCharLength ?? Infinity;
    return value.length > most ? { ...line, value: `${value.slice(0, most).trimEnd()}…` } : line;
  };

  private requestLines(): readonly Line[] {
    const request = this.road.need('request');
    return [
      { title: this.text.amount.Lbl_Amount, value: this.amountOf(request) },
      {
        title: this.text.recap.Lbl_MoneyPuller_Beneficiary,
        value: request.beneficiaryName,
        note: joined(' | ', request.beneficiaryBankName, request.externalBeneficiaryAccountNumber),
      },
      this.dateLine(),
    ];
  }

  payingAccount = () =>
    this.road.live(({ account }) => ({
      chosen: account && nameOf(account),
      error: this.canPay() ? undefined : this.text.recap.Err_funds,
    }));

  balance = () => this.road.live(() => this.balanceLines());

  isPayable = () => this.road.live(() => this.canPay() && this.isDeclared);

  approve() {
    const { uniqueReferenceNumber, transferAmount } = this.road.need('request');
    const account = this.road.need('account');
    const { declared } = this;
    // Fixed before sending, so a later change of account or reference doesn't alter the receipt.
    const lines = [
      ...this.requestLines(),
      this.accountLine(this.text.amount.Lbl_MoneyPuller_From),
      ...this.setReferenceRowData(declared),
    ];
    const plan = this.api.approveConfirmMPApi({
      uniqueReferenceNumber,
      transferAmount,
      accountId: account.id,
      ...declared,
    });
    return this.send(plan, {
      once: this.road.state.approval,
      // The details may be missing altogether; the empty default keeps that from throwing, and the
      // receipt then has no reference line.
      ok: ({ transactionDetails: { transactionReferenceId: value } = {} }) => {
        this.road.set({ done: value ? [...lines, { title: this.text.result.Lbl_Reference, value }] : lines });
        return 'APPROVED';
      },
      failed: (why) => {
        // The accounts are asked for again, since a balance may have changed. The new list has new
        // objects, so the chosen account is found by its id; one that is no longer listed stays as
        // it was. The choice is read when the list arrives, so a pick made meanwhile counts.
        this.road.lookAgain(this.api.getSourceAccountList(), (accounts) => {
          const { account: chosen } = this.road.state;
          return { accounts, account: accounts.find(({ id }) => id === chosen?.id) ?? chosen };
        });
        return this.refuse(why);
      },
    });
  }

  /** Where the bank doesn't say what is in the account, or that has another currency, it checks that itself. */
  private canPay(): boolean {
    const { request, account } = this.road.state;
    if (!request || !account) return false;
    const asked = { amount: request.transferAmount, currency: this.appUtils.getLocalCurrency() };
    // The whole balance can be used: 100 asked of 100 in the same currency isn't more and can be
    // paid, while 100.01 can't.
    return !isMoreThan(asked, { amount: account.balance, currency: account.currencyCode });
  }

  private amountOf = ({ transferAmount }: PaymentRequest): string =>
    this.money(this.appUtils.getLocalCurrency(), transferAmount);
}
