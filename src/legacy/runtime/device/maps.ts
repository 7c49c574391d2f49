import type { MapSource } from '#base/maps/map';
import { KT } from '../../record/record';

/** Whose maps the market shows. The key is for one vendor alone. */
export const mapSource = (): MapSource =>
  KT.getIsBaiduApplicable() === 'true'
    ? { vendor: 'baidu', key: KT.getApiKeyForBaidu() }
    : { vendor: 'google', key: '' };
