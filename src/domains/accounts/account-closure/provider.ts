import { inject } from '@angular/core';
import { map } from 'rxjs';
import { accountLabel, behindMask, joined } from '#base/text';
import { lookUp } from '#base/words';
import { Submission } from '#core/step-up/submission';
import { isSameAccount } from '#core/stores/customer-profile';
import { CardInHand } from '#domains/cards/manage-cards/public';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import {
  AccountClosures,
  areRemarks,
  type Beneficiary,
  canReceive,
  type Choices,
  type ClosureOffer,
  getAccountName,
  hasMoney,
  isDestination,
  isOwn,
  isReason,
  otherReason,
  type OwnAccount,
  reasonsIn,
  type Receipt,
  withStraightQuotes,
} from './closure';
import { reasonsText, text } from './texts';

interface Closure {
  readonly order: Submission<Receipt>;
  readonly offer?: ClosureOffer;
  readonly account?: OwnAccount;
  readonly chosen: Choices;
  /** In the sheet that is open. It counts once the customer has confirmed it. */
  readonly ticked: Choices;
  /** At the other bank. */
  readonly beneficiary: Beneficiary;
}

const nobody: Beneficiary = { accountNumber: '', holderName: '' };

/** Closes one of the customer's accounts, and sends its money where he wants it. */
export class AccountClosureFdm extends LumoraProviderBase {
  private readonly closures = inject(AccountClosures);
  private readonly cards = inject(CardInHand);
  private readonly text = this.texts(text);
  private readonly reasonsText = this.texts(reasonsText);
  private readonly road = this.pageRoad((scope): Closure => ({
    order: new Submission(scope),
    chosen: {},
    ticked: {},
    beneficiary: nobody,
  }));

  hasAccount = () => this.road.has('account');
  isClosed = () => this.road.live(({ order }) => order.isDone);

  /** Who comes from an account means that one. */
  loadAccounts({ params }: Entry) {
    this.road.begin();
    return this.load(this.closures.offer(), {
      ok: ({ accounts, banks }) => {
        const named = accounts.map((one) => ({ ...one, accountName: getAccountName(one, this.text) }));
        const offer = { accounts: named, banks };
        this.road.set({ offer });
        const meant = offer.accounts.find(({ accountId }) =>
          isSameAccount(this.profile, accountId, params['accountId']),
        );
        if (meant) return this.setInitDropdowns({ payload: meant });
        return offer.accounts.length > 0 ? 'found' : 'none';
      },
      failed: () => 'error',
    });
  }

  accountRows = () =>
    this.road.live(({ offer }) =>
      offer?.accounts.map((account) => ({
        title: account.accountName,
        note: account.obstacle
          ? `${account.accountNumber} · ${this.text.Lbl_BranchOnly}`
          : account.accountNumber,
        value: this.totalOf(account),
        payload: account,
      })),
    );

  /** Nothing of what was said of another account holds for this one. */
  setInitDropdowns({ payload: account }: Tap<OwnAccount>) {
    const { offer } = this.road.state;
    this.road.begin({ offer, account });
    return account.obstacle ? 'branch' : 'form';
  }

  whyAtBranch = () => {
    const { obstacle } = this.road.need('account');
    return obstacle && lookUp(this.text, `Txt_Branches_${obstacle}`, undefined);
  };

  getAccountClosureBranchDeatiledata = () =>
    ([2, 3] as const)
      .map((place) => ({
        title: this.text[`Lbl_visitbranch_Addrheading${place}`],
        textValue: this.text[`Lbl_visitbranch_Addrdesc${place}a`],
        descValue: joined(
          ' ',
          this.text[`Lbl_visitbranch_Addrdesc${place}b`],
          this.text[`Lbl_visitbranch_Addrdesc${place}c`],
        ),
      }))
      .filter(({ title }) => title);

  accountName = () => accountLabel(this.road.need('account'));

  getAccountClosureBalancedata = () =>
    this.road.live(
      ({ account }) =>
        account && [
          {
            catagoryDesc: this.text.Lbl_totalbal,
            totalBalance: this.totalOf(account),
            accordionBody_layoutName: 'lvq-pg-accountclosure-closeaccountform-balance-detail' as const,
            expanded: true,
          },
        ],
    );

