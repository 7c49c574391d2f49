/** How the bank's form flows speak to the legacy pages: the map of their pages, and the reply to every call. */

export interface StateMap {
  readonly default_viewmode: 'page' | 'popup';
  readonly csflow_pages: readonly StateMapPage[];
}

export interface StateMapPage {
  readonly page_name: string;
  /** Address below the context root. */
  readonly action: string;
  /** Forms of this name are sent when a call brings no fields of its own. */
  readonly form_name?: string;
  readonly transitions: readonly Transition[];
}

/** Where a reply that names this transition as its `transID` leads. */
export interface Transition {
  readonly name: string;
  /** Id of the page element, or of a part of it. */
  readonly view: string;
  /** What is rendered with the reply, each into the element with the id `target`. */
  readonly templates?: readonly { readonly name: string; readonly target: string }[];
  readonly animation?: 'slide' | 'fade' | 'flip' | 'none';
  readonly direction?: 'forward' | 'reverse';
  /** "popup": it comes up within the page that shows. */
  readonly viewType?: 'page' | 'popup';
  readonly is_default?: boolean;
  readonly template_url?: string;
  readonly action_query?: string;
}

/** What every reply of a form flow says of itself, in every generation. */
export interface FormReply extends FlowKey {
  /** "success" when the step has succeeded. */
  readonly status: string;
  /** "0000" for a success. */
  readonly errorCode?: string;
  /** What the customer is told of a failure. */
  readonly errorMsg?: string;
  readonly transID?: string;
}

type Word = Partial<Pick<FormReply, 'status' | 'errorCode'>>;

/**
 * The bank's no, with a code or without: a "success" with an error's code is one, too. Whatever is not refused need not
 * be done yet, since a step-up says "0000" as well. Some replies write that as a number.
 */
export const isRefused = ({ status, errorCode }: Word): boolean =>
  (status || 'success') !== 'success' || !/^0*$/.test(errorCode ?? '');

/** The customer is signed on at another device. To who is signed on here the bank says so once it has ended his session. */
export const isUsedElsewhere = ({ errorCode }: Word): boolean => errorCode === 'MULTILOGINERROR';

/** Neither the bank's yes nor its no. */
export const isBroken = ({ status, errorCode }: Word): boolean => !status && !errorCode;

/** The step's own fields. */
export function fieldsIn<Reply extends FormReply>(reply: Reply): Omit<Reply, keyof FormReply> {
  const { status, errorCode, errorMsg, transID, fek, fekName, eiName, ...own } = reply;
  return own;
}

/** What the flow's next call needs. The reply to a call that wasn't let in has none of it. */
export interface FlowKey {
  readonly fek?: string;
  /** The field that brings the key back. */
  readonly fekName?: string;
  /** The field that says what the customer did. */
  readonly eiName?: string;
}
