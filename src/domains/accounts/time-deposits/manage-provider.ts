/*
 * Shows a customer's deposits and saves what is to happen when one is due: payment to an account
 * or renewal for a new tenor. `choose` puts one deposit of the loaded overview into the shared
 * `road` state and copies its instructions into `renewal`, `payOutTo` and `tenor`, which the forms
 * then edit. A save sends them, writes the result back into both the deposit and the overview, and
 * copies them afresh. The methods for one deposit rely on `choose` having run.
 */
import { showDay } from '#base/days';
import { isPositive } from '#base/money';
import { accountLabel, fillIn, hasValue, joined, noValue } from '#base/text';
import { accountBy } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { DepositProvider } from './deposit-provider';
import { allIn, showsRenewalRate } from './plan';
import type { DepositRecord, Instructions } from './records';
import { instructionText, listText, manageText, tenorText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Of a deposit under an offer, the customer sees at which rate it is renewed. */
    eTD_MTD_VIEW_INTEREST_RATE: boolean;
  }
}

/** The deposits that a customer has, and what is to happen when they are due. */
export class ManagedTimeDepositsFdm extends DepositProvider {
  private readonly manageText = this.texts(manageText);
  private readonly instructionText = this.texts(instructionText);
  private readonly listText = this.texts(listText);
  private readonly tenorText = this.texts(tenorText);

  /**
   * The untitled group has to come first: after a titled one, its rows would seem to belong to
   * that section.
   */
  depositRows = () =>
    this.road.live(() => [
      // Of these, the bank doesn't say whether they have begun.
      ...this.rows(undefined),
      ...this.rows(false, this.listText.Txt_timedeposit_active_time_deposits),
      ...this.rows(true, this.listText.Lbl_timedeposit_pending_time_deposits),
    ]);

  /**
   * An empty list means that there are no deposits, a missing one that the bank didn't list them.
   * Before the overview is loaded, both this and `areUntold` are false, so neither message shows
   * too early.
   */
  hasNone = () => this.road.live(({ overview }) => overview?.depositDetails?.length === 0);
  areUntold = () => this.road.live(({ overview }) => overview !== undefined && !overview.depositDetails);

  /**
   * Needs the overview, which also holds the accounts that `takeInstructions` looks through. A
   * deposit whose relationship isn't listed gets one made of all of them by `allIn`.
   */
  choose({ payload: deposit }: Tap<DepositRecord>): void {
    const { relationshipDetails = [] } = this.road.need('overview');
    const relationship = relationshipDetails.find((one) => one.relationshipId === deposit.relationshipId);
    this.road.set({ deposit, relationship: relationship ?? allIn(relationshipDetails) });
    this.takeInstructions(deposit);
  }

  // One of them

  hasDeposit = () => this.road.has('deposit');

  depositName = () => this.road.live(({ deposit }) => (deposit ? this.nameOf(deposit) : ''));

  depositLines = () =>
    this.road.live(({ deposit }) => {
      if (!deposit) return undefined;
      const { currencyCode: currency, principalAmount, interestAmount } = deposit;
      const lines: readonly Line[] = [
        { title: this.text.Lbl_Deposit, value: this.money(currency, principalAmount) },
        { title: this.text.Lbl_Rate, value: this.percent(deposit.interestRate) },
        { title: this.text.Lbl_Interest, value: this.money(currency, interestAmount) },
        { title: this.text.Lbl_Begins, value: showDay(deposit.valueDate) },
        { title: this.text.Lbl_Matures, value: showDay(deposit.maturityDate) },
      ];
      // A line that has no value goes together with its title.
      return lines.filter(({ value }) => hasValue(value));
    });

  instructionRow = () =>
    this.road.live(({ deposit }) => {
      if (!deposit) return undefined;
      const { payOutAccountId } = deposit;
      // It may get money that it can't pay for a deposit: only the profile knows it then.
      const payOutTo = this.accountOf(deposit) ?? accountBy(this.profile, payOutAccountId);
      // The payout account decides first, and its label gives way to `noValue` if the account
      // can't be named. Without such an account the note tells of a renewal, and with neither
      // there is none.
      return [
        {
          title: this.instructionText.Hdr_timedeposit_renewal_instructions,
          note: payOutAccountId
            ? `${this.text.Lbl_PaidTo} ${accountLabel(payOutTo) || noValue}`
            : deposit.rolloverTenor && this.text.Txt_Renewed,
          payload: undefined,
        },
      ];
    });

  /** Only of a deposit that is renewed. */
  tenorRow = () =>
    this.road.live(({ deposit }) =>
      deposit?.rolloverTenor && !deposit.payOutAccountId
        ? [{ title: this.tenorTitle(), note: this.tenor(deposit.rolloverTenor), payload: undefined }]
        : [],
    );

  /** Together with a renewal that is new. */
  asksForTenor = () =>
    this.road.live(({ deposit, renewal }) => renewal === 'everyTime' && !deposit?.rolloverTenor);

  /**
   * A renewal needs a tenor, a payment an account. If `accountOf` doesn't find the present payout
   * account, `renewal` starts as "oneTime" with no `payOutTo`, and saving waits until the customer
   * picks one.
   */
  hasInstructions = () =>
    this.road.live(({ renewal, payOutTo, tenor }) =>
      renewal === 'everyTime' ? tenor !== undefined : renewal !== undefined && payOutTo !== undefined,
    );

