import { formatPlaceholders } from '#base/text';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { PageId } from '#lumora/builders';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** The drawer that a road is about to open, with the error that it is to show. */
    lvqCommonErrorPageStartTask: { readonly pageName: PageId; readonly payload: ErrorPayload };
    /** The error on show. */
    lvqCommonErrorPayload: ErrorPayload;
  }
}

interface ErrorButton {
  readonly label: string;
  readonly icon?: string;
  readonly type?: 'primary' | 'secondary' | 'link';
  /** It shows as a row, above the others. */
  readonly isLinkBtn?: boolean;
  /** One of the drawer's pages. Its entry gets the `payload`. */
  readonly targetPage?: PageId;
  readonly payload?: LinkParameters;
}

/** What a road tells the customer of an error, and where he can go from there. */
export interface ErrorPayload {
  readonly title: string;
  readonly errorMsg: string;
  /** A label alone does what closing does. */
  readonly btns: readonly (ErrorButton | string)[];
  /** The buttons share a line. */
  readonly xDirection?: boolean;
  readonly closeEvent?: {
    /** One of the drawer's pages. Without it the customer stays where he was. */
    readonly redirectTo?: PageId;
    /** How many sheets go, the drawer among them. */
    readonly closeDrawerLength?: number;
  };
  /** Takes this one's place when the button at `nextBtnIdx` is pressed. */
  readonly next?: ErrorPayload;
  readonly nextBtnIdx?: number;
  /** In place of the usual tag of a button, whose label stands for "{0}". */
  readonly catSiteCatalyst?: SiteCatalystData;
}

/** Rows, buttons that share a line, and buttons one under the other. */
export type ButtonGroup = 'rows' | 'line' | 'column';

/** A button with its place among all. */
export interface CommonButton {
  readonly text: string;
  readonly icon?: string;
  readonly variation: string;
  readonly payload: { readonly idx: number; readonly target?: PageId; readonly payload?: LinkParameters };
}

export const getCommonBtns = ({ btns, xDirection }: ErrorPayload, group: ButtonGroup): CommonButton[] =>
  btns
    .map((one): ErrorButton => (typeof one === 'string' ? { label: one } : one))
    .flatMap(({ label: text, icon, type = 'secondary', isLinkBtn, targetPage: target, payload }, idx) => {
      const own: ButtonGroup = isLinkBtn ? 'rows' : xDirection ? 'line' : 'column';
      return own === group ? [{ text, icon, variation: type, payload: { idx, target, payload } }] : [];
    });

/** The record stays as it is: it serves each button. */
export const tagFor = (label: string, { overwriteData, ...tag }: SiteCatalystData): SiteCatalystData => ({
  ...tag,
  overwriteData: JSON.parse(JSON.stringify(overwriteData), (_, value: unknown) =>
    typeof value === 'string' ? formatPlaceholders(value, [label]) : value,
  ) as SiteCatalystData['overwriteData'],
});
