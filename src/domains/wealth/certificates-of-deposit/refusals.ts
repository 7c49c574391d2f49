import { joined } from '#base/text';
import { lookUp } from '#base/words';
import { CallFailure, reasonIn } from '#core/calls/failure';
import type { Texts } from './texts';

/** He has not said yet whether the bank may see all that he owns. Only that, and nobody's advice, helps here. */
const visibility = 'zjqvcheckFailed';

/** Why nothing was ordered, and who helps. */
export function refusalText(why: unknown, texts: Texts): string {
  const failure = why instanceof CallFailure ? why : undefined;
  if (failure?.status === null) return texts.Err_Offline;
  if (failure?.customCode === visibility) return texts.Txt_Visibility;
  const usual = reasonIn(failure, {});
  const reason = lookUp(texts, `Txt_eCDErrorDesc_${failure?.customCode ?? ''}`, usual);
  const { Txt_eCDRecapGenericErr_RelationshipManager: manager } = texts;
  return reason
    ? joined(
        ' ',
        texts.Txt_eCDRecapErrCode_Title2,
        reason,
        texts.Txt_eCDRecapErrCode_Text1,
        manager,
        texts.Txt_eCDRecapErrCode_Text2,
      )
    : joined(' ', texts.Txt_eCDRecapGenericErr_Text1, manager, texts.Txt_eCDRecapGenericErr_Text2);
}
