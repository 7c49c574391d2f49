/** What this phone holds of soft tokens, and whose they are. */
import { local } from '#base/storage';
import type { DigipassDetails } from '#bridge/families/digipass';
import { KT } from '#legacy/record/record';
import { ktCommonElements } from '#legacy/runtime/device/helper';
import { customerProfile, userId } from '#legacy/runtime/profile/profile';

declare module '#legacy/runtime/profile/profile' {
  interface CustomerProfile {
    readonly customerID?: string;
  }
}

declare module '#legacy/record/added-later' {
  interface DigiPass {
    /** "Y": this phone has held no DIGIPASS yet. */
    dPDeviceFresh: Flag;
    dpActive: Flag;
    dpDeviceIdMatch: Flag;
    /** "Y": the DIGIPASS is that of the customer. */
    digipassIdMatch: Flag;
  }
}

type Flag = 'Y' | 'N';
const flag = (isSet: boolean): Flag => (isSet ? 'Y' : 'N');

/** Whether the DIGIPASS engine makes the codes of the DudiVezo, and not the bank's own. */
export const isVasco = (): boolean => KT.getdudiVezoInfo()?.isVascoEnabled === 'true';

export const offersDudivezo = (): boolean => KT.getIsDudivezoRegistrationRequired() === 'true';

/** The phone's DIGIPASS engine holds one token: where that is the DudiVezo, there is no other. */
export const offersDigipass = (): boolean =>
  KT.getIsDigiPassSupported().isDigiPassSupported === 'true' && !(offersDudivezo() && isVasco());

/** The phone says this, or nothing, when it has no DudiVezo. */
const noSerial = '101';

const registeredKey = 'registerZVP';
const ownerKey = 'zvpCustomerID';

export const aboutZVPConstants = {
  /** Whose DudiVezo this phone has. */
  get zvpCustomerID(): string | null {
    return local.getItem(ownerKey);
  },
};

export const isRegistered = (): boolean => local.getItem(registeredKey) === 'true';

/** Whether the DudiVezo of this phone is that of the customer who is signed on. */
export function matchCustomerID(): boolean {
  const { customerID } = customerProfile() ?? {};
  return Boolean(customerID) && customerID === aboutZVPConstants.zvpCustomerID;
}

export const holdsToken = (): boolean =>
  isSerial(ktCommonElements.zvpSerialNo) || aboutZVPConstants.zvpCustomerID !== null;

const isSerial = (serial?: string | null) => Boolean(serial) && serial !== noSerial;

/** The customer has a DudiVezo on this phone from now on. Its number may be missing. */
export function keepRegistration(serial: string): void {
  if (serial) takeSerial(serial);
  local.setItem(registeredKey, 'true');
  local.setItem(ownerKey, customerProfile()?.customerID ?? '');
}

/** The number is that of the DudiVezo, whichever engine it has. */
export function forgetVasco(): void {
  if (isVasco()) takeSerial(null);
  takeDetails({ userId: '', uniqueId: '' });
}

export function forgetRegistration(): void {
  takeSerial(null);
  takeDetails({ userId: '', uniqueId: '' });
  local.removeItem(registeredKey);
  local.removeItem(ownerKey);
}

/** The second mark says that there is none, whatever its name: pages on iPhones go by it. */
export const takeSerial = (serial: string | null): void =>
  void Object.assign(ktCommonElements, { zvpSerialNo: serial, iszvpSerialNoPresent: !isSerial(serial) });

export function takeDetails({ userId: owner, uniqueId }: DigipassDetails): void {
  const isHere = uniqueId !== '';
  Object.assign(ktCommonElements, { zvpVascoRegUserId: owner, zvpVascoSectorVectorAvailable: isHere });
  Object.assign(KT.DigiPass, {
    dPDeviceFresh: flag(!isHere),
    dpActive: flag(isHere),
    dpDeviceIdMatch: flag(isHere),
    digipassIdMatch: flag(isHere && owner === userId()),
  });
}

/** The four facts of the DIGIPASS in one word. */
export function digipassCode(): string {
  const { dPDeviceFresh = 'Y', dpActive = 'N', dpDeviceIdMatch = 'N', digipassIdMatch = 'N' } = KT.DigiPass;
  return dPDeviceFresh + dpActive + dpDeviceIdMatch + digipassIdMatch;
}

export const hasDigipass = (): boolean => digipassCode() === 'NYYY';
