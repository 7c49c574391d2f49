import type { ObservedValueOf } from 'rxjs';
import type { BridgeService } from '#core/bridge/bridge-service';

type PickedContact = ObservedValueOf<ReturnType<BridgeService['importContactNameNumber']>>;

/** Phones differ in how they tell a contact. The first of several numbers serves. */
export function numberOfContact(picked: PickedContact | undefined): string | undefined {
  if (!picked) return undefined;
  const number = 'number' in picked ? picked.number : picked[1]?.number;
  return typeof number === 'string' ? number : number?.[0]?.number;
}
