/*
 * Holds the state and the decisions behind the cheque deposit pages. The landing check asks the
 * bank for consent and limit and begins the deposit; account, amount, announcement, pictures and
 * submission then each add to that one state, and the page guards read from it how far the
 * customer has come. The order is fixed: the bank must know the cheque's token before the phone
 * scans, and the pictures go out under the same token. The remaining limit lives in the customer
 * store and is refreshed after a refusal. The history keeps a state of its own.
 */
import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { showDay } from '#base/days';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import { accountLabel, fillIn, holdsWords, joined } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import type { ChequePictures } from '#core/bridge/families/documents';
import type { CallFailure } from '#core/calls/failure';
import { StorageService } from '#core/device/storage-service';
import { Submission } from '#core/step-up/submission';
import { type Account, isSameAccount } from '#core/stores/customer-profile';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import {
  accountsForCheques,
  checkAgainstLimits,
  type DepositedCheque,
  findCategory,
  McdService,
} from './cheques';
import { text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The market takes cheques by these pages. */
    isCheckDepositPOCEnabled: boolean;
  }
}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** What the customer may still deposit by cheque. */
    Mcd_Aggregate_Limit: Decimal;
    /** He has seen how to take the pictures. */
    LVQ_MCD_REMAINDER_READ: boolean;
  }
}

/**
 * The part of the bank's reply that is shown to the customer after a deposit.
 */
interface Receipt {
  readonly referenceNo?: string;
}

/** What the bank was told stays as it was, whatever the customer goes back and types. */
interface Initiated {
  /**
   * Made by newDeposit and used again for the scan and the submission, which ties the pictures to
   * the announced cheque.
   */
  readonly depositToken: string;
  readonly account: Account;
  readonly amount: Decimal;
}

/**
 * Grows step by step: an optional field that is still absent means that its step hasn't been done,
 * and the guards of the pages rely on this.
 */
interface Deposit {
  /**
   * Carries the submission's progress and reply; isDeposited and summary read them from here.
   */
  readonly order: Submission<Receipt>;
  readonly hasAccepted: boolean;
  readonly isEligible?: true;
  /** From its page the customer has come. */
  readonly isFromAccount?: boolean;
  readonly account?: Account;
  /**
   * The text as entered, kept beside the amount read from it so that the field can show it
   * unchanged.
   */
  readonly typed?: string;
  /** What is typed, whether or not so much can be deposited. */
  readonly amount?: Decimal;
  /** The bank knows of it, and waits for the pictures. */
  readonly initiated?: Initiated;
  readonly pictures?: ChequePictures;
  /** The phone has come back without pictures. */
  readonly hasTried?: boolean;
}

/** Where the market names no limit. */
const usualLimit = '200000' as Decimal;

/** On this phone, the terms were accepted. */
const LVQ_MCD_TC_ACCEPTED = 'LVQ_MCD_TC_ACCEPTED';

export class McdFdm extends LumoraProviderBase {
  private readonly service = inject(McdService);
  private readonly bridge = inject(BridgeService);
  private readonly storage = inject(StorageService);
  private readonly start = this.texts(text.terms);
  private readonly faq = this.texts(text.faq);
  private readonly reminder = this.texts(text.reminder);
  private readonly input = this.texts(text.input);
  private readonly words = this.texts(text.pictures);
  private readonly result = this.texts(text.confirm);
  private readonly list = this.texts(text.history);
  private readonly deposit = this.pageRoad((scope): Deposit => ({
    order: new Submission(scope),
    hasAccepted: false,
  }));
  /**
   * Kept apart from the deposit, so that looking through old cheques doesn't disturb one in
   * progress.
   */
  private readonly past = this.pageRoad((): { deposits: readonly DepositedCheque[]; keyword: string } => ({
    deposits: [],
    keyword: '',
  }));
  private readonly money = this.appUtils.formatCurrencyHelper;

