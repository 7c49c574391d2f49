/*
 * Adds to the personal loan what only a top-up needs: the monthly expenses, what is still owed,
 * and the words by which its pages go on. What is typed is kept as text in `expenses`, and the
 * fields, the chips and the button all read it from there. `typedExpenses` alone turns that text
 * into amounts, both to let the customer go on and to send the update, so the two can't disagree.
 */
import { type Decimal, readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { PersonalLoanProvider } from './personal-loan-provider';
import type { Application, ApplicationUpdate } from './personal-loans';
import { tapped, type TaggedPage } from './tags';
import { topUpPurposeText } from './texts';

/** As they are typed. */
interface Expenses {
  readonly livingexpenses?: string;
  readonly paysRent?: boolean;
  /**
   * Kept when the answer turns to no, but not counted then.
   */
  readonly rental?: string;
}

/** What the customer has to pay each month before he can pay back a loan. */
const getMoreinfoAppUpdateReq = (
  { applicationId, controlFlowId }: Application,
  { livingexpenses, rental }: Readonly<Record<'livingexpenses' | 'rental', Decimal>>,
): ApplicationUpdate => ({
  applicationId,
  controlFlowId,
  applicant: {
    financialInformation: {
      expenseDetails: [
        { expenseType: 'UTILITIES', expenseAmount: livingexpenses, frequency: 'MONTHLY' },
        { expenseType: 'RENT_PAID', expenseAmount: rental, frequency: 'MONTHLY' },
      ],
    },
  },
});

/** Lends more to a customer who has a loan. He then pays back all of it in new instalments. */
export class UplTopupFdm extends PersonalLoanProvider {
  protected readonly group = 'upltopup';
  private readonly purposeText = this.texts(topUpPurposeText);
  private readonly expenses = this.pageRoad((): Expenses => ({}));

  owedText = () =>
    this.road.live(
      ({ offer }) => offer && fillIn(this.text.Txt_Owed, { amount: this.money(offer.outstandingAmount) }),
    );

  /**
   * The expenses begin before the application is added, and the word returned is the key under
   * which the page looks up its next step.
   */
  getStarted() {
    this.expenses.begin();
    return this.addApplication(() => 'upltopup-160');
  }

  protected readonly termsAddress = () =>
    [
      this.purposeText.Txt_Upltopup160_TAndC_ExternalStaticLink,
      this.purposeText.Txt_Upltopup160_TAndC_ExternalLink,
    ] as const;

  livingField = () => this.expenses.live(({ livingexpenses }) => this.expenseView(livingexpenses));
  rentField = () => this.expenses.live(({ rental }) => this.expenseView(rental));

  enterLiving({ payload: livingexpenses }: Tap<string>): void {
    this.expenses.set({ livingexpenses });
  }

  enterRent({ payload: rental }: Tap<string>): void {
    this.expenses.set({ rental });
  }

  rentChips = () => this.yesOrNo(this.expenses.state.paysRent);
  /**
   * Not yet answered counts as false here, so the rent field stays hidden until a yes.
   */
  paysRent = () => this.expenses.live(({ paysRent }) => paysRent === true);

  /**
   * Whatever is not 'yes' is a no.
   */
  answerRent({ payload: { clickedItem } }: Tap<Selection>): void {
    this.expenses.set({ paysRent: clickedItem === 'yes' });
  }

  hasExpenses = () => this.expenses.live(() => this.typedExpenses !== undefined);

  updateApplication() {
    const { typedExpenses } = this;
    // Undefined while an expense is missing, and then nothing is sent.
    return typedExpenses && this.sendUpdate(getMoreinfoAppUpdateReq(this.application, typedExpenses));
  }

  /**
   * No answer would read as 'No' too, but the button that carries this tag is off until
   * `hasExpenses` holds.
   */
  getYesOrNoClickSiteCatalyst = () => this.tagOf('details', this.expenses.state.paysRent ? 'Yes' : 'No');

  /**
   * Gives a tag for whichever page is asked, without the market's switches that `newLoanTapped`
   * looks at.
   */
  protected tagOf(page: TaggedPage, button: string) {
    return tapped('upltopup', page, button);
  }

  book = () => this.bookLoan(() => 'successEvent');

  /** Nothing while one is missing. */
  private get typedExpenses() {
    const { livingexpenses: living, paysRent, rental: rent } = this.expenses.state;
    const livingexpenses = this.appUtils.readTyped(living);
    // No answer takes the zero as well, so the check for undefined below is what holds such a
    // customer back. With living costs of 8000 and a no, the bank gets 8000 and a rent of 0; with
    // a yes and no rent typed, it gets nothing.
    const rental = paysRent ? this.appUtils.readTyped(rent) : readDecimal(0);
    return paysRent !== undefined && livingexpenses && rental ? { livingexpenses, rental } : undefined;
  }

  private expenseView = (value: string | undefined) => fieldView({ value, currency: this.loanCurrency });
}
