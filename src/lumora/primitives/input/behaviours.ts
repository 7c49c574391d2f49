import { vocabulary } from '../core/variations';
import { dateGrouping, type Grouping } from '../text-entry/rules';

/** Where a variation departs from a plain line of text with a pencil, which turns into a cross while it is edited. */
export interface Behaviour {
  readonly isAmount?: true;
  readonly isLarge?: true;
  /** Digits only, laid out like this. */
  readonly grouping?: Grouping;
  /** The restriction that holds where the host names none. */
  readonly restrictType?: string;
  /** The host judges the text, so it hears of it only when the customer is through: on leaving, or on Enter. */
  readonly isJudgedByHost?: true;
  /** The icon that shows where the host names none. */
  readonly icon?: string;
  /** What the icon is there for, if not to begin editing. */
  readonly iconRole?: 'none' | 'tick' | 'action';
  /** The icon stays while the field is edited. */
  readonly hasNoCross?: true;
  /** The title has its own colour in a field that can only be read, too. */
  readonly keepsTitle?: true;
}

export const behaviourOf = vocabulary<Behaviour>({
  amount: { isAmount: true },
  'amount-field22': { isAmount: true, isLarge: true },
  'number-with-period': { isAmount: true, keepsTitle: true },
  'amount-field16-no-right-icon': { isAmount: true, iconRole: 'none', hasNoCross: true },
  'amount-field16-with-check-icon': { isAmount: true, icon: 'c-tick', iconRole: 'tick', hasNoCross: true },
  'amount-field-with-info-icon': { isAmount: true, icon: 'c-info', iconRole: 'action' },
  'alpha-numeric-space': { restrictType: 'AlphaNumericSpace' },
  'numeric-only': { restrictType: 'NumericOnly' },
  'no-cross-icon-change': { iconRole: 'action', hasNoCross: true, keepsTitle: true },
  'date-with-slash': { grouping: dateGrouping },
  'numeric-with-spaces': { grouping: { sizes: [4, 4, 4, 4, 4, 4], separator: ' ' } },
  'numeric-with-slash': { grouping: { sizes: [2, 2], separator: '/' }, isJudgedByHost: true },
  'numeric-with-slashes': { grouping: { sizes: [2, 2, 4], separator: '/' }, isJudgedByHost: true },
  'regex-validation': { isJudgedByHost: true },
});
