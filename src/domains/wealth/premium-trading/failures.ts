import { joined } from '#base/text';
import { type CallFailure, knownReasonIn } from '#core/calls/failure';
import { saysOrderEnded } from '../shared/placed-order';
import type content from './texts/stockservice.en.json';

type ErrorTexts = (typeof content)['TQN_TradeStatus_250_Error'];

/** Of an answer that gives no code of its own. */
const genericCode = 'GENERIC';

/** The outcome "failed", with what the page of a failure says: why, if that is known, whom he can call, and the code for them. */
export function failed(why: CallFailure, texts: ErrorTexts) {
  const known = saysOrderEnded(why) ? texts.Err_NO_OPEN_ORDER : knownReasonIn(why, texts);
  // About what he can mend himself, and what has no code, there is nobody to call.
  const plain = known ?? (why.customCode ? undefined : why.errorMsg);
  if (plain) return { key: 'failed', args: { reason: plain } } as const;
  const reason = joined(
    ' ',
    why.errorMsg,
    texts.Err_BrokerageAccessFailure_Text1,
    texts.Link_Brokerage_HotLineNumber1,
    texts.Err_BrokerageAccessFailure_Text2,
    texts.Link_Brokerage_HotLineNumber2,
    texts.Err_BrokerageAccessFailure_Text3,
    texts.Err_BrokerageAccessFailure_ErrorCode,
    why.customCode || genericCode,
  );
  return { key: 'failed', args: { reason } } as const;
}
