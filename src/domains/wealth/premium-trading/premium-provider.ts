import type { Observable } from 'rxjs';
import { joined } from '#base/text';
import { type CallFailure, knownReasonIn } from '#core/calls/failure';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { saysOrderEnded } from '../shared/placed-order';
import { errorText } from './texts';

/** Of an answer that gives no code of its own. */
const genericCode = 'GENERIC';

/** What all pages of premium clients say of a failure. */
export abstract class PremiumProvider extends LumoraProviderBase {
  private readonly errors = this.texts(errorText);

  /** What the bank answers leads on as it is. */
  protected ask<Told extends string | object>(question: Observable<Told>) {
    return this.load(question, { ok: (told) => told, failed: (why) => this.fail(why) });
  }

  /** The outcome "failed", with what its page says: why, if that is known, whom he can call, and the code for them. */
  protected fail(why: CallFailure) {
    const texts = this.errors;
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
}
