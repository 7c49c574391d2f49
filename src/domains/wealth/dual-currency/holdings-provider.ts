/*
 * Answers the holdings list with its tabs, filters and paging, and the details of one holding. The
 * list's settings and results share one state: a change of tab, switch or filter is written there
 * first, then find() builds a query from it and stores the answer if that query is still the
 * current one. openHoldings() has to come first, as it begins this state and sees to it that the
 * visit has relationships. The opened holding is kept in the visit instead.
 */
import { map, type Observable, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn, hasValue, joined, spellDigitsForScreenReader } from '#base/text';
import { lookUp } from '#base/words';
import { accountBy } from '#core/stores/customer-profile';
import type { Selection } from '#lumora/primitives/core/selection';
import type { HeaderView } from '#lumora/engine/views';
import { a11yHeaderText } from '#lumora/providers/a11y';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { BellquayProvider } from './provider-base';
import type { BellquayHolding, HoldingsQuery } from './records';
import { currenciesNamed } from './rules';
import * as tags from './tags';
import { historyText, holdingsText, holdingText } from './texts';

/**
 * The keys are those of HoldingsQuery, so find() can spread a filter straight into the query. An
 * absent key and an undefined value both mean that nothing is narrowed.
 */
type Filter = Partial<
  Pick<HoldingsQuery, 'statusCode' | 'baseCurrencyCode' | 'alternateCurrencyCode' | 'sortByDirection'>
>;
type Dimension = keyof Filter;
/**
 * Also the order of the rows on the filter sheet.
 */
const dimensions = ['statusCode', 'baseCurrencyCode', 'alternateCurrencyCode', 'sortByDirection'] as const;

interface Option {
  readonly title: string;
  /** A currency's code. */
  readonly note?: string;
  /** Without one, all. */
  readonly value?: string;
}

interface List {
  readonly categoryCode: HoldingsQuery['categoryCode'];
  readonly isMaturingSoon: boolean;
  readonly filter: Filter;
  /** The one whose options show. */
  readonly dimension?: Dimension;
  /** What the list answers, or is about to. */
  readonly query?: HoldingsQuery;
  /** Missing while the bank is asked for others. */
  readonly holdings?: readonly BellquayHolding[];
  /** Of all deposits that it has told of, whatever the filter. */
  readonly currencies: readonly string[];
  /**
   * Turned off at each new request and set again by its answer, so the button for more cannot be
   * tapped twice for the same page.
   */
  readonly hasMore: boolean;
  readonly hasFailed: boolean;
}

/** The customer's deposits in two currencies, those that run and those of the past. */
export class BellquayHoldingsFdm extends BellquayProvider {
  private readonly text = this.texts(holdingsText);
  private readonly historyWords = this.texts(historyText);
  private readonly holdingWords = this.texts(holdingText);
  private readonly list = this.pageRoad((): List => ({
    categoryCode: 'ACTIVE',
    isMaturingSoon: false,
    filter: {},
    currencies: [],
    hasMore: false,
    hasFailed: false,
  }));

  /** Whoever comes from the first page has said there for whom he looks. */
  openHoldings() {
    // Begins the list before anything is asked, so it opens on the current deposits without
    // filters, whatever was set the last time.
    this.list.begin();
    // With relationships at hand, the eligibility request is spared and the visit stays untouched,
    // a chosenId included.
    const known = this.visit.state.relationships.length > 0;
    const visit = known
      ? of(undefined)
      : this.load(this.deposits.getEligibility(), {
          ok: ({ relationshipDetails: relationships }) => this.visit.begin({ relationships }),
        });
    // The search has to wait for the visit, because its relationshipKey is built from
    // visit.chosen. An empty list is 'found' as well; the page shows its own text for it.
    return visit.pipe(
      switchMap(() => this.find()),
      map(() => 'found' as const),
    );
  }

  /**
   * The query is first set by find(), so this holds once the list has been asked for.
   */
  isOpen = () => this.list.has('query');

  getHoldingListHeaderWESL = () =>
    this.list.live(({ categoryCode }) =>
      categoryCode === 'HISTORY'
        ? this.titled(this.historyWords.Hdr_eBQ_History, this.historyWords.Txt_Aria_Back)
        : this.titled(this.text.Hdr_eBQ_Your_holdings, this.text.Txt_Aria_Back),
    );

  // Which

  tabs = () =>
    this.list.live(({ categoryCode }) => [
      { name: this.text.Lbl_Current, value: 'ACTIVE', checked: categoryCode === 'ACTIVE' },
      { name: this.text.Lbl_Past, value: 'HISTORY', checked: categoryCode === 'HISTORY' },
    ]);