  getAccountClosureAvailableBalancedata = () =>
    this.road.live(({ account }) => {
      if (!account) return undefined;
      const { currency, availableBalance } = account;
      return {
        title: this.text.Lbl_availablebal,
        value: this.appUtils.formatCurrencyHelper(currency, availableBalance),
        titleIcon: hasMoney(account) ? 'c-information' : undefined,
        a11yUIUXAria: { titleIconAria: { ariaLabel: this.text.Lbl_A11Y_availablebal } },
      };
    });

  hasMoney = () => hasMoney(this.road.need('account'));

  hasCard = () => this.road.need('account').debitCardDetails.length > 0;

  getAccountclosureCloseaccountformCardHeader = () =>
    this.road.need('offer').accounts.length > 1
      ? this.text.Lbl_multicasa_linkeddebitcardnotes
      : this.text.Lbl_linkeddebitcardnotes;

  getCardData = () => {
    const { debitCardDetails } = this.road.need('account');
    return this.cards.ownCards().pipe(
      map((cards) =>
        debitCardDetails.map(({ lastFourDigitsOfZorvCardNo }) => {
          const descValue = behindMask(lastFourDigitsOfZorvCardNo);
          const title = cards.find(({ number }) => number === descValue)?.title ?? this.text.Lbl_DebitCard;
          return { title, descValue };
        }),
      ),
    );
  };

  reasonTile = () => this.road.live(({ chosen }) => ({ chosen: this.reasonIn(chosen) }));
  depositAccountTile = () =>
    this.road.live(({ chosen: { destination } }) => ({
      chosen: isOwn(destination) ? accountLabel(destination) : undefined,
    }));
  otherBankTile = () =>
    this.road.live(({ chosen: { destination } }) => ({
      chosen: destination && !isOwn(destination) ? destination.bankName : undefined,
    }));

  /** Each sheet begins with what the form shows. */
  beginTicking(): void {
    this.road.set({ ticked: this.road.state.chosen });
  }

  tick({ payload }: Tap<Choices>): void {
    this.road.set({ ticked: { ...this.road.state.ticked, ...payload } });
  }

  confirmButtonClick(): void {
    const { ticked, chosen, beneficiary } = this.road.state;
    const isSameBank = ticked.destination === chosen.destination;
    this.road.set({ chosen: ticked, beneficiary: isSameBank ? beneficiary : nobody });
  }

  getAccClosureReasonList = () =>
    this.road.live(({ ticked }) =>
      this.reasons.map(({ key, name }) => ({
        title: name,
        isChosen: key === ticked.reason,
        payload: { reason: key },
      })),
    );

  hasOtherReason = () => this.road.live(({ ticked }) => ticked.reason === otherReason);

  getAccountClosureOtherReason = () =>
    this.road.live(({ ticked: { remarks } }) => {
      const isWrong = remarks !== undefined && !areRemarks(remarks);
      return fieldView({
        value: remarks,
        error: isWrong ? this.reasonsText.Lbl_Other_Reason_Invalid_Error_Msg : undefined,
      });
    });

  showOtherReasonErrorMsg({ payload: remarks }: Tap<string>): void {
    this.tick({ payload: { remarks } });
  }

  reasonConfirmState = () => this.road.live(({ ticked }) => isReason(ticked));

  ownAccountOptions = () =>
    this.road.live(({ offer, account, ticked }) =>
      offer?.accounts
        .filter((one) => one.accountId !== account?.accountId && canReceive(one))
        .map((one) => ({
          title: one.accountName,
          note: `${one.accountNumber}, ${one.currency}`,
          isChosen: one === ticked.destination,
          payload: { destination: one },
        })),
    );

  depositConfirmState = () => this.road.live(({ ticked }) => isOwn(ticked.destination));

  bankOptions = () =>
    this.road.live(({ offer, ticked }) =>
      offer?.banks.map((one) => ({
        title: one.bankName,
        isChosen: one === ticked.destination,
        payload: { destination: one },
      })),
    );

  bankConfirmState = () =>
    this.road.live(({ ticked: { destination } }) => destination !== undefined && !isOwn(destination));

  goesToOtherBank = () =>
    this.road.live(({ chosen: { destination } }) => destination !== undefined && !isOwn(destination));

  accountNumberField = () =>
    this.road.live(({ beneficiary }) => fieldView({ value: beneficiary.accountNumber }));
  holderField = () => this.road.live(({ beneficiary }) => fieldView({ value: beneficiary.holderName }));

