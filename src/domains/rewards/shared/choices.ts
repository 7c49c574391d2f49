/** Orders and kinds that the bank has for a list, by its own names. It sorts and filters. */
import { having } from '#core/calls/reply';

export interface Choice {
  readonly rule: string;
  readonly title: string;
}

interface Told {
  readonly sortingListResponse?: {
    readonly headerText?: string;
    readonly sortingList?: readonly { readonly sortingRule?: string; readonly title?: string }[];
  };
  readonly filterList?: readonly { readonly filterUrl?: string; readonly title?: string }[];
}

/** Nobody can choose by the bank's own name for it. */
const choicesWith = (told?: readonly Partial<Choice>[]): readonly Choice[] =>
  having('title', having('rule', told));

export const choicesIn = ({ sortingListResponse, filterList }: Told) => ({
  sortingTitle: sortingListResponse?.headerText,
  sortingRules: choicesWith(
    sortingListResponse?.sortingList?.map(({ sortingRule: rule, title }) => ({ rule, title })),
  ),
  filters: choicesWith(filterList?.map(({ filterUrl: rule, title }) => ({ rule, title }))),
});

export type Choices = ReturnType<typeof choicesIn>;

/** For a sheet. The bank begins with the first. */
export const sortingOptions = ({ sortingRules }: Choices, chosen?: string) =>
  sortingRules.map((one, index) => ({
    title: one.title,
    isChosen: chosen ? one.rule === chosen : index === 0,
    payload: one,
  }));

/** For chips, with one for all. */
export const filterChips = (choices: Choices | undefined, all: string, chosen?: string) => [
  { name: all, value: '', checked: !chosen },
  ...(choices?.filters ?? []).map(({ rule, title }) => ({
    name: title,
    value: rule,
    checked: rule === chosen,
  })),
];
