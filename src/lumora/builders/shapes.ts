/** Most pages have one of these shapes. Each takes what any `page` takes, and asks for what must not be forgotten. */
import type { Day } from '#base/days';
import type { Block, PageDocument } from '#core/domains/page';
import { textsIn } from '../metadata/placeholders';
import { a11yHidden } from '../providers/a11y';
import type { Tap } from '../providers/calls';
import type { AccordionToggle } from '../engine/views';
import type { DaysView, PickerOption } from '../providers/views';
import engineTexts from '../texts/lumora.en.json';
import { accordion, block } from './blocks';
import { asSheet, page, type PageOptions, type PageStep, sheet } from './page';
import { button, type ButtonOptions, details, type Hearing, note, paragraph } from './parts';
import { type Caption, isMethod, type Method, type Words } from './provider';
import { fixed, inherited, inheritedOr, into, saying, type Source } from './sources';
import { close, leave, stay, tagged } from './steps';
import type { TagOf } from './tags';

const text = textsIn('lumora', engineTexts)('engine');
const row = 'v2-label-icon-group';

/** A button of the footer. */
type Action = readonly [text: Caption, then: PageStep, options?: ButtonOptions];

interface Shape extends Omit<PageOptions, 'blocks' | 'footer'> {
  /** Above all else. */
  readonly intro?: Words;
  /** Below the shape's own blocks. */
  readonly blocks?: readonly Block[];
  /** The small print at the end. */
  readonly note?: Words;
}

/** Opened by its address, a page without an entry would offer to send nothing, or report what never was. */
type Midway = Required<Pick<PageOptions, 'entry'>>;

type Maybe<Thing> = Thing | false | undefined;

const present = <Thing>(things: readonly Maybe<Thing>[]) =>
  things.filter((one): one is Thing => Boolean(one));

/** The shape's blocks in their place, and its buttons: the first is what the customer has come for. */
const shaped = (
  { intro, blocks = [], note: smallPrint, ...options }: Shape,
  own: readonly Maybe<Block>[],
  [first, ...further]: readonly Maybe<Action>[] = [],
): PageOptions => ({
  ...options,
  blocks: present([
    intro !== undefined && paragraph(intro),
    ...own,
    ...blocks,
    smallPrint !== undefined && note(smallPrint),
  ]),
  footer: [
    ...(first ? [button(...first)] : []),
    ...present(further).map(([words, then, looks]) => button(words, then, { look: 'secondary', ...looks })),
  ],
});

/** Rows that lead on, `way` and `ways`, with a `heading` where they fall into groups. */
export const menuPage = ({
  rows,
  footer,
  ...shape
}: Shape & { readonly rows: readonly Block[]; readonly footer?: Action }): PageDocument =>
  page(shaped(shape, rows, [footer]));

interface Form extends Shape {
  readonly fields: readonly Block[];
  readonly submit: Action;
  readonly cancel?: Action;
}

/** Enter in a field does what a tap on `submit` does. */
export const formPage = ({ fields, submit, cancel, ...shape }: Form): PageDocument => {
  const [words, then, options] = submit;
  return page(shaped(shape, fields, [[words, then, { ...options, cssClass: 'lv-submit' }], cancel]));
};

type Details = Parameters<typeof details>[0];

interface Review extends Omit<Shape, 'entry'>, Midway {
  readonly details?: Details;
  readonly confirm: Action;
  readonly cancel?: Action;
}

/** What is about to be sent, and the button that sends it. */
export const reviewPage = ({ details: from, confirm, cancel, ...shape }: Review): PageDocument =>
  page(shaped(shape, [from && details(from)], [confirm, cancel]));

/** A review as a question over the page. Unless it says otherwise, "Cancel" closes it. */
export const confirmSheet = (review: Review): PageDocument =>
  asSheet(reviewPage({ cancel: [text.Btn_Cancel, close()], ...review }));

