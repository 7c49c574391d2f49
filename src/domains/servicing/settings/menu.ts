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
  /** Its words among the market's texts. The app has its own for where these are missing. */
  readonly titleTextKey?: string;
  readonly descTextKey?: string;
  readonly disableMenuItem?: boolean;
  /** Each type of customer knows it by words of its own, whose keys end with the type. */
  readonly txtWithCustomerType?: boolean;
  /** What it groups goes by either name; the first holds. */
  readonly menuList?: readonly MenuItem[];
  readonly sectionList?: readonly MenuItem[];
  /** The step-up that stands before it, by the name of its screen. */
  readonly isMFA?: boolean;
  readonly mfaPagename?: string;
  /** What analytics hear of it, where that is not the section in which it stands, or its title. */
  readonly sectionId?: string;
  readonly labelContent?: string;
}

export const menuRulesIn = (document: Document): MenuRules => document;

/** Of ids, on the desktop site. */
const otherSpellings: Readonly<Partial<Record<string, string>>> = { my_Family: 'my_family' };

interface MenuFor {
  readonly customerType: string;
  readonly isEnableMenu: (id: string) => boolean;
  readonly hidden?: readonly string[];
}

/**
 * The items that are enabled, as copies with the customer's own words, and all that they group in `menuList`. A group
 * that is empty goes.
 */
export const getProfileSettingsMenuRecursivly = (items: readonly MenuItem[], menu: MenuFor): MenuItem[] =>
  items
    .filter(({ id, disableMenuItem }) => !disableMenuItem && !menu.hidden?.includes(id))
    .flatMap(({ menuList = [], sectionList = [], ...given }) => {
      const known = { ...given, id: otherSpellings[given.id] ?? given.id };
      const item = given.txtWithCustomerType ? withCustomerType(known, menu.customerType) : known;
      const grouped = menuList.length > 0 ? menuList : sectionList;
      if (grouped.length === 0) return menu.isEnableMenu(item.id) ? [item] : [];
      const left = getProfileSettingsMenuRecursivly(grouped, menu);
      return left.length > 0 ? [{ ...item, menuList: left }] : [];
    });

const withCustomerType = (item: MenuItem, customerType: string): MenuItem => ({
  ...item,
  ...(item.titleTextKey && { titleTextKey: `${item.titleTextKey}_${customerType}` }),
  ...(item.descTextKey && { descTextKey: `${item.descTextKey}_${customerType}` }),
});

/** All entries below an item, however deep; of an entry, itself. */
export const entriesBelow = (item: MenuItem): readonly MenuItem[] =>
  item.menuList?.flatMap(entriesBelow) ?? [item];
