import { isPlainObject } from '#base/same';
import { addRewording, merged } from '#core/texts/defaults';
import type { Document } from '#core/market/documents';
import { textsIn } from '#lumora/builders';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Digital wealth has words of its own on the pages around funds. */
    eMF2KrqContent: boolean;
  }
}

/** The market keeps them on a page of their own, where some sections have other names. */
export function inDigitalWealth(market: Document): Document {
  const { MutualFund: usual = {}, MutualFundKrq: own } = market;
  if (!isPlainObject(usual) || !isPlainObject(own)) return market;
  const sections = Object.entries(own).map(([name, texts]) => [name.replace(/_krq$/, ''), texts] as const);
  return { ...market, MutualFund: merged(usual, Object.fromEntries(sections)) };
}

addRewording('mutualfund', (market, common) =>
  common.isKrqFlow && common.getFeatureRuleByKey('eMF2KrqContent') ? inDigitalWealth(market) : market,
);

/** Texts of the pages on which customers look around among funds. */
export const fundPageTexts = <Content extends Document>(content: Content) => textsIn('mutualfund', content);