  /** What he has chosen and not saved is forgotten. */
  getRenewalInstructions = (): void => this.takeInstructions(this.road.need('deposit'));

  /**
   * Sends just one of the two, even if the state still holds a tenor from before the switch to
   * "oneTime". Anything but "oneTime" counts as a renewal, so `hasInstructions` has to hold first.
   */
  saveInstructions() {
    const { renewal, payOutTo, tenor } = this.road.state;
    return this.save(
      renewal === 'oneTime' ? { payOutAccountId: payOutTo?.accountId } : { rolloverTenor: tenor },
    );
  }

  tenorTitle = () =>
    this.showsRate ? this.tenorText.Hdr_timedeposit_title2 : this.tenorText.Hdr_timedeposit_title;

  /**
   * A locked rate is named only where rates may be shown and it is above zero. Otherwise the text
   * depends on `showsRate` alone.
   */
  tenorContent = () => {
    const { lbl_timedeposit_tenor_rates, lbl_timedeposit_tenor_only } = this.tenorText;
    const { rolloverLockRate } = this.road.need('deposit');
    if (this.showsRate && isPositive(rolloverLockRate))
      return fillIn(this.manageText.Txt_KeepsRate, { rate: this.percent(rolloverLockRate) });
    return this.showsRate ? lbl_timedeposit_tenor_rates : lbl_timedeposit_tenor_only;
  };

  /**
   * The choices come with the deposit itself, not from the rates for new deposits; without any,
   * the list is empty.
   */
  tenorChoices = () =>
    this.road.live(({ deposit, tenor }) =>
      (deposit?.rolloverRates ?? []).map((rate) => this.tenorChoice(rate, tenor, this.showsRate)),
    );

  saveTenor = () => this.save({ rolloverTenor: this.road.need('tenor') });

  /**
   * Both ways to save end here. The state changes only after the bank's yes, so a refusal leaves
   * the deposit as it was.
   */
  private save(instructions: Instructions) {
    const before = this.road.need('deposit');
    return this.send(this.deposits.updateInstructions(before, instructions), {
      whereToLook: 'accounts',
      ok: () => {
        // The two instructions exclude each other, so both are cleared before the new one is
        // spread in. A deposit paid to account A and now renewed for tenor T ends up with T alone;
        // with A left in, `takeInstructions` would still read it as "oneTime".
        const deposit = { ...before, payOutAccountId: undefined, rolloverTenor: undefined, ...instructions };
        const overview = this.road.need('overview');
        // Replaces the one deposit in its place, so the list keeps its order. A missing list stays
        // missing.
        const depositDetails = overview.depositDetails?.map((one) =>
          one.depositId === deposit.depositId ? deposit : one,
        );
        // Both copies change in one step, so that the list and the details agree without another
        // load.
        this.road.set({ deposit, overview: { ...overview, depositDetails } });
        this.takeInstructions(deposit);
        this.toast(this.manageText.Txt_Saved, { variation: 'positive' });
        return 'saved';
      },
      failed: (why) => this.refused(why),
    });
  }

  /**
   * Sets all three fields, also to undefined, so nothing chosen for another deposit lives on. A
   * payout account outweighs a tenor: with both present, `renewal` is "oneTime".
   */
  private takeInstructions(deposit: DepositRecord): void {
    this.road.set({
      renewal: deposit.payOutAccountId ? 'oneTime' : deposit.rolloverTenor ? 'everyTime' : undefined,
      payOutTo: this.accountOf(deposit),
      tenor: deposit.rolloverTenor,
    });
  }

  /**
   * Searches the accounts of every relationship in the overview, and gives undefined if none
   * matches.
   */
  private accountOf({ payOutAccountId }: DepositRecord) {
    return this.road
      .need('overview')
      .relationshipDetails?.flatMap(({ accountDetails }) => accountDetails)
      .find(({ accountId }) => accountId === payOutAccountId);
  }

  /** The profile may not know one that is new. */
  private nameOf = (deposit: DepositRecord): string => accountLabel(deposit) || this.text.Lbl_Deposit;

  /**
   * Strict comparison keeps undefined apart from false, so a deposit with no flag falls only into
   * the untitled group. The first row alone carries the section title, and an empty group
   * therefore leaves no heading.
   */
  private rows(isPending: boolean | undefined, sectionTitle?: string) {
    return (this.road.state.overview?.depositDetails ?? [])
      .filter(({ pendingDepositFlag }) => pendingDepositFlag === isPending)
      .map((deposit, index) => ({
        title: this.nameOf(deposit),
        value: deposit.principalAmount && this.money(deposit.currencyCode, deposit.principalAmount),
        note: joined(
          ' · ',
          this.percent(deposit.interestRate),
          deposit.maturityDate && `${this.text.Lbl_Matures} ${showDay(deposit.maturityDate)}`,
        ),
        sectionTitle: index === 0 ? sectionTitle : undefined,
        payload: deposit,
      }));
  }

  /**
   * Reads the chosen deposit, so it can't be asked on the list. A market without the rule counts
   * as false.
   */
  private get showsRate(): boolean {
    return showsRenewalRate(this.road.need('deposit'), this.rule('eTD_MTD_VIEW_INTEREST_RATE') === true);
  }
}
