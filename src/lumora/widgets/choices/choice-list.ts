import { Directive, Input } from '@angular/core';
import { isSame } from '#base/same';
import { fieldId } from '#core/controls/field-id';
import type { CheckboxEntry } from '../../primitives/checkbox/checkbox';
import type { Aria } from '../../primitives/core/aria';
import type { Changes } from '../../primitives/core/changes';
import type { EventType } from '../core/event-types';
import { LumoraWidgetBase } from '../core/widget-base';
import { onCleared } from './on-cleared';
import type { Tick } from './option-row';

/** Further fields of the provider's come back with it. */
export interface Option {
  readonly checkboxInputs?: CheckboxEntry;
  readonly checkboxType?: string;
  readonly a11yAria?: Aria;
  readonly a11yUIUXAria?: Readonly<Record<string, Aria | undefined>>;
}

interface OptionGroup<One> {
  readonly checkboxGrpTitle?: string;
  readonly checkboxGrpTitleVariation?: string;
  readonly checkboxGrpTitleLabelAria?: Aria;
  readonly options?: readonly One[];
}

/** A placeholder has no option. The index counts on through all groups. */
export interface Row<One> extends Tick {
  readonly option?: One;
  readonly index: number;
}

export const isTicked = (option?: Option): boolean => Boolean(option?.checkboxInputs?.checked);

const tickless = (option?: Option) => ({ ...option, checkboxInputs: undefined, a11yAria: undefined });

/** Whether it is still the list of before: ticks may have changed, and more rows may have come behind. */
export const goesOn = (list: readonly Option[] = [], before: readonly Option[] = []): boolean =>
  before.length > 0 && before.every((option, index) => isSame(tickless(option), tickless(list[index])));

function ticked<One extends Option>(option: One, checked: boolean): One {
  if (isTicked(option) === checked) return option;
  const { a11yAria, checkboxInputs } = option;
  return {
    ...option,
    checkboxInputs: { ...checkboxInputs, checked },
    ...(a11yAria?.ariaSelected !== undefined && { a11yAria: { ...a11yAria, ariaSelected: checked } }),
  };
}

/**
 * What all lists of boxes do. The provider's records stay as they are: after a tick the widget holds new lists,
 * which say what is ticked now.
 */
@Directive()
export abstract class ChoiceList<One extends Option, Type extends EventType = never> extends LumoraWidgetBase<
  Type | 'checkboxChanged'
