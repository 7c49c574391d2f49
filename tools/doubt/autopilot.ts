/** A customer who only wants to come to the end: he fills in what is asked, chooses the first, and goes on. */
import { addDays, type Day, today } from '#base/days';
import { memberAt, textAt } from '#base/member-at';
import type { MetaEvent } from '#core/domains/meta-event';
import type { FoundWidget, UndrawnPage } from '#lumora/testing/undrawn-page';
import type { EventType, WidgetEvent, WidgetEvents } from '#lumora/widgets/core/event-types';
import { believableFor } from '../wander/typed';
import { linesOf, optionsOf, toneOf } from './reading';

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

const fillIn: Habit = (widget) => {
  const { values, events } = widget;
  const name = textAt(values, 'titleText');
  const isDone = values['disabled'] || (values['value'] && !values['showErrorMsg']);
  if (!events['valueChanged'] || !name || isDone) return undefined;
  const text = askedFor(values) ?? believableFor(name) ?? (isAmount(values) ? '120' : 'Kim Harper');
  return move(widget, 'valueChanged', text, `types ${text} as "${name}"`);
};

const isAmount = (values: object) => memberAt(values, 'inputList.prefix') !== undefined;

/** Where the field says it: the least amount, or how many digits. */
function askedFor(values: object): string | undefined {
  const said = textAt(values, 'errorMsg') || textAt(values, 'inputList.hintMsg');
  if (isAmount(values)) return /\d(?:[\d\s.,]*\d)?/.exec(said)?.[0];
  const count = /(\d+)(?: (?:or|to) \d+)? digits/.exec(said)?.[1];
  return count && '1234567890'.repeat(2).slice(0, Number(count));
}

const tick: Habit = (widget) => {
  const box = memberAt(widget.values, 'checkboxInputs');
  const isDone = memberAt(box, 'checked') || memberAt(box, 'disabled');
  if (!widget.events['checkboxChanged'] || isDone) return undefined;
  return move(widget, 'checkboxChanged', { item: box, index: 0, checked: true }, 'ticks the box');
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
  optionsOf(widget).some(({ isTicked }) => isTicked) ? undefined : options(widget)[0];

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

const openChoice: Habit = (widget) => {
  const name = textAt(widget.values, 'dropdownTitle');
  const isOpen = /^$|choose|select/i.test(textAt(widget.values, 'dropdownValue'));
  if (!widget.events['labelClicked'] || !name || !isOpen) return undefined;
  return move(widget, 'labelClicked', widget.values['payload'], `taps "${name}"`);
};

const pressAny: Habit = (widget) => {
  const { isEnabled, payload, text } = widget.values;
  if (!leadsOn(widget.events['buttonClicked']) || isEnabled === false) return undefined;
  return move(widget, 'buttonClicked', payload, `taps "${String(text)}"`);
};

/** One that looks like a link may turn down what the page is about. */
const pressButton: Habit = (widget) =>
  textAt(widget.values, 'buttonVariation').startsWith('link') ? undefined : pressAny(widget);

const tapRow: Habit = (widget) => {
  const { values, events } = widget;
  const type = (
    ['iconClicked', 'itemClicked', 'cardClicked', 'rowClicked', 'componentClicked'] as const
  ).find((one) => leadsOn(events[one]));
  // Of a list in one widget, only the widget knows what its entries bring.
  if (!type || Object.values(values).some(Array.isArray)) return undefined;
  return move(widget, type, values['payload'], `taps "${linesOf(widget)[0] || type}"`);
};

/** Neither back, nor out of the road. */
const leadsOn = (event?: MetaEvent) =>
  event !== undefined &&
  ['dynamic', 'fileUpload', 'open', 'replaceDrawerLayout', 'modal', 'includeLayout', 'deepDrop'].includes(
    event.type,
  );

/** In this order: a button comes after all that it may wait for. */
const habits: readonly Habit[] = [
  ...[fillIn, tick, chooseChip, chooseOption, chooseOffer, chooseDay, openChoice],
  ...[pressButton, tapRow, pressAny],
];

/** Whether there is anything to do on the page but to go back. At the end of a road there need not be. */
export const leadsAnywhere = (page: UndrawnPage): boolean =>
  toneOf(page) !== undefined || page.widgets.some((widget) => habits.some((habit) => habit(widget)));

export class Autopilot {
  private readonly done = new Set<string>();
  private readonly taps: string[];

  /** @param taps what to tap first, for a feature that lies behind a hub. */
  constructor(taps: readonly string[] = []) {
    this.taps = [...taps];
  }

  /** He does everything once. Nothing is left at the end of the road, or where he can't go on. */
  next(page: UndrawnPage): Move | undefined {
    const { widgets, layoutId } = page;
    const wanted = this.taps.shift();
    if (wanted !== undefined) return tapOn(wanted, widgets);
    if (toneOf(page)) return undefined;
    const moves = [
      ...habits.flatMap((habit) => widgets.map(habit)),
      // The first may not lead on.
      ...widgets.flatMap(options),
    ];
    for (const one of moves) {
      const name = `${layoutId} ${one?.widget.place} ${one?.words}`;
      if (!one || this.done.has(name)) continue;
      this.done.add(name);
      return one;
    }
    return undefined;
  }
}

function tapOn(words: string, widgets: readonly FoundWidget[]): Move | undefined {
  const isMeant = (line: string) => line.split(' | ').includes(words);
  const widget = widgets.find((one) => linesOf(one).some(isMeant));
  const [type] = Object.keys(widget?.events ?? {}) as EventType[];
  return widget && type && move(widget, type, widget.values['payload'] as never, `taps "${words}"`);
}