  isEligible = () => this.deposit.has('isEligible');
  hasAccount = () => this.deposit.has('account');
  /**
   * An empty field and zero are both within the limit, so the amount must also be positive before
   * the customer can go on.
   */
  hasAmount = () =>
    this.deposit.live(
      ({ amount }) => isPositive(amount) && this.performAmountValidations(amount).outcome === 'NOT_EXCEEDED',
    );
  isInitiated = () => this.deposit.has('initiated');
  hasPictures = () => this.deposit.has('pictures');
  /**
   * Holds only after a scan that brought nothing, so the note doesn't show before the first try.
   */
  lacksPictures = () => this.deposit.live(({ hasTried, pictures }) => Boolean(hasTried && !pictures));
  isDeposited = () => this.deposit.live(({ order }) => order.isDone);

  /** Whatever keeps the bank from saying yes, the customer can't go on. Who comes from an account means that one. */
  findMcdLandingPage({ params: { accountId } }: Entry) {
    // Where the market doesn't offer the feature, the bank isn't asked at all.
    if (!this.rule('isCheckDepositPOCEnabled')) return of('MCD_ELIGIBILITY_ERROR' as const);
    return this.load(this.service.consents(), {
      ok: ({ hasGivenKyc, aggregateLimit }) => {
        if (!hasGivenKyc) return 'MCD_ELIGIBILITY_ERROR';
        // Stored for the amount page, where both the check and the hint read it. It may be
        // undefined, and then the daily limit counts.
        this.appStore.addCustStore('Mcd_Aggregate_Limit', aggregateLimit);
        // Looks only among the accounts that can take cheques. If the customer comes from another
        // kind of account, the result is undefined and he gets to choose one himself.
        const account = this.accounts.find((one) =>
          isSameAccount(this.profile, one.cloakedAccountNo, accountId),
        );
        // The origin is noted separately because `account` is also filled by a later choice on the
        // accounts page. This must come before the return below, since afterReminder reads the
        // origin from this state.
        this.deposit.begin({ isEligible: true, account, isFromAccount: account !== undefined });
        // The acceptance is read from the phone's storage, the reminder from the customer store.
        // Missing terms come first, whether or not the reminder was seen.
        if (this.storage.getItemLocalStorage(LVQ_MCD_TC_ACCEPTED) !== true) return 'MCD_TC';
        return this.appStore.getCustStore('LVQ_MCD_REMAINDER_READ') ? this.afterReminder() : 'MCD_REMINDER';
      },
      failed: () => 'MCD_ELIGIBILITY_ERROR',
    });
  }

  getFAQ = () => this.faq.FaqArray.map((one) => ({ question: one.FAQ_Ques, answer: one.FAQ_Answer }));
  conditions = () => this.faq.TcArray.map((one) => ({ desc: one.FAQ_Answer }));

  acceptance = () =>
    this.deposit.live(({ hasAccepted }) => ({
      checkboxInputs: { checked: hasAccepted, labelText: this.start.Txt_TappingContent },
    }));
  hasAccepted = () => this.deposit.live(({ hasAccepted }) => hasAccepted);

  tick({ payload: { checked } }: BoxTap): void {
    this.deposit.set({ hasAccepted: checked });
  }

  /**
   * Agreeing in the conditions sheet ticks the same box that the terms page shows.
   */
  agree(): void {
    this.deposit.set({ hasAccepted: true });
  }

  /**
   * A tick alone lives only in the deposit's state; it is this step, taken with the page's button,
   * that spares the customer the terms next time.
   */
  acceptTerms(): void {
    this.storage.setItemLocalStorage(LVQ_MCD_TC_ACCEPTED, true);
  }

  /**
   * The caption of each sample also serves as its alternative text.
   */
  getMcdSampleImage() {
    const { SampleImage_Front, SampleImage_Rear, Btn_SampleFrontCheck, Btn_SampleRearCheck } = this.reminder;
    const sample = (file: string, hint: string) => ({
      imgSrc: this.commonService.getServerAsset(`images/regional/${file}`),
      hint,
      a11yUIUXAria: { imgSrc: { alt: hint } },
    });
    return [sample(SampleImage_Front, Btn_SampleFrontCheck), sample(SampleImage_Rear, Btn_SampleRearCheck)];
  }

  noteReminder() {
    this.appStore.addCustStore('LVQ_MCD_REMAINDER_READ', true);
    return this.afterReminder();
  }

  /**
   * Someone who came from an account already has it in the state, so the choice is skipped and the
   * guard of the amount page is still met.
   */
  private afterReminder() {
    return this.deposit.state.isFromAccount ? 'MCD_AMOUNT' : 'MCD_ACCOUNT_SELECTION';
  }

