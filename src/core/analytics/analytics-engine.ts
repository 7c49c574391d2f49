import { inject, Injectable } from '@angular/core';
import { withPlainBlanks } from '#base/money';
import { PHONE } from '#core/device/phone';
import { Lasts } from '#core/session/lasts';
import { sendFromBrowser } from './browser-tags';
import { LoggerService } from './loggers';

/** Context values such as `pageName` and `page_inter`. */
export type Tag = Record<string, string | number | boolean | null | undefined>;

/** The values that the phone is to take up of what a customer does on a page, and of what goes wrong there. */
export const actionVars = 'contextData.page_inter,contextData.pagename,contextData.evarPageName';
export const errorVars = 'contextData.pagename,contextData.evarPageName,contextData.cust_error';

/** What customers see and do, for the bank's analytics. No failure reaches the caller. */
@Injectable({ providedIn: 'root' })
export class AnalyticsEngine {
  private readonly phone = inject(PHONE);
  private readonly logger = inject(LoggerService).prettyLogger('AnalyticsEngine');
  @Lasts('session') private defaults?: Tag = undefined;

  /** A screen sets these when it opens; all its tags carry them, and the values of the screen before are gone. */
  setDefaultValue(defaults: Tag): void {
    this.defaults = defaults;
  }

  /** Tells that a screen shows. */
  openPage(page: Tag, more?: Tag): void {
    this.setDefaultValue(page);
    this.triggerSiteCatalyst('PAGELOAD', more);
  }

  /** Sends one tag. The label names what it tells of; without it the tag's own name does. */
  triggerSiteCatalyst(kind: 'PAGELOAD' | 'ACTION', data: Tag = {}, label?: string): void {
    const tag = plain({ ...this.defaults, ...data });
    const isPage = kind === 'PAGELOAD';
    const name = withPlainBlanks(label ?? String(tag[isPage ? 'pageName' : 'evarPageName'] ?? ''));
    try {
      if (!this.phone) sendFromBrowser(isPage ? 'page' : 'action', name, tag);
      else if (isPage) this.phone.r47SiteCatalystCallState(contextOf(tag));
      else this.phone.r47SiteCatalystCallAction(name, contextOf(tag));
    } catch (error) {
      this.logger.error('triggerSiteCatalyst()', error);
    }
  }
}

/** Words of a page may be among the values, with an amount in them. */
const plain = (tag: Tag): Tag =>
  Object.fromEntries(
    Object.entries(tag).map(([name, value]) => [
      name,
      typeof value === 'string' ? withPlainBlanks(value) : value,
    ]),
  );

const contextOf = (tag: Tag): string =>
  Object.entries(tag)
    .filter(([, value]) => value != null)
    .map(([name, value]) => `${name}=${String(value)}`)
    .join('||');
