/** The blocks that most pages are made of. Each is a `block` of a usual widget, and mixes with any other. */
import type { ContentWidget } from '#core/domains/page';
import type { Choice, Selection } from '../primitives/core/selection';
import type { Tap } from '../providers/calls';
import type { ChoiceView, ConsentView, FieldView, Line, SecretView } from '../providers/views';
import { block, type BlockOptions } from './blocks';
import type { Offer, Step } from './needs';
import type { PageStep } from './page';
import type { Caption, Method, Words } from './provider';
import { into, saying, type Source } from './sources';

/** What any part can be given. */
type Placing = Pick<BlockOptions<never>, 'id' | 'when' | 'cssClass' | 'destroy'>;

/** A step that is told what the customer has chosen or typed. */
export type Hearing<Payload> = Step<Offer<Tap<Payload>>>;

type Lines<One> = Source<readonly One[] | undefined>;

const row = 'v2-label-icon-group';

const secondHeading = { role: 'heading', ariaLevel: 2 };

const plainText =
  (textValueVariation: string, more?: object) =>
  (words: Words, placing?: Placing): ContentWidget =>
    block(row, {
      ...placing,
      from: saying('textValue', words),
      set: { textValueVariation, ...more },
    });

export const heading = plainText('base-strong', { a11yUIUXAria: { textValue: secondHeading } });
/** In the middle, below a headline. */
export const subline = plainText('base-neutral', { layoutVariation: 'centre' });
export const paragraph = plainText('base');
export const note = plainText('small-neutral');

/** A text of the content files that holds markup. */
export const richText = (words: Words, placing?: Placing): ContentWidget =>
  block(row, { ...placing, from: saying('desc', words) });

/** A large icon and a few large words, in the middle: the top of a page that introduces something. */
export const headline = (icon: string, title: Caption, text?: Caption, placing?: Placing): ContentWidget =>
  block('v2-headline', { ...placing, set: { icon, title, text, a11yUIUXAria: { title: secondHeading } } });

/** In place of a list that has nothing in it. */
export const emptyList = (words: Words, placing?: Placing): ContentWidget =>
  block('v2-headline', { ...placing, from: saying('text', words), set: { icon: 'c-empty' } });

const leadsOn = { variation: 'divider', imageColor: 'tap', actionIconVariation: 'next' };

/** A row that leads on. */
export const way = (
  title: Caption,
  then: PageStep,
  { icon, note: descValue, ...placing }: Placing & { readonly icon?: string; readonly note?: Caption } = {},
): ContentWidget =>
  block(row, {
    ...placing,
    set: { ...leadsOn, title, descValue, imageIcon: icon },
    on: { iconClicked: then },
  });

/** Such a row for each line. The step gets the line's payload. */
export function ways<Payload>(
  from: Lines<Line & Tap<Payload>>,
  then: NoInfer<Hearing<Payload>>,
  placing?: Placing,
): ContentWidget;
export function ways(from: Lines<Line>, iconClicked: Hearing<never>, placing?: Placing): ContentWidget {
  return block(row, { ...placing, from, set: leadsOn, map: { descValue: 'note' }, on: { iconClicked } });
}

/** What is about to be sent, or has been: a name and a value in each row. A line whose value is missing is left out. */
export const details = (from: Lines<Line>, placing?: Placing): ContentWidget =>
  block(row, {
    ...placing,
    from,
    tellsFacts: true,
    set: { variation: 'divider', titleVariation: 'normal-neutral' },
    map: { descValue: 'note' },
  });

export interface ButtonOptions extends Placing {
  /** It rests until this answers true. */
  readonly enabled?: Method<() => boolean>;
  /** What screen readers call it until then, in place of its text. */
  readonly disabledLabel?: Caption;
  readonly look?: 'primary' | 'secondary' | 'link' | 'negative';
  /** What screen readers call it, where the market has a word of its own for that. */
  readonly spoken?: Caption;
}

export const button = (
  text: Caption,
  then: PageStep,
  { enabled, disabledLabel, look = 'primary', spoken, ...placing }: ButtonOptions = {},
): ContentWidget =>
  block('v2-button', {
    ...placing,
    from: enabled && into('isEnabled', enabled),
    set: {
      text,
      disabledLabel,
      buttonVariation: `${look}-block`,
      ...(spoken && { a11yUIUXAria: { button: { ariaLabel: spoken } } }),
    },
    on: { buttonClicked: then },
  });

/** Below a list that comes in parts. Whoever presses it goes on at the first new row. */
export const more = (text: Caption, then: PageStep, options?: ButtonOptions): ContentWidget =>
  button(text, then, { look: 'link', ...options, cssClass: 'shows-more' });

interface FieldOptions extends Placing {
  /** A variation of the input control, such as "amount" or "numeric-only". */
  readonly kind?: string;
  readonly maxLength?: number;
  /** Hears what stands in the field when the customer leaves it. */
  readonly onLeave?: Hearing<string>;
}

/** A field to type in. The step hears of every change, and its source answers with `fieldView` or `secretView`. */
export const field = (
  titleText: Caption,
  from: Source<FieldView | SecretView | undefined>,
  valueChanged: Hearing<string>,
  { kind, maxLength, onLeave, ...placing }: FieldOptions = {},
): ContentWidget =>
  block('v2-input', {
    ...placing,
    from,
    set: { titleText, maxLength, variation: kind },
    on: { valueChanged, focusOut: onLeave },
  });

/** What the customer has to agree to, beside a box for it. */
export const consent = (
  from: Source<ConsentView | undefined>,
  checkboxChanged: Hearing<{ readonly checked: boolean }>,
  placing?: Placing,
): ContentWidget => block('v2-content-template-001', { ...placing, from, on: { checkboxChanged } });

/** A field that shows what was chosen elsewhere. A tap opens that place, as a rule a `pickerSheet`. */
export const choice = (
  dropdownTitle: Caption,
  from: Source<ChoiceView | undefined>,
  labelClicked: PageStep,
  placing?: Placing,
): ContentWidget =>
  block('v2-input', {
    ...placing,
    from,
    set: { dropdownTitle, dropdownIcon: 'c-chevron-down' },
    map: { dropdownValue: 'chosen', errorHint: 'error' },
    on: { labelClicked },
  });

/** One out of a few. The label is only spoken. */
export const chips = (
  ariaLabel: Caption,
  from: Method<() => readonly Choice[]>,
  selectionUpdated: Hearing<Selection>,
  placing?: Placing,
): ContentWidget =>
  block('v2-chips', {
    ...placing,
    from: into('options', from),
    set: { isChoiceChip: true, variation: 'large-grey-fullwidth', a11yAria: { ariaLabel } },
    on: { selectionUpdated },
  });