/** The looks of two answers to a warning: the careful one catches the eye. */
export const careful = { look: 'primary' } as const;
export const risky = { look: 'secondary' } as const;

/** Warns the customer before he takes a risk. */
export const warningSheet = ({
  confirm: [goOn, then, options],
  cancel: [stop, back] = [text.Btn_Cancel, close()],
  ...review
}: Omit<Review, 'cancel'> & { readonly cancel?: readonly [text: Caption, then: PageStep] }): PageDocument =>
  confirmSheet({ ...review, confirm: [goOn, then, { ...options, ...risky }], cancel: [stop, back, careful] });

const signs = {
  success: ['c-tick', 'positive'],
  pending: ['c-clock', 'info'],
  failure: ['c-warning', 'negative'],
  nothing: ['c-empty', 'tap'],
} as const;

interface Result extends Omit<Shape, 'intro' | 'title' | 'titleFrom' | 'onBack'> {
  readonly title: Caption | Method<() => string>;
  /** In place of the sign of its kind. */
  readonly icon?: Caption;
  /** What a screen reader says of the sign, where the title doesn't say it all. */
  readonly iconLabel?: Caption;
  readonly message?: Words;
  readonly details?: Details;
  /** Every way back takes this step, too: none leads to the review. */
  readonly done: Action;
  readonly also?: Action;
}

/** "nothing": nothing has gone wrong, but there is nothing to do for this customer. */
type Kind = { readonly kind: 'failure' | 'nothing' } | ({ readonly kind?: 'success' | 'pending' } & Midway);

/**
 * The end of a road. Where it is none that he wanted, the reason which the outcome brings (see `refused`) takes the place
 * of the message: one would contradict the other, as where another try brings no more.
 */
export function resultPage(result: Result & Kind): PageDocument {
  const { kind = 'success', title, icon: picture, iconLabel, ...rest } = result;
  const { message, details: from, done, also, ...shape } = rest;
  const [sign, tone] = signs[kind];
  const said = message === undefined ? undefined : saying('reason', message);
  const words = kind === 'failure' || kind === 'nothing' ? inheritedOr(said) : said;
  const own = [
    // The header says the title to screen readers.
    block('v2-headline', {
      from: saying('title', title),
      set: {
        icon: picture ?? sign,
        tone,
        a11yAria: iconLabel ? { role: 'img', ariaLabel: iconLabel } : a11yHidden,
      },
    }),
    words &&
      block(row, {
        from: words,
        set: { layoutVariation: 'centre', textValueVariation: 'base-neutral' },
        map: { textValue: 'reason' },
      }),
    from && details(from, { cssClass: 'lumora-mt-5' }),
  ];
  const named = isMethod(title) ? { titleFrom: title } : { title };
  const header = { hideBSHeader: true, ...shape.header };
  return page(shaped({ ...shape, ...named, header, onBack: done[1] }, own, [done, also]));
}

interface Unavailable
  extends
    Pick<Result, 'title' | 'iconLabel' | 'message' | 'blocks' | 'entry' | 'tag' | 'also'>,
    Partial<Pick<Result, 'done'>> {
  /** From there the customer tries again. Left out where that is of no use, as without a card. */
  readonly start?: PageStep;
  /** Where it leads other than out of the road. */
  readonly leave?: PageStep;
}

/**
 * In place of a road's start whose entry the bank has not answered, or has refused. Where `blocks` lead the customer to
 * what he has to put right, an `entry` takes him to the start afterwards.
 */
export const unavailablePage = ({ start, leave: out = leave, ...page }: Unavailable): PageDocument =>
  resultPage({
    kind: start ? 'failure' : 'nothing',
    standsIn: true,
    message: start && text.Txt_Unavailable,
    done: [text.Lbl_Close, out],
    also: start && [text.Btn_Retry, start],
    ...page,
  });

