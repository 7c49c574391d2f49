import { joined } from '#base/text';
import { lookUp } from '#base/words';
import { CallFailure } from '#core/calls/failure';
import type { Texts } from './texts';

/** He has not said yet whether the bank may see all that he owns. Only that, and nobody's advice, helps here. */
export const visibility = 'zjqvcheckFailed';

/** Why nothing was ordered, and who helps. */
export function refusalText(why: unknown, texts: Texts): string {
  const { customCode, status } = why instanceof CallFailure ? why : { customCode: '', status: undefined };
  if (status === null) return texts.Err_Offline;
  if (customCode === visibility) return texts.Txt_Visibility;
  const reason = lookUp(texts, `Txt_eCDErrorDesc_${customCode}`, undefined);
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
