/*
 * Lets the customer narrow down a list of bonds by currency, credit rating, typed ranges,
 * yes-or-no features and several lists of chips. Starting values come from the state that bondRoad
 * keeps for the visit, and from then on the screen works on its own fields. Chips, ratings and
 * answers go into choices, while currencies and typed text are kept beside them. Only apply joins
 * them, writes them back to the visit and then leads backward, so leaving in another way changes
 * nothing there. Opened for the watchlist, the screen reads and writes that list's own choices and
 * offers no sorting.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { catchError, combineLatest, map, of } from 'rxjs';
import type { Decimal, Written } from '#base/money';
import { fillIn, holdsWords } from '#base/text';
import { lookUp } from '#base/words';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { toggled } from '#lumora/primitives/core/selection';
import { type BondOrderTexts, loadBondOrderTexts } from '../../shared/bond-order-texts';
import type { BondDimension, BondMeasure, CreditRating } from '../../shared/bond-records';
import { BondsApi } from '../../shared/bonds-api';
import { bondRoad } from '../road';
import {
  allCurrencies,
  between,
  type Choices,
  currenciesAfter,
  dimensions,
  directionOf,
  faultIn,
  features,
  measures,
  newSearch,
  type Range,
  sortNamesIn,
  type SortOrder,
  sortOrders,
  withUnit,
} from '../search';
import { bondTags, type FilterList } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * The page's texts with the countries merged into their options, so a country is looked up in the
 * same way as each other dimension.
 */
type FilterTexts = ReturnType<typeof withCountries>;
type End = keyof Range;
type Feature = (typeof features)[number];

/**
 * The heading of each dimension, as a key into the page's texts. The satisfies clause makes the
 * compiler demand one entry for each dimension and an existing text for each entry, so a new
 * dimension can't be added without its heading.
 */
const names = {
  couponTypes: 'Txt_eBondsFilter_CouponType',
  riskRatings: 'Txt_eBondsFilter_ProductRating',
  issuers: 'Txt_eBondsFilter_IssuerName',
  sectors: 'Txt_eBondsFilter_IssuerSector',
  countries: 'Txt_eBondsFilter_IssuerCountry',
  couponFrequencies: 'Txt_eBondsFilter_CouponFrequency',
} as const satisfies Readonly<Record<(typeof dimensions)[number], keyof FilterTexts>>;

/** What they are called stands for all pages on bonds in one place. */
const withCountries = (
  texts: Texts['eBondsFilter_100'],
  countries: BondOrderTexts['ebonds_country_code'],
) => ({ ...texts, Options: { ...texts.Options, countries } });

