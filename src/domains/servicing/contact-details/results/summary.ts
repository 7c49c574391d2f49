/** What has come of each part of an update. */
import { type ChangeInWords, changesInWords } from '../changes-in-words';
import type { Changes } from '../draft';
import type { ContactNumber } from '../records';
import type { Names, Texts } from '../texts';
import { partsOf, type UpdateReply } from '../update-reply';

export function summaryOf(
  reply: UpdateReply,
  changes: Changes,
  numbers: readonly ContactNumber[],
  texts: Texts['DemoUpdate_700'] & { names: Names },
): readonly ChangeInWords[] {
  const sent = changesInWords(changes, numbers, texts.names);
  const { updated, failed } = partsOf(reply);
  const rowsOf = (part: string) => {
    const row = sent.get(part);
    return row ? [row] : [];
  };
  return [
    ...updated
      .flatMap(({ profileUpdatePart }) => rowsOf(profileUpdatePart))
      .map((row) => ({ ...row, value: row.value || texts.Txt_DemoConf_Removed })),
    ...failed
      .flatMap(({ profileUpdatePart }) => rowsOf(profileUpdatePart))
      .map((row) => ({ ...row, value: texts.Txt_DemoConf_NotUpdated })),
  ];
}
