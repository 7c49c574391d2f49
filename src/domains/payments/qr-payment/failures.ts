import { lookUp } from '#base/words';
import type { Texts } from './texts';

/** What has become of a payment that was not made, by the bank's codes. Those that end in "ICL" are the payee's bank's. */
export const failureIn = (code: string | undefined, texts: Texts['SnP_ScanQR_900']): typeof texts.OTHER =>
  lookUp(
    {
      accountVerficationTimeoutICL: {
        title: texts.Title_accountVerficationTimeoutICL,
        message: texts.accountVerficationTimeoutICL_Msg,
        text: texts.accountVerficationTimeoutICL_txt,
      },
      invalidAccountICL: {
        title: texts.Title_invalidAccountICL,
        message: texts.invalidAccountICL_Msg,
        text: texts.invalidAccountICL_txt,
      },
      invalidPayeeNameICL: {
        title: texts.Title_invalidPayeeNameICL,
        message: texts.InvalidPayeeNameICL_Msg,
        text: texts.InvalidPayeeNameICL_txt,
      },
      invalidMaskedPayeeNameICL: {
        title: texts.Title_invalidMaskedPayeeNameICL,
        message: texts.InvalidMaskedPayeeNameICL_Msg,
        text: texts.InvalidMaskedPayeeNameICL_txt,
      },
      creditTransferFailedICL: {
        title: texts.Title_creditTransferFailedICL,
        message: texts.creditTransferFailedICL_Msg,
        text: texts.creditTransferFailedICL_txt,
      },
      FX_RATE_BLOCKED: texts.FX_RATE_BLOCKED,
      PAID_ALREADY: texts.PAID_ALREADY,
    },
    code,
    texts.OTHER,
  );
