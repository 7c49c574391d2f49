import { inject } from '@angular/core';
import { catchError, EMPTY, filter, map, type Observable, of } from 'rxjs';
import { accountLabel, fillIn, joined, maskNumber } from '#base/text';
import { lookUp } from '#base/words';
import { BridgeService } from '#core/bridge/bridge-service';
import { isRefusal } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { type Contact, contactIn } from './picked-contact';
import {
  type Disbursement,
  type DisbursementOption,
  isBsbCode,
  isMobileNumber,
  type OtherBank,
  PayOuts,
  ungrouped,
} from './pay-outs';
import { payOutText } from './texts';

interface PayOut {
  readonly options?: readonly DisbursementOption[];
  readonly chosen?: Disbursement;
  /** The name and number of that place, as he has seen them. */
  readonly chosenName?: string;
  /** He has agreed to the terms of the place that he has chosen. */
  readonly hasAgreed?: true;
  readonly banks?: readonly OtherBank[];
  readonly bsbCode?: string;
  /** Of the branch code as it stands. */
  readonly bankName?: string;
  readonly bsbError?: string;
  readonly accountNumber?: string;
  readonly mobileNumber?: string;
  readonly mobileNumberError?: string;
  /** Whom he has picked last from his phone. */
  readonly contact?: Contact;
}

/** What the pages need on which a customer chooses where a loan is paid out: see `payOutPages`. */
export abstract class PayOutProvider extends LumoraProviderBase {
  protected readonly payOuts = inject(PayOuts);
  /** `begin` it with the road: what was chosen for another loan is none of this one's. */
  protected readonly payOut = this.pageRoad((): PayOut => ({}));
  private readonly phone = inject(BridgeService);
  private readonly words = this.texts(payOutText);

  /** Of the loan. Nothing while the road has none. */
  protected abstract get loanCurrency(): string | undefined;

  /** Whatever the bank answers, the customer's own accounts can have the money. */
  getDisbursementOptions() {
    const { loanCurrency: currency } = this;
    if (!currency) return of('start' as const);
    const show = (options: PayOut['options']) => {
      this.payOut.set({ options });
      return options?.length ? 'shown' : 'untold';
    };
    return this.load(this.payOuts.getDisbursementOptions(currency), {
      ok: show,
      failed: ({ status }) => (status === null ? 'unavailable' : show(this.payOuts.getOwnAccounts(currency))),
    });
  }

  hasLoan = () => this.loanCurrency !== undefined;
  asksBranchCode = () => this.market.enableOtherbankBSB !== undefined;
  paysMobiles = () => this.market.enablePromptPay === true;

  disbursementRows = () => [
    ...this.rowsOf('OWN_ACCOUNT', this.words.Hdr_Accounts),
    ...this.rowsOf('PAYEE_ACCOUNT', this.words.Hdr_Payees),
    ...this.rowsOf('BANK_ACCOUNT', this.words.Hdr_OtherBanks),
    ...this.rowsOf('PROMPT_PAY_ACCOUNT_NUMBER', this.words.Hdr_Mobiles),
  ];

  ownMobileRows = () =>
    this.rowsOf('FPS_MOBILE').map((row) => ({
      ...row,
      title: this.words.Lbl_OwnMobile,
      imageIcon: 'c-mobile',
    }));

  chequeRows = () =>
    this.rowsOf('CHEQUE').map((row) => ({ ...row, title: this.words.Lbl_Cheque, imageIcon: 'c-document' }));

  /** He can still name another place. */
  areUntold = () => !this.payOut.state.options;

  hasFurtherWays = () => this.ownMobileRows().length + this.chequeRows().length > 0;

  /** The review says where the money goes, also where the bank has no name for it. */
  selectDisbursement({ payload: chosen }: Tap<Disbursement>): void {
    const option = this.payOut.state.options?.find(({ disbursement }) => disbursement === chosen);
    const { Lbl_OwnMobile: FPS_MOBILE, Lbl_Cheque: CHEQUE } = this.words;
    this.payOut.set({
      chosen,
      chosenName:
        (option && accountLabel({ ...option, accountName: option.name })) ||
        lookUp({ FPS_MOBILE, CHEQUE }, chosen.disbursalType, undefined),
      hasAgreed: undefined,
    });
  }

  /** Whoever chooses another bank again has another account in mind. */
  cleanOtherBank(): void {
    this.payOut.set({
      bsbCode: undefined,
      bankName: undefined,
      bsbError: undefined,
      accountNumber: undefined,
    });
  }

  /** For whoever does not know the code of the branch. */
  readOtherBanks() {
    if (this.payOut.state.banks) return of('bottomsheetNextPage' as const);
    return this.load(this.payOuts.searchOtherBank(), {
      ok: (banks) => {
        this.payOut.set({ banks });
        return 'bottomsheetNextPage';
      },
      failed: (why) => refused(why, this.words, this.words.Txt_NoBanks),
    });
  }

  hasBanks = () => this.payOut.has('banks');

  bankField = () => this.payOut.live(({ bankName }) => ({ chosen: bankName }));

  otherBanks = () =>
    this.payOut.state.banks?.map((bank) => ({
      title: bank.bankName,
      note: bank.bsbCode,
      isChosen: bank.bankName === this.payOut.state.bankName,
      payload: bank,
    }));

  selectOtherBankName({ payload: { bankName, bsbCode } }: Tap<OtherBank>): void {
    this.payOut.set({ bankName, bsbCode, bsbError: undefined });
  }

