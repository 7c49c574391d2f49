import { inject, Injectable, InjectionToken } from '@angular/core';
import { LoggerService } from './loggers';
import { PHONE } from './phone';

export type TagKind = 'PAGELOAD' | 'ACTION';

/** Context values such as `pageName` and `page_inter`. */
export type Tag = Record<string, string | number | boolean | null | undefined>;

export type AnalyticsCollector = (kind: TagKind, tag: Tag, label?: string) => void;

/** Takes the tags where no phone app forwards them. Without one they go nowhere. */
export const ANALYTICS_COLLECTOR = new InjectionToken<AnalyticsCollector>('analytics collector');

/** What customers see and do, for the bank's analytics. No failure reaches the caller. */
@Injectable({ providedIn: 'root' })
export class AnalyticsEngine {
  private readonly phone = inject(PHONE);
  private readonly collect = inject(ANALYTICS_COLLECTOR, { optional: true });
  private readonly logger = inject(LoggerService).prettyLogger('AnalyticsEngine');
  private defaults: Tag = {};

  /** A screen sets these when it opens; all its tags carry them, and the values of the screen before are gone. */
  setDefaultValue(defaults: Tag): void {
    this.defaults = defaults;
  }

  /** Sends one tag. The label names the action; without it the tag's own name does. */
  triggerSiteCatalyst(kind: TagKind, data: Tag = {}, label?: string): void {
    const tag: Tag = { ...this.defaults, ...data };
    try {
      if (!this.phone) this.collect?.(kind, tag, label);
      else if (kind === 'PAGELOAD') this.phone.r47SiteCatalystCallState(contextOf(tag));
      else this.phone.r47SiteCatalystCallAction(label ?? String(tag['evarPageName'] ?? ''), contextOf(tag));
    } catch (error) {
      this.logger.error('triggerSiteCatalyst()', error);
    }
  }
}

const contextOf = (tag: Tag): string =>
  Object.entries(tag)
    .filter(([, value]) => value != null)
    .map(([name, value]) => `${name}=${String(value)}`)
    .join('||');
