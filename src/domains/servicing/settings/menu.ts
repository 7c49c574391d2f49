import type { Document } from '#core/market/documents';

/** The market's document on the settings: what they hold, in which order, and for whom. */
export interface MenuRules {
  readonly sectionList?: readonly MenuItem[];
  /** Ids that customers of a type don't see. */
  readonly disableCustomerMenu?: Readonly<Record<string, readonly string[]>>;
  /** Ids that customers of a type have at hand. */
  readonly quickAccess?: Readonly<Record<string, readonly string[]>>;
}

/** An entry, or a group of items. */
export interface MenuItem {
  readonly id: string;
  readonly disableMenuItem?: boolean;
  /** Customers of some types know the entry by other words. */
  readonly txtWithCustomerType?: boolean;
  /** What it groups goes by either name; the first holds. */
  readonly menuList?: readonly MenuItem[];
  readonly sectionList?: readonly MenuItem[];
  /** The step-up that stands before it, by the name of its screen. */
  readonly isMFA?: boolean;
  readonly mfaPagename?: string;
}

export const menuRulesIn = (document: Document): MenuRules => document;

/** The items that are enabled, as copies with all that they group in `menuList`. A group that is empty goes. */
export const getProfileSettingsMenuRecursivly = (
  items: readonly MenuItem[],
  isEnableMenu: (id: string) => boolean,
  hidden: readonly string[] = [],
): MenuItem[] =>
  items
    .filter(({ id, disableMenuItem }) => !disableMenuItem && !hidden.includes(id))
    .flatMap(({ menuList = [], sectionList = [], ...item }) => {
      const grouped = menuList.length > 0 ? menuList : sectionList;
      if (grouped.length === 0) return isEnableMenu(item.id) ? [item] : [];
      const left = getProfileSettingsMenuRecursivly(grouped, isEnableMenu, hidden);
      return left.length > 0 ? [{ ...item, menuList: left }] : [];
    });

/** All entries below an item, however deep; of an entry, itself. */
export const entriesBelow = (item: MenuItem): readonly MenuItem[] =>
  item.menuList?.flatMap(entriesBelow) ?? [item];
