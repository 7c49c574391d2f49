/** The soft token in the phone. Its set-up takes these calls in this order, with the bank's answers between. */
import type {
  ActivationSignature,
  ClientKey,
  DeviceCode,
  LicenceActivation,
} from '#bridge/families/digipass';
import { r47 } from '../operation';

export const softToken = {
  r47CallInitializeProtocalNativeCall: r47<ClientKey, [activationPassword: string, userId: string]>(
    'r47CallInitializeProtocalNativeCall',
  ),
  r47CallSessionKeyVascoCall: r47<DeviceCode, LicenceActivation>('r47CallSessionKeyVascoCall'),
  r47CallParseSecureforActivation2: r47<
    ActivationSignature,
    [activationMessage2: string, unlockCode: string, serverVector3: string]
  >('r47CallParseSecureforActivation2'),
  r47SetVascoSuccessFlag: r47<unknown, [tokenId: string]>('r47SetVascoSuccessFlag'),

  callR47VascoGenerateOtp: r47<string, [unlockCode: string, flag: string]>('callR47VascoGenerateOtp'),
  callR47VascoGenerateOtpForTransactionSignOn: r47<string, [challenge: string, unlockCode: string]>(
    'callR47VascoGenerateOtpForTransactionSignOn',
  ),
  /** "strong" is the only answer that accepts the code. */
  checkWeakPassword: r47<string, [unlockCode: string]>('r47CheckWeakPassword'),
  /** Sets the token's clock. */
  performAutoResync: r47<unknown, [serverTime: string]>('r47CallResyncDigipass'),
};