  private get accounts(): readonly Account[] {
    return accountsForCheques(this.profile, this.appUtils.getLocalCurrency());
  }

  accountName = () => this.deposit.live(({ account }) => account && accountLabel(account));

  accountRows() {
    return this.accounts.map((account) => ({
      title: account.accountName ?? '',
      note: account.accountNumber,
      payload: account,
    }));
  }

  hasNoAccount = () => this.accounts.length === 0;

  setADAAccountDetails({ payload: account }: Tap<Account>): void {
    // Typed text and amount are dropped with the old account, so each choice starts with an empty
    // field.
    this.deposit.set({ account, typed: undefined, amount: undefined });
  }

  /**
   * The limit is shown as a hint from the start and becomes the error once it is exceeded. With
   * 5000 left and 6000 typed, the outcome is ROLLING_LIMIT_EXCEEDED, and the hint naming 5000 in
   * the account's currency is also the error. While nothing is typed the amount counts as 0, so
   * there is no error.
   */
  amountField() {
    return this.deposit.live(({ account, typed, amount }) => {
      if (!account) return undefined;
      const { currency = '' } = account;
      const { outcome, limit } = this.performAmountValidations(amount);
      // A Decimal is text, so a remaining 0.00 still counts as set and gets the rolling wording.
      const isRolling = Boolean(this.appStore.getCustStore('Mcd_Aggregate_Limit'));
      const hint = fillIn(isRolling ? this.input.Txt_Rolling : this.input.Txt_Limit, {
        amount: this.money(currency, limit),
      });
      const error = outcome === 'NOT_EXCEEDED' ? undefined : hint;
      return fieldView({ value: typed, currency, hint, error });
    });
  }

  /**
   * An amount above the limit is stored as well; amountField and hasAmount judge it afterwards.
   */
  enterAmount({ payload: typed }: Tap<string>): void {
    this.deposit.set({ typed, amount: this.appUtils.readTyped(typed) });
  }

  private performAmountValidations(amount = '0' as Decimal) {
    // The daily limit comes from the market's texts, and the constant steps in when no number can
    // be read there.
    const perDay = readDecimal(this.input.Txt_LimitAmountPerDay) ?? usualLimit;
    const aggregate = this.appStore.getCustStore('Mcd_Aggregate_Limit');
    // Returns the limit along with the outcome, so the message names the same figure that the
    // amount was measured against.
    return { outcome: checkAgainstLimits(amount, { perDay, aggregate }), limit: aggregate ?? perDay };
  }

  /** Tells the bank of the cheque. Nothing is credited before it has the pictures. */
  newDeposit() {
    // Both must be present; the guard and the button of the amount page see to that.
    const account = this.deposit.need('account');
    const amount = this.deposit.need('amount');
    // Each announcement gets a new token, also when the customer goes back and continues again.
    const depositToken = crypto.randomUUID();
    const initiation = {
      accountId: account.cloakedAccountNo,
      depositAmount: amount,
      accountType: findCategory(account.categoryCode),
      depositToken,
    };
    return this.load(this.service.newDepositAPICall(initiation), {
      ok: () => {
        // Set only after the bank has accepted, with the account and amount that were sent.
        // Earlier pictures are cleared because they were taken under the previous token, and the
        // customer has to photograph again.
        this.deposit.set({
          initiated: { depositToken, account, amount },
          pictures: undefined,
          hasTried: false,
        });
        return 'Success';
      },
      failed: (why) => this.refuse(why),
    });
  }

  /** He may have deposited another one elsewhere. The form says how much he still can. */
  private refuse(why: CallFailure) {
    // Asks for the consents again just for the limit. The new figure goes into the customer store,
    // from which the amount page reads it, so the callback has nothing to add to the deposit.
    this.deposit.lookAgain(this.service.consents(), ({ aggregateLimit }) => {
      this.appStore.addCustStore('Mcd_Aggregate_Limit', aggregateLimit);
      return {};
    });
    return refused(why, this.result);
  }

