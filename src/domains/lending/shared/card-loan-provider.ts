import { inject } from '@angular/core';
import { accountLabel } from '#base/text';
import { onlyOne } from '#base/told';
import { LoansApi } from '#business/api/loans-api';
import { FeatureLinks } from '#business/feature-links';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { isSameAccount } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { Agreements } from './agreements';
import {
  type BookedLoan,
  CardLoans,
  type LoanAccount,
  type LoanGroup,
  type LoanType,
  type OfferedPlan,
  type ReviewedCardLoan,
} from './card-loans';
import { LoanProvider, type TypedAmount } from './loan-provider';
import { canBorrow, type LoanPurpose, type Repayment } from './loans';
import { agreementText } from './texts';

interface CardLoan extends TypedAmount {
  readonly order: Submission<BookedLoan>;
  readonly accounts?: readonly LoanAccount[];
  readonly loanPurposes: readonly LoanPurpose[];
  readonly selectedLoanType?: LoanType;
  readonly account?: LoanAccount;
  /** The link that has led here names an account on which he can't borrow. */
  readonly isElsewhere?: boolean;
  /** The customer has chosen the account, and can choose another one. */
  readonly isChosen?: true;
  /** The bank lends nothing before it knows what he earns. */
  readonly needsIncome?: boolean;
  readonly typedIncome?: string;
  readonly purpose?: LoanPurpose;
  /** "12–60": the months of which he can choose. */
  readonly tenors?: string;
  /** In months, where a link has offered it. */
  readonly offeredTenor?: string;
  readonly plans?: readonly OfferedPlan[];
  readonly plan?: OfferedPlan;
  readonly schedule?: readonly Repayment[];
  readonly review?: ReviewedCardLoan;
  /** The agreement on this loan. */
  readonly hasRead?: true;
}

const hasToRead = ({ review, hasRead }: CardLoan): boolean => Boolean(review?.userAgreement) && !hasRead;

/** He may have come back to the amount from where the bank has refused it. */
export const lendsAmount = ({ amount, account }: Pick<CardLoan, 'amount' | 'account'>): boolean =>
  Boolean(amount && account && canBorrow(amount, account));

const instalments = 'LUMORA_INSTALMENTS';

/** What the pages need on which a customer borrows on a card or a credit line: see `cardLoanPages`. */
export abstract class CardLoanProvider extends LoanProvider {
  protected readonly loans = inject(CardLoans);
  protected readonly road = this.pageRoad((scope): CardLoan => ({
    order: new Submission(scope),
    loanPurposes: [],
  }));
  protected readonly features = inject(FeatureLinks);
  private readonly borrowing = inject(LoansApi);
  private readonly agreements = inject(Agreements);
  private readonly agreementText = this.texts(agreementText);

  protected abstract readonly group: LoanGroup;
  /** Whether this market wants to know what customers earn. The bank may know it of this one. */
  protected readonly asksIncome = (): boolean => false;

  protected get loanCurrency(): string | undefined {
    return this.road.state.account?.currencyCode;
  }

  hasAccounts = () => this.road.has('accounts');
  hasAccount = () => this.road.has('account');
  hasAmount = () => this.road.live(lendsAmount);
  hasPlans = () => this.road.has('plans');
  hasPlan = () => this.road.has('plan');
  hasSchedule = () => this.road.has('schedule');
  hasReview = () => this.road.has('review');
  /** Not every bank has an agreement for it. */
  takesAgreement = () => this.road.live(({ review }) => Boolean(review?.userAgreement));
  canBook = () => this.road.live((state) => state.review !== undefined && !hasToRead(state));
  whatToRead = () => this.road.live((state) => (hasToRead(state) ? this.say.Txt_MustRead : undefined));
  isBooked = () => this.road.live(({ order }) => order.isDone);

  /** Begins the road. A link may name the account; an only one chooses itself. */
  getLoans({ params: { cardId } }: Entry) {
    // What he sees here is newer than what dashboards have kept.
    this.borrowing.clear('loanEligibility');
    return this.load(this.loans.getLoanEligibility(this.group), {
      ok: ({ accounts, loanPurposes, needsIncome = this.asksIncome() }) => {
        if (accounts.length === 0) return 'none';
        const linked = typeof cardId === 'string' ? cardId : undefined;
        const account = linked
          ? accounts.find(({ accountId }) => isSameAccount(this.profile, accountId, linked))
          : onlyOne(accounts);
        const isElsewhere = linked !== undefined && !account;
        this.payOut.begin();
        this.road.begin({ accounts, account, isElsewhere, loanPurposes, needsIncome });
        return 'shown';
      },
      failed: () => 'unavailable',
    });
  }

