/*
 * Carries the customer from his accounts to one savings plan and through its change or
 * cancellation. What he has picked so far lives in the road: loading accounts begins it, loading
 * plans fills it, and choosing a plan and editing its dates add to it, while the pages read it
 * back as rows, lines and checks. An edit is kept apart from the plan the bank has until update
 * sends both. The strings that methods return are the outcomes on which the pages decide where to
 * go.
 */
import { inject } from '@angular/core';
import { addMonths, addDays, type Day, showDay, today } from '#base/days';
import { accountLabel, fillIn, joined, noValue } from '#base/text';
import { onlyOne } from '#base/told';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { daysWithoutPlans, firstDebitDay } from '../shared/cash-plan';
import { ChosenInvestor } from '../shared/chosen-investor';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import type { FundAccount, FundRelationship } from '../shared/fund-records';
import { type Hindrance, hindranceOf } from '../shared/hindrances';
import { ReadingProvider } from '../shared/reading-provider';
import { RiskSummaries } from '../shared/risk-summaries';
import {
  type PlanDates,
  type SavingsPlanRecord,
  SavingsPlans,
  withEnd,
  withNextDebit,
} from './savings-plans';
import { accountText, text } from './texts';

/** An account whose plans can be looked up, and with whom the customer holds it. */
interface PlanAccount {
  readonly account: FundAccount;
  readonly relationship: FundRelationship;
}

/**
 * The optional parts are filled step by step as the customer goes on, so a method that needs one
 * must not run before the step that sets it.
 */
interface Road {
  readonly update: Submission;
  readonly cancellation: Submission;
  readonly accounts?: readonly PlanAccount[];
  readonly chosen?: PlanAccount;
  readonly plans?: readonly SavingsPlanRecord[];
  /** As the bank has it. */
  readonly selectedRSP?: SavingsPlanRecord;
  /** As the customer wants it. */
  readonly tempRspEdit?: PlanDates;
  /** Below the result of a change. */
  readonly showsSummary?: boolean;
  /** What the bank has refused the last change for. */
  readonly hindrance?: Hindrance;
}

/** So far ahead can a plan buy next, and end: in months. */
const [longestPause, longestRun] = [12, 120];

export class SavingsPlansFdm extends ReadingProvider {
  private readonly investors = inject(FundInvestorsApi);
  private readonly savings = inject(SavingsPlans);
  private readonly investor = inject(ChosenInvestor);
  private readonly risks = inject(RiskSummaries);
  private readonly text = this.texts(text);
  private readonly accountText = this.texts(accountText);
  /**
   * Two submissions, so that a finished change does not pass for a cancellation, or the other way
   * round.
   */
  private readonly road = this.pageRoad((scope): Road => ({
    update: new Submission(scope),
    cancellation: new Submission(scope),
  }));

  // Which plan

  /** The desktop site of Singapore has pages of its own for them. */
  relationshipPayoadCall({ params }: Entry) {
    // Goes first, since theirsAmong below asks the same investor whose accounts to pick.
    this.investor.choose(params);
    if (this.isDesktop && this.commonService.countryCode === 'SG') return 'SG_MANAGERSP_BAU' as const;
    return this.load(this.investors.getRelationships(), {
      ok: ({ relationships }) => {
        const accounts = relationships.flatMap((relationship) =>
          relationship.accounts.monthly.map((account) => ({ account, relationship })),
        );
        const theirs = this.investor.theirsAmong(accounts, ({ account: { accountId }, relationship }) => ({
          accountId,
          relationshipId: relationship.relationshipId,
        }));
        // A sole account is taken without asking; failing that, the one that fits the investor
        // chosen on entry. With three accounts of which one fits, the outcome is one and the list
        // of accounts is skipped; if two fit, he has to choose.
        const chosen = onlyOne(accounts) ?? onlyOne(theirs);
        this.road.begin({ accounts, chosen });
        if (accounts.length === 0) return 'none';
        return chosen ? 'one' : 'several';
      },
      failed: () => 'error',
    });
  }

  hasSeveralAccounts = () => this.road.live(({ accounts = [] }) => accounts.length > 1);

