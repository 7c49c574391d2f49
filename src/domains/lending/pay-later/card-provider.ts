/*
 * Keeps the state of one pay-later card and answers the pages that show it, set it up, replace it
 * and connect an account to it. checkBnplManage comes first: it finds the card and stores its
 * account, which the later steps read and mostly can't do without. Rows and fields are worked out
 * from that shared state, and what the customer types is written back to it. Connecting goes from
 * branch code and account number through connectBankAcc to a code for verifyCode or, where the
 * bank names none, to a second look at the account.
 */
import { inject } from '@angular/core';
import { catchError, EMPTY, filter, map, type Observable, of, switchMap } from 'rxjs';
import { type BankAmount, isPositive } from '#base/money';
import { fillIn } from '#base/text';
import { callUs } from '#business/call-us';
import { type CardPrint, CardPrintService } from '#business/cards/card-print-service';
import { PhoneWallet } from '#business/cards/phone-wallet';
import { isRefusal } from '#core/calls/failure';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import {
  ACCOUNT_NUMBER_REGEXP,
  BnplService,
  ACCOUNT_NUMBER_MAXLENGTH,
  BRANCH_CODE_MAXLENGTH,
  type BsbAccountDetails,
  type DebitAccount,
  isInactive,
  VERIFY_CODE_REGEXP,
  VERIFY_MAX_TIME,
} from './bnpl-service';
import { accountText, cardText } from './texts';

/**
 * What the pages share while the customer goes through them. Only the count of failed codes is
 * there from the start; the rest is absent until a step sets it.
 */
interface Manage {
  readonly bsbAccountDetails?: BsbAccountDetails;
  /** Only while its page shows, and never that of another card. */
  readonly bnplCardDetails?: CardPrint;
  /**
   * Empty where the bank has replaced the card without giving the new number.
   */
  readonly newCardNumber?: string;
  readonly inputBranchCode?: string;
  /** Of the branch code as it stands. */
  readonly autoBankName?: string;
  readonly branchError?: string;
  readonly inputAccNo?: string;
  readonly inputReferNo?: string;
  /** How often he has left something there that can be no code. */
  readonly verifyfailedTimes: number;
  /**
   * Set once the bank collects from the account just given, or has accepted the code for it.
   */
  readonly connected?: DebitAccount;
}

/** Nothing where the bank doesn't say which it is. */
function accountLine(title: string, account?: DebitAccount): readonly Line[] {
  // Missing parts drop out before the join, so a number without a bank name gets no leading space,
  // and with neither there is no line.
  const value = [account?.bankName, account?.accountNumber].filter(Boolean).join(' ');
  return value ? [{ title, value }] : [];
}

/** The pay-later card: setting it up, looking after it, and the account from which it is paid back. */
export class BnplManageFdm extends LumoraProviderBase {
  private readonly bnpl = inject(BnplService);
  private readonly prints = inject(CardPrintService);
  private readonly wallet = inject(PhoneWallet);
  private readonly text = this.texts(cardText);
  private readonly accountText = this.texts(accountText);
  private readonly road = this.pageRoad((): Manage => ({ verifyfailedTimes: 0 }));

  hasAccount = () => this.road.has('bsbAccountDetails');
  isReplaced = () => this.road.has('newCardNumber');
  isConnected = () => this.road.has('connected');

  /** The phone's dashboard names the card, if it is one of several. */
  checkBnplManage({
    params: { cloakedAccountNo },
  }: Entry): Observable<'BnplActive' | 'BnplNonActive' | 'NoBnpl' | 'error'> {
    // A visit that names no card leaves an earlier choice in the store as it is.
    if (typeof cloakedAccountNo === 'string') this.appStore.addCustStore('BNPL_CARDID', cloakedAccountNo);
    const cardId = this.bnpl.managedCard;
    if (!cardId && this.bnpl.isCardNamed) {
      // His profile may not have it yet.
      this.refreshProfile();
      // Not 'NoBnpl': a card was named, so telling the customer that he has none could be untrue.
      return of('error');
    }
    if (!cardId) return of('NoBnpl');
    // Begun before the load, so that the account is written into the new round and not into the
    // one being left.
    this.road.begin();
    const isKnown = this.bnpl.isKnown(cardId);
    // A refusal means that there is no card only where none was known before and findCard was
    // asking just that. For a known card, or where the call failed in another way, the outcome is
    // 'error'.
    return this.load(isKnown ? this.bnpl.getAccountDetails(cardId) : this.bnpl.findCard(), {
      ok: (bsbAccountDetails) => {
        this.road.set({ bsbAccountDetails });
        return isInactive(bsbAccountDetails.accountStatus) ? 'BnplNonActive' : 'BnplActive';
      },
      failed: (why) => (isRefusal(why) && !isKnown ? 'NoBnpl' : 'error'),
    });
  }