  /** The account in hand is the one that a link names, if it names any. */
  protected isMeant({ params: { cardId } }: Entry): boolean {
    const { account } = this.road.state;
    return typeof cardId !== 'string' || isSameAccount(this.profile, account?.accountId, cardId);
  }

  accountsText = () =>
    this.road.live(({ isElsewhere, accounts = [] }) => {
      if (isElsewhere) return this.say.Txt_Elsewhere;
      return accounts.some(({ maximumAmount }) => maximumAmount) ? this.say.Txt_Accounts : undefined;
    });

  accountRows = () =>
    this.accountsFor(this.road.state.selectedLoanType).map((account) => ({
      title: account.accountName,
      note: account.displayAccountNumber,
      value: account.maximumAmount && this.money(account.maximumAmount, account.currencyCode),
      payload: account,
    }));

  protected accountsFor(type: LoanType | undefined): readonly LoanAccount[] {
    const { accounts = [] } = this.road.state;
    return accounts.filter(({ loanTypes }) => !type || loanTypes.includes(type));
  }

  chooseAccount({ payload: account }: Tap<LoanAccount>) {
    const { selectedLoanType, needsIncome } = this.road.state;
    this.beginOn({ account, isChosen: true, selectedLoanType });
    return needsIncome ? 'income' : 'amount';
  }

  /** Nothing that was chosen for another account, or for a loan of another kind, stays. */
  protected beginOn(choice: Partial<Pick<CardLoan, 'account' | 'isChosen' | 'selectedLoanType'>>): void {
    const { accounts, loanPurposes, needsIncome } = this.road.state;
    this.payOut.begin();
    this.road.begin({ accounts, loanPurposes, needsIncome, ...choice });
  }

  /** What the bank still has to know before it can say what a loan costs. */
  goOn() {
    const { account, isChosen, needsIncome } = this.road.state;
    if (!account || isChosen) return 'accounts';
    return needsIncome ? 'income' : 'amount';
  }

  incomeField = () =>
    this.road.live(({ account, typedIncome: value }) =>
      fieldView({ value, currency: account?.currencyCode }),
    );

  enterIncome({ payload: typedIncome }: Tap<string>): void {
    this.road.set({ typedIncome });
  }

  hasIncome = () => this.road.live(({ typedIncome }) => this.appUtils.parseNumber(typedIncome) > 0);

  checkCredit() {
    const { accountId } = this.road.need('account');
    const income = this.appUtils.readTyped(this.road.state.typedIncome);
    if (income === undefined) return undefined;
    return this.load(this.loans.checkCredit(this.group, accountId, income), {
      ok: () => {
        this.road.set({ needsIncome: false });
        return 'passed';
      },
      failed: (why) => this.refuse(why),
    });
  }

  accountName = () => this.road.live(({ account }) => account && accountLabel(account));

  amountField = () => this.road.live(({ account, ...entry }) => account && this.amountView(account, entry));

  /** A plan has its price for one amount only. */
  enterAmount({ payload: typed }: Tap<string>): void {
    const { plan } = this.road.state;
    const priceless = plan && { tenor: plan.tenor, offerIndicator: plan.offerIndicator };
    this.road.set({ ...this.readAmount(typed, this.road.need('account')), plan: priceless });
  }

  leaveAmount(): void {
    this.road.set({ hasTyped: true });
  }

  /** The plan that was chosen before stays chosen, at its new price. */
  getPaymentPlan() {
    const { accountId } = this.road.need('account');
    const { selectedLoanType } = this.road.state;
    const wish = { accountId, loanAmount: this.road.need('amount'), selectedLoanType };
    return this.load(this.loans.getPaymentPlan(this.group, wish), {
      ok: (plans) => {
        if (plans.length === 0) return { key: 'refused', args: { reason: this.say.Txt_NoPlans } } as const;
        const { plan, offeredTenor } = this.road.state;
        const tenor = plan?.tenor ?? offeredTenor;
        const asLong = plans.filter((one) => one.tenor === tenor);
        const before = plan && asLong.find((one) => one.offerIndicator === plan.offerIndicator);
        this.road.set({ plans, plan: onlyOne(asLong) ?? before ?? onlyOne(plans) });
        return 'plans';
      },
      failed: (why) => this.refuse(why, this.say.Txt_NoPlans),
    });
  }