  /**
   * The payload is the account object itself, and isChosen compares by identity, so chosen must be
   * one of these objects and not a copy.
   */
  accountRows = () =>
    this.road.state.accounts?.map((one) => ({
      title: one.relationship.relationshipTitle,
      note: this.nameOf(one),
      isChosen: one === this.road.state.chosen,
      payload: one,
    }));

  chosenAccount = () => this.road.live(({ chosen }) => ({ chosen: chosen && this.nameOf(chosen) }));

  /** Where there is none to choose, he still reads whose plans these are. */
  onlyAccount = () =>
    this.road.live(({ accounts = [], chosen }) =>
      accounts.length === 1 && chosen ? [{ title: this.text.Lbl_Account, value: this.nameOf(chosen) }] : [],
    );

  private nameOf({ account: { accountName, displayAccountNumber } }: PlanAccount): string {
    return joined(` ${this.accountText.Lbl_MF_Account_Dot} `, accountName, displayAccountNumber);
  }

  getRspSelection({ payload: chosen }: Tap<PlanAccount>): void {
    const { accountId } = chosen.account;
    this.investor.choose({ accountId, relationshipId: chosen.relationship.relationshipId });
    this.road.set({ chosen });
  }

  /**
   * The account has to be set first, as findPlans reads it from the road.
   */
  seePlansOf(account: Tap<PlanAccount>) {
    this.getRspSelection(account);
    return this.findPlans();
  }

  /** As they are now: whatever the customer has changed before is settled with that. */
  findPlans() {
    // Takes up a road that putRight has kept, so it must come before the state is read.
    this.road.resume();
    const { chosen, update, cancellation } = this.road.state;
    if (!chosen) return 'lost' as const;
    return this.load(this.savings.getPlans(chosen.account.accountId), {
      ok: ({ plans }) => {
        // Only fresh plans renew the two submissions. If loading fails, they and the old plans
        // stay as they were.
        update.renew();
        cancellation.renew();
        this.road.set({ plans });
        return 'found';
      },
      failed: () => 'error',
    });
  }

  planRows = () =>
    this.road.live(({ plans }) =>
      plans?.map((plan) => ({
        title: plan.fundName,
        value: this.amountOf(plan),
        note: fillIn(this.text.Txt_Next, { date: showDay(plan.rspNextDebitDate) }),
        payload: plan,
      })),
    );

  /**
   * Plans not loaded yet are undefined and do not count as none, so the empty list does not show
   * too early.
   */
  hasNoPlans = () => this.road.live(({ plans }) => plans?.length === 0);

  choosePlan({ payload: selectedRSP }: Tap<SavingsPlanRecord>): void {
    // Drops the edit of the plan looked at before; otherwise its dates could be sent for this one.
    this.road.set({ selectedRSP, tempRspEdit: undefined });
  }

  hasPlan = () => {
    this.road.resume();
    return this.road.has('selectedRSP');
  };

  planLines = () => {
    const plan = this.road.need('selectedRSP');
    return this.linesOf(plan, plan);
  };

  // Its changes

  /** Who may not invest now can only cancel it. */
  getManageRspSelected() {
    return this.load(this.investors.checkInvestmentEligibility(this.road.need('chosen').relationship), {
      ok: ({ hasProfile, knowsFunds }) => {
        // The profile comes first: who lacks both is sent to that, and hears of the missing
        // knowledge when he tries again.
        if (!hasProfile) return this.hinderedBy('NO_RISK_PROFILE');
        if (!knowsFunds) return this.hinderedBy('NO_KNOWLEDGE');
        // Copies just the two dates that can change. The plan itself stays untouched, as isChanged
        // compares with it and withEnd is given it.
        const { rspNextDebitDate, rspEndDate } = this.road.need('selectedRSP');
        this.road.set({ tempRspEdit: { rspNextDebitDate, rspEndDate } });
        return 'SUCCESS';
      },
    });
  }

  getRSPEditListHeader = (): string =>
    this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.disabledDate
      ? this.text.Txt_RSP_Edit_Investment_Method_Header
      : this.text.Txt_RSP_Edit_List_Header;

  isEditing = () => {
    this.road.resume();
    return this.road.has('tempRspEdit');
  };
  nextDebit = () => this.road.live(({ tempRspEdit: edit }) => this.chosenDay(edit?.rspNextDebitDate));
  end = () => this.road.live(({ tempRspEdit: edit }) => this.chosenDay(edit?.rspEndDate));
  hasEnd = () => this.road.live(({ tempRspEdit: edit }) => edit?.rspEndDate !== undefined);