  enterAccountNumber({ payload: accountNumber }: Tap<string>): void {
    this.road.set({ beneficiary: { ...this.road.state.beneficiary, accountNumber } });
  }

  enterHolder({ payload: holderName }: Tap<string>): void {
    this.road.set({ beneficiary: { ...this.road.state.beneficiary, holderName } });
  }

  enableAccountClosureFormProceedButton = () =>
    this.road.live(
      ({ account, chosen, beneficiary }) =>
        account !== undefined &&
        isReason(chosen) &&
        (!hasMoney(account) || isDestination(chosen, beneficiary)),
    );

  summary = () => [
    { title: this.text.Lbl_account, value: this.accountName() },
    ...this.choicesFor(this.road.need('account')),
  ];

  consequences = () => {
    const { destination } = this.road.state.chosen;
    const isExchanged = isOwn(destination) && destination.currency !== this.road.need('account').currency;
    return isExchanged ? `${this.text.Txt_Exchanged} ${this.text.Txt_preconf}` : this.text.Txt_preconf;
  };

  accountClosureUpdateAPICall() {
    const { chosen, beneficiary } = this.road.state;
    const { accountId, totalBalance: balance } = this.road.need('account');
    const { reason = '', remarks = '', destination } = chosen;
    const request = {
      accountId,
      balance,
      reason,
      remarks: reason === otherReason ? withStraightQuotes(remarks) : undefined,
      beneficiary: isOwn(destination)
        ? { accountId: destination.accountId }
        : destination && {
            bankCode: destination.bankCode,
            accountNumber: beneficiary.accountNumber.trim(),
            holderName: beneficiary.holderName.trim(),
          },
    };
    return this.send(this.closures.accountClosureUpdate(request), {
      once: this.road.state.order,
      ok: () => 'successEvent',
      failed: (why) => {
        // Its money may have moved meanwhile.
        this.road.lookAgain(this.closures.offer(), ({ accounts }) => {
          const account = this.road.need('account');
          const now = accounts.find((one) => one.accountId === accountId);
          return { account: { ...account, ...now, accountName: account.accountName } };
        });
        return refused(why, this.text);
      },
    });
  }

  getAccountClosureSuccessPageContent = () => {
    const { accountClosureReferenceId } = this.road.state.order.reply ?? {};
    return [
      ...(this.hasMoney() ? [this.text.Lbl_slanotes] : []),
      ...(accountClosureReferenceId ? [`${this.text.Lbl_refno} ${accountClosureReferenceId}.`] : []),
    ].join(' ');
  };

  getAccountClosureSuccessdata = () => {
    const { accountName, accountNumber } = this.road.need('account');
    return [
      {
        catagoryDesc: accountName,
        value: accountNumber,
        subValue: this.text.Lbl_reqsubmitted,
        accordionBody_layoutName: 'lvq-pg-accountclosure-success-700-detail' as const,
        expanded: true,
      },
    ];
  };

  getAccountClosuresuccessDeatiledata = () =>
    this.road.live(({ account }) => account && this.choicesFor(account));

  private choicesFor(account: OwnAccount) {
    return [
      { title: this.text.Lbl_totalbal, value: this.totalOf(account) },
      { title: this.text.Lbl_closurereason, value: this.reasonIn(this.road.state.chosen) },
      ...this.destinationLines(),
    ];
  }

  private destinationLines() {
    const { chosen, beneficiary } = this.road.state;
    const { destination } = chosen;
    if (!destination) return [];
    const title = this.text.Lbl_transferbalto;
    if (isOwn(destination)) return [{ title, value: accountLabel(destination) }];
    return [
      { title, value: destination.bankName },
      { title: this.text.Lbl_accountnumber, value: beneficiary.accountNumber },
      { title: this.text.Lbl_holder, value: beneficiary.holderName },
    ];
  }

  private totalOf({ currency, totalBalance }: OwnAccount): string {
    return this.appUtils.formatCurrencyHelper(currency, totalBalance);
  }

  private get reasons() {
    return reasonsIn(this.text.ReasonList);
  }

  private reasonIn({ reason, remarks }: Choices): string | undefined {
    return reason === otherReason ? remarks : this.reasons.find(({ key }) => key === reason)?.name;
  }
}
