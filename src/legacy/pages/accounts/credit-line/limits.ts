interface Entry {
  readonly key?: string;
  readonly value?: string;
}

/** What the bank says of a field. Its lists may have gaps. */
interface FieldRules {
  readonly fieldKey?: string;
  /** "Min" and "Max": how many characters the entry has. */
  readonly validation?: ArrayLike<Entry | null>;
  /** "MIN" and "MAX": what the entry may stand for. */
  readonly values?: ArrayLike<Entry | null>;
}

interface RuledReply {
  readonly fieldType?: ArrayLike<FieldRules | null>;
}

/** The limits of the amount, as the attributes of its field. */
export function setAmtValidation({ fieldType = [] }: RuledReply) {
  const { validation, values } = Array.from(fieldType).find((field) => field?.fieldKey === 'AMOUNT') ?? {};
  const find = (entries: FieldRules['values'] = [], key: string) =>
    Array.from(entries).find((entry) => entry?.key === key)?.value || undefined;
  const longest = Number(find(validation, 'Max') ?? 0);
  return {
    minlength: find(validation, 'Min'),
    'data-min': find(values, 'MIN'),
    // Digits that can't be typed would make another amount, so the length is told as one, too.
    'data-max': find(values, 'MAX') ?? ('9'.repeat(longest) || undefined),
  };
}
