import { inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { AppStore } from '#core/stores/app-store';

/**
 * Leads an investor to where he says what he knows: he lacks what this product takes. Back from there, he is where he
 * was. What the page is to know of him goes along.
 */
export function wayToKnowledge(
  product: 'bond' | 'fund',
): (investor?: Readonly<Record<string, string>>) => void {
  const store = inject(AppStore);
  const wayBack = inject(WayBack);
  return (investor) => {
    store.addCustStore('KNEValid', 'false');
    const query = new URLSearchParams({ ...(product === 'bond' && { from: 'ECD' }), ...investor }).toString();
    wayBack.leadOn(query ? `kne/kne-100?${query}` : 'kne/kne-100');
  };
}
