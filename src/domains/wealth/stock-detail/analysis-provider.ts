/*
 * Turns what analysts say of the open share into the rows, table and graph of the analysis page.
 * loadAnalysis has to succeed first: it puts the reply on the road, and the other methods read it
 * from there, together with the share held by the visit. Words and arithmetic are left to
 * consensusView.
 */
import type { AnalystConsensus } from '../shared/stock-records';
import { consensusView, courseOfRatings, explained } from './consensus';
import { StockProvider } from './stock-provider';
import { analystsText } from './texts';

/** What analysts say of a share. */
export class StockAnalysisFdm extends StockProvider {
  private readonly analystsText = this.texts(analystsText);
  private readonly road = this.pageRoad((): { readonly consensus?: AnalystConsensus } => ({}));

  loadAnalysis() {
    // The targets are shown in the share's currency and decimals, so without a share nothing is
    // asked for.
    if (!this.visit.state.stock) return 'none';
    return this.load(this.stocks.retrieveAnalystConsensus(this.visit.need('stockCode')), {
      ok: (consensus) => {
        this.road.set({ consensus });
        return 'ready';
      },
    });
  }

  /**
   * Worked out anew at each read; `need` relies on loadAnalysis having stored the consensus.
   */
  private get view() {
    return consensusView(
      this.road.need('consensus'),
      this.visit.need('stock'),
      this.analystsText,
      this.appUtils,
    );
  }

  /**
   * With no analysts their text is '', and the filter drops it so that no separator is left
   * dangling.
   */
  average = () => {
    const { rating, score, analysts } = this.view;
    return { value: rating, descValue: [score, analysts].filter(Boolean).join(' · ') };
  };

  ratings = () => ({
    headers: [this.analystsText.Lbl_Rating, ...this.analystsText.When].map((content) => ({ content })),
    rows: this.view.ratings.map(({ name, data }) => ({
      item: [name, ...data].map((content) => ({ content })),
    })),
  });

  target = () => this.lines(this.view.target);
  forecast = () => this.view.forecast;

  /**
   * An empty history gives null rather than a graph without points.
   */
  ratingsCourse = () => {
    const consensus = this.road.need('consensus');
    return consensus.history.length
      ? { title: this.analystsText.Hdr_Graph, showOptions: false, chartData: courseOfRatings(consensus) }
      : null;
  };

  /** Each with a column for each period. */
  peers = () =>
    this.view.peers.map(({ name: title, data }) => ({
      title,
      sections: [
        Object.values(this.analystsText.Peers).map((period, place) => ({
          labels: [{ label: period, variation: 'tiny-neutral' }, data[place] ?? ''],
        })),
      ],
    }));

  hasPeers = () => this.view.peers.length > 0;

  about = () => explained(this.analystsText).map((textValue) => ({ textValue }));
}