  /** Its filters are its own. */
  clickHoldingsTab({ payload: { clickedItem } }: Tap<Selection>): Observable<void> {
    const categoryCode = clickedItem === 'HISTORY' ? 'HISTORY' : 'ACTIVE';
    // A status of one tab is not on offer in the other: 'REPAID' exists only for the past,
    // 'ACTIVE' only for the current deposits. Keeping the filter would leave a value that no
    // option shows.
    this.list.set({ categoryCode, isMaturingSoon: false, filter: {} });
    return this.find();
  }

  isCurrent = () => this.list.live(({ categoryCode }) => categoryCode === 'ACTIVE');

  maturingSoon = () => this.list.live(({ isMaturingSoon: switchValue }) => ({ switchValue }));

  switchMaturingSoon({ payload: isMaturingSoon }: Tap<boolean>): Observable<void> {
    this.list.set({ isMaturingSoon });
    return this.find();
  }

  /**
   * Shows for each dimension the title of the option whose value equals the filter's. With nothing
   * set, undefined matches the first option, which has no value, so the row reads Txt_All, or
   * Txt_Latest for sorting.
   */
  filterRows = () =>
    this.list.live(({ filter }) =>
      dimensions.map((payload) => ({
        title: this.nameOfDimension(payload),
        value: this.optionsOf(payload).find(({ value }) => value === filter[payload])?.title,
        payload,
      })),
    );

  openDropdown({ payload: dimension }: Tap<Dimension>): void {
    this.list.set({ dimension });
  }

  hasDropdown = () => this.list.has('dimension');

  dropdownName = () => this.nameOfDimension(this.list.need('dimension'));

  /**
   * The payload is the whole option: chooseOption() takes its value, the tag takes its title.
   */
  dropdownOptions = () => {
    const dimension = this.list.need('dimension');
    return this.optionsOf(dimension).map((payload) => ({
      title: payload.title,
      note: payload.note,
      isChosen: payload.value === this.list.state.filter[dimension],
      payload,
    }));
  };

  chooseOption({ payload: { value } }: Tap<Option>): Observable<void> {
    // The spread keeps the other dimensions: with 'ASCENDING' set, picking a base currency leaves
    // the sorting in place. Picking the option for all stores undefined under its key.
    this.list.set({ filter: { ...this.list.state.filter, [this.list.need('dimension')]: value } });
    return this.find();
  }

  getFilterApplied = () => this.list.live(() => this.isFiltered);

  resetFilter(): Observable<void> {
    this.list.set({ filter: {}, isMaturingSoon: false });
    return this.find();
  }

  // The list

  holdingRows = () =>
    this.list.live(({ holdings = [], categoryCode }) =>
      holdings.map((holding) => {
        // The names pair and date are what fillIn() gets for the text, whether it is the one for
        // running or for past deposits.
        const values = { pair: this.pairText(holding), date: showDay(holding.maturityDate) };
        return {
          title: holding.principalAmount
            ? this.money(holding.baseCurrencyCode, holding.principalAmount)
            : holding.displayAccountNumber,
          note: fillIn(categoryCode === 'ACTIVE' ? this.text.Txt_Ends : this.text.Txt_Ended, values),
          value: this.percent(holding.interestRate),
          payload: holding,
        };
      }),
    );

  /**
   * While the bank is asked, or after a failed first page, holdings is undefined and the
   * comparison is false. The text for an empty list therefore shows only after an answer without
   * deposits.
   */
  hasNone = () => this.list.live(({ holdings }) => holdings?.length === 0);

  getEmptyHoldingsList = () =>
    this.list.live(() =>
      this.isFiltered
        ? joined(' ', this.text.Lbl_NoHoldings_Filter, this.text.Lbl_NoHoldings_Desc)
        : joined(' ', this.text.Lbl_Holdings_NoOrders, this.text.Lbl_Holdings_desc),
    );

  hasMore = () => this.list.live(({ hasMore }) => hasMore);

  /**
   * Counts on from the page asked for last: after page 2 it asks for page 3.
   */
  findMore = (): Observable<void> => this.find(this.list.need('query').page + 1);

  hasFailed = () => this.list.live(({ hasFailed }) => hasFailed);

  /**
   * Asks for the same page again. If page 3 failed, the rows of pages 1 and 2 are still held, and
   * the answer is added to them.
   */
  findAgain = (): Observable<void> => this.find(this.list.need('query').page);

  // One of them

  getEBQForDetailPage({ payload: holding }: Tap<BellquayHolding>): void {
    this.visit.set({ holding });
  }

  hasHolding = () => this.visit.has('holding');

