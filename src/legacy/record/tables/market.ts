import type { Values } from '../values';

type Texts<Key extends string = string> = Readonly<Partial<Record<Key, string>>>;

/** What the tables take from the market's documents, which may lack any of it. */
export interface Market {
  readonly dobMax?: Partial<Values['dobMax']>;
  readonly dobMinAge?: string | number;
  readonly MinimumDOBContentKT?: Texts;
  readonly tidContentKT?: Texts;
  readonly tidHrtContentKT?: Texts;
  readonly getIsDigipassSupportedEnv?: unknown;
  readonly mfaErrorObj?: { readonly vruHeader?: Texts<'labelText'> };
  readonly speedBumpDetails?: Texts<
    'showSpeedBumpEnable' | 'showSpeedBumpMessage' | 'speedBumpOkMessage' | 'speedBumpCancelMessage'
  >;
  readonly rateAppSpeedBumpContents?: Texts;
  readonly settingsMenuErrorPopup?: string;
  readonly appCacheUpdateErrorForNative?: string;
  readonly ischangeLanguageEnabled?: string;
  readonly NoLocFoundError?: string;
  readonly tindrelModuleAccessWarning?: string;
  readonly tindrelModuleNetworkError?: string;
  readonly tindrelModuleUpgradeError?: string;
}
