/*
 * Supplies the quote page with its titles, conditions, rows and tags. Most rows are derived from
 * the share through the inherited all, so they are streams that follow it, while titles and simple
 * conditions are read at the moment of the call. Market, delay of the prices and way of entry
 * together decide which sections exist and which layouts fill them. The conditions that hide a
 * list are built from that list's own rows, so the two cannot disagree.
 */
import { distinctUntilChanged, map } from 'rxjs';
import { type Decimal, showAmount, withCurrency } from '#base/money';
import { fillIn, joined } from '#base/text';
import type { AccordionToggle } from '#lumora/engine/views';
import type { Tap } from '#lumora/providers/calls';
import { showLastPrice } from '../shared/stock-lines';
import { marketBy, type NamedStock, type StockQuote } from '../shared/stock-records';
import { priceDecimalsOf } from '../shared/stock-rules';
import { orderLabel } from '../stock-services/public';
import { showPrice } from './facts';
import { StockProvider } from './stock-provider';
import { queueRefreshed, quoteRefreshed, quoteShown, sectionOpened } from './tags';

/** Below their headings. Who has come from the phone's own pages sees them under other names. */
const layouts = {
  here: {
    cbbcs: 'lvq-pg-real-quote-relatedcbbcs',
    warrants: 'lvq-pg-real-quote-relatedwarrants',
    company: 'lvq-pg-real-quote-additionaldata',
  },
  fromPhone: {
    cbbcs: 'lvq-pg-stockservice-related-cbbcs-info',
    warrants: 'lvq-pg-stockservice-related-warrants-info',
    company: 'lvq-pg-stockservice-additionaldata-info',
  },
} as const;

/** With the name of each group. */
const linkedNames = {
  linkBullDetails: 'Lbl_StockDetails_BULL',
  linkBearDetails: 'Lbl_StockDetails_BEAR',
  linkCallDetails: 'Lbl_StockDetails_CALLS',
  linkPutDetails: 'Lbl_StockDetails_PUTS',
} as const;
/**
 * Ties the group names to the table above: a group added there is at once allowed in linked, which
 * also uses the name as a property of the share.
 */
type Linked = keyof typeof linkedNames;

/** What a share costs at this moment, who waits to deal in it, and which contracts depend on it. */
export class StockQuoteFdm extends StockProvider {
  protected override readonly shown = 'quote';

  /**
   * The new layout excludes nothing; the old one names showBackToTopAfter as left out.
   */
  frame = () => ({ exclusions: this.hasNewLayout ? [] : (['showBackToTopAfter'] as const) });

  quoteTitle = () =>
    this.isDelayQuote ? this.text.Hdr_StockDetails_Delay_Quote : this.text.Hdr_StockDetails_RealTimeQuote;

  realBasicData = () => this.facts('offers', 'basic');
  additionalData = () => this.facts('company');

  private get isHongKong(): boolean {
    return this.stock.stockMarket.includes('HONGKONG');
  }

  /** On the market whose shares have more to tell: Hong Kong, unless the rules name another. */
  private get hasMore(): boolean {
    // Only the first entry of the rule counts. With no rules, no list or an empty list, first is
    // undefined and the test for Hong Kong decides.
    const [first] = this.rules?.tradeNowShowQuoteDetails ?? [];
    return first ? marketBy(first.market) === this.stock.stockMarket : this.isHongKong;
  }

  /**
   * Only prices of the moment say what a contract is worth. For who has come from the phone's own pages, the market has
   * to say that they are.
   */
  private get hasContracts(): boolean {
    // The comparison with false is strict: for those from the phone's pages a missing switch
    // counts as delayed, so the contracts stay hidden. For the others the delay flag of the quote
    // decides.
    const isPrompt = this.getValue('isWESLEBRKFlow')
      ? this.rules?.switch?.stockDetailSwitchToDelayQuote === false
      : !this.isDelayQuote;
    return this.hasMore && isPrompt;
  }

  isPlain = () => !this.isInAccordions;

  /** Each heading only with something below it, whatever a new price brings. */
  quoteSections = () =>
    this.all((stock) => this.sectionsFor(stock)).pipe(
      distinctUntilChanged((one, other) => one.length === other.length),
    );

  /**
   * Builds the headings from one state of the share; a part that does not apply adds an empty
   * array, so the order stays fixed. quoteSections passes a result on only when the number of
   * headings differs from the last. With basic figures and contracts there are 1 + 2 = 3; a new
   * price leaves it at 3 and nothing is sent, while arriving company figures make it 4 and the
   * list goes out.
   */
  private sectionsFor(stock: StockQuote) {
    const { text: words } = this;
    return [
      ...(this.isInAccordions && this.factsIn(stock, 'offers', 'basic').length > 0
        ? [
            {
              title: words.Lbl_ViewStockQuotes_BasicData,
              expanded: true,
              accordionBody_layoutName: 'lvq-pg-ebrk-stockdetail-basicdata-real' as const,
            },
          ]
        : []),
      ...(this.hasContracts
        ? [
            {
              title: words.Lbl_StockDetails_RelatedCBBCS,
              accordionBody_layoutName: this.layouts.cbbcs,
            },
            {
              title: words.Lbl_StockDetails_RelatedWarrants,
              accordionBody_layoutName: this.layouts.warrants,
            },
          ]
        : []),
      ...(this.hasMore && this.factsIn(stock, 'company').length > 0
        ? [
            {
              title: words.Lbl_StockDetails_AdditionalData,
              accordionBody_layoutName: this.layouts.company,
            },
          ]
        : []),
    ];
  }

