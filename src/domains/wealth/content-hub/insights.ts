/*
 * Fetches what there is to read on the markets and turns the reply into `Insight` records whose
 * texts are filled in, so that screens need not handle missing ones.
 */
import { Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { trusted } from '#base/addresses';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';

/** Something to read on the markets. */
export interface Insight {
  readonly contentId: string;
  readonly title: string;
  readonly summary: string;
  readonly text: string;
  /** Missing where it has no picture. */
  readonly photoImageUrl?: string;
}

@Injectable({ providedIn: 'root' })
export class Insights extends ApiBase {
  /** The latest first. */
  getInsights(): Observable<readonly Insight[]> {
    // Defaults are worked out from left to right, so `summary` must stand before the two that fall
    // back on it: an entry with only the summary 'Rates' gets 'Rates' as its title and text, too.
    return this.call('wealthAnalysis/insightsAndResearch').pipe(
      map(({ contentList }) =>
        listed('contentId', contentList).map(
          ({ contentId, summary = '', title = summary, text = summary, photoImageUrl }) => ({
            contentId,
            title,
            summary,
            text,
            photoImageUrl: trusted(photoImageUrl) || undefined,
          }),
        ),
      ),
    );
  }
}