/** What a list of bonds is narrowed down by. Nothing changes there until the customer wants to see the bonds. */
@Component({
  selector: 'filter-bonds',
  imports: [AsyncPipe, ChoiceChips, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <h2>{{ texts.Txt_eBondsFilter_Currency }}</h2>
          <choice-chips
            [label]="texts.Txt_eBondsFilter_Currency"
            [values]="codesOf('currencies', texts)"
            [chosen]="chipsIn(texts)"
            [show]="nameIn('currencies', texts)"
            (choose)="mark($event, texts)"
          />
          @if (hasNoCurrency) {
            <p>{{ texts.Txt_NoCurrency }}</p>
          }
          @if (!isRefined && !isOfWatchlist && (sortTexts$ | async); as words) {
            @let sortNames = sortNamesIn(words, (categoryTexts$ | async)?.Txt_eBondsBondsCategories_CAT1);
            <div class="card">
              <details (toggle)="tellSort($event)">
                <summary list-row>
                  {{ words.Lbl_Sort }}<small>{{ sortNames[sortBy] }}, {{ directionOf(sortBy, words) }}</small>
                </summary>
                <choice-chips
                  [label]="words.Lbl_Sort"
                  [values]="orders"
                  [chosen]="[sortBy]"
                  [show]="nameOfOrder(sortNames)"
                  (choose)="sortBy = orderNamed($event)"
                />
              </details>
            </div>
          }
          <div class="card">
            @for (dimension of dimensions; track dimension) {
              <details (toggle)="tell(dimension, $event, summaryOf(dimension, texts))">
                <summary list-row>
                  {{ texts[names[dimension]] }}<small>{{ summaryOf(dimension, texts) }}</small>
                </summary>
                @if (dimension === 'issuers') {
                  <zorv-textbox
                    [labelText]="texts.Lbl_FindIssuer"
                    [value]="typedIssuer"
                    (onChangeEmitter)="typedIssuer = $event"
                  />
                }
                @if (dimension === 'riskRatings' && riskRating) {
                  <p>{{ fillIn(texts.Txt_TooRisky, { rating: riskRating }) }}</p>
                }
                <choice-chips
                  [label]="texts[names[dimension]]"
                  [values]="codesOf(dimension, texts)"
                  [chosen]="chosenOf(dimension)"
                  [show]="nameIn(dimension, texts)"
                  [isOff]="dimension === 'riskRatings' ? isTooRisky : isNever"
                  (choose)="toggle(dimension, $event)"
                />
              </details>
            }
            @let rating = choices.creditRating ?? {};
            @let ratings = (ratings$ | async) ?? [];
            <details>
              <summary list-row>
                {{ texts.Txt_eBondsFilter_CreditRating }}
                <small>{{ ratingIn(ratings, texts) }}</small>
              </summary>
              <div class="ends">
                <zorv-custom-select
                  [desc]="texts.Txt_eBondsFilter_CreditRating_LowRating"
                  [options]="ratingsFrom(ratings, rating.highest, undefined, texts)"
                  [chosen]="rating.lowest ?? any"
                  (newValue)="rate({ lowest: $event })"
                />
                <zorv-custom-select
                  [desc]="texts.Txt_eBondsFilter_CreditRating_HighRating"
                  [options]="ratingsFrom(ratings, undefined, rating.lowest, texts)"
                  [chosen]="rating.highest ?? any"
                  (newValue)="rate({ highest: $event })"
                />
              </div>
            </details>
            @for (measure of measures; track measure) {
              @let fault = faultOf(measure);
              <details (toggle)="tell(measure, $event, rangeIn(measure, texts))">
                <summary list-row>
                  {{ texts.Measures[measure] }}
                  <small [class.fault]="fault">{{
                    fault ? texts.Faults[fault.reason] : rangeIn(measure, texts)
                  }}</small>
                </summary>
                @if (measure === 'tenor') {
                  <p>{{ texts.Txt_eBondsFilter_Drawer_Tenor_Hint }}</p>
                }
                <div class="ends">
                  @for (end of ends; track end) {
                    <zorv-textbox
                      [valueType]="measure === 'tenor' ? 'number' : 'amount'"
                      [mend]="measure === 'tenor' ? withoutLeadingZeros : undefined"
                      [labelText]="end === 'minimum' ? texts.Lbl_Minimum : texts.Lbl_Maximum"
                      [digitLength]="2"
                      [placeholder]="measure === 'tenor' ? texts.Txt_eBondsFilter_Years : ''"
                      [value]="typed[measure]?.[end] ?? ''"
                      [errorText]="fault?.end === end ? texts.Faults[fault?.reason ?? 'none'] : ''"
                      (onChangeEmitter)="type(measure, end, $event)"
                    />
                  }
                </div>
              </details>
            }
            @for (feature of features; track feature) {
              @let name = nameOfAnswer(texts);
              <details>
                <summary list-row>
                  {{ texts.Features[feature] }}<small>{{ name(answerTo(feature)) }}</small>
                </summary>
                <choice-chips
                  [label]="texts.Features[feature]"
                  [values]="['', 'yes', 'no']"
                  [chosen]="[answerTo(feature)]"
                  [show]="name"
                  (choose)="answer(feature, $event)"
                />
              </details>
            }
          </div>
        </main>
        <div class="page-actions">
          <zorv-button quiet [text]="texts.Btn_ClearAll" (onTapEmitter)="clearAll()" />
          <zorv-button [text]="texts.Btn_Apply" [disabled]="hasFault" (onTapEmitter)="apply()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    details + details {
      border-top: var(--hairline) solid var(--line);
    }

    details > :not(summary) {
      margin-bottom: var(--space-4);
    }

    /* The field says so, too. */
    [open] .fault {
      display: none;
    }

    .ends {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: var(--space-3);
    }

    .page-actions {
      grid-template-columns: auto 1fr;
    }
  `,
})
export class FilterBonds {
  private readonly bonds = inject(BondsApi);
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly tags = bondTags();
  /**
   * Shared with the other pages of the visit. It is read while the fields below are set up, and
   * written only in apply.
   */
  private readonly visit = bondRoad.state;
  private readonly route = inject(ActivatedRoute).snapshot;
  /**
   * Read once from the address. It decides which choices are loaded and stored, whether sorting is
   * offered and whether a risk limit holds.
   */
  protected readonly isOfWatchlist = this.route.queryParamMap.get('of') === 'watchlist';
  /** In the refined flow, the list itself is sorted, and "all" ticks each currency. */
  protected readonly isRefined = this.route.data['isRefined'] === true;
  /**
   * Nothing is emitted until both texts have come, and the whole page waits for this value.
   */
  protected readonly texts$ = combineLatest([
    loadTexts('eBondsFilter_100'),
    loadBondOrderTexts('ebonds_country_code'),
  ]).pipe(map(([texts, countries]) => withCountries(texts, countries)));
  protected readonly sortTexts$ = loadTexts('eBondsSort_100');
  protected readonly categoryTexts$ = loadTexts('eBondsBondsCategories_100');
  /** Without them, he can choose by all else. */
  protected readonly ratings$ = this.bonds.fetchCreditRatingList().pipe(catchError(() => of([])));
  /**
   * The keys of sortOrders, in the order in which they are declared, which is also the order of
   * the chips.
   */
  protected readonly orders = Object.keys(sortOrders) as SortOrder[];
  protected readonly sortNamesIn = sortNamesIn;
  protected readonly directionOf = directionOf;
  protected readonly dimensions = dimensions;
  protected readonly names = names;
  protected readonly measures = measures;
  protected readonly features = features;
  protected readonly ends: readonly End[] = ['minimum', 'maximum'];
  /** In lists of ratings, where nothing can't be chosen. */
  protected readonly any = 'any';
  protected readonly fillIn = fillIn;
  /**
   * Turns 07 into 7, and leaves 10 as it is. A lone 0 becomes empty. The template hands this to
   * the tenor fields only; amounts keep their zeros.
   */
  protected readonly withoutLeadingZeros = (typed: string): string => typed.replace(/^0+/, '');
  /**
   * Stands in as the test for chips of dimensions that have no limit, so that none of them is
   * switched off.
   */
  protected readonly isNever = (): boolean => false;
  /** The highest that suits the investor, where he can't choose others. He may watch any bond. */
  protected readonly riskRating =
    this.isOfWatchlist || inject(CommonService).getFeatureRuleByKey('isRiskRatingSupportedInFilterBy')
      ? undefined
      : this.visit.admitted?.riskRating;
  /**
   * Codes are compared as text, not as numbers. With a limit of 3, code 4 is off and 3 is still
   * on. Without a limit, the code is compared with itself, which is never greater, so each chip
   * stays on.
   */
  protected readonly isTooRisky = (code: string): boolean => code > (this.riskRating ?? code);
  /**
   * Starts as the very object kept in the visit. Therefore toggle, rate and answer replace it by a
   * copy and don't change it in place; otherwise choices would reach the visit before he applies
   * them.
   */
  protected choices: Choices = this.isOfWatchlist ? this.visit.watched : (this.visit.search?.choices ?? {});
  /** As the chips are ticked. Until he taps on one, all are chosen. */
  private currencies = this.choices.currencies;
  /**
   * The order of the last search, or by yield if there was none.
   */
  protected sortBy: SortOrder = this.visit.search?.sortBy ?? 'yield';
  /**
   * Text as it stands in the fields, not numbers, so half-typed input survives. It is filled with
   * the help of utils and choices, so both must be declared above it.
   */
  protected typed = this.typedFrom(this.choices);
  /**
   * Which end he typed in last, for each measure. It goes to faultIn along with the range.
   */
  private readonly edited: Partial<Record<BondMeasure, End>> = {};
  protected typedIssuer = '';

  constructor() {
    this.tags.openFilter('filter');
  }

  /**
   * Only an empty list counts. Undefined means that he hasn't touched the chips, which is no
   * fault.
   */
  protected get hasNoCurrency(): boolean {
    return this.currencies?.length === 0;
  }

  /**
   * Worked out anew from the typed text each time it is asked for, so the button for applying
   * follows each keystroke.
   */
  protected get hasFault(): boolean {
    return this.hasNoCurrency || measures.some((measure) => this.faultOf(measure));
  }

  /** The empty one stands for all. The bank knows issuers by their names: three letters narrow them down. */
  protected codesOf(dimension: BondDimension, { Options }: FilterTexts): readonly string[] {
    // Spaces around the words don't count towards the three letters: two letters with a space on
    // each side still leave the list as it is.
    const typed = dimension === 'issuers' && this.typedIssuer.trim().length > 2 ? this.typedIssuer : '';
    // Sorted by the names he reads, not by the codes behind them.
    const found = Object.entries<string>(Options[dimension])
      .filter(([, name]) => holdsWords(name, typed))
      .toSorted(([, one], [, other]) => one.localeCompare(other));
    // For issuers the name itself becomes the value of the chip, and so also what is stored in
    // choices; the other dimensions store codes.
    return ['', ...found.map(([code, name]) => (dimension === 'issuers' ? name : code))];
  }

  /**
   * What he sees ticked. His own ticks win; before the first tap, the refined flow shows each
   * currency ticked, and the other flow the single chip for all.
   */
  protected chipsIn(texts: FilterTexts): readonly string[] {
    return this.currencies ?? (this.isRefined ? this.codesOf('currencies', texts) : [allCurrencies]);
  }

  /**
   * Starts from the chips as shown, not from the stored currencies. The first tap therefore acts
   * on the default ticks, though currencies is still undefined at that moment.
   */
  protected mark(code: string, texts: FilterTexts): void {
    const each = Object.keys(texts.Options.currencies);
    this.currencies = currenciesAfter(code, this.chipsIn(texts), each, this.isRefined);
  }

  /**
   * No choice in a dimension means no narrowing, so the chip for all is shown as ticked, whether
   * the list is absent or has been emptied again.
   */
  protected chosenOf(dimension: BondDimension): readonly string[] {
    const chosen = this.choices[dimension] ?? [];
    return chosen.length ? chosen : [''];
  }

  /**
   * Gives back a function, since the chips call it with one code at a time.
   */
  protected nameIn(dimension: BondDimension, { Options, Txt_All }: FilterTexts): (code: string) => string {
    return (code) => (code ? lookUp(Options[dimension], code, code) : Txt_All);
  }

  /**
   * One choice is shown by its name, several by their count. With three ticked, first takes one
   * and others holds two, so the count is 2 + 1 = 3. Since chosenOf never gives an empty list,
   * there is a first one even when nothing is chosen.
   */
  protected summaryOf(dimension: BondDimension, texts: FilterTexts): string {
    const [first = '', ...others] = this.chosenOf(dimension);
    if (others.length) return fillIn(texts.Txt_Several, { count: others.length + 1 });
    return this.nameIn(dimension, texts)(first);
  }

  /**
   * A tap on the chip for all empties the dimension; a tap on another one switches just that code.
   * Both put a new object in place of choices.
   */
  protected toggle(dimension: BondDimension, code: string): void {
    const chosen = code ? toggled(this.choices[dimension] ?? [], code) : [];
    this.choices = { ...this.choices, [dimension]: chosen };
  }

  /** Between these two. */
  protected ratingsFrom(
    all: readonly CreditRating[],
    highest: string | undefined,
    lowest: string | undefined,
    { Txt_AnyRating }: FilterTexts,
  ) {
    // Both bounds are places in the bank's list, so this relies on its running from the highest
    // rating to the lowest.
    const placeOf = (wanted: string) => all.findIndex(({ code }) => code === wanted);
    // Take AAA, AA, A, BBB. With AA as the highest, the choices for the lowest start at place 1:
    // AA, A, BBB. With A as the lowest, the choices for the highest end before place 3: AAA, AA,
    // A. The other end stays in the list itself, hence the + 1, so both may be the same rating.
    const from = highest ? placeOf(highest) : 0;
    const to = lowest ? placeOf(lowest) + 1 : undefined;
    return [
      { value: this.any, label: Txt_AnyRating },
      ...all.slice(from, to).map(({ code: value, name: label }) => ({ value, label })),
    ];
  }

  /**
   * While the ratings haven't loaded, no code finds its name, and the summary has neither end to
   * show.
   */
  protected ratingIn(all: readonly CreditRating[], texts: FilterTexts): string {
    const { lowest, highest } = this.choices.creditRating ?? {};
    const nameOf = (wanted?: string) => all.find(({ code }) => code === wanted)?.name;
    return between(nameOf(lowest), nameOf(highest), texts) || texts.Txt_AnyRating;
  }

  protected rate(change: NonNullable<Choices['creditRating']>): void {
    // Each select changes one end, so only the first entry is read: a change of lowest to A gives
    // end as lowest and chosen as A. A second entry would be ignored.
    const [[end = '', chosen] = []] = Object.entries(change);
    // The other end is carried over. Choosing any sets this end to undefined, which lifts the
    // bound.
    const creditRating = { ...this.choices.creditRating, [end]: chosen === this.any ? undefined : chosen };
    this.choices = { ...this.choices, creditRating };
  }

  /**
   * Reads the fields afresh at each call. Faults, summaries, tags and the applied ranges all go
   * through here, so they agree on what was typed.
   */
  protected rangeOf(measure: BondMeasure): Range {
    const { minimum, maximum } = this.typed[measure] ?? {};
    return { minimum: this.utils.readTyped(minimum), maximum: this.utils.readTyped(maximum) };
  }

  /**
   * Gives nothing while the range is in order. Otherwise the reason picks the text, and the end
   * picks the field beneath which it is shown.
   */
  protected faultOf(measure: BondMeasure) {
    return faultIn(this.rangeOf(measure), this.edited[measure]);
  }

  /**
   * A missing end stays undefined and gets no unit. With neither end, the summary falls back to
   * the text for all.
   */
  protected rangeIn(measure: BondMeasure, texts: FilterTexts): string {
    const { minimum, maximum } = this.rangeOf(measure);
    const show = (end?: Decimal) => end && withUnit(measure, this.utils.amountFormatter(end), texts);
    return between(show(minimum), show(maximum), texts) || texts.Txt_All;
  }

  /**
   * Keeps the other end of this measure and the text of the other measures. The text is stored as
   * typed, even if it is at fault, so that he can mend it.
   */
  protected type(measure: BondMeasure, end: End, text: string): void {
    this.edited[measure] = end;
    this.typed = { ...this.typed, [measure]: { ...this.typed[measure], [end]: text } };
  }

  /**
   * Three states, not two: undefined is no wish, false is the wish for bonds without the feature.
   * Testing for truth alone would mix them up.
   */
  protected answerTo(feature: Feature): string {
    const wanted = this.choices[feature];
    if (wanted === undefined) return '';
    return wanted ? 'yes' : 'no';
  }

  protected nameOfAnswer({ Answers, Txt_All }: FilterTexts): (answer: string) => string {
    return (answer) => Answers[answer as keyof typeof Answers] ?? Txt_All;
  }

  protected answer(feature: Feature, answer: string): void {
    // The way back from answerTo: yes becomes true, no becomes false, and the chip for all becomes
    // undefined.
    this.choices = { ...this.choices, [feature]: answer ? answer === 'yes' : undefined };
  }

  /**
   * The toggle event comes both on opening and on closing, so the element's own state tells which
   * it was. On closing, tenor reports its range as numbers, while the other lists report the
   * summary he has just read.
   */
  protected tell(list: FilterList, { target }: Event, chosen: string): void {
    if ((target as HTMLDetailsElement).open) this.tags.openList(list);
    else if (list === 'tenor') this.tags.closeTenor(this.rangeOf(list));
    else this.tags.closeList(list, chosen);
  }

  /**
   * Only opening is reported for sorting; closing it is passed over.
   */
  protected tellSort({ target }: Event): void {
    if ((target as HTMLDetailsElement).open) this.tags.openFilter('sort');
  }

  protected nameOfOrder(names: Readonly<Record<SortOrder, string>>): (order: string) => string {
    return (order) => names[this.orderNamed(order)];
  }

  /**
   * Chips give back plain text. This finds the order of that name again, and an unknown name
   * leaves the sorting as it is.
   */
  protected orderNamed(name: string): SortOrder {
    return this.orders.find((order) => order === name) ?? this.sortBy;
  }

  /**
   * Clears the screen only: the visit keeps its former choices until he applies. Undefined
   * currencies bring back the default ticks, whereas an empty list would block applying. The sort
   * order stays.
   */
  protected clearAll(): void {
    this.choices = {};
    this.currencies = undefined;
    this.typed = {};
  }

  protected apply(): void {
    this.tags.applyFilter();
    // Ranges are made from the typed text and replace those that came with choices. A measure with
    // neither end is left out: if only a minimum is typed for one measure, ranges holds that one
    // alone.
    const ranges = Object.fromEntries(
      measures
        .map((measure) => [measure, this.rangeOf(measure)] as const)
        .filter(([, { minimum, maximum }]) => minimum ?? maximum),
    );
    // The chip for all is no currency of its own, so with it ticked no currencies are stored, the
    // same as if he had never touched them.
    const currencies = this.currencies?.includes(allCurrencies) ? undefined : this.currencies;
    const choices = { ...this.choices, currencies, ranges };
    // The two kinds of choices are kept apart, so narrowing down the watchlist leaves the search
    // for bonds as it was.
    if (this.isOfWatchlist) this.visit.watched = choices;
    else {
      const { sortBy } = this;
      // An earlier search keeps its category and words; only choices and order are laid over it.
      // If there was none, a new one for all bonds is the base. This must be stored before the way
      // back is taken.
      this.visit.search = { ...(this.visit.search ?? newSearch('All')), choices, sortBy };
    }
    this.animation.routingService('backward', '', '');
  }

  /**
   * The counterpart of rangeOf: stored numbers become formatted text for the fields. Measures
   * without a range get no entry, and the template then shows an empty field.
   */
  private typedFrom({ ranges = {} }: Choices): Partial<Record<BondMeasure, Partial<Record<End, string>>>> {
    const show = (end?: Decimal): Written | undefined => end && this.utils.amountFormatter(end);
    return Object.fromEntries(
      Object.entries(ranges).map(([measure, { minimum, maximum }]) => [
        measure,
        { minimum: show(minimum), maximum: show(maximum) },
      ]),
    );
  }
}
