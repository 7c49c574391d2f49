import { joined } from '#base/text';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { saysOrderEnded } from '../shared/placed-order';
import type content from './texts/stockservice.en.json';

type ErrorTexts = (typeof content)['TQN_TradeStatus_250_Error'];

/** Of an answer that gives no code of its own. */
const genericCode = 'GENERIC';

/** The outcome "failed", with what the page of a failure says: why, or else whom he can call, and the code for them. */
export function failed(why: CallFailure, texts: ErrorTexts) {
  // He may have cancelled it himself just before.
  const known = saysOrderEnded(why) ? texts.Err_NO_OPEN_ORDER : (reasonIn(why, texts) ?? why.customMessage);
  const hotline = joined(
    ' ',
    texts.Err_BrokerageAccessFailure_Text1,
    texts.Link_Brokerage_HotLineNumber1,
    texts.Err_BrokerageAccessFailure_Text2,
    texts.Link_Brokerage_HotLineNumber2,
    texts.Err_BrokerageAccessFailure_Text3,
    texts.Err_BrokerageAccessFailure_ErrorCode,
    why.customCode || genericCode,
  );
  return { key: 'failed', args: { reason: known || hotline } } as const;
}
