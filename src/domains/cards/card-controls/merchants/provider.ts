/*
 * Keeps one visit to the trusted shops of a debit card: the full list, the search and the shop
 * picked for removal. Loading the list comes first, since it takes the card in hand that the
 * search, the summary and the removal use. The rows come from the bank's matches once it has
 * answered a search, and until then from the full list filtered by the keyword.
 */
import { inject } from '@angular/core';
import { catchError, EMPTY, filter, map, type Observable, of, switchMap } from 'rxjs';
import { fillIn, holdsWords } from '#base/text';
import { CardInHand } from '#domains/cards/manage-cards/public';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { merchantsText } from '../texts';
import { TrustedMerchants } from './trusted-merchants';

interface Visit {
  readonly cardId?: unknown;
  readonly merchants?: readonly string[];
  readonly keyword?: string;
  /** What the bank has for the keyword. */
  readonly found?: readonly string[];
  readonly merchant?: string;
}

/** Online shops in which a debit card pays without a further question. */
export class TrustedMerchantsFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly shops = inject(TrustedMerchants);
  private readonly text = this.texts(merchantsText);
  private readonly visit = this.pageRoad((): Visit => ({}));

  hasMerchant = () => this.visit.has('merchant');
  hasMerchants = () => this.visit.live(({ merchants = [] }) => merchants.length > 0);
  /**
   * Before the list has come, this and hasMerchants are both false, so the page doesn't say that
   * there are no shops while it can't know.
   */
  hasNone = () => this.visit.live(({ merchants }) => merchants?.length === 0);

  /** Also for whoever tries again: the link has named the card only once. */
  navigateToDeleteMerchants({ params }: Entry): Observable<'success' | 'gone' | 'error'> {
    // The earlier id is read before begin starts the visit over, and is then put into the new one.
    const { cardId = this.visit.state.cardId } = params;
    this.visit.begin({ cardId });
    return this.inHand.takeOwn(cardId).pipe(
      switchMap((isTaken) => {
        if (!isTaken) return of('gone' as const);
        return this.load(this.shops.getInquiryMerchanttDetails(this.inHand.card.cardId), {
          ok: (merchants) => {
            this.visit.set({ merchants });
            return 'success' as const;
          },
          failed: () => 'error' as const,
        });
      }),
    );
  }

  /**
   * An empty answer from the bank counts as an answer: `??` passes over undefined but not over [],
   * so no rows appear even if a name here would match.
   */
  rows = () =>
    this.visit.live(({ merchants = [], keyword = '', found }) =>
      (found ?? merchants.filter((name) => holdsWords(name, keyword))).map((name) => ({
        title: name,
        payload: name,
      })),
    );

  /** The bank looks for words that are long enough. Until it has answered, and where it can't, the names decide. */
  searchByKeywordResult({ payload }: Tap<string>): Observable<void> {
    const keyword = payload.trim();
    // Without clearing `found`, the matches of the previous keyword would stay on screen under the
    // new one.
    this.visit.set({ keyword, found: undefined });
    if (keyword.length < Number(this.text.Delete_SearchLength)) return EMPTY;
    // A late answer is dropped: if 'shoes' follows 'shoe' before the bank replies, the reply for
    // 'shoe' no longer equals the stored keyword and fails the filter.
    return this.shops.getInquiryMerchanttDetails(this.inHand.card.cardId, keyword).pipe(
      filter(() => this.visit.state.keyword === keyword),
      map((found) => this.visit.set({ found })),
      catchError(() => EMPTY),
    );
  }

  choose({ payload: merchant }: Tap<string>): void {
    this.visit.set({ merchant });
  }

  summary() {
    const { title, number } = this.inHand.card;
    return [
      { title: this.text.Lbl_Shop, value: this.visit.need('merchant') },
      { title: this.text.Lbl_Card, value: `${title} ${number}` },
    ];
  }

  remove() {
    const { cardId } = this.inHand.card;
    const merchant = this.visit.need('merchant');
    return this.send(this.shops.deleteTrustedMerchant(cardId, merchant), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        const { merchants, found } = this.visit.state;
        // Both lists must lose the name, as the rows prefer `found`. With shops A and B and a
        // search that found A, removing A leaves [B] and []. A list that is undefined stays so.
        const others = (names?: readonly string[]) => names?.filter((name) => name !== merchant);
        this.visit.set({ merchants: others(merchants), found: others(found) });
        this.toast(fillIn(this.text.Txt_Removed, { shop: merchant }), { variation: 'positive' });
        return 'removed';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
      unknown: () => ({ key: 'unknown', args: { cardId } }),
    });
  }
}
