import { inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { AppStore } from '#core/stores/app-store';

/** Leads an investor to where he says what he knows: he lacks what this product takes. Back from there, he is where he was. */
export function wayToKnowledge(product: 'bond' | 'fund'): () => void {
  const store = inject(AppStore);
  const wayBack = inject(WayBack);
  return () => {
    store.addCustStore('KNEValid', 'false');
    wayBack.leadOn(product === 'bond' ? 'kne/kne-100?from=ECD' : 'kne/kne-100');
  };
}