  /** Several can run as long, so each is known by its place. */
  planOptions = () =>
    this.road.live(({ plans = [], plan }) => ({
      options: this.plansOf(plans).map((one, place) => ({ ...one, value: String(place) })),
      selectedTxn: plan && String(plans.indexOf(plan)),
    }));

  callPlanWithTenor({ payload: { value } }: Tap<{ readonly value: string }>): void {
    this.road.set({ plan: this.road.state.plans?.[Number(value)] });
  }

  openSchedule() {
    const { accountId } = this.road.need('account');
    const { tenor, offerIndicator } = this.road.need('plan');
    const { selectedLoanType } = this.road.state;
    const loanAmount = this.road.need('amount');
    const terms = { accountId, loanAmount, tenor, offerIndicator, selectedLoanType };
    return this.load(this.loans.getRepaymentSchedule(this.group, terms), {
      ok: (schedule) => {
        this.road.set({ schedule });
        return 'schedule';
      },
      failed: (why) => this.refuse(why, this.say.Txt_NoSchedule),
    });
  }

  scheduleRows = () => this.repaymentsOf(this.road.need('schedule'));

  reviewLoan() {
    const { accountId } = this.road.need('account');
    const wish = {
      accountId,
      loanAmount: this.road.need('amount'),
      selectedLoanType: this.road.state.selectedLoanType,
      loanPurpose: this.road.state.purpose?.value,
      disbursement: this.payOut.need('chosen'),
    };
    return this.load(this.loans.reviewLoan(this.group, wish, this.road.need('plan')), {
      ok: (review) => {
        this.road.set({ review: this.paidTo(review), hasRead: undefined });
        return 'review';
      },
      failed: (why) => this.refuse(why),
    });
  }

  summary = (): readonly Line[] => {
    const { purpose, selectedLoanType: type } = this.road.state;
    return this.linesOf(this.road.need('review'), [
      ...(type ? [{ title: this.say.Lbl_LoanType, value: this.say[`Lbl_${type}`] }] : []),
      { title: this.say.Lbl_Account, value: accountLabel(this.road.need('account')) },
      ...(purpose ? [{ title: this.say.Lbl_Purpose, value: purpose.label }] : []),
    ]);
  };

  /** Whoever has opened it can go on. */
  openUserAgreementPdf(): void {
    this.road.set({ hasRead: true });
    const { Txt_UVROBkPDF_TNC_Header: Lbl_Agreement, Txt_PDF_Filename } = this.agreementText;
    const texts = { ...this.say, Lbl_Agreement, Txt_PDF_Filename };
    this.agreements.show(this.road.need('review').userAgreement, texts, () =>
      this.road.set({ hasRead: undefined }),
    );
  }

  /** He may have spent some of his limit elsewhere. The form says how much is left. */
  protected override refuse(why: CallFailure, otherwise?: string) {
    this.road.lookAgain(this.loans.getLoanEligibility(this.group), ({ accounts }) => {
      const { account } = this.road.state;
      return { accounts, account: accounts.find((one) => one.accountId === account?.accountId) ?? account };
    });
    return super.refuse(why, otherwise);
  }

  bookLoan() {
    return this.send(this.loans.bookLoan(this.group, this.road.need('review')), {
      once: this.road.state.order,
      // Less can be borrowed now.
      spent: () => {
        this.borrowing.refreshLoansApi();
        this.appStore.addCustStore('nboRefreshRequired', true);
      },
      ok: () => 'booked',
      failed: (why) => this.refuse(why),
    });
  }

  hasInstalments = () => this.features.isOffered(instalments);

  openInstalments = () => this.features.open(instalments);

  reference = (): readonly Line[] => [
    { title: this.say.Lbl_Reference, value: this.road.state.order.reply?.bookLoanReferenceId },
  ];

  receipt = (): readonly Line[] => [...this.reference(), ...this.summary()].filter(({ value }) => value);
}
