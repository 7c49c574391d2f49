/** What the customer hears before he approves an order, and why the bank hasn't done what he wanted. With markup. */
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import type { Caution } from './records';
import type content from './texts/ebonds.en.json';

type CautionTexts = (typeof content)['ebonds']['eBondsValidation_450'];
type RefusalTexts = (typeof content)['ebonds']['eBondsValidation_150'];
type OrderTexts = (typeof content)['ebonds']['eBondsDSOrderDetails_300'];

export interface Told {
  readonly title: string;
  readonly text: string;
}

/**
 * Empty texts drop out before the joining, so one left blank leaves no double gap: 'A', '' and 'B'
 * become 'A<br><br>B'.
 */
const paragraphs = (...texts: readonly string[]): string => texts.filter(Boolean).join('<br><br>');

/** Where the market names no number to call, nothing is said of calling. */
export const calling = (before: string, line: string, after: string): string =>
  fillIn(`${before} {line} ${after}`.trimEnd(), { line });

/** What a customer says to a warning, by the buttons' names. */
export type Answer = 'Agree' | 'Ack' | 'Proceed';

/**
 * Agreeing is the fallback. It holds for concentrationCheck, largeAmountCheck and meIsPositive,
 * and for a word that the app doesn't know.
 */
export const answerTo = (caution: Caution): Answer =>
  lookUp({ notConcentrationCheck: 'Ack', noAdvisoryFlag: 'Proceed' } as const, caution, 'Agree');

export const documentsMissing = (texts: RefusalTexts): string =>
  paragraphs(
    texts.Err_eBondsDS_Doc_Txt1,
    calling(texts.Err_eBondsDS_Doc_Txt2, texts.Err_eBondsDS_Hotline, texts.Err_eBondsDS_Doc_Txt3),
  );

/** For whoever needs special care, and would buy a complex bond. */
export const careNeeded = (texts: OrderTexts, { Err_eBondsDS_Hotline: hotline }: RefusalTexts): string =>
  paragraphs(
    texts.Err_eBondsDS_SC_Complex_Txt1,
    calling(texts.Err_eBondsDS_SC_Complex_Txt2, hotline, texts.Err_eBondsDS_SC_Complex_Txt3),
  );

/** One that the app doesn't know yet has words, too: nobody agrees to an empty sheet. */
export function cautionIn(caution: Caution, texts: CautionTexts): Told {
  // Two numbers to call, not to be mixed up: largeAmountCheck and meIsPositive name the line,
  // noAdvisoryFlag and the unknown warning the hotline.
  const { Err_eBondsDS_Hotline: hotline, Err_eBondsDS_ZorvHotLine: line } = texts;
  // The keys are the bank's words as Caution lists them. A word added there but not here gets the
  // general sheet below.
  const known = {
    concentrationCheck: {
      title: texts.Err_eBondsDS_ConcenWarning_Hdr,
      text: paragraphs(
        texts.Err_eBondsDS_ConcenWarning_Txt1,
        texts.Err_eBondsDS_ConcenWarning_Txt2,
        texts.Err_eBondsDS_ConcenWarning_Txt3,
        texts.Err_eBondsDS_ConcenWarning_Txt4,
        texts.Err_eBondsDS_ConcenWarning_Txt5,
        texts.Err_eBondsDS_ConcenWarning_Txt6,
      ),
    },
    notConcentrationCheck: {
      title: texts.Hdr_eBondsDS_NotOverConcen,
      text: paragraphs(texts.Txt_eBondsDS_NotOverConcen_Txt1, texts.Txt_eBondsDS_NotOverConcen_Txt2),
    },
    largeAmountCheck: {
      title: texts.Err_eBondsDS_LargeAmt_Hdr,
      text: paragraphs(
        texts.Err_eBondsDS_LargeAmt_Txt1,
        calling(texts.Err_eBondsDS_LargeAmt_Txt2, line, texts.Err_eBondsDS_LargeAmt_Txt3),
        texts.Err_eBondsDS_LargeAmt_Txt4,
      ),
    },
    meIsPositive: {
      title: texts.Err_eBondsDS_MEve_Hdr,
      text: paragraphs(
        texts.Err_eBondsDS_MEve_Txt1,
        calling(texts.Err_eBondsDS_MEve_Txt2, line, texts.Err_eBondsDS_MEve_Txt3),
        texts.Err_eBondsDS_MEve_Txt4,
      ),
    },
    noAdvisoryFlag: {
      title: texts.Err_eBondsDS_AdvisoryFlag_Hdr,
      text: paragraphs(
        texts.Err_eBondsDS_AdvisoryFlag_Txt1,
        calling(texts.Err_eBondsDS_AdvisoryFlag_Txt2, hotline, texts.Err_eBondsDS_AdvisoryFlag_Txt3),
      ),
    },
  };
  return lookUp(known, caution, {
    title: texts.Hdr_OtherWarning,
    text: fillIn(`${texts.Txt_OtherWarning} {hotline}.`, { hotline }),
  });
}

/** @param otherwise Said where nobody knows a reason. */
export function refusalIn(
  why: CallFailure,
  texts: RefusalTexts,
  cautions: CautionTexts,
  otherwise = texts.Err_eBondsDS_Generic_Txt1,
): Told {
  const { customCode, customMessage } = why;
  const hotline = texts.Err_eBondsDS_Hotline;
  // Shared by the three codes below that point to it, so a change of these words reaches them all.
  const visibility = {
    title: texts.Err_eBondsDS_ZJQV_Hdr,
    text: calling(texts.Err_eBondsDS_ZJQV_Txt1, hotline, texts.Err_eBondsDS_ZJQV_Txt2),
  };
  // Refusals with a title of their own. They win over the reason worked out below, even where the
  // texts have an entry for the same code. The numbers serve as text keys, as all object keys do,
  // so the code '1182' finds its entry.
  const known = {
    INSUFFICIENT_FUNDS: {
      title: cautions.Err_eBondsDS_InsFund_Hdr,
      text: calling(
        cautions.Err_eBondsDS_InsFund_Txt1,
        cautions.Err_eBondsDS_ZorvHotLine,
        cautions.Err_eBondsDS_InsFund_Txt2,
      ),
    },
    NOT_HELD: {
      title: texts.Err_eBondsDS_InsuffUnit_Hdr,
      text: calling(texts.Err_eBondsDS_InsuffUnit_Txt1, hotline, texts.Err_eBondsDS_InsuffUnit_Txt2),
    },
    1182: {
      title: cautions.Err_eBondsDS_PastCutOff2,
      text: paragraphs(cautions.Err_eBondsDS_PastCutOff2_Txt1, cautions.Err_eBondsDS_PastCutOff2_Txt2),
    },
    4136: visibility,
    4205: visibility,
    4207: visibility,
  };
  // From the most particular to the least: our own text for the code, then what reasonIn finds,
  // then the bank's message. An empty text has to fall through to the next, which ?? wouldn't
  // allow. A code X1 without an entry Err_X1 and without a reason thus ends with the bank's
  // message.
  const reason = lookUp(texts, `Err_${customCode}`, '') || reasonIn(why, {}) || customMessage;
  // A refusal outside the list has no title. The words of otherwise, with the hotline behind them,
  // are said only if all three sources above were empty; a reason that was found stands alone,
  // without the number.
  return lookUp(known, customCode, {
    title: '',
    text: reason || calling(otherwise, hotline, texts.Err_eBondsDS_Generic_Txt2),
  });
}
