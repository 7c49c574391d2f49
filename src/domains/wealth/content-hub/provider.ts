/*
 * Holds the loaded insights and the chosen one for the hub's pages. `getInsights` begins the visit
 * with a fresh list, the rows carry each insight as their payload, and `choose` puts the tapped
 * one into the visit, where `title` and `story` find it.
 */
import { inject } from '@angular/core';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Insight, Insights } from './insights';

interface Visit {
  readonly insights?: readonly Insight[];
  /** The one that he reads. */
  readonly chosen?: Insight;
}

export class ContentCommercializationFdm extends LumoraProviderBase {
  private readonly insights = inject(Insights);
  private readonly visit = this.pageRoad((): Visit => ({}));

  getInsights() {
    return this.load(this.insights.getInsights(), {
      ok: (insights) => {
        this.visit.begin({ insights });
        // The page's `call` looks up its next step by this word, so the two must match.
        return 'shown';
      },
    });
  }

  /**
   * While no list is there the length is undefined, not 0, so the page does not claim too early
   * that there is nothing to read.
   */
  hasNone = () => this.visit.live(({ insights }) => insights?.length === 0);

  getInsightResearchDynamicWidgetData = () =>
    this.visit.live(({ insights }) =>
      insights?.map((one) => ({ title: one.title, note: one.summary, payload: one })),
    );

  choose({ payload: chosen }: Tap<Insight>): void {
    this.visit.set({ chosen });
  }

  hasChosen = () => this.visit.has('chosen');
  title = () => this.visit.live(({ chosen }) => chosen?.title);
  story = () => this.visit.live(({ chosen }) => chosen?.text);
}
