import { isPlainObject } from '#base/same';
import type { SiteCatalystData } from '#core/domains/meta-event';

/** The downloaded rules of a market. */
export interface MarketRules {
  /** Read with `getFeatureRuleByKey` of the common service. */
  readonly featureRules: Rules;
  readonly functionsEligible: Readonly<FunctionsEligible>;
  /** Named as the getters of the global configuration: "isPNEnable" for `getIsPNEnable`. */
  readonly globalConfig: Rules;
  /** For design-system pages. */
  readonly lumora: Rules & LumoraRules;
}

export type Rules = Readonly<Record<string, unknown>>;

/** Feature switches and values. A domain declares those it reads, as it does with the keys of the stores. */
export interface FunctionsEligible {
  /** Sub-apps after which the customer may be asked to rate the app. */
  isappRatingEnabledModule?: Readonly<Record<string, boolean>>;
}

/** The sections for design-system pages. A domain declares those it reads, too. */
export interface LumoraRules {
  readonly functionsEligible?: Readonly<FunctionsEligible>;
  /** The link keys of the features that the market has. `MarketLinks` says what holds without them. */
  readonly links?: readonly string[];
  /** Records for analytics that take the place of the app's, by module and key. */
  readonly siteCatalystUpgrade?: Readonly<
    Record<string, Readonly<Record<string, SiteCatalystData | undefined>> | undefined>
  >;
}

const isText = (rule: unknown): rule is string => typeof rule === 'string';
const isNumber = (rule: unknown): rule is number => typeof rule === 'number';

const flag = (rule: unknown): boolean => rule === true;
const text = (rule: unknown): string => (isText(rule) ? rule : '');
const texts = (rule: unknown): string[] => (Array.isArray(rule) && rule.every(isText) ? rule : []);
const numberOr =
  (usual: number) =>
  (rule: unknown): number => {
    const number = isText(rule) && /^[+-]?(\d*\.)?\d+$/.test(rule) ? Number(rule) : rule;
    return isNumber(number) ? number : usual;
  };
const recordOf =
  <Value>(isValue: (rule: unknown) => rule is Value) =>
  (rule: unknown): Record<string, Value> =>
    Object.fromEntries(
      Object.entries(isPlainObject(rule) ? rule : {}).filter((one): one is [string, Value] =>
        isValue(one[1]),
      ),
    );

export type GlobalConfig = ReturnType<typeof makeGlobalConfig>;

/**
 * The market's settings for the app. All callers share one object: what one of them changes in
 * `functionsEligible` is changed for all. A rule that is missing or of the wrong type reads as off or empty,
 * a limit as its usual value.
 */
export function makeGlobalConfig({
  functionsEligible = {},
  globalConfig = {},
  lumora = {},
}: Partial<MarketRules> = {}) {
  const rule = <Value>(name: string, read: (rule: unknown) => Value) => read(globalConfig[name]);
  const features: FunctionsEligible = { ...functionsEligible };
  const limit = (name: string, usual: number) => rule(name, numberOr(usual)) || usual;

  return {
    functionsEligible: features,
    /** Keys of the legacy pages that a card-only customer is handed over to, by feature. */
    coToggleConst: rule('coToggleConst', recordOf(isText)),
    /** Amounts above which a transfer warns of fraud, by currency. */
    fraudWarningThreshold: rule('fraudWarningThreshold', recordOf(isNumber)),
    /** The soft token is offered. */
    isDigipassEnable: rule('isDigipassEnable', flag),
    setIsDigipassEnable(enabled: boolean): void {
      this.isDigipassEnable = enabled;
    },

    /** The app runs with the native shell, not in a browser. */
    getIsThick: () => rule('isThick', flag),
    getIsFromApp: () => rule('isFromApp', flag),
    /** The app is the QJV variant. */
    getIsQJVFlow: () => rule('isQJVFlow', flag),
    getIsREZFlow: () => rule('isQJVFlow', flag),
    getIsPNEnable: () => rule('isPNEnable', flag),
    /** The phone knows faces, and so its screen has a notch. */
    getHasFaceId: () => rule('hasFaceId', flag),
    /** The finger, or the face, may stand in for a step-up. */
    getEnhancedTouchIDAllowed: () => rule('enhancedTouchIDAllowed', flag),
    getEnhancedFaceIDAllowed: () => rule('enhancedFaceIDAllowed', flag),
    getIsTMXapplicable: () => rule('isTMXapplicable', flag),
    /** "1": new terms are accepted at sign-on. */
    getSiteTandCOption: () => rule('siteTandCOption', text),
    /** Its first character stands for a hidden digit. */
    getMaskCharacter: () => rule('maskCharacter', text),
    getLumoraRules: () => lumora,

    getMaxLength_Amount: () => limit('maxLength_Amount', 14),
    getMaxLength_Comment: () => limit('maxLength_Comment', 35),
    getMinLength_Comment: () => limit('minLength_Comment', 5),
    getMaxLength_TollwayEpscoAccNo: () => limit('maxLength_TollwayEpscoAccNo', 20),
    getMaxLength_PayBillReferenceNumber: () => limit('maxLength_PayBillReferenceNumber', 38),
    /** How many merchants a search may list before anything is typed. */
    getMerchantSearchPrePopulate: () => rule('merchantSearchPrePopulate', numberOr(0)),

    getPartialPWPValueFactor: () => limit('partialPWPValueFactor', 0.01),
    /** How many transactions can be paid with points at once. */
    getPaywithPointsMaxSelectionCount: () => rule('paywithPointsMaxSelectionCount', numberOr(0)),

    /** Amount from which setting up a bill that is paid by card is signed; without a rule none is. */
    getTollwayTxnSigningAmt: () => rule('tollwayTxnSigningAmt', numberOr(Infinity)),
    getBankNameReplacer_Tollway: () => rule('bankNameReplacer_Tollway', text),
    getBankNameStarter_Tollway: () => rule('bankNameStarter_Tollway', text),
    getBankRouteCodeStarter_Tollway: () => rule('bankRouteCodeStarter_Tollway', text),
    /** A bill of a new payee may be stepped up with the phone's biometrics. */
    getIsEnhHrtBillpayNormal: () => rule('isEnhHrtBillpayNormal', flag),

    /** Logo codes of cards that can't be blocked. */
    getLogosToRestrictBlockFunct: () => rule('logosToRestrictBlockFunct', texts),
    /** Cards with an image of their own: `orgCode` followed by `cardlogo`. */
    getUtilCardImg: () => rule('utilCardImg', texts),
  };
}
