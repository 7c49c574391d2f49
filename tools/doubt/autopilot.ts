/** A customer who only wants to come to the end: he fills in what is asked, chooses the first, and goes on. */
import { TestBed } from '@angular/core/testing';
import { addDays, type Day, today } from '#base/days';
import { memberAt, textAt } from '#base/member-at';
import { AppUtils } from '#core/market/app-utils';
import type { MetaEvent } from '#core/domains/meta-event';
import type { FoundWidget } from '#lumora/testing/undrawn-frame';
import type { UndrawnPage } from '#lumora/testing/undrawn-page';
import type { SliderOption } from '#lumora/primitives/slider/option-slider';
import type { EventType, WidgetEvent, WidgetEvents } from '#lumora/widgets/core/event-types';
import { believableFor } from '../wander/typed';
import { answerTo } from './conversing';
import { linesOf, optionsOf, toneOf } from './reading';
import { type Texts, textOf } from './visitor';

export interface Move {
  readonly widget: FoundWidget;
  readonly event: WidgetEvent;
  /** What he does, for the report. */
  readonly words: string;
}

/** Nothing where the widget is not of its kind, or wants nothing more. */
type Habit = (widget: FoundWidget) => Move | undefined;

const move = <Type extends EventType>(
  widget: FoundWidget,
  type: Type,
  payload: WidgetEvents[Type],
  words: string,
): Move => ({ widget, event: { type, payload } as WidgetEvent, words });

const fillIn =
  (own: Texts): Habit =>
  (widget) => {
    const { values, events } = widget;
    const name = textAt(values, 'titleText');
    const value = textAt(values, 'value');
    const isDone = values['disabled'] || (value && !values['showErrorMsg']);
    if (!events['valueChanged'] || !name || isDone) return undefined;
    const known = textOf(own, name);
    const texts = known ? [known] : textsFor(widget, name);
    const text = texts[texts.indexOf(value) + 1];
    return text === undefined ? undefined : move(widget, 'valueChanged', text, `types ${text} as "${name}"`);
  };

/** One after the other, as long as the field refuses them. */
function textsFor({ values }: FoundWidget, name: string): readonly string[] {
  const said = textAt(values, 'errorMsg') || textAt(values, 'inputList.hintMsg');
  const believable = believableFor(name);
  const digits = (count: number) => '1234567890'.repeat(2).slice(0, count);
  if (memberAt(values, 'inputList.prefix') !== undefined) {
    const { format, parseNumber } = TestBed.inject(AppUtils);
    const asked = parseNumber(/\d(?:[\d\s.,]*\d)?/.exec(said)?.[0]) || Number(believable) || 120;
    return [asked, asked * 2, asked / 2].map((amount) =>
      String(Number(amount.toFixed(4))).replace('.', format.decimal),
    );
  }
  const asked = Number(/(\d+)(?: (?:or|to) \d+)? digits/.exec(said)?.[1] ?? believable?.length);
  const most = Number(values['maxLength']);
  return [
    believable?.length === asked ? believable : digits(asked || 0) || 'Kim Harper',
    ...(most ? [digits(most)] : []),
  ];
}

const switchOn: Habit = (widget) => {
  const { title, switchValue } = widget.values;
  if (!widget.events['switchToggle'] || switchValue !== false) return undefined;
  return move(widget, 'switchToggle', true, `switches "${String(title)}" on`);
};

const tick: Habit = (widget) => {
  const box = memberAt(widget.values, 'checkboxInputs');
  const isDone = memberAt(box, 'checked') || memberAt(box, 'disabled');
  if (!widget.events['checkboxChanged'] || isDone) return undefined;
  const beside = linesOf(widget)[0] ?? '';
  return move(widget, 'checkboxChanged', { item: box, index: 0, checked: true }, `ticks "${beside}"`);
};

const chooseChip: Habit = (widget) => {
  const options = optionsOf(widget);
  const [first] = options;
  const isDone = options.some(({ checked }) => checked);
  if (!widget.events['selectionUpdated'] || !first || isDone) return undefined;
  const selection = { clickedItem: String(first['value']), selected: true, defaultSelected: false };
  return move(widget, 'selectionUpdated', selection, `chooses "${String(first['name'])}"`);
};

const chooseOffer: Habit = (widget) => {
  const [first] = optionsOf(widget);
  if (!widget.events['singleItemCheckBoxTick'] || !first) return undefined;
  const offer = { value: String(first['value']), title: String(first['title']) };
  return move(widget, 'singleItemCheckBoxTick', offer, `chooses "${offer.title}"`);
};

const options = (widget: FoundWidget): readonly Move[] =>
  optionsOf(widget)
    .filter(({ isDisabled }) => widget.events['itemClicked'] && !isDisabled)
    .map(({ title, payload }) => move(widget, 'itemClicked', payload, `chooses "${String(title)}"`));

const chooseOption: Habit = (widget) =>
  optionsOf(widget).some(({ isTicked, isChosen }) => isTicked ?? isChosen) ? undefined : options(widget)[0];

const slide: Habit = (widget) => {
  const all = (memberAt(widget.values, 'optionSliderOptions') ?? []) as readonly SliderOption[];
  const first = all.find(({ value }) => value !== '');
  if (!widget.events['selectedRangeValue'] || !first || widget.values['sliderValue']) return undefined;
  return move(widget, 'selectedRangeValue', first, `chooses "${first.label}"`);
};

