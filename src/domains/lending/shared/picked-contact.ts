import type { ObservedValueOf } from 'rxjs';
import type { BridgeService } from '#core/bridge/bridge-service';

type PickedContact = ObservedValueOf<ReturnType<BridgeService['importContactNameNumber']>>;

export interface Contact {
  readonly name?: string;
  readonly phone: string;
}

/** Phones tell a contact as it is, or in a list: in its second entry, or in its first. The first of several numbers serves. */
export function contactIn(picked: PickedContact | undefined): Contact | undefined {
  if (!picked) return undefined;
  const [first, second] = 'number' in picked ? [picked] : picked;
  const { name, number } = (second?.number ? second : first) ?? {};
  const phone = typeof number === 'string' ? number : number?.[0]?.number;
  return phone ? { name, phone } : undefined;
}
