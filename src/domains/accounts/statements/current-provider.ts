/*
 * Leads a visitor from an account to its latest statement, or to the list of all its statements.
 * getRetailStatement is the entry: it begins the visit with the account's id, may ask the bank for
 * the latest statement, and answers with the way to go. The views then read that visit and show
 * nothing of a statement until one has been stored.
 */
import { inject } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { accountBy } from '#core/stores/customer-profile';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { EStatementService } from './e-statement-service';
import { monthName } from './months';
import { currentText } from './page-texts';
import { type CurrentStatement, nameOf, type Paper } from './relationship';
import { asProduct, statementView } from './tags';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    statement?: StatementRules;
  }
  interface StatementRules {
    /** An account leads straight to the list of its statements. */
    twStatement?: boolean;
  }
}

/**
 * Partial, because the account is known first and the statement is added once the bank has
 * answered.
 */
interface Visit extends Partial<CurrentStatement> {
  readonly accountId?: string;
}

interface AllOfIt {
  readonly key: 'list';
  readonly args: { readonly accountId: string };
}

/** An account's latest statement, and the way to those before it. */
export class RetailStatementFdm extends LumoraProviderBase {
  private readonly statements = inject(EStatementService);
  private readonly text = this.texts(currentText);
  private readonly visit = this.pageRoad((): Visit => ({}));

  /** From an account. */
  getRetailStatement({ params: { accountId } }: Entry): Observable<'current' | 'none' | AllOfIt> {
    // Without a usable id no visit is begun and the bank isn't asked.
    if (typeof accountId !== 'string') return of('none');
    // Must come before openList, which needs the account's id from the visit.
    this.visit.begin({ accountId });
    const { statement } = this.appStore.getGlobalConfig().functionsEligible;
    if (statement?.twStatement) return of(this.openList());
    return this.withLoader(this.statements.getCurrentStatement(accountId)).pipe(
      map((latest) => {
        // Stored even when there is no current statement. The id has to outlast this, as openList
        // on the next line reads it again.
        this.visit.set(latest);
        // That there is none, only the list can say.
        return latest.current ? 'current' : this.openList();
      }),
    );
  }

  openList = (): AllOfIt => ({ key: 'list', args: { accountId: this.visit.need('accountId') } });

  account = () => this.visit.live(({ relationship }) => relationship && nameOf(relationship));

  summary = () =>
    this.visit.live(({ current }) => {
      if (!current) return [];
      const { statementDate, currencyCode, openingBalance, closingBalance } = current;
      const money = this.appUtils.formatCurrencyHelper;
      return [
        {
          title: this.text.Lbl_Month,
          value: monthName(statementDate, this.commonService.getCurrentLocale(), this.lumoraRules),
        },
        { title: this.text.Lbl_Opening, value: money(currencyCode, openingBalance) },
        { title: this.text.Lbl_Closing, value: money(currencyCode, closingBalance) },
      ];
    });

  /**
   * Needs both halves of the reply: the statement itself and, from its relationship, the
   * `stmtType`.
   */
  currentPaper = () =>
    this.visit.live(
      ({ current, relationship }) =>
        current &&
        relationship && {
          payload: { ...current, stmtType: relationship.stmtType, isOpen: true } satisfies Paper,
        },
    );

  /**
   * The product is left out while no relationship is known. An account that isn't in the profile
   * gives an undefined productType instead of failing.
   */
  getBankStatementSiteCataLyst = () => {
    const { relationship, accountId } = this.visit.state;
    const { productType } = accountBy(this.profile, accountId) ?? {};
    const product = relationship && asProduct(relationship, productType, this.lumoraRules);
    return statementView(this.commonService.dashboardName, 'Banking Statement', product);
  };
}
