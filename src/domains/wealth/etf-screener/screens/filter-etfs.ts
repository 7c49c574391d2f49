/*
 * Lets the customer narrow the fund list by option lists and by ranges, working on a draft until
 * it is applied. Options are held as choices and ranges as the text in their fields; that text is
 * read back into exact ends, which place the slider's handles, and a drag is written as text
 * again. Applying turns the draft into limits, stores it in the search shared with the list
 * screen, and goes back. Leaving without applying drops the draft.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { type Decimal, showAmount } from '#base/money';
import { fillIn, holdsWords } from '#base/text';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { toggled } from '#lumora/primitives/core/selection';
import { percentageOf, valueAt } from '#lumora/primitives/slider/scale';
import { type Dimension, dimensions, type Measure, measures } from '../etf-data';
import { DualSlider } from '../parts/dual-slider';
import { screenerRoad } from '../road';
import { changeSelectedMarket, type Choices, type Ends, endsOf, everything, limitsFor } from '../search';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['filter'];

/** As the two ends of a range stand in their fields. */
type Typed = readonly [low: string, high: string];

/**
 * How many decimals each measure shows and accepts. The same number must serve both the fields and
 * the comparison with the limits, or an untouched end would no longer be recognised as the limit.
 */
const decimals: Readonly<Record<Measure, number>> = { price: 2, volume: 0, ratio: 2 };