  /**
   * Reads the announced account and amount, not the form's, so it shows what the bank was told
   * even if the customer has typed something else since. The reference row appears only once a
   * reply carries one, which lets the pictures page and the result page share this method.
   */
  summary() {
    const { account, amount } = this.deposit.need('initiated');
    const { referenceNo } = this.deposit.state.order.reply ?? {};
    return [
      { title: this.words.Lbl_Account, value: accountLabel(account) },
      { title: this.words.Lbl_Amount, value: this.money(account.currency, amount) },
      ...(referenceNo ? [{ title: this.result.Lbl_TransactionId, value: referenceNo }] : []),
    ];
  }

  /** The phone takes both sides, one after the other. */
  photograph() {
    // A scan that fails is turned into null and treated like one that gives no pictures, so the
    // page never sees an error from the phone.
    return this.bridge.scanCheckForDeposit(this.deposit.need('initiated').depositToken).pipe(
      catchError(() => of(null)),
      map((pictures) => {
        // A later try without result leaves earlier pictures in place, so the deposit can still be
        // sent and the note stays hidden.
        this.deposit.set(pictures ? { pictures } : { hasTried: true });
        return 'done' as const;
      }),
    );
  }

  pictures() {
    return this.deposit.live(({ pictures }) => {
      if (!pictures) return undefined;
      const { Txt_Front, Txt_Rear } = this.words;
      // Either side may be absent; the filter below leaves out a side that has no image, so the
      // list can be shorter than two.
      const { frontImage = '', rearImage = '' }: Partial<ChequePictures> = pictures;
      const picture = (imgSrc: string, hint: string) => ({
        imgSrc,
        hint,
        a11yUIUXAria: { imgSrc: { alt: hint } },
      });
      // The phone may have sent them to the bank itself, under the deposit's token.
      return [picture(frontImage, Txt_Front), picture(rearImage, Txt_Rear)].filter(({ imgSrc }) => imgSrc);
    });
  }

  /**
   * Takes token and pictures from the state, not from the page. A refusal also refreshes the
   * limit, just as one of the announcement does.
   */
  submitDeposit() {
    const { depositToken } = this.deposit.need('initiated');
    const { frontImage, rearImage } = this.deposit.need('pictures');
    const plan = this.steps
      .given({ depositToken, frontImage, rearImage })
      .request((pictures) => this.service.submit(pictures), { whereToLook: 'accounts' });
    // The order from the state marks this as one submission. The guard of the result page looks at
    // that same order, so it opens only after the order is done.
    return this.send(plan, {
      once: this.deposit.state.order,
      ok: () => 'SuccessScreen',
      failed: (why) => this.refuse(why),
    });
  }

  successText(): string {
    const { account, amount } = this.deposit.need('initiated');
    // The amount is given through a function because a replacement string would treat sequences
    // such as $& or $$ specially. Only the first placeholder is replaced.
    return this.result.Txt_Confirm1.replace('[Amount]', () => this.money(account.currency, amount));
  }

  findHistory() {
    return this.load(this.service.history(), {
      ok: (deposits) => {
        this.past.begin({ deposits });
        return 'found';
      },
    });
  }

  search = () => this.past.live(({ keyword }) => ({ value: keyword }));

  searchByKeyword({ payload: keyword }: Tap<string>): void {
    this.past.set({ keyword });
  }

  /**
   * Runs inside the live state, so the rows follow each change of the keyword.
   */
  historyRows = () => this.past.live(() => this.matches());
  hasNoCheque = () => this.past.live(({ deposits }) => deposits.length === 0);
  /**
   * An empty history is left to hasNoCheque, so that only one of the two notes shows.
   */
  hasNoMatch = () => this.past.live(({ deposits }) => deposits.length > 0 && this.matches().length === 0);

  /**
   * Builds the rows first and filters them afterwards, so the keyword is compared with what the
   * customer sees: the account label, the formatted amount, the day, the reference and the pending
   * label.
   */
  private matches() {
    const { deposits, keyword } = this.past.state;
    return deposits
      .map((one) => ({
        title: accountLabel(one),
        value: this.money(one.currency, one.depositAmount),
        note: joined(
          ', ',
          showDay(one.depositDate),
          one.referenceNo,
          one.pendingFlag && this.list.Lbl_Pending,
        ),
      }))
      .filter((row) => holdsWords(Object.values(row).join(' '), keyword));
  }
}
