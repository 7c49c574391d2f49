/*
 * Holds what the pages for choosing an account and a month show, and changes it as the customer
 * taps. There are two page roads: one keeps the relationships that the bank has answered with, the
 * other the account in view with its statements, year, month and tick. The entry methods fill
 * them, getRelationships for the first page and profileEstmtAccToView for the second. The view
 * methods derive rows, chips and the button from that state, and the tap methods write to it, so
 * the views need no updating by hand.
 */
import { inject } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { showDay } from '#base/days';
import { joined } from '#base/text';
import { proposed } from '#base/told';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { cta } from '#lumora/builders';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { EStatementService } from './e-statement-service';
import { monthName } from './months';
import { accountsText, listText } from './page-texts';
import {
  type EStatement,
  nameOf,
  type Paper,
  sectionsOf,
  type StatementRelationship,
  type Statements,
  yearsOf,
} from './relationship';
import { monthsPage, siteOf, tags } from './tags';

/**
 * Begins with nothing but the tick, which is off. The account comes next, and its relationship and
 * statements follow once the bank has answered, so the views have to cope with their absence.
 */
interface Listed extends Partial<Statements> {
  readonly accountId?: string;
  /** The statements are a child's of the customer's. */
  readonly childFullName?: string;
  readonly year?: string;
  readonly month?: EStatement;
  /** The customer has ticked what he should know. */
  readonly hasAgreed: boolean;
}

/** All statements that the bank has kept, of whatever the customer has there. */
export class EstatementFdm extends LumoraProviderBase {
  private readonly statements = inject(EStatementService);
  private readonly deeplink = inject(DeeplinkService);
  private readonly accountsText = this.texts(accountsText);
  private readonly text = this.texts(listText);
  private readonly held = this.pageRoad(
    (): { readonly relationships?: readonly StatementRelationship[] } => ({}),
  );
  private readonly list = this.pageRoad((): Listed => ({ hasAgreed: false }));

  getRelationships(): Observable<'shown'> {
    // Ends the list of an earlier account before the call. If its accountId were left and this
    // call failed, tryAgain would lead to that list instead of the accounts.
    this.list.end();
    return this.withLoader(this.statements.getRelationships()).pipe(
      map((relationships) => {
        this.held.begin({ relationships });
        return 'shown';
      }),
    );
  }

  /**
   * Makes one flat list of the sections, with the title on the first row of each. Sections of two
   * rows and one row give three rows, titled at the first and the third.
   */
  relationships = () =>
    this.held.live(({ relationships = [] }) =>
      this.sectionsOf(relationships).flatMap(({ title, rows }) =>
        rows.map((one, index) => ({
          sectionTitle: index === 0 ? this.accountsText[title] : undefined,
          title: one.relationShipHeader,
          note: one.relationShipName,
          payload: one,
        })),
      ),
    );

  /** What the bank has not answered: whose statements there are, or those of one account. */
  tryAgain = () => {
    // An accountId is there as soon as a list has been begun, even if its statements never came,
    // and that tells which of the two calls to repeat.
    const { accountId, childFullName } = this.list.state;
    return accountId ? ({ key: 'list', args: { accountId, childFullName } } as const) : 'accounts';
  };

  /**
   * Undefined means not answered yet and doesn't count as none. A customer with just a closed card
   * does have none while enableClosedCardStmt is off, since no section is left.
   */
  hasNone = () =>
    this.held.live(
      ({ relationships }) => relationships !== undefined && this.sectionsOf(relationships).length === 0,
    );

  private sectionsOf(relationships: readonly StatementRelationship[]) {
    return sectionsOf(relationships, this.appStore.getGlobalConfig().functionsEligible.enableClosedCardStmt);
  }

  choose = ({ payload: { id: accountId } }: Tap<StatementRelationship>) =>
    ({ key: 'chosen', args: { accountId } }) as const;

  /**
   * The tag comes as a pair, which the builders' pages take as an object with named parts.
   */
  selectedStatement = (relationship: StatementRelationship) => {
    const [overwriteData, action] = tags.selectedStatement(relationship);
    return { overwriteData, action };
  };

