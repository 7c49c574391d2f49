/** The numbers by which PayNow knows a customer, and what can be done with them. */
import { readPattern } from '#base/pattern';
import type { Heard } from '#base/words';
import type { SourceAccount } from '../shared/source-account';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isPayNowEnabled: boolean;
    /** The market links numbers without a nickname. */
    NICNKNAME_FEATURE_RULE: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly payNowRule?: {
      readonly registerPageConfig?: {
        readonly nickNameFieldConfig?: NicknameRules;
        /** The names of the texts with the terms. */
        readonly tncFieldConfig?: {
          readonly tncPopUpConfig?: { readonly body?: string; readonly points?: string };
        };
      };
      readonly errorPageConfig?: {
        /** The names of the texts that say why nothing has changed, by the bank's codes. */
        readonly errorCodes?: readonly { readonly errorCode: string; readonly errorMsg: string }[];
      };
    };
    /** Names the text that stands in place of those terms. */
    readonly managePayNowRule?: { readonly TermsPage?: { readonly TC_Points?: string } };
  }
}

export interface NicknameRules {
  /** The pattern of a whole nickname. */
  readonly regex: string;
  readonly isMandate?: boolean;
  /** The market knows no nicknames. */
  readonly disableComponent?: boolean;
}

export interface Proxy {
  readonly proxyId: string;
  readonly proxyType?: Heard<'MOBILE' | 'NRIC'>;
  readonly displayProxyValue: string;
  /** Where its money arrives. */
  readonly account?: SourceAccount;
  readonly nickname?: string;
  /** The other bank at which it is linked. */
  readonly otherBank?: string;
}

export interface ProxyList {
  readonly accountProxyDetails: readonly Proxy[];
  /** To which numbers can be linked. Nothing where nobody can tell them. */
  readonly sourceAccounts?: readonly SourceAccount[];
}

/** Nothing for what can't be one. Phones put a blank behind whatever they complete. */
export function nicknameIn(typed = '', { regex }: Pick<NicknameRules, 'regex'>): string | undefined {
  const nickname = typed.trim();
  return nickname && readPattern(regex)?.test(nickname) !== false ? nickname : undefined;
}