const chooseDay: Habit = (widget) => {
  if (widget.libRef !== 'v2-calendar') return undefined;
  const {
    value,
    firstDay,
    closedDays = [],
  } = widget.values as {
    readonly value?: Day;
    readonly firstDay?: Day;
    readonly closedDays?: readonly Day[];
  };
  let day = value ?? firstDay ?? today();
  while (closedDays.includes(day)) day = addDays(day, 1);
  return move(widget, 'valueChanged', day, 'chooses a day');
};

const converse: Habit = (widget) => {
  if (widget.libRef !== 'v2-step-wizard') return undefined;
  const answer = answerTo(optionsOf(widget));
  return answer && { widget, event: answer.event, words: `answers "${answer.question}"` };
};

const openChoice: Habit = (widget) => {
  const name = textAt(widget.values, 'dropdownTitle');
  const isOpen = /^$|choose|select/i.test(textAt(widget.values, 'dropdownValue'));
  if (!widget.events['labelClicked'] || !name || !isOpen) return undefined;
  return move(widget, 'labelClicked', widget.values['payload'], `taps "${name}"`);
};

/** A button that doesn't stand out leads aside, or away from what the customer has come for. */
const press =
  (isMain: boolean): Habit =>
  (widget) => {
    const { isEnabled, payload, buttonVariation = 'primary' } = widget.values;
    if (!leadsOn(widget.events['buttonClicked']) || isEnabled === false) return undefined;
    const standsOut = widget.libRef === 'v2-button' && String(buttonVariation).startsWith('primary');
    if (standsOut !== isMain) return undefined;
    return move(widget, 'buttonClicked', payload, `taps "${linesOf(widget)[0]}"`);
  };

const tapRow: Habit = (widget) => {
  const { values, events } = widget;
  const type = (
    ['iconClicked', 'itemClicked', 'cardClicked', 'rowClicked', 'componentClicked'] as const
  ).find((one) => leadsOn(events[one]));
  // Of a list in one widget, only the widget knows what its entries bring.
  if (!type || Object.values(values).some(Array.isArray)) return undefined;
  return move(widget, type, values['payload'], `taps "${linesOf(widget)[0] || type}"`);
};

/** Neither back, nor out of the road. To close a sheet is to go on with what was chosen there. */
const leadsOn = (event?: MetaEvent) =>
  event !== undefined &&
  (event['additional-events'] !== undefined ||
    ['dynamic', 'fileUpload', 'open', 'replaceDrawerLayout', 'modal', 'includeLayout', 'deepDrop'].includes(
      event.type,
    ));

const answers = (own: Texts): readonly Habit[] => [
  fillIn(own),
  tick,
  chooseChip,
  chooseOption,
  chooseOffer,
  slide,
  chooseDay,
  converse,
];
/** In this order: a button comes after all that it may wait for, and what it doesn't wait for can be left out. */
const habits = (own: Texts = []): readonly Habit[] => [
  ...answers(own),
  press(true),
  openChoice,
  switchOn,
  tapRow,
  press(false),
];

/** Whether there is anything to do on the page but to go back. At the end of a road there need not be. */
export const leadsAnywhere = (page: UndrawnPage): boolean =>
  toneOf(page) !== undefined || page.widgets.some((widget) => habits().some((habit) => habit(widget)));

const plainly = (words: string) => words.replaceAll(' | ', ' ').replace(/\s+/g, ' ');

export class Autopilot {
  /** What he has done, each with how the page was. */
  private readonly done = new Set<string>();
  /** Not every page says that a box is ticked: the box itself knows, as long as it shows. */
  private readonly ticked = new WeakMap<UndrawnPage, Set<string>>();
  private readonly taps: string[];
  /** Where he could also have gone another way. */
  private choice?: string;

  /**
   * @param taps what to tap first, for a feature that lies behind a hub.
   * @param lessons the choices that he won't make again.
   * @param texts what he types where he can't type just anything.
   */
  constructor(
    taps: readonly string[] = [],
    private readonly lessons: ReadonlySet<string> = new Set(),
    private readonly texts: Texts = [],
  ) {
    this.taps = [...taps];
  }

  /** The choice that has led to where he is. */
  get lastChoice(): string | undefined {
    return this.choice;
  }

  /** As long as a page is the same, he does everything once. Nothing is left at the end of the road, or where he can't go on. */
  next(page: UndrawnPage): Move | undefined {
    const { widgets, layoutId } = page;
    if (toneOf(page)) return undefined;
    const moves = [
      ...habits(this.texts).flatMap((habit) => widgets.flatMap((widget) => habit(widget) ?? [])),
      // The first may not lead on.
      ...widgets.flatMap(options),
    ];
    const wanted = this.taps.shift();
    if (wanted !== undefined) return moves.find(({ words }) => plainly(words).includes(plainly(wanted)));
    const state = JSON.stringify([layoutId, widgets.map(({ values }) => values)]);
    for (const one of moves) {
      const { event, widget, words } = one;
      const choice = `${layoutId} ${words}`;
      const isTick = event.type === 'checkboxChanged';
      const done = isTick ? this.tickedOn(page) : this.done;
      const name = isTick ? widget.place : `${state} ${widget.place} ${words}`;
      if (done.has(name) || this.lessons.has(choice)) continue;
      done.add(name);
      const isOnlyWay = event.type === 'valueChanged' || press(true)(widget) !== undefined;
      if (!isOnlyWay) this.choice = choice;
      return one;
    }
    return undefined;
  }

  private tickedOn(page: UndrawnPage): Set<string> {
    const ticked = this.ticked.get(page) ?? new Set();
    this.ticked.set(page, ticked);
    return ticked;
  }
}
