/** What a customer reads, as well as it can be told of pages that nobody has drawn. */
import { memberAt, textAt } from '#base/member-at';
import type { FoundWidget } from '#lumora/testing/undrawn-frame';
import type { UndrawnPage } from '#lumora/testing/undrawn-page';

type Option = Readonly<Record<string, unknown>>;

/** Of chips, of a picker and of offers. */
export const optionsOf = ({ values }: FoundWidget): readonly Option[] =>
  (memberAt(values, 'options') ?? []) as readonly Option[];

/** Fields that say how something looks, or that only screen readers say. */
const silent =
  /variation|placeholder|search|icon|colou?r|class|aria|image|img|src|tone|type|mode|^id$|payload|shimmer|restrict|regexp/i;

function wordsIn(value: unknown): readonly string[] {
  if (typeof value === 'string') return value.trim() ? [value.trim()] : [];
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([name, member]) => (silent.test(name) ? [] : wordsIn(member)));
}

const lineOf = (value: unknown) => wordsIn(value).join(' | ');

/** The widget's own line, and one for each of its options. */
export function linesOf(widget: FoundWidget): readonly string[] {
  const { options: _, noResult, noOption = noResult, isEnabled, ...own } = widget.values;
  const options = optionsOf(widget);
  // Of the others the value is only the name by which the page knows them.
  const showsValue = widget.libRef === 'v2-option-picker';
  return [
    lineOf([own, options.length === 0 && noOption]) + (isEnabled === false ? ' (off)' : ''),
    ...options.map(({ name, title, note, value }) => lineOf([name, title, note, showsValue && value])),
  ];
}

/** "positive", "negative" or another, where the page says how a road has ended. */
export const toneOf = ({ widgets }: UndrawnPage): string | undefined =>
  widgets
    .filter(({ libRef }) => libRef === 'v2-headline')
    .map(({ values }) => textAt(values, 'tone'))
    .find(Boolean);

export const sceneryOf = (page: UndrawnPage): readonly string[] => [
  page.heading,
  ...page.widgets.flatMap(linesOf),
  ...(page.hasFailures ? ["(can't be shown)"] : []),
];