  // The card in use

  cardRows() {
    // There are no rows until the account is loaded. While a print is in the state, its number
    // takes the place of the masked one and its security code adds a second row; both go together
    // when hideCard drops the print.
    return this.road.live(({ bsbAccountDetails: account, bnplCardDetails: print }): Line[] | undefined => {
      if (!account) return undefined;
      const { Lbl_CardNumber, Lbl_SecurityCode } = this.text;
      return [
        { title: Lbl_CardNumber, value: print?.accountnoplain ?? this.masked(account) },
        ...(print?.securityCode ? [{ title: Lbl_SecurityCode, value: print.securityCode }] : []),
      ];
    });
  }

  moneyRows() {
    // The overdue row needs a positive amount, and the lines after it may each be missing: without
    // a tenor, a repaying account or one still to be verified, the spread adds nothing.
    const account = this.road.need('bsbAccountDetails');
    const { directDebitAccount, connection, overdueAmount, outstandingAmount, availableAmount } = account;
    return [
      { title: this.text.Lbl_Available, value: this.money(availableAmount) },
      { title: this.text.Lbl_Owed, value: this.money(outstandingAmount) },
      ...(isPositive(overdueAmount)
        ? [{ title: this.text.Lbl_Overdue, value: this.money(overdueAmount), note: this.text.Txt_Overdue }]
        : []),
      ...this.paymentFreq(),
      ...accountLine(this.text.Lbl_RepaidFrom, directDebitAccount),
      ...accountLine(this.text.Lbl_ToBeVerified, connection),
    ];
  }

  cardButton = () =>
    this.road.live(({ bnplCardDetails }) =>
      bnplCardDetails ? this.text.Btn_HideCard : this.text.Btn_ShowCard,
    );

  /** Shows the details or hides them. A closed step-up shows nothing. */
  showButtonClick(): Observable<undefined> {
    // A print in the state means that it is showing, so this click hides it. EMPTY completes
    // without a value, and the page gets no outcome to act on.
    if (this.road.state.bnplCardDetails) {
      this.hideCard();
      return EMPTY;
    }
    // Taken before the step-up, to have something to compare with when the print arrives. If it
    // was asked for card A and card B is loaded by then, the print is dropped.
    const cardId = this.road.need('bsbAccountDetails').accountId;
    // The order matters: no print is requested before the step-up has succeeded, and the card is
    // compared after the answer has come. Compared any earlier, a change of card during the wait
    // would go unnoticed.
    return this.stepUp('flashDigitalCard').pipe(
      filter(Boolean),
      switchMap(() => this.withLoader(this.prints.getCardPrint(cardId))),
      // A link of the phone may have led to another card by now.
      filter(() => this.road.state.bsbAccountDetails?.accountId === cardId),
      map((bnplCardDetails) => {
        this.road.set({ bnplCardDetails });
        return undefined;
      }),
    );
  }

  /**
   * Called by the button and also when the card page is destroyed, so that the print doesn't
   * outlive the page that shows it.
   */
  hideCard(): void {
    this.road.set({ bnplCardDetails: undefined });
  }

  /** Where the phone has no wallet, nothing is offered. */
  isWalletOpen = () =>
    this.wallet.has(this.road.need('bsbAccountDetails').accountNumber.slice(-4)).pipe(
      map((isThere) => !isThere),
      catchError(() => of(false)),
    );

  /**
   * The card is named to the wallet by its last four digits, the same by which isWalletOpen looks
   * for it. If it wasn't added, the value is undefined, which is none of the outcomes the page
   * lists, and no toast appears.
   */
  addToWallet(): Observable<'added' | undefined> {
    const lastFourDigits = this.road.need('bsbAccountDetails').accountNumber.slice(-4);
    const card = { cardName: this.text.Lbl_Dashboard_Quorvin, lastFourDigits };
    return this.wallet
      .add(card, 'AddApplePay', (wait) => this.withLoader(wait))
      .pipe(
        map((isAdded) => {
          if (isAdded) this.toast(this.text.Txt_InWallet, { variation: 'positive' });
          return isAdded ? 'added' : undefined;
        }),
      );
  }

