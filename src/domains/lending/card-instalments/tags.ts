/** What the bank's analytics hear of instalments. */
import { inject, Injectable } from '@angular/core';
import { actionVars, AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';

/**
 * These strings go into the reported names as they are, so rewording one changes what analytics
 * receives.
 */
type Page = 'Select Transactions' | 'Select Repayment Plan' | 'Review and Confirm' | 'Successfully Converted';
type Action = 'Understand Interest Rates' | 'View Repayment Schedule';

/**
 * The review of a statement, for example, becomes 'MobileApp|R47|Cards|Statements|EPP|Review and
 * Confirm'.
 */
const nameOf = (page: Page, isStatement: boolean) =>
  `MobileApp|R47|Cards|${isStatement ? 'Statements' : 'Transactions'}|EPP|${page}`;

@Injectable({ providedIn: 'root' })
export class InstalmentTags {
  private readonly analytics = inject(AnalyticsEngine);

  opened(page: Page, isStatement: boolean, more: Tag = {}): void {
    this.analytics.openPage({ pageName: nameOf(page, isStatement) }, more);
  }

  /**
   * The page name goes out under two keys, and the label both inside the tag and as an argument of
   * its own.
   */
  tapped(action: Action, page: Page, isStatement: boolean): void {
    const name = nameOf(page, isStatement);
    const label = `Cards|EPP:${action}`;
    const tag = { linkTrackVars: actionVars, pagename: name, evarPageName: name, page_inter: label };
    this.analytics.triggerSiteCatalyst('ACTION', tag, label);
  }
}
