import type { MapSource } from '#base/maps/map';
import { KT } from '../../record/record';

/** Whose maps the market shows. */
export const mapSource = (): MapSource => ({
  vendor: KT.getIsBaiduApplicable() === 'true' ? 'baidu' : 'google',
  key: KT.getApiKeyForBaidu(),
});