/** A failure, over the page on which the customer can try again. */
export const errorSheet = (error: Omit<Result, 'done'> & Partial<Pick<Result, 'done'>>): PageDocument =>
  asSheet(resultPage({ kind: 'failure', done: [text.Lbl_Close, close()], ...error }));

interface Picker<Payload> extends Shape {
  readonly options: Method<() => readonly (PickerOption & Tap<Payload>)[] | undefined>;
  /** Gets the option's payload. Where one is to be chosen, it closes the sheet. */
  readonly onPick: NoInfer<Hearing<Payload>>;
  /** The sheet searches its options by itself, unless `onSearch` tells the provider what is typed. */
  readonly search?: {
    readonly label?: Caption;
    /** Ends the search. */
    readonly cancel?: Caption;
    /** The cross, to screen readers. */
    readonly clear?: Caption;
    readonly onSearch?: Hearing<string>;
  };
  /** Said where there is no option, or none matches. */
  readonly noResult?: Caption;
  /** Said where the sheet has a search, but no option at all. */
  readonly noOption?: Caption;
  readonly footer?: Action;
  readonly cancel?: Action;
}

export function pickerSheet<Payload>(picker: Picker<Payload>): PageDocument {
  const { options, onPick, search, footer, cancel, noResult = text.Txt_NoResult, ...more } = picker;
  const { noOption = picker.noResult ?? text.Txt_NoOption, ...shape } = more;
  const list = block('v2-option-picker', {
    from: into('options', options as Method<() => readonly PickerOption[] | undefined>),
    set: {
      searchLabel: search && (search.label ?? text.Btn_Search),
      searchCancel: search?.cancel,
      searchClear: search?.clear,
      noResult,
      // Whoever searches by himself has no options before the first word.
      noOption: search?.onSearch ? noResult : noOption,
    },
    on: { itemClicked: onPick, searchChanged: search?.onSearch },
  });
  return sheet(shaped(shape, [list], [footer, cancel]));
}

/** The answer may hold markup. */
interface Question {
  readonly question: string;
  readonly answer: string;
}

interface DayChoice extends Shape {
  /** Which days there are, and which is chosen so far. */
  readonly days: Source<DaysView | undefined>;
  /** Gets the day, and closes the sheet. */
  readonly onPick: Hearing<Day>;
  /** In place of "Set". */
  readonly setText?: Caption;
  readonly cancel?: Action;
}

export function calendarSheet(choice: DayChoice): PageDocument {
  const { days: from, onPick: valueChanged, setText, cancel, ...shape } = choice;
  const calendar = block('v2-calendar', { from, set: { setText }, on: { valueChanged } });
  return sheet(shaped(shape, [calendar], [undefined, cancel]));
}

interface Faq extends Shape {
  readonly questions: readonly Question[] | Method<() => readonly Question[] | undefined>;
  /** Each question names the page that shows its answer: see `answerPage`. */
  readonly hasAnswerPages?: boolean;
  /** Sent when the customer reads an answer. */
  readonly answerTag?: TagOf<AccordionToggle<Question>>;
  readonly footer?: Action;
}

export function faqPage({ questions, hasAnswerPages, answerTag, footer, ...shape }: Faq): PageDocument {
  const from: Source<readonly (Question & { expanded?: boolean })[] | undefined> =
    typeof questions === 'string' ? questions : fixed(questions);
  const onExpand = answerTag && tagged(answerTag, stay);
  const list = accordion({ from, onExpand }, ({ head, body }) => [
    head(row, { map: { textValue: 'question' }, set: { textValueVariation: 'base-strong' } }),
    ...(hasAnswerPages ? [] : [body(row, { map: { desc: 'answer' }, cssClass: 'lumora-pt-0' })]),
  ]);
  return page(shaped(shape, [list], [footer]));
}

/** One answer, below its question. */
export const answerPage = page({
  blocks: [block(row, { from: inherited<Question>(), map: { desc: 'answer' }, cssClass: 'lumora-pt-0' })],
});
