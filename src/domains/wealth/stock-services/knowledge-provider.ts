/*
 * Asks a customer which harder products he knows and where he learned of them, and sends that to
 * the bank. It starts from the refusal kept with the order, from which it works out the products
 * he has yet to declare. His ticks and his source live on this page's own road, while the account
 * comes from the order's road. So begin must run before the page shows, and the order must have an
 * account by the time he submits.
 */
import { inject } from '@angular/core';
import { reasonIn } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { StockAgreementsApi } from '../shared/stock-agreements-api';
import type { DerivativeKnowledge } from '../shared/stock-records';
import { knowledgeText, unknownProducts } from '../stock-trade/public';
import { StockTradeRoad } from './road';

type Product = DerivativeKnowledge['products'][number];
type Knowing = DerivativeKnowledge['sourceOfDerivative'];

interface Answers {
  /** What the bank wants him to know before he buys this. */
  readonly missing: readonly Product[];
  /**
   * What he has ticked so far, whether or not the bank asked for it.
   */
  readonly known: readonly Product[];
  readonly source?: Knowing;
  readonly saving: Submission;
}

const products: readonly Product[] = ['ETF', 'STRUCTURE'];
const sources: readonly Knowing[] = ['TRAINING', 'WORK', 'TRADING'];

/** What customers say to know of products that are harder to judge than a share. */
export class StockKnowledgeFdm extends LumoraProviderBase {
  private readonly stocks = inject(StockAgreementsApi);
  private readonly order = inject(StockTradeRoad);
  private readonly words = this.texts(knowledgeText);
  private readonly road = this.pageRoad((scope): Answers => ({
    missing: [],
    known: [],
    saving: new Submission(scope),
  }));

  begin() {
    // With no refusal, or one that names no product, the list is empty and begin answers false, so
    // the caller can tell that there is nothing to ask.
    const missing = unknownProducts(this.order.state.refusal?.customCode ?? '');
    this.road.begin({ missing });
    return missing.length > 0;
  }

  getPageInfo = () =>
    this.road.live(({ known }) =>
      products.map((product) => ({
        title: this.words.Products[product].Name,
        note: this.words.Products[product].About,
        isTicked: known.includes(product),
        payload: product,
      })),
    );

  turn({ payload: product }: Tap<Product>): void {
    const { known } = this.road.state;
    // Flips one product and keeps the order of the products list. With ETF ticked, a tap on
    // STRUCTURE gives both; a second tap on ETF leaves STRUCTURE.
    this.road.set({ known: products.filter((one) => known.includes(one) !== (one === product)) });
  }

  knowsSome = () => this.road.live(({ known }) => known.length > 0);

  getPageInfoSelection = () =>
    this.road.live(({ source }) =>
      sources.map((one) => ({
        title: this.words.Sources[one],
        isChosen: one === source,
        payload: one,
      })),
    );

  choose({ payload: source }: Tap<Knowing>): void {
    this.road.set({ source });
  }

  /**
   * A source is needed in any case. Every missing product must be ticked, and extra ticks do no
   * harm; with nothing missing, the source alone is enough.
   */
  canSubmit = () =>
    this.road.live(
      ({ missing, known, source }) => source !== undefined && missing.every((one) => known.includes(one)),
    );

  submit() {
    const { accountId } = this.order.need('account');
    // All that he ticked is sent, not just what was missing.
    const knowledge = { sourceOfDerivative: this.road.need('source'), products: this.road.state.known };
    return this.send(this.stocks.updateKnowledgeAndExperience(accountId, knowledge), {
      once: this.road.state.saving,
      ok: () => 'saved',
      failed: (why) => {
        // The bank says nothing of the order here.
        this.order.set({ refusal: undefined });
        return {
          key: 'refused',
          args: { reason: reasonIn(why, this.words) ?? this.words.Err_Save },
        } as const;
      },
    });
  }
}
