export interface Change<Value = unknown> {
  readonly previousValue: Value;
  readonly currentValue: Value;
  readonly firstChange: boolean;
}

/** What has changed, by the name of the property. */
export type Changes<Of = Record<string, unknown>> = { readonly [Name in keyof Of]?: Change<Of[Name]> };