  /** Screen readers say the digits one by one. Behind the phone's own screens, the number stands below the name. */
  getHoldingDetailHeader = (): HeaderView => {
    const { Txt_eBQ_holding_bellquay: name, Txt_eBQ_Holding_EndingWith_accessibility: endingWith } =
      this.holdingWords;
    const { displayAccountNumber } = this.visit.need('holding');
    // Of '123456789012' this takes '9012'. A number shorter than four characters is taken whole,
    // and the same goes for the 14 characters of the subtitle.
    const digits = displayAccountNumber.slice(-4);
    // The name is trimmed where it stands alone. In the app the digits follow on the same line, so
    // spaces at the end of the name are kept.
    const shown = this.isInApp
      ? { titleText: name + this.holdingWords.Lbl_EBQ_SetUp_Account_Dot + digits }
      : {
          titleText: name.trim(),
          subTitleText: this.text.Lbl_EBQ_SetUp_Account_Dot + displayAccountNumber.slice(-14),
        };
    return {
      ...shown,
      a11yHeader: {
        headerText: a11yHeaderText(joined(' ', name.trim(), endingWith, spellDigitsForScreenReader(digits))),
      },
    };
  };

  holdingLines = (): readonly Line[] => {
    const holding = this.visit.need('holding');
    const { Lbl_Current, Lbl_Paid } = this.text;
    // Both ways of paying back read as paid here; payoutLines() tells in which currency. A status
    // outside these three gives no value, and its line is left out below.
    const states = { ACTIVE: Lbl_Current, REPAID: Lbl_Paid, EXCHANGED: Lbl_Paid };
    // The order here is the order on the page. The final filter lets each part return lines
    // without a value, such as a deposit without a reference.
    return [
      { title: this.text.Lbl_State, value: lookUp(states, holding.statusCode, undefined) },
      ...this.termsLines(holding, holding.tenorCode),
      ...this.payoutLines(holding),
      ...this.getBQDetails(this.reviewWords.Lbl_Source, holding.sourceAccountId),
      ...this.getBQDetails(this.reviewWords.Lbl_Disposal, holding.disposalAccountId),
      ...this.riskLines(holding.riskLevelCode),
      { title: this.reviewWords.Lbl_Reference, value: holding.orderReferenceId },
    ].filter(({ value }) => hasValue(value));
  };

  // What the analytics hear

  getEbqHoldingSummarySGTaggingData = () => tags.holdingsShown(this.tabName);

  getBellquayBqDetailsPageTag = () => tags.holdingShown(this.tabName);

  /**
   * Both currency dimensions end in 'CurrencyCode' and share one tag; status and sorting have
   * none.
   */
  getDropdownPageTag = () =>
    this.list.need('dimension').endsWith('CurrencyCode') ? tags.currenciesShown : undefined;

  /**
   * Only the title comes with the tap, so the kind is read from the dimension that is still set in
   * the state.
   */
  getOptionSelectedTaggingData = ({ title }: Option) =>
    tags.optionTapped(this.list.state.dimension === 'sortByDirection' ? 'Sort' : 'Filter', title);

  getToggleTaggingData = (isOn: boolean) => tags.maturingSoonTapped(isOn);

  /**
   * Every request for the list goes through here. The first page clears the rows, so those of an
   * old filter do not stand under a new one; later pages keep them and add to them. With 10 rows
   * held, a second page of 5 makes 15.
   */
  private find(page = 1): Observable<void> {
    const { categoryCode, isMaturingSoon, filter, holdings } = this.list.state;
    const query: HoldingsQuery = {
      relationshipKey: this.visit.chosen.map(({ relationshipId }) => ({ relationshipId })),
      categoryCode,
      page,
      showMaturingSoonDealOnlyFlag: isMaturingSoon,
      ...filter,
    };
    const before = page > 1 ? holdings : undefined;
    // The query is stored before the request starts, as the handlers below compare against it. An
    // earlier error disappears at the same time.
    this.list.set({ query, holdings: before, hasMore: false, hasFailed: false });
    // Compares the object itself, not its content, so each call of find() outdates the one before.
    // If the customer changes tabs while an answer is under way, the late answer no longer touches
    // the rows.
    const isStillAsked = () => this.list.state.query === query;
    return this.load(this.deposits.getHoldingPremiumDeposits(query), {
      ok: ({ premiumDeposits, hasMore }) => {
        const found = premiumDeposits.flatMap((one) => [one.baseCurrencyCode, one.alternateCurrencyCode]);
        // Done for outdated answers too, since a currency seen once is worth offering under any
        // filter. Empty codes are dropped here; repeated ones stay until optionsOf() removes them.
        this.list.set({ currencies: [...this.list.state.currencies, ...found.filter(Boolean)] });
        if (isStillAsked()) this.list.set({ holdings: [...(before ?? []), ...premiumDeposits], hasMore });
      },
      failed: () => {
        // An outdated request that fails must not put an error beside the rows of the newer one.
        if (isStillAsked()) this.list.set({ hasFailed: true });
      },
    });
  }

