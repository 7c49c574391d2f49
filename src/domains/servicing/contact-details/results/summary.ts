/** What has come of each part of an update. */
import { linesOf } from '../addresses/lines';
import type { Changes } from '../draft';
import { nameOfNumber, phoneNumberFormatter } from '../phone-number';
import type { AddressKind, ContactNumber, EmailKind } from '../records';
import type { Names, Texts } from '../texts';
import { partsOf, type UpdateReply } from '../update-reply';

type Words = Texts['DemoUpdate700'] & { names: Names };

export interface SummaryRow {
  readonly name: string;
  readonly value: string;
}

/** What was sent, by the names under which the bank answers for it. */
export function summaryOf(
  reply: UpdateReply,
  { emailDetails, contactDetails, addressDetails, mailTo }: Changes,
  numbers: readonly ContactNumber[],
  texts: Words,
): readonly SummaryRow[] {
  const { names } = texts;
  const emails = Object.entries(emailDetails) as readonly [EmailKind, string][];
  const addresses = Object.entries(addressDetails) as readonly [AddressKind, object][];
  const sent = new Map<string, SummaryRow>([
    ...emails.map(([kind, value]) => [kind, { name: names[kind], value }] as const),
    ...contactDetails.map((number) => {
      const value = number.phoneNumber ? phoneNumberFormatter(number, names.Lbl_Extension) : '';
      return [number.contactId, { name: nameOfNumber(number, numbers, names), value }] as const;
    }),
    ...addresses.map(
      ([kind, address]) => [kind, { name: names[kind], value: linesOf(address).join('\n') }] as const,
    ),
  ]);
  // An address for letters that is new says it all.
  if (mailTo && !addressDetails[mailTo])
    sent.set('mailTo', { name: texts.Lbl_DemoConf_MailTo, value: names[mailTo] });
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