  /** Where the link names no account, it is the customer's first. After a reload nobody knows which it was. */
  profileEstmtAccToView({ params: { accountId, childFullName } }: Entry): Observable<'success' | 'none'> {
    // The first account stands in just for a requested deep link; any other entry without an
    // accountId ends in "none".
    const id =
      accountId ?? (this.deeplink.isRequestedDeeplink('LUMORA_ESTATEMENT') ? this.firstAccount : undefined);
    if (typeof id !== 'string') return of('none');
    // Done before the call, so that tryAgain knows the account and the child's name if the call
    // fails.
    this.list.begin({
      accountId: id,
      childFullName: typeof childFullName === 'string' ? childFullName : undefined,
    });
    return this.withLoader(this.statements.getStatements(id)).pipe(
      map((found) => {
        // Has to come before turnTo, which reads the statements from this state.
        this.list.set(found);
        // The years come latest first: with statements of 2023 and 2024 this turns to "2024".
        // Without statements the year stays undefined.
        this.turnTo(yearsOf(found.statements)[0]?.year);
        return 'success';
      }),
    );
  }

  getPSEStatementHeader = () => {
    const { childFullName } = this.list.state;
    return joined(' · ', childFullName, this.text.Hdr_accListing);
  };

  listedAccount = () => this.list.live(({ relationship }) => relationship && nameOf(relationship));

  /**
   * Decides whether the way to paper statements is offered; for a child's account it is not.
   */
  isOwn = () => this.list.live(({ childFullName }) => childFullName === undefined);
  hasMonths = () => this.list.has('month');
  /**
   * A single year leaves nothing to choose, so its chip is not shown.
   */
  hasYears = () => this.list.live(({ statements = [] }) => yearsOf(statements).length > 1);

  years = () =>
    this.list.live(({ statements = [], year: chosen }) =>
      yearsOf(statements).map(({ year }) => ({ name: year, value: year, checked: year === chosen })),
    );

  chooseYear({ payload: { clickedItem: year } }: Tap<Selection>): void {
    // A tap on the year already shown must not call turnTo, which would replace the month that the
    // customer has picked.
    if (year !== this.list.state.year) this.turnTo(year);
  }

  months = () =>
    this.list.live(({ statements = [], year, month }) => {
      // An unknown or undefined year gives an empty list.
      const { months = [] } = yearsOf(statements).find((one) => one.year === year) ?? {};
      return months.map((one) => ({
        title: monthName(one.statementDate, this.commonService.getCurrentLocale(), this.lumoraRules),
        note: one.statementOnDemandStatus && this.text.Txt_NoDocument,
        isChosen: one === month,
        payload: one,
      }));
    });

  /**
   * Leaves hasAgreed as it is, so a tick holds for the other months of the list too.
   */
  chooseMonth({ payload: month }: Tap<EStatement>): void {
    this.list.set({ month });
  }

  /**
   * Without a chosen month there is nothing to agree to, and the disclaimer gets no values.
   */
  disclaimer = () =>
    this.list.live(({ hasAgreed, month }) =>
      month ? { checkboxInputs: { checked: hasAgreed } } : undefined,
    );

  missing = () =>
    this.list.live(({ hasAgreed, month }) => (month && !hasAgreed ? this.text.Txt_Missing : undefined));

  agree({ payload: { checked } }: BoxTap): void {
    this.list.set({ hasAgreed: checked });
  }

  /**
   * There is a paper as soon as a month is chosen, but the button is enabled by the tick alone.
   * isKnown spares the customer the confirming sheet in pdfClick; isOpen is not set, so the proof
   * is still asked for.
   */
  chosenPaper = () =>
    this.list.live(
      ({ month, relationship, hasAgreed }) =>
        month &&
        relationship && {
          isEnabled: hasAgreed,
          payload: { ...month, stmtType: relationship.stmtType, isKnown: true } satisfies Paper,
        },
    );

  /**
   * The action names the month of the statement, such as "Selected Month:March 2024 Link|Middle",
   * and serves as page_inter as well.
   */
  getPSPastDownloadPDFActionSiteCatalyst = ({ statementDate }: Paper) => {
    const relationship = this.list.need('relationship');
    const action = `Selected Month:${showDay(statementDate, 'MMMM YYYY')} Link|Middle`;
    return cta(monthsPage, ['select item', 'link', 'Middle'], {
      ...siteOf(relationship),
      page_inter: action,
      action,
    });
  };

  private turnTo(year: string | undefined): void {
    const { statements = [] } = this.list.state;
    const { months = [] } = yearsOf(statements).find((one) => one.year === year) ?? {};
    // The latest of which there is a document.
    this.list.set({ year, month: proposed(months, (one) => !one.statementOnDemandStatus) });
  }

  /**
   * Goes through the categories in their order and takes the first account that isn't marked with
   * isInlineMessageDisplay. If there is none, the entry ends in "none".
   */
  private get firstAccount(): string | undefined {
    return Object.values(categories)
      .flatMap((category) => accountsIn(this.profile, category))
      .find(({ isInlineMessageDisplay }) => !isInlineMessageDisplay)?.cloakedAccountNo;
  }
}