  /**
   * The values come back in selectRspEndDateType, which takes date as a wish for an end and
   * anything else as none.
   */
  endTypes = () =>
    this.road.live(({ tempRspEdit: edit }) => [
      { name: this.text.Txt_UntilCancelled, value: 'open', checked: !edit?.rspEndDate },
      { name: this.text.Txt_UntilDate, value: 'date', checked: Boolean(edit?.rspEndDate) },
    ]);

  selectRspEndDateType({ payload: { clickedItem } }: Tap<Selection>): void {
    const plan = this.road.need('selectedRSP');
    this.road.set({ tempRspEdit: withEnd(clickedItem === 'date', this.road.need('tempRspEdit'), plan) });
  }

  nextDebitDays = () =>
    this.road.live(({ tempRspEdit: edit }) => {
      const firstDay = firstDebitDay(this.rule('isRSPT2EnhancementEnabled'));
      const lastDay = addMonths(firstDay, longestPause);
      return {
        title: this.text.Lbl_Next,
        value: edit?.rspNextDebitDate,
        firstDay,
        lastDay,
        closedDays: daysWithoutPlans(firstDay, lastDay),
      };
    });

  endDays = () =>
    this.road.live(({ tempRspEdit: edit }) => {
      // A plan has to end after its next purchase: with that on the 5th, the 6th is the first day
      // on offer, and the last lies 120 months, or ten years, after the 6th. Without a next
      // purchase it counts from today.
      const firstDay = addDays(edit?.rspNextDebitDate || today(), 1);
      return {
        title: this.text.Lbl_End,
        value: edit?.rspEndDate,
        firstDay,
        lastDay: addMonths(firstDay, longestRun),
      };
    });

  chooseNextDebit({ payload: day }: Tap<Day>): void {
    const edit = this.road.need('tempRspEdit');
    this.road.set({ tempRspEdit: withNextDebit(day, edit, this.runsThreeYears) });
  }

  /** There, a plan runs for three years from its next purchase on. */
  private get runsThreeYears(): boolean {
    return this.commonService.countryCode === 'AE';
  }

  chooseEnd({ payload: rspEndDate }: Tap<Day>): void {
    this.road.set({ tempRspEdit: { ...this.road.need('tempRspEdit'), rspEndDate } });
  }

  getRSPEditDisClaimer = () =>
    this.rule('isRSPT2EnhancementEnabled')
      ? this.text.Lbl_RSP_Edit_Disclaimer_Updated
      : this.text.Lbl_RSP_Edit_Disclaimer;

  /**
   * Measured against the bank's plan, not the last edit: setting a day and then setting it back
   * shuts Next again. Without an edit nothing has changed.
   */
  isChanged = () =>
    this.road.live(
      ({ selectedRSP: plan, tempRspEdit: edit }) =>
        edit !== undefined &&
        (edit.rspNextDebitDate !== plan?.rspNextDebitDate || edit.rspEndDate !== plan.rspEndDate),
    );

  /**
   * The same rule picks the name of the summary below the result in getSummaryShow.
   */
  finishEdit = () => (this.hasKeyFacts ? 'terms' : 'review');

  editedLines = () =>
    this.road.live(({ selectedRSP: plan, tempRspEdit: edit }) => plan && edit && this.linesOf(plan, edit));

  update() {
    const [plan, edited] = [this.road.need('selectedRSP'), this.road.need('tempRspEdit')];
    return this.send(this.savings.update(plan, edited, this.text.Txt_WhereToLook), {
      once: this.road.state.update,
      ok: () => {
        // Each result starts with its summary closed, even if that of an earlier change was left
        // open.
        this.road.set({ showsSummary: false });
        return 'changed';
      },
      failed: (why) => this.refused(why),
    });
  }

  getSummaryContent = () =>
    joined(
      ' ',
      this.text.Lbl_RSP_ShowSummary_ToastMsg,
      `${this.text.Lbl_RSP_ShowSummary_ToastReference}${this.road.need('selectedRSP').rspReferenceNumber}`,
    );

  isUpdated = () => this.road.live(({ update }) => update.isDone);

