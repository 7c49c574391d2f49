/** Orders and kinds that the bank has for a list, by its own names. It sorts and filters. */
import type { Reply } from '#bank/calls';
import { listedOrNone } from '#base/told';

export interface Choice {
  readonly rule: string;
  readonly title: string;
}

type Told = Pick<Reply<'rewardsCatalogue/getVoucherList'>, 'sortingListResponse' | 'filterList'>;

/** Nobody can choose by the bank's own name for it. */
export const choicesIn = ({ sortingListResponse: sorting, filterList }: Told) => ({
  sortingTitle: sorting?.headerText,
  sortingRules: listedOrNone('title', listedOrNone('sortingRule', sorting?.sortingList)).map(
    ({ sortingRule: rule, title }): Choice => ({ rule, title }),
  ),
  filters: listedOrNone('title', listedOrNone('filterUrl', filterList)).map(
    ({ filterUrl: rule, title }): Choice => ({
      rule,
      title,
    }),
  ),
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
