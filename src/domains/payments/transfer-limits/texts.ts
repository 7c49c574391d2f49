/*
 * Provides the texts of the transfer limits under one set of keys, whatever the market calls them.
 * Loading the module registers a rewording that, where the rule is off, copies the words from the
 * older keys to the present ones.
 */
import { isPlainObject } from '#base/same';
import type { Document } from '#core/market/documents';
import { addRewording } from '#core/texts/defaults';
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('transferLimits');

/** Under which a market without `enableManageLimitsModule` has some of the words. */
const olderKeys = {
  Txt_LimitMaintain_Save: 'Txt_SGLimitMaintain_Save',
  Txt_LimitMaintainEdit_Cancel: 'Txt_SGLimitMaintainEdit_Cancel',
  Txt_LimitUpdate_Close1: 'Txt_SGLimitUpdate_Close1',
  Lbl_LimitUpdate_Hdr1: 'Lbl_SGLimitUpdate_Hdr1',
  Lbl_LimitUpdate_Desc1: 'Lbl_SGLimitUpdate_Desc1',
  Txt_LimitUpdate_Close2: 'Txt_SGLimitUpdate_Close2',
  Lbl_LimitUpdate_Hdr2: 'Lbl_SGLimitUpdate_Hdr2',
  Lbl_LimitUpdate_Desc2: 'Lbl_SGLimitUpdate_Desc2',
} as const satisfies Partial<Record<keyof (typeof content)['transferLimits'], string>>;

/**
 * Returns a copy and leaves the market's document as it was. Where both keys exist the older one
 * wins, because it is spread last; where the older is missing, the present one stays.
 */
function byOlderKeys(market: Document): Document {
  const { transferLimits: page } = market;
  if (!isPlainObject(page)) return market;
  const older = Object.entries(olderKeys).flatMap(([key, olderKey]) =>
    olderKey in page ? [[key, page[olderKey]]] : [],
  );
  return { ...market, transferLimits: { ...page, ...Object.fromEntries(older) } };
}

addRewording('postlogin', (market, common) =>
  common.getFeatureRuleByKey('enableManageLimitsModule') ? market : byOlderKeys(market),
);