/** What the list is narrowed down by. Nothing changes there until the customer wants to see the funds. */
@Component({
  selector: 'filter-etfs',
  imports: [AsyncPipe, ChoiceChips, controls, DualSlider],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <h2>{{ texts.Lists.currencies }}</h2>
          <choice-chips
            [label]="texts.Lists.currencies"
            [values]="optionsOf('currencies')"
            [chosen]="chosenOf('currencies')"
            [show]="nameIn('currencies', texts)"
            (choose)="onClickSelect('currencies', $event)"
          />
          <div class="card">
            @for (dimension of lists; track dimension) {
              <details>
                <summary list-row>
                  {{ texts.Lists[dimension] }}<small>{{ summaryOf(dimension, texts) }}</small>
                </summary>
                @if (dimension === 'issuers') {
                  <zorv-textbox
                    [labelText]="(selectTexts$ | async)?.searchfield_text ?? ''"
                    [value]="typedIssuer"
                    (onChangeEmitter)="typedIssuer = $event"
                  />
                }
                <choice-chips
                  [label]="texts.Lists[dimension]"
                  [values]="optionsOf(dimension)"
                  [chosen]="chosenOf(dimension)"
                  [show]="nameIn(dimension, texts)"
                  (choose)="onClickSelect(dimension, $event)"
                />
              </details>
            }
            @for (measure of measures; track measure) {
              @if (endsOf(measure, range); as limits) {
                @let title =
                  fillIn(texts.Measures[measure].title, { currency: range.priceCurrency }) || texts.Lbl_Price;
                @let ends = endsIn(measure, limits);
                <details>
                  <summary list-row>
                    {{ title }}<small>{{ rangeIn(measure, limits, ends, texts) }}</small>
                  </summary>
                  <dual-slider
                    [names]="[title + ': ' + texts.Lbl_Low, title + ': ' + texts.Lbl_High]"
                    [values]="[show(measure, ends[0]), show(measure, ends[1])]"
                    [range]="placesOf(limits, ends)"
                    (slid)="slide(measure, limits, $event)"
                  />
                  <div class="ends">
                    <zorv-textbox
                      valueType="amount"
                      [labelText]="texts.Lbl_Low"
                      [decimalFormat]="decimals[measure] > 0"
                      [digitLength]="decimals[measure]"
                      [value]="typed[measure]?.[0] ?? show(measure, limits[0])"
                      (onChangeEmitter)="
                        type(measure, [$event, typed[measure]?.[1] ?? show(measure, limits[1])])
                      "
                    />
                    <zorv-textbox
                      valueType="amount"
                      [labelText]="texts.Lbl_High"
                      [decimalFormat]="decimals[measure] > 0"
                      [digitLength]="decimals[measure]"
                      [value]="typed[measure]?.[1] ?? show(measure, limits[1])"
                      (onChangeEmitter)="
                        type(measure, [typed[measure]?.[0] ?? show(measure, limits[0]), $event])
                      "
                    />
                  </div>
                </details>
              }
            }
          </div>
          @if (range.error) {
            <notice-box [text]="(homeTexts$ | async)?.Txt_NoPrices ?? ''" />
          }
        </main>
        <div class="page-actions">
          <zorv-button quiet [text]="texts.Btn_ClearAll" (onTapEmitter)="clearAll()" />
          <zorv-button [text]="texts.Btn_Apply" (onTapEmitter)="apply()" />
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
export class EtfFilterComponent {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  /**
   * The very object the list screen works with. Apart from apply, this screen only reads it.
   */
  private readonly search = screenerRoad.state;
  protected readonly texts$ = loadTexts('filter');
  protected readonly homeTexts$ = loadTexts('home');
  protected readonly selectTexts$ = loadTexts('selectmodal');
  protected readonly decimals = decimals;
  /**
   * A template reaches only members of its class, so imported helpers and constants are held here
   * as well.
   */
  protected readonly endsOf = endsOf;
  protected readonly fillIn = fillIn;
  protected readonly measures = measures;
  /**
   * Currencies have their chips at the top of the page; the others each get a section that folds
   * out.
   */
  protected readonly lists = dimensions.filter((one) => one !== 'currencies');
  /** The route's guard has seen to it. */
  protected readonly range = this.search.range!;
  /**
   * Starts out as the stored object itself, so it must be replaced and never altered in place.
   * Otherwise choices would take effect before they are applied.
   */
  protected choices: Choices = this.search.choices;
  /**
   * What stands in the fields, by measure. The initial value is worked out from the search, the
   * range and the number format, so those fields have to be declared above this one.
   */
  protected typed: Partial<Record<Measure, Typed>> = this.typedFrom(this.choices);
  /**
   * Narrows which issuers are offered, not which are chosen: a chosen issuer that the words hide
   * stays chosen.
   */
  protected typedIssuer = '';

  /** The empty one stands for all. */
  protected optionsOf(dimension: Dimension): readonly string[] {
    const typed = dimension === 'issuers' ? this.typedIssuer : '';
    const found = this.range[dimension].filter(({ show }) => holdsWords(show, typed));
    // The entry for all comes first even when the typed words match nothing, so the choice can
    // still be undone.
    return ['', ...found.map(({ option }) => option)];
  }

  protected chosenOf(dimension: Dimension): readonly string[] {
    const chosen = this.choices[dimension];
    // Nothing chosen is stored as an empty list but marked on the chip for all.
    return chosen.length ? chosen : [''];
  }

  protected nameIn(dimension: Dimension, { Txt_All }: PageTexts): (option: string) => string {
    // An option the range doesn't know, the empty one among them, gets the name for all.
    return (value) => this.range[dimension].find(({ option }) => option === value)?.show ?? Txt_All;
  }

  protected summaryOf(dimension: Dimension, texts: PageTexts): string {
    // With three chosen, first takes one and others two, so the count is 2 + 1 = 3. A single one
    // shows by its name, and none at all by the name for all.
    const [first = '', ...others] = this.chosenOf(dimension);
    if (others.length) return fillIn(texts.Txt_Several, { count: others.length + 1 });
    return this.nameIn(dimension, texts)(first);
  }

  /** Who has chosen all of them has narrowed nothing down. */
  protected onClickSelect(dimension: Dimension, option: string): void {
    // The chip for all empties the list, whatever was in it.
    const chosen = option ? toggled(this.choices[dimension], option) : [];
    // Compared by count alone: with four options on offer, the fourth one chosen turns the list
    // back into an empty one. This holds as long as the chosen ones all come from the range.
    const isAll = chosen.length === this.range[dimension].length;
    this.choices = { ...this.choices, [dimension]: isAll ? [] : chosen };
  }

  protected show(measure: Measure, value: Decimal): string {
    return showAmount(value, this.utils.format, decimals[measure]);
  }

  /** The bank's limits show rounded. An end that stands where it was at first is the limit itself, as is an empty one. */
  protected endsIn(measure: Measure, [least, most]: Ends): Ends {
    const [low, high] = this.typed[measure] ?? [];
    // Take a limit of 3.141 that shows as 3.14. Left untouched, the field gives back 3.141, not
    // 3.14, which could cut off funds at the very edge. Text that can't be read as an amount,
    // where the reading gives nothing, falls back to the limit too.
    const endAt = (typed: string | undefined, limit: Decimal) =>
      (typed === this.show(measure, limit) ? undefined : this.utils.readTyped(typed)) ?? limit;
    return [endAt(low, least), endAt(high, most)];
  }

  protected rangeIn(measure: Measure, limits: Ends, ends: Ends, texts: PageTexts): string {
    // The same step that apply takes, so the summary tells what would be stored. No keys in the
    // result means that this measure narrows nothing.
    const chosen = limitsFor(measure, ends, limits);
    if (Object.keys(chosen).length === 0) return texts.Txt_All;
    // The limits are laid over the whole range and the ends read from that, so they come out as
    // they would from a stored search.
    const [low, high] = endsOf(measure, { ...this.range, ...chosen }) ?? ends;
    const inWords = (value: Decimal) =>
      fillIn(texts.Measures[measure].unit, { value: this.show(measure, value) });
    return fillIn(texts.Txt_Between, { low: inWords(low), high: inWords(high) });
  }

  protected placesOf(limits: Ends, ends: Ends): readonly [number, number] {
    const [one, other] = ends.map((value) => percentageOf(Number(value), scaleOf(limits)));
    // A customer can type a low end above the high one, but the slider expects the lower place
    // first: 75 and 25 are passed on as 25 and 75.
    return [Math.min(one!, other!), Math.max(one!, other!)];
  }

  protected slide(measure: Measure, limits: Ends, [low, high]: readonly [number, number]): void {
    // A place becomes text, just as if it had been typed. One that shows the same as a limit is
    // therefore taken for the limit itself by endsIn.
    const valueIn = (place: number) =>
      showAmount(valueAt(place, scaleOf(limits)), this.utils.format, decimals[measure]);
    // Both ends are written, so the one that wasn't dragged is also worked out afresh from its
    // place.
    this.type(measure, [valueIn(low), valueIn(high)]);
  }

  protected type(measure: Measure, typed: Typed): void {
    // Kept as typed, not as a number, so that a half-finished entry isn't reformatted under the
    // customer's hands. The other measures keep their text.
    this.typed = { ...this.typed, [measure]: typed };
  }

  protected clearAll(): void {
    this.choices = everything;
    // With no text left, each field shows its limit and each end counts as that limit. The stored
    // search stays as it is until apply.
    this.typed = {};
  }

  protected apply(): void {
    const limits = measures.map((measure) => {
      // Measured against the full range, not against limits stored earlier, so a range can be
      // widened again. A measure without ends yields undefined here.
      const all = endsOf(measure, this.range);
      return all && limitsFor(measure, this.endsIn(measure, all), all);
    });
    // Built from an empty object, so no earlier limit lives on. Object.assign passes over the
    // undefined entries.
    const choices = { ...this.choices, limits: Object.assign({}, ...limits) as Choices['limits'] };
    // Written into the shared object, which the list screen holds on to, and before the way back
    // is taken. The market has to be settled anew, as the chosen exchanges may have changed.
    Object.assign(this.search, { choices, marketSelected: changeSelectedMarket(choices.exchanges) });
    this.animation.routingService('backward', '', '');
  }

  private typedFrom({ limits }: Choices): Partial<Record<Measure, Typed>> {
    const entries = measures.map((measure) => {
      // Stored limits take the place of the range's own ends, so the fields reopen with what was
      // applied last. Where nothing was limited, they show the range itself.
      const ends = endsOf(measure, { ...this.range, ...limits });
      return [measure, ends && [this.show(measure, ends[0]), this.show(measure, ends[1])]] as const;
    });
    // Measures without ends are left out, which keeps their entry undefined rather than a pair of
    // empty texts.
    return Object.fromEntries(entries.filter(([, ends]) => ends));
  }
}

/**
 * The scale for both directions, from value to place and back. The two must share it, or a handle
 * would move off the spot where it was let go.
 */
const scaleOf = ([least, most]: Ends) => ({
  min: Number(least),
  max: Number(most),
  available: Number(most),
  step: 0,
});
