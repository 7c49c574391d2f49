import { joined } from '#base/text';
import { CallFailure, reasonIn } from '#core/calls/failure';
import type { ErrorNotice } from '#core/market/app-utils';
import { isPending, type TransactionItem, wasMissed } from './items';
import type { Texts } from './texts';

/** A document of the order holds no longer. The customer can only decline. */
const isOutdated = ({ customCode }: CallFailure): boolean => customCode === '422';

/** What the customer is told when something of an order can't be shown. */
export function noticeOf(failure: unknown, texts: Texts): ErrorNotice {
  const why = failure instanceof CallFailure ? failure : new CallFailure(null, '');
  const { status, errorMsg } = why;
  if (isOutdated(why))
    return { customTitle: texts.TXT_IPP_DocInvalidMsg, customMessage: texts.TXT_IPP_PlsRejectMsg };
  // The server's own words for what it doesn't find are not for customers.
  const isTold = status !== null && status !== 404;
  return {
    customTitle: texts.Txt_AppvlMgrUnablePcs,
    customMessage: (isTold && errorMsg) || texts.Txt_AppvlMgrPlsTry,
  };
}

/** He has approved at a price that holds no longer. */
export const hasPriceMoved = ({ customCode }: CallFailure): boolean => customCode === 'PRICE_CHANGED';

/** Why a decision was not taken. */
export const reasonOf = (why: CallFailure, texts: Texts): string =>
  isOutdated(why)
    ? joined('. ', texts.TXT_IPP_DocInvalidMsg, texts.TXT_IPP_PlsRejectMsg)
    : (reasonIn(why, texts) ?? texts.Err_NotDone);

/** Nothing where the customer can still decide. */
export function whyClosed(item: TransactionItem, { Txt_Closed }: Texts): string | undefined {
  if (isPending(item)) return undefined;
  return wasMissed(item) ? Txt_Closed.EXPIRED : Txt_Closed.ALREADY_DECIDED;
}

/** Why an order is closed, by the bank's refusal of a decision. */
export const closedFor = ({ customCode }: CallFailure, { Txt_Closed }: Texts): string | undefined =>
  (Txt_Closed as Readonly<Record<string, string>>)[customCode];