  blockCard() {
    return this.send(this.bnpl.blockCardAPICall(this.road.need('bsbAccountDetails').accountId), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: ({ newCard }) => {
        // A missing number is stored as an empty string, so that the replacement still leaves a
        // defined value behind. The print goes in the same step, since it belongs to the card that
        // has just been blocked.
        this.road.set({ newCardNumber: newCard?.displayCardNumber ?? '', bnplCardDetails: undefined });
        return 'replaced';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  callLine = () => callUs(this.text.Txt_Call);

  /**
   * Reads what blockCard has stored: a number gives one row, an empty string gives none.
   */
  newCardRows = () =>
    [{ title: this.text.Lbl_NewCard, value: this.road.need('newCardNumber') }].filter(({ value }) => value);

  // A new card

  setUpRows() {
    const account = this.road.need('bsbAccountDetails');
    const { connection } = account;
    return [
      { title: this.text.Lbl_Card, value: `${this.text.Lbl_Dashboard_Quorvin} ${this.masked(account)}` },
      ...this.paymentFreq(),
      ...accountLine(this.text.Lbl_ToBeVerified, connection),
    ];
  }

  setUpWarnMsg() {
    const { loanProcessingFeeAmount } = this.road.need('bsbAccountDetails');
    // Without a fee there is nothing to warn of, and no message is made.
    if (!loanProcessingFeeAmount) return undefined;
    return fillIn(this.accountText.Lbl_SetUp_Bnpl_WarnMsg, { amount: this.money(loanProcessingFeeAmount) });
  }

  /** He may have bought things with it before the account that repays them was closed. */
  isActive = () => this.road.live(({ bsbAccountDetails }) => bsbAccountDetails?.digitallySeenFlag === true);

  isNew = () => this.isNext('card');
  lacksAccount = () => this.isNext('account');
  isToBeVerified = () => this.isNext('code');

  /** One thing after the other: the card is taken into use, an account connected, and its code given. */
  private isNext(step: 'card' | 'account' | 'code'): Observable<boolean> {
    // Exactly one step is next in any state. With no account, or one whose card isn't in use yet,
    // it is 'card', even if a connection is waiting. After that a connection makes it 'code', and
    // the lack of one 'account'.
    return this.road.live(({ bsbAccountDetails: account }) => {
      if (!account?.digitallySeenFlag) return step === 'card';
      return step === (account.connection ? 'code' : 'account');
    });
  }

  /**
   * This leaves the stored account as it was; digitallySeenFlag follows when the account is next
   * loaded.
   */
  gotoActiveAndBnplManage() {
    return this.send(this.bnpl.updateDigitallySeenCard(this.road.need('bsbAccountDetails').accountId), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => 'success',
      failed: (why) => refused(why, this.text),
    });
  }

  // The account from which the customer pays back

  branchField() {
    // The hint is the standing text until a bank is found for the code, and then the name of that
    // bank.
    return this.road.live(({ inputBranchCode: value, autoBankName, branchError: error }) =>
      fieldView({ value, hint: autoBankName ?? this.text.Txt_BranchCode, error }),
    );
  }

  /** The bank of another code is none of this one's, and an answer that comes late is for a code that has gone. */
  enterBranchCode({ payload: inputBranchCode }: Tap<string>): Observable<void> {
    // Done before the request, so that the former bank's name goes at once and canConnect stays
    // false until the new code has been answered for.
    this.road.set({ inputBranchCode, autoBankName: undefined, branchError: undefined });
    const { Err_BranchCode, Err_BranchCodeNotChecked } = this.text;
    // An answer without a name and a refusal both count as a wrong code, while any other failure
    // only says that it couldn't be checked. The filter comes after catchError so that it holds
    // back late errors too: if the customer types code A and then B, neither a name nor an error
    // for A is stored.
    return this.bnpl.getBankNameForBsbCode(inputBranchCode).pipe(
      map((autoBankName) => (autoBankName ? { autoBankName } : { branchError: Err_BranchCode })),
      catchError((why: unknown) =>
        of({ branchError: isRefusal(why) ? Err_BranchCode : Err_BranchCodeNotChecked }),
      ),
      filter(() => this.road.state.inputBranchCode === inputBranchCode),
      map((found) => this.road.set(found)),
    );
  }

  /** Half a code is no mistake before he leaves it so. */
  leaveBranchCode({ payload: { length } }: Tap<string>): void {
    // An empty field passes, and so does a code of full length, which enterBranchCode has already
    // sent to be checked.
    if (length > 0 && length < BRANCH_CODE_MAXLENGTH)
      this.road.set({ branchError: this.text.Err_BranchCode });
  }

  /**
   * Only a number that is too long is marked here, with the hint's own words as the error.
   * Anything else that doesn't fit shows just in canConnect staying false.
   */
  accountField = () =>
    this.road.live(({ inputAccNo: value = '' }) => {
      const hint = this.text.Txt_AccountNumber;
      return fieldView({ value, hint, error: value.length > ACCOUNT_NUMBER_MAXLENGTH ? hint : undefined });
    });

  enterAccountNumber({ payload: inputAccNo }: Tap<string>): void {
    this.road.set({ inputAccNo });
  }

  /**
   * The bank's name is cleared with every change of the branch code, so having one means that the
   * present code was found. True here also means that connectBankAcc has the values it needs.
   */
  canConnect = () =>
    this.road.live(
      ({ autoBankName, inputAccNo = '' }) => Boolean(autoBankName) && ACCOUNT_NUMBER_REGEXP.test(inputAccNo),
    );

  accountRows = () => [
    { title: this.text.Lbl_Bank, value: this.road.need('autoBankName') },
    { title: this.text.Lbl_BranchCode, value: this.road.need('inputBranchCode') },
    { title: this.text.Lbl_AccountNumber, value: this.road.need('inputAccNo') },
  ];

  connectBankAcc() {
    // Read before the call, so that what is stored afterwards is what was sent, even if a field
    // changes in the meantime.
    const bankName = this.road.need('autoBankName');
    const accountNumber = this.road.need('inputAccNo');
    const account = { bankName, accountNumber, bankBranchNumber: this.road.need('inputBranchCode') };
    const { accountId } = this.road.need('bsbAccountDetails');
    return this.send(this.bnpl.pennyTransfer(accountId, account), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      // With a flow id the bank waits for a code: the account becomes the connection, its number
      // masked, and earlier attempts at a code are forgotten. Without one, 'sent' goes only as far
      // as the switchMap below, which puts the outcome of afterPenny in its place.
      ok: ({ controlFlowId }) => {
        if (!controlFlowId) return 'sent';
        const bsbAccountDetails = {
          ...this.road.need('bsbAccountDetails'),
          connection: { controlFlowId, bankName, accountNumber: this.masked({ accountNumber }) },
        };
        this.road.set({ bsbAccountDetails, inputReferNo: undefined, verifyfailedTimes: 0 });
        return 'success';
      },
      // The limit keeps its own name, so that a page can tell it from the other refusals.
      failed: (why) =>
        why.customCode === 'maximumAttemptsLimitExceeded' ? why.customCode : refused(why, this.text),
    }).pipe(switchMap((end) => (end === 'sent' ? this.afterPenny(accountId, accountNumber) : of(end))));
  }

  /** The bank has named no code to wait for: it knows the account to be his, or has only not said so. */
  private afterPenny(
    accountId: string,
    accountNumber: string,
  ): Observable<'passVerification' | 'success' | 'accepted'> {
    return this.load(this.bnpl.getAccountDetails(accountId), {
      ok: (bsbAccountDetails) => {
        this.road.set({ bsbAccountDetails, inputReferNo: undefined, verifyfailedTimes: 0 });
        if (bsbAccountDetails.connection) return 'success';
        const { directDebitAccount } = bsbAccountDetails;
        // The bank may still be collecting from the former account, so the last four digits have
        // to agree: for 12345678 the bank's number must end in 5678. If it doesn't, or there is no
        // such account, the new one counts as accepted but not as connected.
        if (!directDebitAccount?.accountNumber.endsWith(accountNumber.slice(-4))) return 'accepted';
        this.road.set({ connected: directDebitAccount });
        return 'passVerification';
      },
      // The transfer has gone out by now, so a failed look at the account must not be told as a
      // failed connection.
      failed: () => 'accepted',
    });
  }

  /** From which the instalments are still collected, if from any. */
  formerAccountRows = () =>
    accountLine(this.text.Lbl_RepaidFrom, this.road.need('bsbAccountDetails').directDebitAccount);

  /** Also from the dashboard, days later, where only the bank knows the account. */
  verifyClickFromDB(entry: Entry) {
    // Coming from connectBankAcc, the state already has the connection and needs no call. Where a
    // card is named or no connection is held, the account is looked up, and only the presence of a
    // connection decides, whatever outcome checkBnplManage gives.
    if (!entry.params['cloakedAccountNo'] && this.road.state.bsbAccountDetails?.connection)
      return of('success' as const);
    return this.checkBnplManage(entry).pipe(
      map(() => (this.road.state.bsbAccountDetails?.connection ? 'success' : 'error')),
    );
  }

  verifyAccountRows() {
    return accountLine(this.text.Lbl_ToBeVerified, this.road.need('bsbAccountDetails').connection);
  }

  referenceField = () =>
    this.road.live(({ inputReferNo: value, verifyfailedTimes }) => {
      const { Txt_Reference: hint, Err_Reference } = this.text;
      return fieldView({ value, hint, error: verifyfailedTimes > 0 ? Err_Reference : undefined });
    });

  /** A whole code makes up for what came before it. */
  inputVerifyCode({ payload: inputReferNo }: Tap<string>): void {
    // An unfinished code isn't counted while it is being typed; only leaveVerifyCode adds to the
    // count.
    const isCode = VERIFY_CODE_REGEXP.test(inputReferNo);
    this.road.set(isCode ? { inputReferNo, verifyfailedTimes: 0 } : { inputReferNo });
  }

  leaveVerifyCode({ payload: inputReferNo }: Tap<string>): void {
    // Leaving the field empty, or with a whole code in it, is no failed attempt.
    if (!inputReferNo || VERIFY_CODE_REGEXP.test(inputReferNo)) return;
    this.road.set({ inputReferNo, verifyfailedTimes: this.road.state.verifyfailedTimes + 1 });
  }

  /**
   * The limit itself is still allowed: if it were 3, a count of 3 would give false and 4 true. As
   * a whole code resets the count, these are failures in a row.
   */
  hasFailedTooOften = () => this.road.live(({ verifyfailedTimes }) => verifyfailedTimes > VERIFY_MAX_TIME);

  hasVerifyCode = () => this.road.live(({ inputReferNo = '' }) => VERIFY_CODE_REGEXP.test(inputReferNo));

  verifyCode() {
    // Split here so that on success the connection can be stored as the connected account, while
    // the account is kept without anything left to verify.
    const { connection, ...account } = this.road.need('bsbAccountDetails');
    const code = this.road.need('inputReferNo');
    return this.send(this.bnpl.verifyTransatctionToken(code, connection?.controlFlowId), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        this.road.set({ connected: connection, bsbAccountDetails: account });
        return 'success';
      },
      // Where the bank can't check the code, the call itself fails, and says why.
      failed: (why) => (why.status === 200 ? 'wrong' : refused(why, this.text)),
    });
  }

  connectedRows = () => accountLine(this.text.Lbl_RepaidFrom, this.road.need('connected'));

  clickSuccessDone(): void {
    this.refreshProfile();
  }

  /**
   * Gives a list so that callers can spread it: one line with a tenor, none without.
   */
  private paymentFreq(): readonly Line[] {
    const { loanTenor: tenor } = this.road.need('bsbAccountDetails');
    if (!tenor) return [];
    const value = fillIn(this.accountText.Lbl_PaymentFrequency_body, { tenor });
    return [{ title: this.text.Lbl_PaymentFrequency, value }];
  }

  /** The market says what stands for the digits that don't show. */
  private masked = ({ accountNumber }: Pick<BsbAccountDetails, 'accountNumber'>) =>
    this.accountText.Lbl_Bnpl_mask + accountNumber.slice(-4);

  /**
   * The currency comes from the loaded account, so no amount can be formatted before there is one.
   */
  private money(amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(
      this.road.need('bsbAccountDetails').billingCurrencyCode,
      amount,
    );
  }
}