  getSummaryShow = () =>
    this.road.live(({ showsSummary }) => [
      {
        title: showsSummary ? this.text.Lbl_RSP_HideSummary_Header : this.text.Lbl_RSP_ShowSummary_Header,
        accordionBody_layoutName: this.hasKeyFacts
          ? ('lvq-pg-uae-rsp-confirm-summary-expand' as const)
          : ('lvq-pg-rsp-confirm-summary-expand' as const),
      },
    ]);

  /**
   * Takes the state from the event instead of flipping it, so an event that comes twice does no
   * harm.
   */
  toggleSummary({ payload: { isCollapsed } }: Tap<{ readonly isCollapsed: boolean }>): void {
    this.road.set({ showsSummary: !isCollapsed });
  }

  cancel() {
    return this.send(this.savings.cancel(this.road.need('selectedRSP'), this.text.Txt_WhereToLook), {
      once: this.road.state.cancellation,
      ok: () => 'cancelled',
      // This is the imported function, not the method of the same name: it leaves the hindrance
      // alone, since a refused cancellation offers no ways to put things right.
      failed: (why) => refused(why, this.text, this.text.Txt_NotCancelled),
    });
  }

  isCancelled = () => this.road.live(({ cancellation }) => cancellation.isDone);

  // What keeps him from it

  lacksProfile = () => this.road.live(({ hindrance }) => hindrance === 'profile');
  lacksKnowledge = () => this.road.live(({ hindrance }) => hindrance === 'knowledge');
  openRiskProfile = () => this.putRight('LUMORA_IRPFNA');
  openKnowledge = () => this.putRight('LUMORA_IRPKNE');

  /** Back from there, he finds his plan again. */
  private putRight(link: 'LUMORA_IRPFNA' | 'LUMORA_IRPKNE') {
    // Must happen before the other pages open. Later hasPlan, isEditing and findPlans take the
    // road up again with resume.
    this.road.keep();
    return this.risks.openPages(link, this.relationship());
  }

  relationship = () => ({ cloakedRelNo: this.road.need('chosen').relationship.relationshipId });

  openTerms(): void {
    this.papers.open({ title: this.text.Lbl_RSP_Edit_Link, url: this.text.Url_RSP_Edit_Link });
  }

  openNotes(): void {
    this.papers.open({ title: this.text.Lbl_RSP_Edit_Link2, url: this.text.Url_RSP_Edit_Link2 });
  }

  private hinderedBy(customCode: 'NO_RISK_PROFILE' | 'NO_KNOWLEDGE') {
    // Says no in the same shape as a refusal, though nothing has been sent. The hindrance decides
    // which way the sheet offers, and the code picks the text, Err_NO_RISK_PROFILE for instance.
    this.road.set({ hindrance: hindranceOf(customCode) });
    return { key: 'refused', args: { reason: this.text[`Err_${customCode}`] } } as const;
  }

  private refused(why: CallFailure) {
    // Overwrites what an earlier refusal left, so that the sheet offers only ways that fit this
    // one.
    this.road.set({ hindrance: hindranceOf(why.customCode) });
    return refused(why, this.text, this.text.Txt_Refused);
  }

  private chosenDay = (day?: Day) => ({ chosen: day && showDay(day) });

  private amountOf({ currencyCode, rspAmount }: SavingsPlanRecord): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, rspAmount);
  }

  /**
   * The dates come as their own argument, so that the same lines serve the plan as the bank has it
   * and as the customer wants it. Name, amount, account and reference are taken from the plan in
   * both cases, for an edit holds only dates.
   */
  private linesOf(plan: SavingsPlanRecord, { rspNextDebitDate, rspEndDate }: PlanDates) {
    return [
      { title: this.text.Lbl_RSP_ReviewRSP_KeyFacts, value: plan.fundName },
      { title: this.text.Lbl_Amount, value: this.amountOf(plan) },
      { title: this.text.Lbl_Next, value: showDay(rspNextDebitDate) },
      { title: this.text.Lbl_End, value: rspEndDate ? showDay(rspEndDate) : this.text.Txt_Open },
      {
        title: this.text.Lbl_From,
        value: plan.settlementAccount ? accountLabel(plan.settlementAccount) : noValue,
      },
      { title: this.text.Lbl_Reference, value: plan.rspReferenceNumber },
    ];
  }
}
