import { inject, Injectable } from '@angular/core';
import { of, take } from 'rxjs';
import { isPlainObject } from '#base/same';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import type { SiteCatalystData, SiteCatalystOption, TagUpgrade } from '#core/domains/meta-event';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { ContentService } from '#core/texts/content-service';
import { marketWords, withWords } from '../metadata/placeholders';
import { FdmApiService } from '../providers/fdm-api-service';
import type { Cause } from './cause';

/** Sends the tags of pages and events. Nobody waits for one, and it goes out even when its page has gone. */
@Injectable({ providedIn: 'root' })
export class Tags {
  private readonly providers = inject(FdmApiService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly content = inject(ContentService);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('Tags');

  /** A provider that makes the tag gets the event's payload and the `kvPayload`; when it answers none, none goes. */
  triggerSiteCatalyst(kind: 'PAGELOAD' | 'ACTION', option?: SiteCatalystOption, cause?: Cause): void {
    if (!option) return;
    const given = [cause?.event.payload, cause?.kvPayload];
    const made = 'methodName' in option ? this.providers.getData(option.methodName, given) : of(option);
    made.pipe(take(1)).subscribe({
      next: (tag) => {
        if (isTag(tag)) this.send(option.eventType ?? kind, tag);
      },
      error: (error: unknown) => this.logger.error('triggerSiteCatalyst()', String(error)),
    });
  }

  /** Providers write the market and its words into their tags as pages do. */
  private send(kind: 'PAGELOAD' | 'ACTION', { upgrade, ...usual }: SiteCatalystData): void {
    const given = (upgrade && this.recordSiteCatalyst(upgrade)) ?? usual;
    const market = new Map(Object.entries(marketWords(this.common)));
    const tag = withWords(JSON.stringify(given), (name) => market.get(name) ?? this.wordFor(name));
    const { action } = tag as SiteCatalystData;
    this.analytics.triggerSiteCatalyst(kind, flat(tag as SiteCatalystData), action);
  }

  /** The market's own record, if it has one. */
  private recordSiteCatalyst({ module, key, values = {} }: TagUpgrade): SiteCatalystData | undefined {
    const record = this.store.getGlobalConfig().getLumoraRules().siteCatalystUpgrade?.[module]?.[key];
    const filled = (text: string) =>
      text.replace(/\$\{(\w+)\}/g, (place, name: string) => values[name] ?? place);
    return (
      record &&
      (JSON.parse(JSON.stringify(record), (_, value: unknown) =>
        typeof value === 'string' ? filled(value) : value,
      ) as SiteCatalystData)
    );
  }

  /** The page that sends the tag has loaded its texts. */
  private wordFor(name: string): string {
    const [module = '', page = '', ...path] = name.split('/');
    const word = this.content.getContentFromStore<unknown>(module, page, path.join('.'));
    return typeof word === 'string' ? word : '';
  }
}

const isTag = (tag: unknown): tag is SiteCatalystData =>
  isPlainObject(tag) && isPlainObject(tag['overwriteData']);

/** The analytics know no groups: their members go beside the others. */
const flat = ({ overwriteData }: SiteCatalystData): Tag =>
  Object.fromEntries(
    Object.entries(overwriteData).flatMap((entry) =>
      isPlainObject(entry[1]) ? Object.entries(entry[1]) : [entry],
    ),
  ) as Tag;
