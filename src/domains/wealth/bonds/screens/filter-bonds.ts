import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import type { Decimal, Written } from '#base/money';
import { fillIn, holdsWords } from '#base/text';
import { rsData } from '#core/calls/reply';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { toggled } from '#lumora/primitives/core/selection';
import type { BondCriteria, BondDimension, BondMeasure } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import { bondRoad } from '../road';
import { type Choices, dimensions, faultIn, features, measures, newSearch, type Range } from '../search';
import { bondTags, type FilterList } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['ebondsFilter'];
type End = keyof Range;
type Feature = (typeof features)[number];

/** What a list of bonds is narrowed down by. Nothing changes there until the customer wants to see the bonds. */
@Component({
  selector: 'filter-bonds',
  imports: [AsyncPipe, ChoiceChips, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (criteria.value; as all) {
            <h2>{{ texts.Lbl_Currencies }}</h2>
            <choice-chips
              [label]="texts.Lbl_Currencies"
              [values]="codesOf(all, 'currencies')"
              [chosen]="chosenOf('currencies')"
              [show]="nameIn(all, 'currencies', texts)"
              (choose)="toggle('currencies', $event)"
            />
            <div class="card">
              @for (dimension of dimensions; track dimension) {
                <details (toggle)="tell(dimension, $event, summaryOf(all, dimension, texts))">
                  <summary list-row>
                    {{ texts.Lists[dimension] }}<small>{{ summaryOf(all, dimension, texts) }}</small>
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
                    [label]="texts.Lists[dimension]"
                    [values]="codesOf(all, dimension)"
                    [chosen]="chosenOf(dimension)"
                    [show]="nameIn(all, dimension, texts)"
                    [isOff]="dimension === 'riskRatings' ? isTooRisky : isNever"
                    (choose)="toggle(dimension, $event)"
                  />
                </details>
              }
              @let rating = choices.creditRating ?? {};
              <details>
                <summary list-row>
                  {{ texts.Lbl_CreditRating }}
                  <small>{{
                    between(rating.lowest, rating.highest, texts.Ratings) || texts.Txt_AnyRating
                  }}</small>
                </summary>
                <div class="ends">
                  <zorv-custom-select
                    [desc]="texts.Lbl_Lowest"
                    [options]="ratingsFrom(all, rating.highest, undefined, texts)"
                    [chosen]="rating.lowest ?? any"
                    (newValue)="rate({ lowest: $event })"
                  />
                  <zorv-custom-select
                    [desc]="texts.Lbl_Highest"
                    [options]="ratingsFrom(all, undefined, rating.lowest, texts)"
                    [chosen]="rating.highest ?? any"
                    (newValue)="rate({ highest: $event })"
                  />
                </div>
              </details>
              @for (measure of measures; track measure) {
                @let words = texts.Measures[measure];
                @let fault = faultIn(rangeOf(measure));
                <details (toggle)="tell(measure, $event, rangeIn(measure, texts))">
                  <summary list-row>
                    {{ words.title }}
                    <small>{{ fault ? texts.Faults[fault.reason] : rangeIn(measure, texts) }}</small>
                  </summary>
                  <div class="ends">
                    @for (end of ends; track end) {
                      <zorv-textbox
                        valueType="amount"
                        [labelText]="end === 'minimum' ? texts.Lbl_Minimum : texts.Lbl_Maximum"
                        [decimalFormat]="measure !== 'tenor'"
                        [digitLength]="2"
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
          } @else {
            <loading-state [of]="criteria" [failure]="texts.Err_Load" />
          }
        </main>
        @if (criteria.value) {
          <div class="page-actions">
            <zorv-button quiet [text]="texts.Btn_ClearAll" (onTapEmitter)="clearAll()" />
            <zorv-button [text]="texts.Btn_Apply" [disabled]="hasFault" (onTapEmitter)="apply()" />
          </div>
        }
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
  private readonly api = inject(EbondsApiService);
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly tags = bondTags();
  private readonly visit = bondRoad.state;
  private readonly isOfWatchlist = inject(ActivatedRoute).snapshot.queryParamMap.get('of') === 'watchlist';
  protected readonly texts$ = loadTexts('ebondsFilter');
  protected readonly criteria = new Loading(() => this.api.getFilterCriteria().pipe(map(rsData)));
  protected readonly dimensions = dimensions;
  protected readonly measures = measures;
  protected readonly features = features;
  protected readonly ends: readonly End[] = ['minimum', 'maximum'];
  /** In lists of ratings, where nothing can't be chosen. */
  protected readonly any = 'any';
  protected readonly fillIn = fillIn;
  protected readonly faultIn = faultIn;
  protected readonly isNever = (): boolean => false;
  /** The highest that suits the investor. He may watch any bond. */
  protected readonly riskRating = this.isOfWatchlist ? undefined : this.visit.relationship?.riskRating;
  protected readonly isTooRisky = (code: string): boolean => code > (this.riskRating ?? code);
  protected choices: Choices = this.isOfWatchlist ? this.visit.watched : (this.visit.search?.choices ?? {});
  protected typed = this.typedFrom(this.choices);
  protected typedIssuer = '';

  constructor() {
    this.tags.open('filter');
  }

  protected get hasFault(): boolean {
    return measures.some((measure) => faultIn(this.rangeOf(measure)));
  }

  /** The empty one stands for all. */
  protected codesOf(all: BondCriteria, dimension: BondDimension): readonly string[] {
    const typed = dimension === 'issuers' ? this.typedIssuer : '';
    const found = all[dimension].filter(({ description }) => holdsWords(description, typed));
    return ['', ...found.map(({ code }) => code)];
  }

  protected chosenOf(dimension: BondDimension): readonly string[] {
    const chosen = this.choices[dimension] ?? [];
    return chosen.length ? chosen : [''];
  }

  protected nameIn(
    all: BondCriteria,
    dimension: BondDimension,
    { Txt_All }: PageTexts,
  ): (code: string) => string {
    return (value) => all[dimension].find(({ code }) => code === value)?.description ?? Txt_All;
  }

  protected summaryOf(all: BondCriteria, dimension: BondDimension, texts: PageTexts): string {
    const [first = '', ...others] = this.chosenOf(dimension);
    if (others.length) return fillIn(texts.Txt_Several, { count: others.length + 1 });
    return this.nameIn(all, dimension, texts)(first);
  }

  protected toggle(dimension: BondDimension, code: string): void {
    const chosen = code ? toggled(this.choices[dimension] ?? [], code) : [];
    this.choices = { ...this.choices, [dimension]: chosen };
  }

  /** The best first, between these two. */
  protected ratingsFrom(
    { creditRatings }: BondCriteria,
    highest: string | undefined,
    lowest: string | undefined,
    { Txt_AnyRating }: PageTexts,
  ) {
    const from = highest ? creditRatings.indexOf(highest) : 0;
    const to = lowest ? creditRatings.indexOf(lowest) + 1 : undefined;
    return [
      { value: this.any, label: Txt_AnyRating },
      ...creditRatings.slice(from, to).map((value) => ({ value, label: value })),
    ];
  }

  protected rate(change: NonNullable<Choices['creditRating']>): void {
    const [[end = '', chosen] = []] = Object.entries(change);
    const creditRating = { ...this.choices.creditRating, [end]: chosen === this.any ? undefined : chosen };
    this.choices = { ...this.choices, creditRating };
  }

  protected between(
    minimum: string | undefined,
    maximum: string | undefined,
    words: PageTexts['Ranges'],
  ): string {
    if (minimum && maximum) return fillIn(words.between, { minimum, maximum });
    if (minimum) return fillIn(words.from, { minimum });
    return maximum ? fillIn(words.upTo, { maximum }) : '';
  }

  protected rangeOf(measure: BondMeasure): Range {
    const { minimum, maximum } = this.typed[measure] ?? {};
    return { minimum: this.utils.readTyped(minimum), maximum: this.utils.readTyped(maximum) };
  }

  protected rangeIn(measure: BondMeasure, texts: PageTexts): string {
    const { minimum, maximum } = this.rangeOf(measure);
    const show = (end?: Decimal) =>
      end && fillIn(texts.Measures[measure].unit, { value: this.utils.amountFormatter(end) });
    return this.between(show(minimum), show(maximum), texts.Ranges) || texts.Txt_All;
  }

  protected type(measure: BondMeasure, end: End, text: string): void {
    this.typed = { ...this.typed, [measure]: { ...this.typed[measure], [end]: text } };
  }

  protected answerTo(feature: Feature): string {
    const wanted = this.choices[feature];
    if (wanted === undefined) return '';
    return wanted ? 'yes' : 'no';
  }

  protected nameOfAnswer({ Answers, Txt_All }: PageTexts): (answer: string) => string {
    return (answer) => Answers[answer as keyof typeof Answers] ?? Txt_All;
  }

  protected answer(feature: Feature, answer: string): void {
    this.choices = { ...this.choices, [feature]: answer ? answer === 'yes' : undefined };
  }

  protected tell(list: FilterList, { target }: Event, chosen: string): void {
    if ((target as HTMLDetailsElement).open) this.tags.openList(list);
    else this.tags.closeList(list, chosen);
  }

  protected clearAll(): void {
    this.choices = {};
    this.typed = {};
  }

  protected apply(): void {
    this.tags.tap('apply');
    const ranges = Object.fromEntries(
      measures
        .map((measure) => [measure, this.rangeOf(measure)] as const)
        .filter(([, { minimum, maximum }]) => minimum ?? maximum),
    );
    const choices = { ...this.choices, ranges };
    if (this.isOfWatchlist) this.visit.watched = choices;
    else this.visit.search = { ...(this.visit.search ?? newSearch('All')), choices };
    this.animation.routingService('backward', '', '');
  }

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