  bsbField = () =>
    this.payOut.live(({ bsbCode: value, bankName, bsbError: error }) =>
      fieldView({ value, hint: bankName ?? this.bsbHint, error }),
    );

  /** The bank of another code is none of this one's, and an answer that comes late is for a code that has gone. */
  checkOtherBankBsbcode({ payload: bsbCode }: Tap<string>): Observable<void> {
    this.payOut.set({ bsbCode, bankName: undefined, bsbError: undefined });
    if (!isBsbCode(bsbCode, this.market.enableOtherbankBSB)) return EMPTY;
    return this.payOuts.checkOtherBankBsbcode(bsbCode).pipe(
      catchError((why: unknown) => {
        const { Txt_NotChecked } = this.words;
        const bsbError = isRefusal(why)
          ? refused(why, this.words, Txt_NotChecked).args?.reason
          : Txt_NotChecked;
        return of({ bsbError });
      }),
      filter(() => this.payOut.state.bsbCode === bsbCode),
      map((found) => this.payOut.set(found)),
    );
  }

  /** Says what is wrong with a code only once the customer has left it. */
  leaveBsbField(): void {
    const { bsbCode = '', bsbError } = this.payOut.state;
    if (bsbCode && !bsbError && !isBsbCode(bsbCode, this.market.enableOtherbankBSB))
      this.payOut.set({ bsbError: this.bsbHint });
  }

  accountNumberField = () => this.payOut.live(({ accountNumber: value }) => fieldView({ value }));

  changeOtherBankAccountNumber({ payload }: Tap<string>): void {
    this.payOut.set({ accountNumber: payload || undefined });
  }

  hasOtherBankAccount = () =>
    this.asksBranchCode()
      ? this.payOut.has('bankName', 'bsbCode', 'accountNumber')
      : this.payOut.has('bankName', 'accountNumber');

  mobileField = () =>
    this.payOut.live(({ mobileNumber: value, mobileNumberError: error }) =>
      fieldView({ value, hint: this.words.Txt_MobileNumber, error }),
    );

  enterMobileNumber({ payload: mobileNumber }: Tap<string>): void {
    this.payOut.set({ mobileNumber, mobileNumberError: undefined });
  }

  leaveMobileField(): void {
    const { mobileNumber } = this.payOut.state;
    if (mobileNumber && !isMobileNumber(mobileNumber))
      this.payOut.set({ mobileNumberError: this.words.Txt_MobileNumber });
  }

  /** Nothing changes when he chooses nobody, or does not let the app read his contacts. */
  openPromptPayPhonePicker(): Observable<void> {
    return this.phone.importContactNameNumber().pipe(
      catchError(() => of(undefined)),
      map((picked) => {
        const contact = contactIn(picked);
        if (!contact) return;
        this.payOut.set({ contact });
        this.enterMobileNumber({ payload: contact.phone });
        // Many people keep numbers without the code of their country.
        this.leaveMobileField();
      }),
    );
  }

  hasMobileNumber = () => this.payOut.live(({ mobileNumber = '' }) => isMobileNumber(mobileNumber));

  selectOtherBank() {
    const accountNumber = ungrouped(this.payOut.need('accountNumber'));
    const selectedName = this.payOut.need('bankName');
    const { bsbCode } = this.payOut.state;
    const bank = bsbCode ? { bsbCode } : { selectedName };
    const name = joined(' ', selectedName, maskNumber(accountNumber));
    return this.checkRULogicValidation({ disbursalType: 'BANK_ACCOUNT', ...bank, accountNumber }, name);
  }

  selectMobileNumber() {
    const typed = this.payOut.need('mobileNumber');
    const accountNumber = ungrouped(typed);
    const { contact } = this.payOut.state;
    const name = joined(', ', contact?.phone === typed && contact.name, typed);
    return this.checkRULogicValidation({ disbursalType: 'PROMPT_PAY_ACCOUNT_NUMBER', accountNumber }, name);
  }

  /** What the customer has typed is chosen once the bank would pay there. */
  private checkRULogicValidation(chosen: Disbursement, chosenName: string) {
    return this.load(this.payOuts.getRUBICValidationCheck(chosen), {
      ok: () => {
        this.payOut.set({ chosen, chosenName });
        return 'chosen';
      },
      failed: (why) => refused(why, this.words, this.words.Txt_Unable),
    });
  }

  private rowsOf(
    type: Disbursement['disbursalType'],
    heading?: string,
  ): readonly (Line & Tap<Disbursement>)[] {
    const { options = [] } = this.payOut.state;
    return options
      .filter(({ disbursement }) => disbursement.disbursalType === type)
      .map(({ disbursement: payload, name: title, displayAccountNumber: note }, index) => ({
        title,
        note,
        sectionTitle: index === 0 ? heading : undefined,
        payload,
      }));
  }

  /** Markets have these rules among the app's, among those of the design system, or in both. */
  protected get market() {
    const { tandrill } = this.appStore.getGlobalConfig().functionsEligible;
    return { ...tandrill, ...this.lumoraRules.functionsEligible?.tandrill };
  }

  private get bsbHint(): string {
    const { BSBCodeMinLength: least = 0, BSBCodeMaxLength: most = 0 } = this.market.enableOtherbankBSB ?? {};
    return fillIn(this.words.Txt_BranchCode, { digits: least === most ? least : `${least}–${most}` });
  }
}
