/*
 * Holds the state behind the instalment screens and turns the plans into rows, tabs and facts. The
 * entry loads the loan summary, drops what the link or the market rule excludes, and starts the
 * road with the rest and the kind of the latest plan. The tab and row handlers then change kind
 * and one on that road, and the live readers work out their lists from it. What concerns a single
 * plan, such as its facts, schedule, questions and agreement, reads one with need, so
 * chooseInstalment has to come first.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { showDay } from '#base/days';
import { type BankAmount, decimalsOf } from '#base/money';
import { accountLabel, fillIn, joined } from '#base/text';
import { foremost } from '#base/told';
import { EppBookingService } from '#domains/lending/card-instalments/public';
import type { AccordionToggle } from '#lumora/engine/views';
import { isSameAccount } from '#core/stores/customer-profile';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { Agreements } from '../shared/agreements';
import { allKinds, type Instalment, Instalments, isOf, isPast, type Kind, leftOf } from './instalments';
import { text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** What was bought to be paid later is among the instalments. */
    enableInstallmentsInquiryBNPL: boolean;
  }
}

/**
 * Nothing is set until the entry has loaded: a missing all means not loaded yet, while an empty
 * one means that there are no plans to show.
 */
interface Inquiry {
  readonly all?: readonly Instalment[];
  readonly kind?: Kind;
  readonly one?: Instalment;
}

/** What the customer pays back in instalments, now or in the past. */
export class CardsInstalmentsFdm extends LumoraProviderBase {
  private readonly instalments = inject(Instalments);
  private readonly plans = inject(EppBookingService);
  private readonly agreements = inject(Agreements);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((): Inquiry => ({}));

  hasInstalment = () => this.road.has('one');

  /** A link may name the card or the account that it is about. */
  initCardsInstalmentsWithProfile({ params: { cardId } }: Entry) {
    // Without a cardId in the link the plans of all accounts stay. With the rule off, pay-later
    // plans go here, before the tabs are worked out, so they leave no tab behind either.
    return this.load(this.instalments.getLoanSummary(), {
      ok: (instalments) => {
        const all = instalments.filter(
          (one) =>
            (typeof cardId !== 'string' || isSameAccount(this.profile, one.accountId, cardId)) &&
            (this.rule('enableInstallmentsInquiryBNPL') || !isOf('payLater', one)),
        );
        // The latest is what he may just have booked.
        const latest = foremost(all);
        // Where nothing is left there is no latest plan, so kind stays undefined and
        // instalmentRows gives no rows.
        this.road.begin({ all, kind: allKinds.find((kind) => latest && isOf(kind, latest)) });
        return 'shown';
      },
      failed: () => 'unavailable',
    });
  }

  hasNone = () => this.road.live(({ all }) => all?.length === 0);
  hasTabs = () => this.road.live(({ all }) => kindsAmong(all).length > 1);

  instalmentsTabList = () =>
    this.road.live(({ all, kind }) =>
      kindsAmong(all).map((value) => ({
        name: this.text[`Tab_${value}`],
        value,
        checked: value === kind,
      })),
    );

  updateSelectedInstallmentTab({ payload: { clickedItem } }: Tap<Selection>): void {
    // Looks up the clicked value among the known kinds; one that is none of them would leave the
    // list without rows.
    this.road.set({ kind: allKinds.find((kind) => kind === clickedItem) });
  }

  /** Those that are paid back stand under the others. */
  instalmentRows = () =>
    this.road.live(({ all = [], kind }) => {
      const shown = all.filter((one) => kind && isOf(kind, one));
      // A plan is past at exactly 0 instalments to come; one for which the bank gives no count
      // stays among the active.
      const [past, active] = [shown.filter(isPast), shown.filter((one) => !isPast(one))];
      return [
        ...this.group(this.text.Hdr_UVROBkActiveInstalments, active),
        ...this.group(this.text.Hdr_UVROBkPastInstalments, past),
      ];
    });

  private group(heading: string, instalments: readonly Instalment[]) {
    // The heading goes with the first row, so a group without plans shows no heading.
    return instalments.map((one, index) => {
      // Where both sums of an active plan are known, the note tells them together and value stays
      // empty, so that no sum stands there twice. Otherwise value shows the outstanding amount, or
      // for a past plan what it was at first.
      const left = isPast(one)
        ? undefined
        : leftOf(one, this.text.Txt_LeftOf, this.appUtils.formatCurrencyHelper);
      return {
        title: one.transactionDescription,
        note: joined(' · ', left, this.nextOf(one)) || accountLabel(one),
        value: left ? undefined : this.money(one, isPast(one) ? one.loanAmount : one.outstandingAmount),
        sectionTitle: index === 0 ? heading : undefined,
        payload: one,
      };
    });
  }

