/** The form on a customer's wealth as the market's content has it: fields and groups of them, by their names. */
export interface SowFields {
  readonly fields: Readonly<Record<string, SowRecord>>;
}

/** A group has `fields`, and is no field itself. */
export interface SowRecord {
  readonly fields?: SowFields['fields'];
  /** Of a group: says whom or what its fields are about. */
  readonly message?: string;
  readonly type?: string;
  readonly fieldTitle?: string;
  /** The title of a field that belongs to the one above it. */
  readonly subtitle?: string;
  readonly options?: readonly { readonly key: string; readonly value?: string }[];
  /** Of a list with several answers. */
  readonly maxSelection?: number;
  readonly defaultKey?: string;
}
