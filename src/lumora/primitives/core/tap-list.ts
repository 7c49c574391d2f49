import { Pipe, type PipeTransform } from '@angular/core';

/** Keys of the elements that take taps. With "no-value" first it is as good as no list. */
export type TapList = readonly string[];

/** One list, or lists by the key of the widget that they are meant for. */
export type TapLists = TapList | { readonly [widget: string]: TapLists | undefined };

/** The list, if it is one that decides anything. */
export const givenList = (list?: TapLists): TapList | undefined =>
  Array.isArray(list) && list[0] !== 'no-value' ? (list as TapList) : undefined;

/** What a record of lists holds for one widget or control. */
export const listsFor = (lists: TapLists | undefined, key: string): TapLists | undefined =>
  (lists as Exclude<TapLists, TapList> | undefined)?.[key];

/** Without a list every element takes taps; with an empty one none does. */
export const isBlackListed = (list: TapLists | undefined, key: string): boolean =>
  givenList(list)?.includes(key) === false;

@Pipe({ name: 'lumoraUiuxIsBlackListed' })
export class IsBlackListed implements PipeTransform {
  readonly transform = isBlackListed;
}