  private nextOf(one: Instalment): string | undefined {
    const { nextInstallmentDate: next, nextInstallmentAmount } = one;
    return (
      next &&
      fillIn(this.text.Txt_Next, { amount: this.money(one, nextInstallmentAmount), day: showDay(next) })
    );
  }

  chooseInstalment({ payload: one }: Tap<Instalment>): void {
    this.road.set({ one });
  }

  // One of them

  getCardsInstalments105Hdr = () => this.road.need('one').transactionDescription;

  facts(): readonly Line[] {
    const one = this.road.need('one');
    // Progress needs both counts: 12 in all with 5 to come gives 7 done of 12. If either is
    // missing, that line is left out.
    const { tenor, remainingTenor, annualRate } = one;
    const next = this.nextOf(one);
    return [
      { title: this.text.Lbl_Left, value: this.money(one, one.outstandingAmount), note: next },
      { title: this.text.Lbl_Amount, value: this.money(one, one.loanAmount) },
      ...(tenor === undefined || remainingTenor === undefined
        ? []
        : [
            {
              title: this.text.Lbl_Instalments,
              value: fillIn(this.text.Txt_Progress, { done: tenor - remainingTenor, all: tenor }),
            },
          ]),
      {
        title: this.text.Lbl_Rate,
        value: fillIn(this.text.Txt_Rate, {
          rate: this.appUtils.formatAmount(annualRate, annualRate && decimalsOf(annualRate)),
        }),
      },
      { title: this.text.Lbl_Account, value: accountLabel(one) },
      { title: this.text.Lbl_Booked, value: showDay(one.bookingDate) },
    ];
  }

  /**
   * The rows come from a call of their own, and the number in all is the count of rows, not the
   * plan's tenor. Missing interest becomes NaN, which is not above 0, so such a row is worded like
   * one with 0 interest.
   */
  scheduleRows() {
    const one = this.road.need('one');
    const { accountId: cardId, loanReferenceId } = one;
    return this.plans.getRepaymentSchedule({ cardId, loanReferenceId }).pipe(
      map((schedule) =>
        schedule.map((row): Line => ({
          title: showDay(row.installmentDate),
          value: this.money(one, row.installmentAmount),
          note: fillIn(
            Number(row.installmentInterestAmount) > 0
              ? this.text.Txt_Instalment
              : this.text.Txt_WithoutInterest,
            {
              number: row.installmentNumber,
              all: schedule.length,
              interest: this.money(one, row.installmentInterestAmount),
            },
          ),
        })),
      ),
    );
  }

  /** What customers ask depends on what they pay back. */
  getCardsInstalments105Routing() {
    const one = this.road.need('one');
    if (isOf('loans', one)) return 'lopqna';
    return isOf('payLater', one) ? 'bnplqna' : 'eppqna';
  }

  /** Only markets that have a record for it want to know which answers are read. */
  recordTEPPBookingPage855PageLoad = ({ bindedData }: AccordionToggle<{ readonly question: string }>) => {
    const [module, key] = ['LVQTEPP', 'TRANSACTION_EPP_QUESTION_DETAIL_PAGE_PAGELOAD'] as const;
    // Where the market has no record, the chain ends in undefined and no tag is returned.
    const record = this.lumoraRules.siteCatalystUpgrade?.[module]?.[key];
    return record && { ...record, upgrade: { module, key, values: { questionTitle: bindedData.question } } };
  };

  initCardsInstalmentsUAPDF() {
    const { loanReferenceId } = this.road.need('one');
    return this.load(this.instalments.getUserAgreement(loanReferenceId), {
      ok: ({ base64UAPDF }) => {
        // Checked first, since an empty document is a regular reply here and must not be passed on
        // to show.
        if (!base64UAPDF) return 'none';
        this.agreements.show(base64UAPDF, this.text);
        return 'opened';
      },
    });
  }

  private money({ currencyCode }: Instalment, amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }
}

/**
 * Follows the order of allKinds, not that of the bank's list, so the tabs keep their order
 * whatever was booked last.
 */
const kindsAmong = (all: readonly Instalment[] = []): readonly Kind[] =>
  allKinds.filter((kind) => all.some((one) => isOf(kind, one)));
