/** What has come of each part of an update. */
import { type ChangeInWords, changesInWords } from '../changes-in-words';
import type { Changes } from '../draft';
import { type ContactNumber, type ContactType, contactTypes } from '../records';
import type { DemographicRules } from '../rules';
import type { Names, Texts } from '../texts';
import { isUpdated, partsOf, type UpdateReply } from '../update-reply';

type Words = Texts['DemoUpdate_700'] & { names: Names };

/** E-mail addresses first, then numbers and addresses. What has failed stands in between. */
export function summaryOf(
  reply: UpdateReply,
  changes: Changes,
  numbers: readonly ContactNumber[],
  texts: Words,
  rules: DemographicRules,
): readonly ChangeInWords[] {
  // Keyed by part: "primary" for an e-mail address, the contactId for a number, the kind for an
  // address. Everything below looks rows up by these keys, so they must match the names in the
  // bank's reply.
  const sent = changesInWords(changes, numbers, namesIn(texts, rules));
  // Numbers get their final names here, because a name can depend on how many of its kind the
  // customer has. Setting an existing key keeps its place in the map.
  for (const number of changes.contactDetails) {
    const row = sent.get(number.contactId);
    if (row) sent.set(number.contactId, { ...row, name: labelOf(number, numbers, texts) });
  }
  const { failed } = partsOf(reply);
  // A part without a row is passed over. A row with an empty value means that the customer took
  // something away, and says so instead of showing a blank.
  const rowsOf = (parts: readonly string[]) =>
    parts.flatMap((part) => {
      const row = sent.get(part);
      return row ? [{ ...row, value: row.value || texts.Txt_DemoConf_Removed }] : [];
    });
  const isDone = (part: string) => isUpdated(part, reply);
  const emails = Object.keys(changes.emailDetails);
  const phones = inOrder(changes.contactDetails, rules).map(({ contactId }) => contactId);
  // What is neither e-mail nor number, such as addresses and the choice of where letters go, in
  // the order of the map.
  const others = [...sent.keys()].filter((part) => !emails.includes(part) && !phones.includes(part));
  // If the primary e-mail address and the home address were taken but the mobile number was not,
  // the rows are: e-mail, the failed number, address. A failed e-mail address also stands in the
  // middle, not at the top.
  return [
    ...rowsOf(emails.filter(isDone)),
    ...failed.flatMap(({ profileUpdatePart: part = '' }) => {
      const row = sent.get(part);
      return row ? [failureOf(part, row, texts)] : [];
    }),
    ...rowsOf([...phones, ...others].filter(isDone)),
  ];
}

/**
 * The spread comes first so that this page's own wording wins over the general names.
 */
const namesIn = (texts: Words, rules: DemographicRules): Names => ({
  ...texts.names,
  primary: texts.Lbl_DemoConf_PrimaryEmail,
  secondary: texts.Lbl_DemoConf_SecondaryEmail,
  mailing: texts.Txt_DemoConf_MailingAddressTitle,
  mailTo: rules.demographic_showResidentialAddressBlock
    ? texts.Txt_DemoConf_MailingAddressTitle
    : texts.Lbl_DemoConf_AddressType,
});

/** Where there are several of a kind, the market may have a name for each place. */
function labelOf(
  { contactId, contactType }: ContactNumber,
  numbers: readonly ContactNumber[],
  texts: Words,
): string {
  // Numbers without an id from the bank are called "Mobile", then "Mobile2", so the bare kind as
  // id marks the first one.
  if (contactType === 'Mobile')
    return contactId === contactType ? texts.Lbl_DemoConf_MobileNo : texts.Lbl_DemoConf_SecondaryMobileNo;
  const label = texts[`Lbl_DemoConf_${contactType}No`];
  const alike = numbers.filter((number) => number.contactType === contactType);
  if (alike.length < 2) return label;
  // Counted from one among all the customer's numbers of that kind, not just the changed ones. If
  // only the second of two office numbers changed, the place is 2: the text Txt_DemoConf_OfficeNo2
  // is used if the market has it, else the label followed by 2.
  const place = alike.findIndex((number) => number.contactId === contactId) + 1;
  const named = (texts as Readonly<Record<string, unknown>>)[`Txt_DemoConf_${contactType}No${place}`];
  return typeof named === 'string' ? named : `${label} ${place}`;
}

/** Some markets name mobile numbers first, others the one at home. */
function inOrder(
  numbers: readonly ContactNumber[],
  { demographic_ContactNumberSequence: isMobileFirst }: DemographicRules,
): readonly ContactNumber[] {
  // Without the flag, a changed mobile and home number come out as home, then mobile. Numbers of
  // one kind keep the order in which they were given.
  const kinds: readonly ContactType[] = isMobileFirst ? contactTypes : ['Home', 'Mobile', 'Office', 'Other'];
  return kinds.flatMap((kind) => numbers.filter(({ contactType }) => contactType === kind));
}

/**
 * Only the parts "primary" and "Mobile" have a failure text of their own. A second mobile number
 * with the id "Mobile2" gets the general one under its own name.
 */
function failureOf(part: string, { name }: ChangeInWords, texts: Words): ChangeInWords {
  if (part === 'primary')
    return { name: texts.Txt_DemoConf_EmailTitle, value: texts.Txt_DemoConf_PrimaryEmailNotUpdated };
  if (part === 'Mobile')
    return { name: texts.Txt_DemoConf_ContactNoTitle, value: texts.Txt_DemoConf_MobileNoNotUpdated };
  return { name, value: texts.Txt_DemoConf_NotUpdated };
}
