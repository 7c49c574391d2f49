/*
 * Keeps what the highlights page and the sheet of past statements show, in one visit that both
 * read. getHighlights starts the visit afresh and fills in the highlights; openWsPaststatements
 * needs those, and adds the years. The other members turn that state into flags, titles and lines,
 * so they change whenever it is set.
 */
import { inject } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { showDay } from '#base/days';
import { decimalsOf } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import type { EStatement, Paper } from '#domains/accounts/statements/public';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { ChosenInvestor } from '../shared/chosen-investor';
import { type AccountHighlight, type Highlights, WealthStatements, type YearDetails } from './highlights';
import { text } from './texts';

/**
 * Without highlights there is no statement, or none has come yet. The years are stored only if
 * there is at least one.
 */
interface Visit {
  readonly highlights?: Highlights;
  readonly yearDetails?: YearDetails;
}

/**
 * True where neither a day nor an account has come, even if the relationship is known.
 */
const saysNothing = ({ statementDate, accounts }: Highlights): boolean =>
  !statementDate && accounts.length === 0;

/**
 * stmtType comes after the spread, so it wins over one that the statement may have.
 */
const paperOf = (statement: EStatement): Paper => ({ ...statement, stmtType: 'BS' });

export class WealthStatementsFdm extends LumoraProviderBase {
  private readonly investor = inject(ChosenInvestor);
  private readonly statements = inject(WealthStatements);
  private readonly text = this.texts(text);
  private readonly visit = this.pageRoad((): Visit => ({}));

  /**
   * The investor is chosen before the visit begins and the call is made, as the call takes the
   * relationship from him and not from the link. An answer of undefined also counts as shown:
   * hasNone then holds.
   */
  getHighlights({ params: { relationShipId: relationshipId } }: Entry) {
    this.investor.choose({ relationshipId });
    this.visit.begin();
    return this.load(this.statements.getHighlights(this.investor.relationshipId), {
      ok: (highlights) => {
        this.visit.set({ highlights });
        return 'shown';
      },
    });
  }

  hasNone = () => this.visit.live(({ highlights }) => !highlights);
  /** The bank has only said whose statement it would be. */
  isUntold = () => this.visit.live(({ highlights }) => highlights !== undefined && saysNothing(highlights));
  /**
   * Also true where isUntold is: a known relationship without a statement still has its name to
   * show.
   */
  hasStatement = () => this.visit.has('highlights');
  hasLatest = () => this.visit.live(({ highlights }) => highlights?.latest !== undefined);
  /**
   * Past statements are asked for by relationship, so without its id there is nothing to ask.
   */
  canLookBack = () => this.visit.live(({ highlights }) => highlights?.relationShipId !== undefined);
  hasPast = () => this.visit.has('yearDetails');

  relationshipName = () => this.visit.live(({ highlights }) => highlights?.relationshipName);

  statementDay = () =>
    this.visit.live(
      ({ highlights: { statementDate } = {} }) =>
        statementDate && fillIn(this.text.Txt_AsOf, { date: showDay(statementDate) }),
    );

  /**
   * One flat list: an account with two holdings gives three lines.
   */
  accounts = () =>
    this.visit.live(({ highlights }) => highlights?.accounts.flatMap((one) => this.linesOf(one)) ?? []);

  latestPaper = () =>
    this.visit.live(({ highlights }) => highlights?.latest && { payload: paperOf(highlights.latest) });

  openWsPaststatements(): Observable<'successEvent' | 'failureEvent' | undefined> {
    // Years that have been loaded in this visit are shown again without another call.
    if (this.visit.state.yearDetails) return of('successEvent');
    const highlights = this.visit.need('highlights');
    const { relationShipId = '', latest } = highlights;
    return this.withLoader(this.statements.callPastWWealthStatementsApi(relationShipId, latest)).pipe(
      map((yearDetails) => {
        // With nothing in the past and nothing in the highlights, there is no statement at all.
        // Dropping the highlights makes hasNone true, and the undefined answer keeps him on the
        // page.
        if (yearDetails.length === 0 && saysNothing(highlights)) {
          this.visit.set({ highlights: undefined });
          return undefined;
        }
        // The empty list isn't stored, so another tap asks again and hasPast stays false.
        if (yearDetails.length === 0) return 'failureEvent';
        this.visit.set({ yearDetails });
        return 'successEvent';
      }),
    );
  }

  /**
   * The year heads its first month only: for two months of 2023, the first line has the title
   * "2023" and the second has none.
   */
  pastStatements = () =>
    this.visit.live(({ yearDetails = [] }) =>
      yearDetails.flatMap(({ year, months }) =>
        months.map((one, index) => ({
          sectionTitle: index === 0 ? year : undefined,
          title: showDay(one.statementDate, 'MMMM'),
          note: one.statementOnDemandStatus && this.text.Txt_NoDocument,
          payload: paperOf(one),
        })),
      ),
    );

  private linesOf({
    name,
    displayNumber,
    balanceIs,
    currencyCode,
    closingBalance,
    holdings,
  }: AccountHighlight) {
    // The balance is labelled by its kind, "Cash" by Lbl_Cash, with Lbl_Balance to fall back on.
    // Holdings have no section title, so they stay under their account; their quantity keeps the
    // decimals it came with.
    return [
      {
        sectionTitle: `${name} ${displayNumber}`,
        title: lookUp(this.text, balanceIs && `Lbl_${balanceIs}`, this.text.Lbl_Balance),
        value: this.appUtils.formatCurrencyHelper(currencyCode, closingBalance),
      },
      ...holdings.map((held) => ({
        title: held.name,
        value: fillIn(this.text.Txt_Units, {
          quantity: this.appUtils.formatAmount(held.quantity, held.quantity && decimalsOf(held.quantity)),
        }),
      })),
    ];
  }
}