  /**
   * Read at each use, by the same flag that hasContracts asks, so condition and layout follow the
   * same way of entry.
   */
  private get layouts() {
    return layouts[this.getValue('isWESLEBRKFlow') ? 'fromPhone' : 'here'];
  }

  /**
   * Currency and market come from the argument, not from the share on the page, so a contract's
   * strike price is shown by the contract's own terms. The number of decimals depends on the price
   * as well as on the market.
   */
  private money({ currencyCode, stockMarket }: NamedStock, price: Decimal): string {
    const { functionsEligible } = this.appStore.getGlobalConfig();
    const decimals = priceDecimalsOf(functionsEligible, stockMarket, price);
    return withCurrency(currencyCode, showAmount(price, this.appUtils.format, decimals));
  }

  /**
   * Joins the groups into one flat list in the order given. The first row of each group carries
   * its heading, since spreading false adds nothing to the others: two bull and three bear
   * contracts give five rows with headings on the first and the third. An empty group leaves
   * neither row nor heading. Without a strike price the note holds no text.
   */
  private linked(...groups: readonly Linked[]) {
    return this.all((stock) =>
      groups.flatMap((group) =>
        stock[group].map((one, place) => ({
          ...(place === 0 && { sectionTitle: this.text[linkedNames[group]] }),
          title: one.stockName,
          value: showLastPrice(one, this.appUtils),
          note: one.strikePrice && fillIn(this.text.Txt_Strike, { price: this.money(one, one.strikePrice) }),
          payload: one,
        })),
      ),
    );
  }

  getStockQuoteRelatedCBBCs = () => this.linked('linkBullDetails', 'linkBearDetails');
  getStockQuoteRelatedWarrants = () => this.linked('linkCallDetails', 'linkPutDetails');

  /** Some markets have only those on shares of Hong Kong. */
  getRealTimeQuoteCommentary = () =>
    !this.isDelayQuote && (this.isHongKong || !this.isInAccordions)
      ? [
          {
            sectionTitle: this.text.Lbl_StockDetails_Commentary,
            title: this.text.Btn_StockDetails_Tessary,
            imageIcon: 'c-external',
            payload: 'commentary' as const,
          },
        ]
      : [];

  /**
   * Counts the rows of both groups together, so bear contracts alone are enough to make this
   * false.
   */
  lacksCBBCs = () => this.getStockQuoteRelatedCBBCs().pipe(map((rows) => rows.length === 0));
  lacksWarrants = () => this.getStockQuoteRelatedWarrants().pipe(map((rows) => rows.length === 0));

  /**
   * The payload is the whole linked record from linked; just the three fields that name the share
   * go on to the next page.
   */
  seeLinked({ payload: { stockCode, stockName, stockMarket } }: Tap<NamedStock>) {
    return { key: 'stock', args: { stockCode, stockName, stockMarket } } as const;
  }

  /** The notice stands on the page, or behind a link. */
  hasNoticeLink = () => this.rules?.importantNoticeShowAsLinkFlag === true;
  /**
   * The exact opposite of the link, so the notice appears in one of the two places. A missing rule
   * is not true and leaves it on the page.
   */
  hasNotice = () => !this.hasNoticeLink();

  noticeTitle = () =>
    this.isDelayQuote
      ? this.text.Txt_StockDetails_Delay_ImportantNotice
      : this.text.Txt_StockDetails_ImportantNotice;

  getRealTimeQuoteTips = () =>
    this.isDelayQuote ? this.text.Txt_StockDetails_Delay_NoticeInfo : this.text.Txt_StockDetails_NoticeInfo;

  /** Who waits to buy and to sell. Only some markets tell. */
  getPriceQueuePageInfo = () =>
    this.all((stock) =>
      (['bidQueue', 'askQueue'] as const).flatMap((queue) =>
        stock[queue].map((entry, place) => ({
          ...(place === 0 && { sectionTitle: this.text.Queues[queue] }),
          title: showPrice(stock, entry.price, this.appUtils),
          value: joined(
            ', ',
            entry.quantity &&
              fillIn(this.text.Txt_Queue, { quantity: showAmount(entry.quantity, this.appUtils.format) }),
            fillIn(this.text.Txt_Parties, { parties: entry.numberOfParties }),
          ),
        })),
      ),
    );

  /**
   * Both queues feed the same rows, so a bid queue of five entries and an empty ask queue give
   * five rows and true.
   */
  hasQueue = () => this.getPriceQueuePageInfo().pipe(map((rows) => rows.length > 0));
  lacksQueue = () => this.getPriceQueuePageInfo().pipe(map((rows) => rows.length === 0));

  quoteTag = () => quoteShown(this.quoted);
  /**
   * The title shown on the heading is what identifies the opened section in the tag.
   */
  sectionTag = ({ bindedData: { title } }: AccordionToggle<{ readonly title: string }>) =>
    sectionOpened(this.quoted, title);
  quoteRefreshTag = () => quoteRefreshed(this.quoted);

  /**
   * Built anew for each tag, so the label fits the share at that moment. It is spread last and
   * replaces a label that viewed might bring.
   */
  private get quoted() {
    return { ...this.viewed, label: orderLabel(this.stock, this.orderWords) };
  }

  /**
   * Hands over the imported tag as it is; unlike the tags above, it carries nothing of the share.
   */
  queueRefreshTag = () => queueRefreshed;
}