> {
  /** Until they come, `shimmerCount` placeholders show. */
  @Input() options?: readonly One[];
  /** Several can be ticked; else the boxes are round, and a tick takes the other one back. */
  @Input() isMultiple?: boolean;
  /** "single" asks for square boxes, and so for several ticks; "radio" for one. */
  @Input() checkboxType?: string;
  /** The stem of the boxes' ids. */
  @Input() a11yCheckboxUiuxId?: string;

  /** The option that was ticked or unticked last, as it is now. */
  selectedOption?: One;
  selectedIndex?: number;

  private readonly ownId = fieldId();
  /** The rows as they were last, with the customer's ticks. */
  private known?: readonly One[];

  constructor() {
    super();
    onCleared(['checkboxSelectedSubject'], () => this.clearSelection());
  }

  protected get all(): readonly One[] | undefined {
    return this.options;
  }

  protected get takesSeveral(): boolean {
    return this.isMultiple ?? this.checkboxType === 'single';
  }

  protected get rows(): Row<One>[] {
    return this.rowsOf(this.all).map((option, index) => ({
      option,
      index,
      id: `${this.a11yCheckboxUiuxId ?? this.ownId}-${index}`,
      box: option?.checkboxInputs,
      type: this.takesSeveral ? (option?.checkboxType ?? this.checkboxType) : 'radio',
      aria: option?.a11yUIUXAria?.['checkbox'],
      state: option ? undefined : 'shimmer',
    }));
  }

  override lvDataChange(changes: Changes): void {
    if (!changes['options'] && !changes['multiSelectOptions']) return;
    this.keepTicks();
    this.select(this.all?.findIndex(isTicked));
  }

  clearSelection(): void {
    this.change((option) => ticked(option, false));
    this.select(undefined);
  }

  protected checkboxChanged(index: number, checked: boolean, cause?: Event): void {
    this.tick(index, checked);
    this.report('checkboxChanged', cause, { item: this.selectedOption, index, checked });
  }

  /** The arrows, Home and End pass over what is disabled, and stop at the ends. One choice follows the focus. */
  protected optionsKeyListner(event: KeyboardEvent): void {
    const open = this.rows.filter(({ option, box }) => option && !box?.disabled);
    const from =
      open.find(({ id }) => id === (event.target as Element).id)?.index ?? this.selectedIndex ?? -1;
    const moves: Record<string, Row<One> | undefined> = {
      ArrowUp: open.findLast(({ index }) => index < from),
      ArrowDown: open.find(({ index }) => index > from),
      Home: open[0],
      End: open.at(-1),
    };
    if (event.key in moves) event.preventDefault();
    const next = moves[event.key];
    if (!next) return;
    if (!this.takesSeveral && !isTicked(next.option)) this.checkboxChanged(next.index, true, event);
    document.getElementById(next.id ?? '')?.focus();
  }

  protected tick(index: number, checked: boolean): void {
    this.change((option, place) => {
      if (place === index) return ticked(option, checked);
      return this.takesSeveral ? option : ticked(option, false);
    });
    this.select(index);
  }

  protected change(each: (option: One, index: number) => One): void {
    this.options = this.options?.map(each);
  }

  /**
   * A provider that says of no option whether it is ticked leaves that to the customer. So does one that only adds rows, as
   * long as it has ticked none.
   */
  private keepTicks(): void {
    const { all = [], known = [] } = this;
    const saysTicks =
      all.length > known.length
        ? all.some(isTicked)
        : all.some(({ checkboxInputs }) => checkboxInputs?.checked !== undefined);
    if (!saysTicks && known.some(isTicked) && goesOn(all, known))
      this.change((option, index) => (isTicked(known[index]) ? ticked(option, true) : option));
  }

  private select(index = -1): void {
    this.known = this.all;
    this.selectedOption = this.all?.[index];
    this.selectedIndex = this.selectedOption && index;
  }
}

/** A list of boxes that can also come in groups with a title each. */
@Directive({ host: { '(keydown)': 'optionsKeyListner($event)' } })
export abstract class GroupedChoiceList<
  One extends Option,
  Type extends EventType = never,
> extends ChoiceList<One, Type> {
  /** The groups, in place of `options`. Several of theirs can be ticked, unless the boxes are "radio" buttons. */
  @Input() multiSelectOptions?: readonly OptionGroup<One>[];
  /** The arrow keys lead through the options. */
  @Input() enableArrowUpDown?: boolean;

  protected override get takesSeveral(): boolean {
    return this.isMultiple ?? (this.checkboxType ? super.takesSeveral : this.givenGroups !== undefined);
  }

  protected get givenGroups(): readonly OptionGroup<One>[] | undefined {
    return this.multiSelectOptions?.length ? this.multiSelectOptions : undefined;
  }

  protected override get all(): readonly One[] | undefined {
    return this.givenGroups?.flatMap(({ options }) => options ?? []) ?? this.options;
  }

  /** A plain list is one group without a title. */
  protected get groups(): (OptionGroup<One> & { readonly rows: Row<One>[] })[] {
    const { rows } = this;
    return (
      this.givenGroups?.map((group) => ({ ...group, rows: rows.splice(0, group.options?.length ?? 0) })) ?? [
        { rows },
      ]
    );
  }

  protected override optionsKeyListner(event: KeyboardEvent): void {
    if (this.enableArrowUpDown) super.optionsKeyListner(event);
  }

  protected override change(each: (option: One, index: number) => One): void {
    if (!this.givenGroups) return super.change(each);
    let index = 0;
    this.multiSelectOptions = this.givenGroups.map((group) => ({
      ...group,
      options: group.options?.map((option) => each(option, index++)),
    }));
  }
}