  /**
   * Looked up by the dimension's own name, so a new dimension needs an entry here. The status is
   * named differently for past and for current deposits.
   */
  private nameOfDimension(dimension: Dimension): string {
    return {
      statusCode: this.list.state.categoryCode === 'HISTORY' ? this.text.Lbl_Status : this.text.Lbl_State,
      baseCurrencyCode: this.text.Lbl_eBQ_BaseCcy,
      alternateCurrencyCode: this.text.Lbl_eBQ_AlternateCcy,
      sortByDirection: this.text.Lbl_Sort,
    }[dimension];
  }

  /**
   * In each case the first option has no value and stands for no narrowing, or for the default
   * order. filterRows() relies on this to find a title when the filter is unset.
   */
  private optionsOf(dimension: Dimension): readonly Option[] {
    const { baseCurrencyCode, alternateCurrencyCode } = this.list.state.filter;
    // The type parameter ties value and label together: 'REPAID' reads Lbl_REPAID, and a value
    // without such a label would not pass the type check.
    const named = <Code extends 'REPAID' | 'EXCHANGED' | 'ASCENDING' | 'DESCENDING'>(value: Code) => ({
      title: this.text[`Lbl_${value}`],
      value,
    });
    /** No deposit has the same currency twice. */
    const currenciesBut = (other?: string) => [
      { title: this.text.Txt_All },
      ...[...new Set([...currenciesNamed(this.text, 'Lbl_eBQ_'), ...this.list.state.currencies])]
        .filter((one) => one !== other)
        .map((value) => {
          // Codes gathered from the bank's answers may have no label in the texts. The code is
          // then the title itself, and the note is left out so it does not appear twice.
          const name: unknown = Reflect.get(this.text, `Lbl_eBQ_${value}`);
          return typeof name === 'string' ? { title: name, note: value, value } : { title: value, value };
        }),
    ];
    switch (dimension) {
      case 'statusCode':
        // Those that run have not been paid back yet.
        return this.list.state.categoryCode === 'HISTORY'
          ? [{ title: this.text.Txt_All }, named('REPAID'), named('EXCHANGED')]
          : [{ title: this.text.Txt_All }, { title: this.text.Lbl_Current, value: 'ACTIVE' }];
      case 'baseCurrencyCode':
        // Leaves out what the opposite filter holds: with 'USD' as the alternate currency, the
        // base currencies are offered without 'USD'. The next case does the same the other way
        // round.
        return currenciesBut(alternateCurrencyCode);
      case 'alternateCurrencyCode':
        return currenciesBut(baseCurrencyCode);
      case 'sortByDirection':
        return [{ title: this.text.Txt_Latest }, named('ASCENDING'), named('DESCENDING')];
    }
  }

  /** Either, while it runs; then the one in which it was paid back. */
  private payoutLines(holding: BellquayHolding): readonly Line[] {
    const { statusCode, baseCurrencyCode, alternateCurrencyCode } = holding;
    const inBase = this.money(baseCurrencyCode, holding.baseMaturityAmount);
    const inAlternate = this.money(alternateCurrencyCode, holding.alternateMaturityAmount);
    // 'REPAID' gives the base amount and 'EXCHANGED' the alternate one. Another status, such as
    // 'ACTIVE', gives undefined, and both possible amounts are listed.
    const paid = lookUp({ REPAID: inBase, EXCHANGED: inAlternate }, statusCode, undefined);
    if (paid) return [{ title: this.text.Lbl_Paid, value: paid }];
    return [
      { title: this.reviewWords.Lbl_Base, value: inBase },
      { title: this.reviewWords.Lbl_Alternate, value: inAlternate },
    ];
  }

  /** Nothing where he has closed it since. */
  private getBQDetails(title: string, accountId: string | undefined): readonly Line[] {
    const account = accountBy(this.profile, accountId);
    return account ? [{ title, value: account.accountName, note: account.accountNumber }] : [];
  }

  /**
   * Sorting and the switch for deposits maturing soon count too, so either alone brings up the
   * button to clear. Keys left with undefined by an option for all do not count.
   */
  private get isFiltered(): boolean {
    const { filter, isMaturingSoon } = this.list.state;
    return isMaturingSoon || Object.values(filter).some(Boolean);
  }

  /**
   * Fixed names for the tags, independent of the tab labels in the texts.
   */
  private get tabName() {
    return this.list.state.categoryCode === 'ACTIVE' ? 'Current' : 'Past';
  }
}
